/*
 * Plays an ambush through the real input and reads from the first hit whether it carried the
 * Stealth flag. One test sneaks up on the first member of each wild squad in turn and asks for a
 * least share of unnoticed bites; the other holds the player before or behind a champion and
 * expects one definite answer. Sneak does a single approach and gives true for hidden, false for
 * noticed and null for prey that was not reached, which the tally keeps apart.
 */
using System.Linq;
using Shoalkin.Content;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody in the real reef who does what the tips say: come from behind, and bite before anybody notices.</summary>
public class SneakingTests(ITestOutputHelper output) : WorldTest
{
    private const int FramesPerSecond = 30;

    private static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    private static PlayerModel Player => Model.player;

    /// <summary>Nobody notices the family, but a large one meets large squads, which have eyes on all sides.</summary>
    [Theory]
    [InlineData(1, 0, 0.6f)]
    [InlineData(10, 4, 0.5f)]
    public void Whoever_comes_from_behind_mostly_bites_unnoticed(int level, int children, float least)
    {
        Dice.Seed(1);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        PlayerManager.Required.deadpool = true;
        ReefDuelTest.GrowUp(level, children);
        Scenes.FindFirst<EnemySpawner>()!.FullRespawn();
        NpcManager.Required.graphicConfig.graphicRange = 1000;
        Frames(60);
        int hidden = 0, noticed = 0, lost = 0;
        // ToList fixes the prey beforehand, because squads may change while the approaches are
        // played. The player's own family is left out.
        foreach (var prey in Model.npcSystem.Squads.Where(static squad => !Player.family.squadToFamilyMemberModel.ContainsKey(squad)).Select(static squad => squad.members[0]).ToList())
        {
            switch (Sneak(prey))
            {
                case true: hidden++; break;
                case false: noticed++; break;
                default: lost++; break;
            }
        }
        output.WriteLine($"{hidden} bitten unnoticed, {noticed} noticed, {lost} not reached");
        // Prey that was not reached counts for neither side: 12 hidden, 8 noticed and 5 lost make
        // 12 / 20 = 0.6.
        Assert.InRange(hidden / (float)(hidden + noticed), least, 1);
    }

    /// <summary>It leaves a beginner alone, but that is no reason to be surprised.</summary>
    [Theory]
    [InlineData(-1, true)]
    [InlineData(1, false)]
    public void A_champion_is_ambushed_from_behind_only(float side, bool wasHidden)
    {
        Dice.Seed(1);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var champion = Scenes.FindFirst<EnemySpawner>()!.MinibossSquadModels.First().members[0];
        DamageType? bite = null;
        // Only the first hit is kept, as later ones come when the fight is already known to both.
        Player.combat.damageDealer.HitInflicted += (_, args) => bite ??= args.damageInfo.damageTypeFlags;
        for (int frame = 0; frame < 90 && bite is null; frame++)
        {
            // With side -1 this points out of the champion's back, with 1 out of its face. The
            // player is put 3 m along it and looks the opposite way, so it faces the champion in
            // both cases.
            var ahead = (Vector3.Transform(Vector3.UnitZ, champion.movement.Rotation) with { Y = 0 }).Normalized() * side;
            PlayerSpawner.Player!.Movement.Teleport(champion.movement.Position + (ahead * 3), Angles.Look(-ahead));
            if (frame > 10) { Tovik.Input.OnAttack(); }
            Frames(1, 1f / FramesPerSecond);
        }
        // Without any hit in the 90 frames, bite is still null and the test fails here.
        Assert.Equal(wasHidden, (bite!.Value & DamageType.Stealth) != 0);
    }

    /// <summary>Whether the first bite came from hiding, if there was one.</summary>
    private static bool? Sneak(NpcModel prey)
    {
        if (!prey.combat.damageTaker.IsAlive) { return null; }
        var ahead = (Vector3.Transform(Vector3.UnitZ, prey.movement.Rotation) with { Y = 0 }).Normalized();
        // Twenty metres behind the prey, if there is a navigable point within 5 m of that;
        // otherwise this prey counts as not reached.
        if (!Navigation.FindNearest(prey.movement.Position - (ahead * 20), 5, out var start)) { return null; }
        PlayerSpawner.Player!.Movement.Teleport(start.Position + (Vector3.UnitY * 2), Angles.Look(ahead));
        // Whoever was in a fight has to forget it first.
        Player.combat.damageTaker.CurHealth = Player.combat.damageTaker.MaxHealth;
        bool? wasHidden = null;
        Player.combat.damageDealer.HitInflicted += OnHit;
        var swimmer = new SimplePlayer(Model);
        for (int frame = 0; frame < 12 * FramesPerSecond && wasHidden is null; frame++)
        {
            SimplePlayer.TakeTalents();
            // Input stays set from frame to frame, so it is cleared before SwimTo decides anew.
            Tovik.Input.MoveInput = Vector2.Zero;
            Tovik.Input.isAscending = Tovik.Input.isDescending = false;
            swimmer.SwimTo(prey.movement.Position);
            if (Player.combat.HasAttackTarget) { Tovik.Input.OnAttack(); }
            Frames(1, 1f / FramesPerSecond);
            // Looked at after the frame, so a bite that starts the fight in this very frame has
            // already set the answer and is not taken for being noticed.
            if (Model.npcSystem.NpcToSquad.TryGetValue(prey, out var squad) && squad.IsInCombat && wasHidden is null) { wasHidden = false; }
        }
        // The handler would otherwise stay on the player, who outlives this approach, and pile up
        // with each prey.
        Player.combat.damageDealer.HitInflicted -= OnHit;
        return wasHidden;

        void OnHit(object? sender, DamageDealerModel.HitOccurredArgs args) => wasHidden ??= (args.damageInfo.damageTypeFlags & DamageType.Stealth) != 0;
    }
}
