/*
 * Checks which creature PlayerCombatModel names as opponent and for what reason. Tests place
 * turtles with Add, which also sets the combat flags, and then call Hold, whose frames give the
 * game time to choose, with or without the attack key. Order matters: an opponent chosen in one
 * Hold can be kept in the next.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Whom the key to bite is for, and why.</summary>
public class PlayerOpponentTests : WorldTest
{
    private static Player Player => PlayerSpawner.Player!;

    private static PlayerCombatModel Combat => Player.PlayerModel.combat;

    public PlayerOpponentTests()
    {
        Field.Start(200, PlayerBody.AddSpawner);
        Frames(30);
    }

    /// <summary>
    /// Within 2 metres the key makes no difference. At 15 metres outside a fight the turtle must be
    /// ahead and the key held; in a fight one at 150 degrees is chosen too, and holding the key
    /// turns the reason into Kept.
    /// </summary>
    [Theory]
    // Nobody fights.
    [InlineData(false, false, 0, 2, PlayerOpponent.Reason.WithinReach)]
    [InlineData(false, false, 0, 15, PlayerOpponent.Reason.None)]
    [InlineData(false, true, 0, 15, PlayerOpponent.Reason.Hunted)]
    [InlineData(false, true, 150, 15, PlayerOpponent.Reason.None)]
    [InlineData(true, false, 0, 2, PlayerOpponent.Reason.WithinReach)]
    [InlineData(true, false, 150, 15, PlayerOpponent.Reason.NearestFighter)]
    [InlineData(true, true, 150, 15, PlayerOpponent.Reason.Kept)]
    public void There_is_one_reason_for_whom_it_bites(bool isFighting, bool isKeyHeld, float angle, float distance, PlayerOpponent.Reason reason)
    {
        var foe = Add(angle, distance, isFighting);
        Hold(isKeyHeld);
        Assert.Equal((reason == PlayerOpponent.Reason.None ? null : foe, reason), (Combat.opponent, Combat.opponentReason));
    }

    /// <summary>Who would join the fight.</summary>
    [Fact]
    public void In_a_fight_it_bites_who_attacks_it_and_not_a_nearer_one_that_looks_on()
    {
        Add(angle: 0, distance: 1.5f, isFighting: false);
        var foe = Add(angle: 20, distance: 2.5f, isFighting: true);
        Hold(isKeyHeld: false);
        // The choice made without the key must outlast the press, though the onlooker is nearer
        // and straight ahead.
        Hold(isKeyHeld: true);
        Assert.Equal(foe, Combat.opponent);
    }

    /// <summary>The fish swam on to a far one, and died of the champion that bit it meanwhile.</summary>
    [Theory]
    [InlineData(12, 5, true)]
    [InlineData(7, 5, false)]
    // Both are at hand: bitten by turns neither would fall.
    [InlineData(5.5f, 1.5f, false)]
    // Whom it reaches it bites on.
    [InlineData(2, 0.9f, false)]
    public void Whoever_attacks_it_comes_before_one_much_farther_off(float distance, float ofAttacker, bool isAttackerFirst)
    {
        var foe = Add(angle: 0, distance, isFighting: true);
        // Makes the first turtle the kept opponent before the attacker appears.
        Hold(isKeyHeld: true);
        var attacker = Add(angle: 100, ofAttacker, isFighting: true);
        // Set by hand, this marks the newcomer as the one attacking the player. It wins at 5
        // metres against 12, but not against 7, and a gap of 4 metres, 1.5 against 5.5, isn't
        // enough either.
        Newcomer.Container.Resolve<NpcSystemModel>().DamageTakerToNpcModel[attacker].combat.combatTarget = Combat.damageTaker;
        Hold(isKeyHeld: true);
        Assert.Equal(isAttackerFirst ? attacker : foe, Combat.opponent);
    }

    private static void Hold(bool isKeyHeld)
    {
        for (int frame = 0; frame < 3; frame++)
        {
            // The press is repeated before each frame to stand for a key held down.
            if (isKeyHeld) { Tovik.Input.OnAttack(); }
            Frames(1);
        }
    }

    private static DamageTakerModel Add(float angle, float distance, bool isFighting)
    {
        var npc = Newcomer.Add("Turtle", Player.Transform.Position + (Player.Movement.Forward.Rotate(angle, Vector3.UnitY) * distance));
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(npc.SquadModel);
        npc.SquadModel.IsInCombat = isFighting;
        // Or-ing keeps a fight going when an onlooker is added after a fighter.
        Combat.IsInCombat |= isFighting;
        return npc.NpcModel.combat.damageTaker;
    }
}
