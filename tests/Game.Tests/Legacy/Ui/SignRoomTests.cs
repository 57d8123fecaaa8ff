/*
 * Checks where the signs over a cub and over food are drawn: clear of the places SignFreeArea
 * reports, inside the screen, hidden behind a nearer enemy, and lower when the cub lies down. Each
 * test starts a clearing with the spawners it needs, finds the panel whose ExternalTarget is the
 * object in question, moves or adds something, and lets frames pass before it measures. Places are
 * compared in screen coordinates, so the first test is repeated for different screens.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

/// <summary>Signs over the forest and what stands fixed on the screen keep out of each other's way.</summary>
public class SignRoomTests : WorldTest
{
    [Theory]
    [MemberData(nameof(Readability.Screens), MemberType = typeof(Readability))]
    public void Wherever_the_cub_is_seen_its_wish_is_not_covered(string language, int width, int height)
    {
        Screen.Resize(width, height);
        Clearing.Start(fill: static () =>
        {
            ForestLife.AddSpawners();
            ForestQuests.AddSpawner();
        });
        Texts.Language = language;
        QuestSpawner.Required.StartNewQuest(QuestManager.Required.NameToQuest["Earthworks"]);
        // So high a value is to keep the opened quest panel from folding up during the test, so
        // that the sign has it to avoid.
        QuestPanel.Required.closeByMoveTime = 1000;
        QuestPanel.Required.FoldingPanel.SetState(FoldingPanel.State.Opened);
        var family = FamilyManager_Legacy.Required;
        family.MakeChild();
        Frames(5);
        GameWindow_Legacy.Required.Open();
        Frames(5);
        // None needs more words.
        (family.veryFirstDemand, family.wasVeryFirstDemandUsed) = ("AMiniBoss", false);
        FamilySpawner_Legacy.Required.SaveDataToFamilyMember[family.GrowingChild!].DemandsController.GenerateDemand();
        Frames(60);

        var cub = FamilySpawner_Legacy.Required.SaveDataToFamilyMember[family.GrowingChild!];
        // Only the picture is switched off; GraphicGO still moves, and the sign follows it.
        cub.Graphic.Enabled = false;
        var panel = Scenes.FindAll<FamilyPanel_Legacy>().Single(panel => panel.ExternalTarget == cub.SceneObject);
        var words = panel.DemandInfo.Words!.SceneObject.Get<Label>();
        var screen = new Rect(0, 0, width, height);
        var places = new List<Rect>();
        int seen = 0;
        // 20 steps make a row and 300 steps 15 rows, each slanting a little: step 25 lies at 0.25
        // of the width and 0.083 of the height. The cub is put 8 units along the camera's ray
        // through that point.
        for (int i = 0; i < 300; i++)
        {
            // It flies all over the screen, row by row.
            var (origin, way) = Camera.Main!.ScreenToRay(new Vector2(i % 20 / 20f, i / 300f) * screen.Size);
            cub.GraphicGO.Transform.Position = origin + (way * 8);
            Frames(1);
            var sign = panel.ScreenPlace.Union(Readability.WrittenPlace(words));
            // Faded signs and those wholly off the screen are not judged. The others are counted
            // and the count is checked at the end, or else a sign that stays away would pass.
            if (panel.CurAlpha < 0.2f || screen.Intersection(sign) is not { Width: > 0, Height: > 0 }) { continue; }
            seen++;
            // The list is reused, so the places of the step before must go first.
            places.Clear();
            SignFreeArea.AddPlacesTo(places);
            foreach (var place in places)
            {
                // An overlap counts only if it is both wider and higher than 1, so touching edges
                // are allowed.
                Assert.False(sign.Intersection(place) is { Width: > 1, Height: > 1 }, $"{sign} is below {place}");
            }
            // Nothing of the sign may be cut off: its size and that of its part on the screen must
            // agree within 0.1.
            Assert.Equal(0, (sign.Size - screen.Intersection(sign).Size).Length(), 0.1f);
        }
        Assert.InRange(seen, 200, 300);
    }

    [Fact]
    public void What_is_behind_an_enemy_has_no_sign_on_its_body()
    {
        var wolf = Clearing.Start(fill: static () =>
        {
            Larder.Add([]);
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        });
        var mushroom = Larder.Serve(ItemTypeId.Mushroom, wolf.Transform.Position + new Vector3(0, 0, 7));
        // The mushroom lies 7 ahead. A bear at 10 stands beyond it and leaves the sign; one at 4
        // stands before it and hides it.
        AddBear(10);
        var panel = Scenes.FindAll<FoodPanel_Legacy>().Single(panel => panel.ExternalTarget == mushroom.SceneObject);
        Assert.InRange(panel.CurAlpha, 0.2f, 1);
        AddBear(4);
        Assert.Equal(0, panel.CurAlpha);

        void AddBear(float distance)
        {
            var bear = OlderCreature.AddFighter("Bear", wolf.Transform.Position + new Vector3(0, 0, distance));
            // The spawner's event is raised by hand, so that its listeners learn of a bear the
            // spawner did not make.
            OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", bear);
            Frames(60);
        }
    }

    [Fact]
    public void The_sign_over_a_cub_lies_down_and_gets_up_with_it()
    {
        Clearing.Start(fill: ForestLife.AddSpawners);
        var family = FamilyManager_Legacy.Required;
        family.MakeChild();
        Frames(5);
        GameWindow_Legacy.Required.Open();
        var cub = FamilySpawner_Legacy.Required.SaveDataToFamilyMember[family.GrowingChild!];
        // With the state controller off, the pose is the one that HeightOfSign sets.
        cub.StateController.Enabled = false;
        // Beside the wolf, above which signs make room for it.
        cub.Graphic.Enabled = false;
        cub.GraphicGO.Transform.Position = new Vector3(2.5f, 0, 3);
        float standing = HeightOfSign("Idle");
        // Lying down must lower the sign to between 50 and 85 percent of its standing height, and
        // getting up must restore that within 2 percent.
        Assert.InRange(HeightOfSign("LieBelly"), standing * 0.5f, standing * 0.85f);
        Assert.Equal(standing, HeightOfSign("Idle"), standing * 0.02f);

        // Above its paws in the picture.
        float HeightOfSign(string pastime)
        {
            cub.AnimatorController.SetIdleAnimation(Array.IndexOf(BeastController.Idles, pastime));
            // Four seconds let the pose and the sign settle before they are measured.
            Frames(240);
            var panel = Scenes.FindAll<FamilyPanel_Legacy>().Single(panel => panel.ExternalTarget == cub.SceneObject);
            return panel.ScreenPlace.Y - Camera.Main!.WorldToScreen(cub.GraphicGO.Transform.Position).Y;
        }
    }
}
