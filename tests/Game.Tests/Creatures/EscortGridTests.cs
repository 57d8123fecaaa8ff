/*
 * Tests how PlayerEscortPosDistributor hands out places around the player. The constructor builds
 * a grid of 3 by 5 cells for a bare player model that wants to move along Z. Add and Remove
 * announce members through the family's notifications, and the places come out in
 * PlayerEscortToEscortPos, keyed by the member's movement, while grid.Map tells who owns which
 * cell. No member ever swims to its place, so the numbers depend on the grid and the player alone.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>The formation around the player, of members that are nowhere themselves.</summary>
public class EscortGridTests : WorldTest
{
    /// <summary>
    /// Left out of the 15 cells, which leaves 14 for members.
    /// </summary>
    private static readonly CellPosition playersCell = new(1, 2);

    /// <summary>
    /// Two parts are null, which works as long as nothing in these tests reaches for them.
    /// </summary>
    private readonly PlayerModel player = new(
        new(), new(), new PlayerMovementModel(new PlayerMovementStateProvider()), null!, new NavigationModel(), null!, new PlayerCombatModel(new()), new());

    private readonly NpcSystemModel npcs = new();
    private readonly PlayerEscortPosDistributor grid;

    public EscortGridTests()
    {
        grid = new SceneObject("Formation").Add(new PlayerEscortPosDistributor { Rows = 3, Columns = 5, ExcludedCells = [playersCell] });
        grid.Construct(player, npcs);
        // Cells come out 1.5 m apart, twice this radius, and the distances in the tests rest on
        // that.
        player.navigation.avoidanceRadius = player.navigation.colliderRadius = 0.75f;
        // Without a target velocity the places would not follow the player.
        player.movement.TargetVelocity = Vector3.UnitZ;
        Frames(1);
    }

    [Fact]
    public void Everybody_has_a_cell_of_its_own_and_glides_from_one_to_the_next()
    {
        var members = Enumerable.Range(0, 6).Select(_ => Add()).ToList();
        Frames(1);
        var cells = new HashSet<(int, int)>();
        var before = members.ConvertAll(member => npcs.PlayerEscortToEscortPos[member]);
        for (int frame = 0; frame < 3600; frame++)
        {
            Frames(1);
            for (int i = 0; i < members.Count; i++)
            {
                var place = npcs.PlayerEscortToEscortPos[members[i]];
                // A cell in two seconds; who keeps its cell comes to it once more.
                float step = Vector3.Distance(place, before[i]);
                // 1.5 m in 120 frames is 0.0125 m a frame, which the first limit lets through. The
                // second allows a leap of one whole cell; whatever lies between is a jerk and
                // fails.
                Assert.True(step < 0.02f || MathF.Abs(step - 1.5f) < 0.03f, $"{step} m in a frame");
                before[i] = place;
            }
            if (frame % 120 != 0) { continue; }
            var taken = OwnedCells().ToList();
            Assert.Equal(members.Count, taken.Count);
            Assert.DoesNotContain((playersCell.Row, playersCell.Column), taken);
            cells.UnionWith(taken);
        }
        // Six members have been in all 14 cells, going by the 30 samples taken, so nobody just
        // keeps to a corner.
        Assert.Equal(14, cells.Count);
    }

    [Fact]
    public void It_turns_with_the_player_but_not_around_one_at_rest()
    {
        // Cell [2, 4] is one row and two columns away from the player's [1, 2], which makes 1.5 m
        // along Z and 3 m along X. The member stands right there and owns the cell before a frame
        // has passed.
        var member = Add(new Vector3(3, 0, 1.5f));
        Assert.Equal((0, 1), (grid.Map[2, 4].OwnerId, grid.Map[2, 4].Weight));
        Frames(1);
        AssertNear(new Vector3(3, 0, 1.5f));

        player.movement.TargetVelocity = Vector3.Zero;
        player.movement.Rotation = Angles.FromEuler(0, 90);
        player.movement.Position = new Vector3(10, 0, 0);
        // The player has been moved as well as turned, yet the place stays put while the target
        // velocity is zero.
        Frames(30);
        AssertNear(new Vector3(3, 0, 1.5f));
        player.movement.TargetVelocity = Vector3.UnitX;
        Frames(1);
        // Turned by 90 degrees, the offset (3, 0, 1.5) becomes (1.5, 0, -3), and the player is at
        // (10, 0, 0).
        AssertNear(new Vector3(11.5f, 0, -3));

        void AssertNear(Vector3 place) => Assert.InRange(Vector3.Distance(npcs.PlayerEscortToEscortPos[member], place), 0, 0.1f);
    }

    [Fact]
    public void Who_leaves_makes_room_and_who_finds_none_follows_the_player()
    {
        var members = Enumerable.Range(0, 15).Select(_ => Add()).ToList();
        player.movement.Position = new Vector3(0, 2, 50);
        Frames(300);
        Assert.Equal(14, OwnedCells().Count());
        Assert.Equal(player.movement.Position, npcs.PlayerEscortToEscortPos[members[14]]);

        Remove(members[14]);
        Remove(members[3]);
        // The member without a cell gives none back, so two departures free one cell but take two
        // entries from the 15 places.
        Assert.Equal(13, OwnedCells().Count());
        Assert.Equal(13, npcs.PlayerEscortToEscortPos.Count);
        Add();
        Frames(300);
        // Owners are numbered from 0 in the order they came. The newcomer shows up as 14, and the
        // 3 of the one that left is not given out again.
        Assert.Equal(Enumerable.Range(0, 15).Except([3]), grid.Map.Cast<FollowGrid<IMovementModel>.Cell>().Where(static cell => cell.IsOwned).Select(static cell => cell.OwnerId).Order());
    }

    private IEnumerable<(int Row, int Column)> OwnedCells() =>
        from row in Enumerable.Range(0, grid.Rows)
        from column in Enumerable.Range(0, grid.Columns)
        where grid.Map[row, column].IsOwned
        select (row, column);

    /// <summary>
    /// The member is entered in the dictionary before the notification, so that whoever hears of it
    /// can look up its movement. The movement returned is the key for its place.
    /// </summary>
    private IMovementModel Add(Vector3 position = default)
    {
        var member = new FamilyMemberModel();
        var npc = new NpcModel { movement = new NpcMovementModel { Position = position } };
        player.family.familyMemberToNpcModel[member] = npc;
        player.family.NotifyFamilyMemberSpawned(member);
        return npc.movement;
    }

    /// <summary>
    /// Finds the member by its movement; Single throws if there is none or more than one. The entry
    /// stays in the dictionary, and the notification alone makes the grid let go.
    /// </summary>
    private void Remove(IMovementModel movement) =>
        player.family.NotifyFamilyMemberDespawned(player.family.familyMemberToNpcModel.Single(pair => pair.Value.movement == movement).Key);
}
