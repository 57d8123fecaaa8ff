/*
 * Checks the panels that hang over creatures and food: when they appear and fade, where they lie
 * on the screen and what they tell. Most tests add a newcomer before the camera, let frames pass
 * until its panel has grown, then move the creature or change the fight and look again. Fight puts
 * the player into combat by hand. Tests that sweep a creature across the picture also count how
 * often the critical case came up, so that they cannot pass without having met it.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class WorldPanelTests : ScreenTest
{
    private static readonly Vector3 ahead = new(0, 0, 6);

    private static Transform Eye => Camera.Main!.Transform;

    /// <summary>
    /// Searched anew at each use, because panels come and go between frames. The order matters as
    /// well: the last one found is taken to lie on top.
    /// </summary>
    private static List<NpcPanel> Panels => [.. Scenes.FindAll<NpcPanel>()];

    [Fact]
    public void A_panel_grows_over_a_creature_and_goes_with_it()
    {
        var shark = Newcomer.Add("Shark", ahead);
        Frames(35);
        var panel = Panels.Single();
        // Still growing after 35 frames; 20 more bring it to full size.
        Assert.InRange(panel.Transform.LocalScale.X, 0.01f, 1);
        Frames(20);
        Assert.Equal(1, panel.Transform.LocalScale.X);
        var over = Camera.Main!.WorldToScreen(shark.MeshRenderer.WorldBounds.Center);
        Assert.InRange(panel.Transform.Position.X, over.X - 1, over.X + 1);
        // Screen Y grows upwards, so the panel has to hang above the creature's middle, by 300
        // pixels at most.
        Assert.InRange(panel.Transform.Position.Y, over.Y + 1, over.Y + 300);
        Assert.InRange(panel.CurAlpha, 0.3f, 1);

        // Out of range it fades before it goes.
        shark.Transform.Position = new Vector3(0, 0, 150);
        Frames(3);
        // Three frames after the creature has left, the very same panel must still be there,
        // fading; it is gone only after the 60 that follow.
        Assert.Equal([panel], Panels);
        Frames(60);
        Assert.Empty(Panels);

        shark.Transform.Position = ahead;
        Frames(60);
        Assert.Single(Panels);
        shark.DamageTaker.Die();
        // No frame passes after the death, so the panel has to go at once and without fading.
        Assert.Empty(Panels);
    }

    [Fact]
    public void A_panel_stays_over_a_body_that_has_made_way()
    {
        var crowd = new[] { Newcomer.Add("Shark", ahead), Newcomer.Add("Shark", ahead + (0.2f * Vector3.UnitX)) };
        Frames(90);
        foreach (var shark in crowd)
        {
            var panel = Panels.Single(panel => panel.ExternalTarget == shark.NpcModel);
            // The lower bound proves that the drawn body really has moved away from its creature.
            // Without it, the check below could not tell which of the two the panel follows.
            Assert.InRange(Vector3.Distance(shark.Transform.Position, shark.GraphicGo.Transform.Position), 0.3f, 5);
            Assert.Equal(Camera.Main!.WorldToScreen(shark.GraphicGo.Transform.Position).X, panel.Transform.Position.X, 1f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Behind_the_eye_nothing_is_seen(bool isFought)
    {
        var turtle = Newcomer.Add("Turtle", Eye.Position with { Y = 0 } - (6 * Vector3.UnitZ));
        if (isFought) { Fight(turtle); }
        Frames(90);
        var panel = Panels.Single();
        // The panel exists and knows of the fight, but is fully transparent.
        Assert.Equal((isFought, 0), (panel.FightInfo.IsShown, panel.CurAlpha));
    }

    /// <summary>The name of prey that the player had run past hung at the lower edge.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Below_the_picture_only_whoever_fights_has_a_name(bool fights)
    {
        var turtle = Newcomer.Add("Turtle", ahead);
        Fight(turtle);
        // Fight sets only the player's side. The creature's squad decides here whether the name
        // stays visible, while the fight's details are shown in both cases.
        turtle.SquadModel.IsInCombat = fights;
        Frames(60);
        // Four below the eye and only one ahead of it: in front of the camera, yet under the lower
        // edge of the picture.
        turtle.NpcModel.movement.Position = turtle.Transform.Position = Eye.Position + new Vector3(0, -4, 1);
        Frames(2);
        var panel = Panels.Single();
        Assert.Equal((true, fights), (panel.FightInfo.IsShown, panel.CurAlpha > 0));
    }

    [Fact]
    public void The_nearest_lies_on_top_and_in_a_fight_whom_the_player_fights()
    {
        var far = Newcomer.Add("Barracuda", new Vector3(3, 0, 14));
        var near = Newcomer.Add("Turtle", new Vector3(-3, 0, 8));
        Frames(60);
        // The barracuda at depth 14 comes first and the turtle at 8 last, which puts the turtle on
        // top. The fight below turns this round within one frame.
        Assert.Equal([far.NpcModel, near.NpcModel], Panels.Select(static panel => panel.ExternalTarget));

        PlayerSpawner.Player!.SceneObject.SetActive(false);
        Player.combat.IsInCombat = true;
        Player.combat.opponent = far.NpcModel.combat.damageTaker;
        Frames(1);
        Assert.Equal([near.NpcModel, far.NpcModel], Panels.Select(static panel => panel.ExternalTarget));
    }

    /// <summary>With its skull and its star, and beside the player's own state.</summary>
    [Theory]
    [InlineData(-16)]
    [InlineData(16)]
    public void The_panel_of_a_fight_stays_whole_on_the_screen(float aside)
    {
        var shark = Newcomer.Add("Shark", new Vector3(aside, 4, 8));
        Fight(shark);
        Frames(60);
        var panel = (NpcPanel)Panels.Single();
        Assert.True(panel.FightInfo.IsShown);
        // Inactive images are measured too, so a sign that is hidden at the moment must also have
        // room.
        foreach (var part in panel.FightInfo.Rectangle.SceneObject.FindAllInChildren<Image>(inactive: true))
        {
            Assert.InRange(part.Rectangle.ScreenRect.X, 0, Screen.Width - part.Rectangle.ScreenRect.Width);
        }
        // The upper 28 percent of the screen stay free of the panel.
        Assert.InRange(panel.Transform.Position.Y, 0, Screen.Height * 0.72f);
    }

    [Fact]
    public void The_panel_of_a_fight_is_none_of_the_family_s_bars()
    {
        var shark = Newcomer.Add("Shark", new Vector3(-16, 0, 8));
        Fight(shark);
        Frames(60);
        var panel = Panels.Single();
        var family = Scenes.FindFirst<ChildPanel>()!.Transform.Rectangle!.ScreenRect;
        int below = 0;
        for (int i = 0; i < 200; i++)
        {
            // The shark rises from -8 to 11.9 in steps of 0.1 and takes its panel up past the
            // family's bars.
            shark.Transform.Position = new Vector3(-16, (i * 0.1f) - 8, 8);
            Frames(1);
            // Only a panel in the corner of the bars is of interest: not right of their middle and
            // not above their lower edge. There its top has to keep one height of the bars as a
            // gap.
            if (panel.ScreenPlace.X > family.X + (family.Width / 2) || panel.ScreenPlace.Y > family.Y) { continue; }
            below++;
            Assert.InRange(panel.ScreenPlace.Top, 0, family.Y - family.Height);
        }
        // At least 20 of the 200 steps must have reached that corner, or the loop would have
        // checked nothing.
        Assert.InRange(below, 20, 200);
    }

    /// <summary>The same name may stand over prey, a match and a danger.</summary>
    [Theory]
    [InlineData(0, 0.5f, true, false)]
    [InlineData(0, 1, false, false)]
    [InlineData(3, 1, false, true)]
    public void The_panel_of_a_fight_tells_who_is_weaker_and_who_is_stronger(int reinforceLevel, float might, bool isPale, bool isWarning)
    {
        var fish = Newcomer.Add(isWarning ? "Shark" : "Bannerfish", ahead, reinforceLevel: reinforceLevel);
        // The scheme is replaced by a changed copy, so other creatures with the same scheme keep
        // their strength.
        fish.NpcModel.scheme = fish.NpcModel.scheme with { reinforceCoeff = might };
        Frames(60);
        var panel = (NpcPanel)Panels.Single();
        Assert.Equal(isPale, panel.HealthImage.Color == panel.RelationColors[NpcRelation.Neutral]);
        Assert.Equal(isWarning, panel.WarningSign.IsActiveSelf);
    }

    [Fact]
    public void Nobody_is_warned_any_more_of_whom_the_player_has_outgrown()
    {
        Newcomer.Add("Shark", ahead, strength: 6);
        Frames(60);
        var sign = Panels.Single().DangerSign;
        Assert.True(sign.IsActiveSelf);
        // The sign was fetched before, so the same one has to go out while the creature itself
        // stays as it was.
        PlayerManager.Required.combatConfig.maxHealth.StartValue *= 40;
        PlayerManager.Required.combatConfig.attackPower.StartValue *= 40;
        Frames(40);
        Assert.False(sign.IsActiveSelf);
    }

    /// <summary>Its two rings are all the warning there is before it attacks.</summary>
    [Fact]
    public void The_sign_of_whoever_is_stronger_lies_below_nothing()
    {
        var shark = Newcomer.Add("Shark", ahead, reinforceLevel: 3);
        Frames(60);
        var panel = (NpcPanel)Panels.Single();
        Assert.True(panel.DangerSign.IsActive);
        var places = new List<Rect>();
        int moved = 0;
        for (int i = 0; i < 200; i++)
        {
            // Sweeps the screen in ten rows of twenty steps, rising slightly within each row. For
            // i = 45 the point lies at 5 / 20 = 0.25 of the width and 45 / 200 = 0.225 of the
            // height.
            var (origin, way) = Camera.Main!.ScreenToRay(new Vector2(i % 20 / 20f, i / 200f) * new Vector2(Screen.Width, Screen.Height));
            shark.Transform.Position = origin + (way * 9);
            Frames(1);
            var over = Camera.Main!.WorldToScreen(shark.MeshRenderer.WorldBounds.Center);
            places.Clear();
            SignFreeArea.AddPlacesTo(places);
            // Counts the steps at which the creature itself is behind one of the places, so that
            // its panel has to move aside. The range at the end demands at least five.
            if (places.Exists(place => place.Contains(new Vector2(over.X, over.Y)))) { moved++; }
            if (panel.CurAlpha < 0.2f) { continue; }
            // An overlap of up to one pixel is let through as rounding.
            Assert.All(places, place => Assert.False(panel.ScreenPlace.Intersection(place) is { Width: > 1, Height: > 1 }, $"{panel.ScreenPlace} is below {place}"));
        }
        Assert.InRange(moved, 5, 100);
    }

    [Fact]
    public void No_notice_lies_over_the_health_of_whom_the_player_fights()
    {
        var shark = Newcomer.Add("Shark", new Vector3(-9, 0, 8));
        Fight(shark);
        Frames(60);
        var panel = Panels.Single();
        for (int i = 0; i < 3; i++) { Player.progress.NotifyXpGained(30, 0, 0, XpOrigin.Food); }
        Frames(20);
        for (int i = 0; i < 60; i++)
        {
            shark.Transform.Position = new Vector3(-9, i * 0.1f, 8);
            Frames(1);
            foreach (var notice in Scenes.FindAll<NumberNotice>())
            {
                var shared = panel.ScreenPlace.Intersection(notice.Transform.Rectangle!.ScreenRect);
                Assert.False(shared is { Width: > 1, Height: > 1 }, $"{panel.ScreenPlace} lies below {notice.Transform.Rectangle.ScreenRect}");
            }
        }
    }

    [Fact]
    public void Food_shows_what_is_left_of_it_and_not_in_another_mouth()
    {
        var meat = Newcomer.Add("Bannerfish", ahead);
        meat.DamageTaker.Die();
        Frames(300);
        var food = Model.foodSystem.Food.Single();
        var panel = Scenes.FindFirst<FoodPanel>()!;
        Assert.Same(food, panel.ExternalTarget);

        (Player.satiety.isEating, Player.satiety.consumedFood, Player.satiety.normalizedEatTime) = (true, food, 0.25f);
        Frames(1);
        // A quarter has been eaten, so 1 - 0.25 = 0.75 of the bar is left.
        Assert.Equal(0.75f, panel.Bar.MainMask.FillAmount);
        // Another member of the family takes the food, and its panel has to go although the food
        // still exists.
        Model.foodSystem.HoldFood(new FamilyMemberModel(), food);
        Frames(30);
        Assert.Null(Scenes.FindFirst<FoodPanel>());
    }

    [Fact]
    public void Steady_panels_cost_no_memory()
    {
        for (int i = 0; i < 12; i++)
        {
            Newcomer.Add("Turtle", new Vector3(i - 6, 0, 12));
        }
        // The numbers of its hunger change.
        PlayerSpawner.Player!.SceneObject.SetActive(false);
        // Hints come and go.
        Find<FirstSteps>().Enabled = false;
        // Lets panels grow and lists reach their size first, since only the steady state has to do
        // without allocations.
        Frames(300);
        // This counter only rises and ignores collections, so the difference is what the 120
        // frames allocated on this thread.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(120);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// Makes the creature the player's opponent by hand. The player's object is switched off first,
    /// so that its own components do not overwrite the combat state in the following frames.
    /// </summary>
    private static void Fight(Npc enemy)
    {
        PlayerSpawner.Player!.SceneObject.SetActive(false);
        var health = enemy.NpcModel.combat.damageTaker;
        (Player.combat.IsInCombat, Player.combat.opponent, Player.combat.opponentReason) = (true, health, PlayerOpponent.Reason.Kept);
    }
}
