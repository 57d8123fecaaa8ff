using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>The key to act is tapped where nothing is within reach.</summary>
public class StrayBiteTests : ScreenTest
{
    [Theory]
    // Beside one, but too far or too low, and away from all.
    [InlineData(6, 0, true)]
    [InlineData(3, 3, true)]
    [InlineData(45, 0, false)]
    [InlineData(-6, 0, false)]
    public void It_leads_to_whoever_is_ahead_and_else_snaps_at_the_water(float distance, float height, bool isBitten)
    {
        var body = PlayerSpawner.Player!;
        var place = body.Transform.Position;
        var turtle = Newcomer.Add("Turtle", place + (body.Movement.Forward * distance) + new Vector3(0, height, 0));
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(turtle.SquadModel);
        List<bool> bites = [];
        Player.combat.damageDealer.AttackStarted += (_, args) => bites.Add(args.damageInfo.damageTaker is not null);
        Frames(20);
        Keys.Press(KeyCode.F);
        Frames(4);
        Keys.Release(KeyCode.F);
        Frames(120);
        Assert.Equal([isBitten], bites);
    }

    /// <summary>After its snap at the water a held key did nothing more, though somebody came by.</summary>
    [Fact]
    public void Held_it_leads_to_whoever_comes_into_view_later()
    {
        var body = PlayerSpawner.Player!;
        int hits = 0;
        Player.combat.damageDealer.HitInflicted += (_, _) => hits++;
        Keys.Press(KeyCode.F);
        Frames(120);
        var turtle = Newcomer.Add("Turtle", body.Transform.Position + (body.Movement.Forward * 12));
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(turtle.SquadModel);
        Frames(180);
        Keys.Release(KeyCode.F);
        Assert.InRange(hits, 1, 9);
    }

    /// <summary>The button was pale, and the fish hung there until it was bitten.</summary>
    /// <param name="distance">Metres ahead, or behind.</param>
    [Theory]
    [InlineData(12)]
    [InlineData(-25)]
    public void It_leads_to_whoever_has_begun_a_fight_out_of_reach(float distance)
    {
        var body = PlayerSpawner.Player!;
        var turtle = Newcomer.Add("Turtle", body.Transform.Position + (body.Movement.Forward * distance));
        Newcomer.Container.Resolve<NpcSystemModel>().SpawnedSquads.Add(turtle.SquadModel);
        Frames(20);
        turtle.SquadModel.IsInCombat = true;
        Frames(20);
        Keys.Press(KeyCode.F);
        Frames(240);
        Assert.InRange(Vector3.Distance(body.Transform.Position, turtle.Transform.Position), 0, 4);
    }
}
