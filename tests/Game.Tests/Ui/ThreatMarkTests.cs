/*
 * Checks the marks at the edge of the picture that point to attackers the player cannot see.
 * Sharks and others are placed around the player or the camera, Attack sets them on the player,
 * and after some frames the visible marks are read. The tests cover on which side a mark lies,
 * whom it shows, when it goes, and that it keeps clear of panels and buttons.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class ThreatMarkTests : ScreenTest
{
    /// <summary>
    /// Counts only marks that are almost opaque, so one that is still fading is left out; this is
    /// why frames pass before each look.
    /// </summary>
    private static List<ThreatMark> Marks => [.. Scenes.FindAll<ThreatMark>().Where(static mark => mark.Group.Alpha > 0.9f)];

    /// <summary>Seen from above the player looks north.</summary>
    [Theory]
    [InlineData(0, 12, 0, 0, 0)]
    [InlineData(20, 2, 0, 1, 0)]
    [InlineData(-20, 2, 0, -1, 0)]
    [InlineData(0, -20, 0, 0, -1)]
    [InlineData(-24, -20, 0, -1, -1)]
    [InlineData(0, 3, 14, 0, 1)]
    public void Whoever_fights_the_player_from_out_of_the_picture_has_a_mark_on_its_side(float east, float north, float height, int right, int up)
    {
        var shark = Newcomer.Add("Shark", new Vector3(east, height, north));
        Frames(30);
        // Being out of the picture is not enough: without a fight there is no mark.
        Assert.Empty(Marks);
        Attack(shark);
        Frames(30);
        // This one stands in the picture, where no mark is needed.
        if ((right, up) == (0, 0))
        {
            Assert.Empty(Marks);
            return;
        }
        var mark = Marks.Single();
        // The place as a share of the screen, measured from its middle: x = 1728 of 1920 gives 0.9
        // - 0.5 = 0.4, which SideOf counts as right.
        var aside = (new Vector2(mark.Transform.Position.X, mark.Transform.Position.Y) / new Vector2(Screen.Width, Screen.Height)) - new Vector2(0.5f);
        Assert.Equal((right, up), (SideOf(aside.X), SideOf(aside.Y)));

        // Peace.
        shark.SquadModel.IsInCombat = false;
        Frames(30);
        Assert.Empty(Marks);
    }

    [Theory]
    [InlineData(NpcRank.Simple, false)]
    [InlineData(NpcRank.MiniBoss, true)]
    public void The_mark_of_a_champion_has_a_skull(NpcRank rank, bool hasSkull)
    {
        Attack(Newcomer.Add("Shark", new Vector3(0, 0, -20), rank));
        Frames(30);
        Assert.Equal(hasSkull, Marks.Single().Skull.Enabled);
    }

    [Fact]
    public void Wherever_somebody_attacks_from_its_mark_lies_on_no_panel_and_no_button()
    {
        var shark = Newcomer.Add("Shark", new Vector3(0, 0, -20));
        Attack(shark);
        var places = new List<Rect>();
        int seen = 0;
        // 60 angles at three heights make 180 places, the upper limit for the count at the end.
        for (int angle = 0; angle < 360; angle += 6)
        {
            foreach (float height in (ReadOnlySpan<float>)[-6, 0, 12])
            {
                // Set relative to the camera, 14 away on the level and turned about the upright
                // axis, so that the shark goes all the way round the view.
                shark.Transform.Position = Camera.Main!.Transform.Position + Vector3.Transform(new Vector3(0, height, 14), Angles.FromEuler(0, angle));
                // Looks at every frame, as the mark must not cross a panel on its way to the new
                // side either.
                for (int i = 0; i < 25; i++)
                {
                    Frames(1);
                    Assert.DoesNotContain(Marks, static mark => SignFreeArea.Covers(new Vector2(mark.Transform.Position.X, mark.Transform.Position.Y)));
                }
                // Where the shark is in the picture there is no mark to measure.
                if (Marks is not [var mark]) { continue; }
                seen++;
                var place = mark.Portrait.Rectangle.ScreenRect;
                // The list is used again for each place, so the areas of the round before are
                // dropped first.
                places.Clear();
                SignFreeArea.AddPlacesTo(places);
                // An overlap of up to one pixel in either direction is let pass.
                Assert.All(places, area => Assert.False(place.Intersection(area) is { Width: > 1, Height: > 1 }, $"{place} lies on {area}"));
                // The part on the screen is as large as the whole only if nothing sticks out.
                Assert.Equal(place.Size, place.Intersection(new Rect(0, 0, Screen.Width, Screen.Height)).Size);
            }
        }
        // The lower limit guards against a run in which marks hardly ever appeared and nothing was
        // checked.
        Assert.InRange(seen, 100, 180);
    }

    [Fact]
    public void Those_who_come_together_share_a_mark_and_whoever_strikes_has_it()
    {
        var first = Newcomer.Add("Shark", new Vector3(0, 0, -20));
        var second = Newcomer.Add("Barracuda", new Vector3(1, 0, -20));
        Attack(first);
        Attack(second);
        Frames(30);
        // They stand 1 apart in the same direction, so one mark serves both, with the picture of
        // the first to attack.
        Assert.Same(first.Archetype.icon, Marks.Single().Portrait.Sprite);
        // A real strike, unlike Attack below, which only sets the state of a fight; it hands the
        // mark to the second.
        second.DamageDealer.Attack(Player.combat.damageTaker, second.NpcModel.combat.damageDealer, DamageType.Physical);
        Frames(12);
        Assert.Same(second.Archetype.icon, Marks.Single().Portrait.Sprite);
        Assert.True(Marks.Single().IsUrgent);
    }

    /// <summary>Nobody wants to lose sight of a champion.</summary>
    [Theory]
    [InlineData(NpcRank.Simple, false)]
    [InlineData(NpcRank.MiniBoss, true)]
    public void A_champion_has_its_mark_also_while_it_fights_the_family(NpcRank rank, bool hasMark)
    {
        var shark = Newcomer.Add("Shark", new Vector3(0, 0, -20), rank);
        Attack(shark);
        // The shark stays in combat but turns from the player to the turtle; only the champion
        // keeps its mark.
        shark.NpcModel.combat.combatTarget = Newcomer.Add("Turtle", new Vector3(0, 0, -22)).NpcModel.combat.damageTaker;
        Frames(30);
        Assert.Equal(hasMark, Marks.Count == 1);
    }

    [Fact]
    public void Whoever_lies_below_a_button_is_pointed_at_as_well()
    {
        // A ray through the middle of the map button, so that whatever stands on it is hidden by
        // the button though within the picture.
        var (origin, way) = Camera.Main!.ScreenToRay(Find<MapButton>().Transform.Rectangle!.ScreenRect.Center);
        var shark = Newcomer.Add("Shark", origin + (way * 25));
        // Lowers the shark by the height of its body's centre above its position, so that the body
        // and not its origin meets the ray: a centre 0.5 higher moves it 0.5 down.
        shark.Transform.Position = origin + (way * 25) - new Vector3(0, shark.MeshRenderer.WorldBounds.Center.Y - shark.Transform.Position.Y, 0);
        Attack(shark);
        Frames(30);
        Assert.Single(Marks);
    }

    /// <summary>
    /// Up to 0.2 either way from the middle counts as no side, so a mark straight above gives (0,
    /// 1) even if it is slightly off.
    /// </summary>
    private static int SideOf(float share) => share > 0.2f ? 1 : share < -0.2f ? -1 : 0;

    /// <summary>
    /// Both parts matter: ending the combat takes the mark away, and so does another target, except
    /// for a champion.
    /// </summary>
    private static void Attack(Npc npc)
    {
        npc.SquadModel.IsInCombat = true;
        npc.NpcModel.combat.combatTarget = Player.combat.damageTaker;
    }
}
