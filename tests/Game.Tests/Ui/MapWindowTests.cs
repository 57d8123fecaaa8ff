/*
 * Checks the map window against a box in the world that says which part of it the picture shows.
 * The constructor lays the box before each test, and some tests then resize or move it. Most tests
 * open the map with M, read icons from the picture or its viewport, and compare them with what
 * WorldToMap gives for a place in the world.
 */
using System.Linq;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Game.Tests;

public class MapWindowTests : ScreenTest
{
    /// <summary>Metres that the map shows.</summary>
    private const float ReefMapSide = 464;

    private readonly Transform box;

    public MapWindowTests()
    {
        // The box is centred on x = 100 and is 200 wide and 400 long, so the picture covers x from
        // 0 to 200 and z from -200 to 200. The numbers in the tests below rest on this.
        box = new SceneObject("Map box").Add<MapBox>().Transform;
        box.Position = new Vector3(100, 0, 0);
        box.LocalScale = new Vector3(200, 50, 400);
    }

    private static MapWindow Map => MapWindow.Required;

    /// <summary>
    /// For x = 50 and z = 100 the shares are 50 / 200 = 0.25 and (100 + 200) / 400 = 0.75. In the
    /// last case x = -50 and z = 1000 lie outside the box and are held at the borders, 0 and 1.
    /// </summary>
    [Theory]
    [InlineData(0, -200, 0, 0)]
    [InlineData(50, 100, 0.25f, 0.75f)]
    [InlineData(-50, 1000, 0, 1)]
    public void Places_of_the_world_have_theirs_on_the_picture(float x, float z, float right, float up)
    {
        Assert.Equal(new Vector2(right, up) * Map.MapImage.SizeDelta, Map.WorldToMap(new Vector3(x, 30, z)));
        // A box without width leaves nothing to divide by. The place must then be 0 and not NaN.
        box.LocalScale = new Vector3(0, 50, 400);
        Assert.Equal(0, Map.WorldToMap(new Vector3(x, 30, z)).X);
    }

    [Fact]
    public void One_key_opens_the_map_and_leads_back()
    {
        Press(KeyCode.M);
        Assert.Equal((true, 0f), (Map.IsOpened, Time.Scale));
        var icon = Map.MapImage.SceneObject.FindInChildren<PlayerMapIcon>()!.Transform.Rectangle!;
        Assert.Equal(Map.WorldToMap(Player.movement.Position), icon.AnchoredPosition);

        Press(KeyCode.M);
        Assert.Equal((false, true, 1f), (Map.IsOpened, GameWindow.Required.IsOpened, Time.Scale));
        // Hidden objects are searched too: the icon has to be gone after closing, or each opening
        // would add another.
        Assert.Null(Map.MapImage.SceneObject.FindInChildren<PlayerMapIcon>(inactive: true));
    }

    /// <summary>On the middle of a region, at the border and in a corner.</summary>
    [Theory]
    [InlineData(-6, 30)]
    [InlineData(0, 215)]
    [InlineData(150, -10)]
    [InlineData(-215, -215)]
    public void Names_stand_beside_the_player_and_within_the_picture(float east, float north)
    {
        box.LocalScale = new Vector3(ReefMapSide, 50, ReefMapSide);
        // Moves the box and not the player: with its centre at the player's place less the offset,
        // the player stands that far east and north of the middle. Half of 464 is 232, so -215 is
        // 17 metres from the border.
        box.Position = Player.movement.Position - new Vector3(east, 0, north);
        Press(KeyCode.M);
        Assert.Empty(Readability.FindFaultsOnMap());
        var icon = Map.MapImage.SceneObject.FindInChildren<PlayerMapIcon>()!.Transform;
        // The viewport is shrunk by half the icon's scaled width on each side. An icon whose
        // position is still inside does not stick out over the edge.
        Assert.True(Map.MapScrollRect.Viewport.ScreenRect.Grown(-icon.Rectangle!.Rect.Width * icon.Scale.Y / 2).Contains(new Vector2(icon.Position.X, icon.Position.Y)));
    }

    [Fact]
    public void The_quests_goal_stays_in_view_until_its_place_is()
    {
        Press(KeyCode.M);
        // This is (180, 0, 160), nine tenths of the way along both sides of the picture and out of
        // view when the map opens.
        var place = box.Position + new Vector3(80, 0, 160);
        var mark = Map.SpawnIcon(place, Map.GoalIconTemplate).Transform.Rectangle!;
        Frames(2);
        var view = Map.MapScrollRect.Viewport.ScreenRect;
        // The intersection equals the mark just when the whole mark is in view. As the place
        // itself is not, the mark must stand elsewhere, which the next check asks for.
        Assert.Equal(mark.ScreenRect, view.Intersection(mark.ScreenRect));
        Assert.NotEqual(Map.WorldToMap(place), mark.AnchoredPosition);

        (Map.MapScrollRect.HorizontalNormalizedPosition, Map.MapScrollRect.VerticalNormalizedPosition) = (1, 1);
        // With both scroll positions at their far end the place comes into view, and the mark has
        // to move from the edge onto it.
        Frames(2);
        Assert.Equal(0, Vector2.Distance(Map.WorldToMap(place), mark.AnchoredPosition), 0.1f);
    }

    [Fact]
    public void Champions_that_the_player_has_met_stand_on_it_and_whoever_has_beaten_it()
    {
        var champion = Newcomer.Add("Turtle", new Vector3(100, 0, 50), NpcRank.MiniBoss).SquadModel;
        var shark = Newcomer.Add("Shark", new Vector3(100, 0, -50)).SquadModel;
        shark.hasFought = true;
        // The shark has been fought but is no champion, and the champion has not been met, so
        // neither is shown. The shark gets its icon further down by beating the player.
        Assert.Empty(ReadFoes());
        champion.hasFought = true;
        Assert.Equal(["Enemies/Turtle"], ReadFoes());
        shark.hasBeatenPlayer = true;
        Assert.Equal(["Enemies/Shark", "Enemies/Turtle"], ReadFoes().Order());

        // M opens the map and M closes it again, so each call reads icons from a fresh opening and
        // leaves the game as it was. The order of the icons is not promised, hence the sorting
        // where two are expected.
        List<string> ReadFoes()
        {
            Press(KeyCode.M);
            var foes = Map.MapImage.Transform.Children.Where(static icon => icon.SceneObject.Name == "Foe").Select(static icon => icon.SceneObject.FindInChildren<LocalisedLabel>()!.Term).ToList();
            Press(KeyCode.M);
            return foes;
        }
    }

    [Theory]
    [InlineData(DebugManager.Mode.Development, true)]
    [InlineData(DebugManager.Mode.Release, false)]
    public void Only_developers_go_where_they_click(DebugManager.Mode mode, bool goes)
    {
        DebugManager.Required.ChangeDebugState(mode);
        Press(KeyCode.M);
        var start = Player.movement.Position;
        var click = Map.MapScrollRect.Viewport.ScreenRect.Center;
        // Shifts the point by half the picture's size, so that it counts from the corner as
        // WorldToMap does and the two can be compared.
        var onMap = Map.MapImage.ToLocal(click) + (Map.MapImage.SizeDelta / 2);
        Pointers.Tap(click);
        Frames(2);
        Assert.Equal(goes, GameWindow.Required.IsOpened);
        // The player should be where the click went, or still at the start. Both are compared on
        // the map, with 5 units to spare for drifting in the frames between.
        var distance = Map.WorldToMap(Player.movement.Position) - (goes ? onMap : Map.WorldToMap(start));
        Assert.InRange(distance.Length(), 0, 5);
    }
}
