using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

/// <summary>What one sees is what counts: whoever has got away from a blow is not hit.</summary>
public class DodgeTests : ReefDuelTest
{
    /// <summary>Back, aside or ahead, as soon as it can have seen what comes.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_darts_off_in_time_is_not_bitten(bool isChampion)
    {
        const float ReactionTime = 0.35f;
        int dodged = 0, waited = 0, bitten = 0;
        foreach (var kind in Cast.Wild)
        {
            var duel = Spar(kind, isChampion, frames: 1500);
            Func<Vector2>[] escapes = [static () => -Vector2.UnitY, () => new Vector2(PushToEnemy().X > 0 ? -1 : 1, 0), () => -PushToEnemy()];
            for (int i = 0; ; i++)
            {
                // Now and then it stays.
                bool stays = i % 4 == 3;
                if (duel.AwaitBlow(ReactionTime, stays ? static () => Vector2.Zero : escapes[i % 4]) is not { } blow) { break; }
                // A bite may stun the enemy, and then nothing comes of its blow.
                if (stays && (blow.HasHit || !duel.Enemy.combat.stun.IsStunned)) { (waited, bitten) = (waited + 1, bitten + (blow.HasHit ? 1 : 0)); }
                if (stays || !blow.BeganAtSkin || blow.IsCornered) { continue; }
                dodged++;
                Assert.False(blow.HasHit, $"Blow {i + 1} ({duel.Body.DamageDealer.Blow?.Trigger ?? "a bite"}) of {kind.Id} met whoever darted off {ReactionTime} s after its warning, from {duel.Way.Length():0.0} m: it comes too soon or reaches too far");
            }

            Vector2 PushToEnemy() => PlayerSpawner.Player!.Movement.PushTowards(duel.Way);
        }
        Assert.InRange(dodged, 50, 1000);
        Assert.InRange(bitten / (float)waited, 0.8f, 1);
    }

    /// <summary>Nobody looks at the first red light alone: who waits for the ring to be half shut needs a moment to see it.</summary>
    [Fact]
    public void Whoever_leaves_when_the_ring_is_half_shut_is_missed()
    {
        const float ReactionTime = 0.25f;
        int blows = 0;
        foreach (var kind in Cast.Wild)
        {
            var duel = Spar(kind, isChampion: false, frames: 1500);
            while (duel.AwaitBlow(ReactionTime, () => -PlayerSpawner.Player!.Movement.PushTowards(duel.Way), patience: 0.5f) is { } blow)
            {
                if (!blow.BeganAtSkin || blow.IsCornered) { continue; }
                blows++;
                Assert.False(blow.HasHit, $"{kind.Id} met whoever swam straight away when the ring was half shut ({duel.Body.DamageDealer.Blow?.Trigger ?? "a bite"}).");
            }
        }
        Assert.InRange(blows, 50, 1000);
    }

    /// <summary>It killed them after one miss, or after one blow at the player. Whoever is hurt badly is not left alone, though.</summary>
    /// <param name="isAsked">To let enemies miss.</param>
    /// <param name="health">The player's, as a part of what it can have.</param>
    [Theory]
    [InlineData(false, 1, true)]
    [InlineData(true, 1, false)]
    [InlineData(true, 0.7f, false)]
    [InlineData(true, 0.4f, true)]
    public void The_family_leaves_an_enemy_to_a_player_that_is_to_let_it_miss(bool isAsked, float health, bool helps)
    {
        var enemies = Meet("Triggerfish", isChampion: false, children: 3, level: 8, seed: 1);
        // Else it would not be asked for with these.
        MightManager.Required.fairMight = MightManager.Required.fairOpponentMight = 1000;
        var quest = QuestManager.Required.NameToQuest["Dart"];
        quest.targetValue = new(99, 99);
        var quests = Quests.AddSpawner();
        if (isAsked) { quests.StartNewQuest(quest); }
        Assert.Equal(isAsked, quests.HasActiveQuest);
        int bites = 0;
        foreach (var member in Player.family.npcToFamilyMemberModel.Keys)
        {
            member.combat.damageDealer.AttackStarted += (_, args) =>
                bites += Model.npcSystem.DamageTakerToNpcModel[args.damageInfo.damageTaker!].combat.combatTarget == Player.combat.damageTaker ? 1 : 0;
        }
        var swimmer = new SimplePlayer(Model);
        for (int i = 0; i < 900; i++)
        {
            foreach (var enemy in enemies) { enemy.combat.damageTaker.CurHealth = enemy.combat.damageTaker.MaxHealth; }
            Player.combat.damageTaker.CurHealth = Player.combat.damageTaker.MaxHealth * health;
            Tovik.Input.MoveInput = Vector2.Zero;
            if (!Player.combat.IsInCombat) { swimmer.SwimTo(enemies[0].movement.Position); }
            Frames(1, 1 / 30f);
        }
        Assert.InRange(bites, helps ? 10 : 0, helps ? 1000 : 0);
    }

    /// <summary>They never came, and the quest to let them miss stood still.</summary>
    [Theory]
    [InlineData("Bannerfish")]
    [InlineData("Triggerfish")]
    [InlineData("Moray")]
    public void Whoever_darts_off_after_the_first_of_three_quick_bites_is_missed_by_the_next(string kind)
    {
        var enemy = Meet(kind, isChampion: false, children: 0, level: 8, seed: 1)[0];
        var dealer = Scenes.FindAll<Npc>().Find(npc => npc.NpcModel == enemy)!.DamageDealer;
        int bitten = 0, missed = 0;
        enemy.combat.damageDealer.HitInflicted += (_, _) => bitten += dealer.BlowsLeft == 2 ? 1 : 0;
        Player.combat.damageTaker.Dodged += (_, _) => missed = bitten;
        var swimmer = new SimplePlayer(Model);
        for (int i = 0; i < 3000 && (bitten < 2 || dealer.BlowsLeft > 0); i++)
        {
            Player.combat.damageTaker.CurHealth = Player.combat.damageTaker.MaxHealth;
            bool isLeaving = dealer.BlowsLeft > 0 && bitten > missed;
            swimmer.SwimTo(isLeaving ? Player.movement.Position - ((enemy.movement.Position - Player.movement.Position).Normalized() * 20) : enemy.movement.Position);
            Frames(1, 1 / 30f);
            if (dealer.BlowsLeft == 0) { Assert.Equal(bitten, missed); }
        }
        Assert.Equal(2, bitten);
    }

    /// <summary>Whenever and wherever to the player darts off.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_is_bitten_who_has_left_the_mouth(bool isChampion)
    {
        int hits = 0;
        foreach (var kind in Cast.Wild)
        {
            var duel = Spar(kind, isChampion, frames: 4000);
            var player = PlayerSpawner.Player!;
            duel.HitLanded += () =>
            {
                // Those that go round with the tail, or shoot off, reach farther than their mouth, which does not dart ahead.
                var (mouth, skin) = (FindMouth(duel.Body.MeshRenderer), duel.Body.MeshRenderer);
                bool isBite = duel.Body.DamageDealer.Lane is null && Vector3.Dot(mouth - skin.WorldBounds.Center, skin.Transform.Forward) > Jaws.HalfLengthOf(skin);
                if (!isBite) { return; }
                hits++;
                float gap = BodyStick.WayFrom(player.MeshRenderer!, mouth, out float girth).Length() - girth;
                Assert.True(gap < 0.9f, $"{kind.Id} bit the player from {gap:0.0} m away, {duel.Warned:0.0} s after its warning.");
            };
            var (reaction, angle) = (0f, 0f);
            while (duel.AwaitBlow(reaction, () => player.Movement.PushTowards(duel.WayFought.Rotate(angle, Vector3.UnitY))) is not null)
            {
                (reaction, angle) = (Dice.Float(0.25f, 1.3f), Dice.Float(0, 1) < 0.5f ? 180 : Dice.Float(0, 360));
            }
        }
        Assert.InRange(hits, 50, 500);

        // As it is drawn: it darts ahead.
        static Vector3 FindMouth(SkinnedMeshRenderer skin) =>
            skin.Transform.ToWorld(Vector3.Transform(new Vector3(0, skin.LocalBounds.Center.Y, skin.LocalBounds.Max.Z), skin.BoneMatrices[skin.Skeleton!.IndexOf("Head")]));
    }

    [Theory]
    [InlineData(0, 7, true)]
    [InlineData(2, 7, false)]
    [InlineData(0, 15, false)]
    // It has swum past.
    [InlineData(0, -2, false)]
    public void Whoever_is_not_on_its_lane_is_missed(float aside, float ahead, bool isHit) =>
        Assert.Equal(isHit, new Lane(Vector3.One, Vector3.UnitZ, Length: 14, Radius: 1.5f).Contains(new Vector3(1 + aside, 1, 1 + ahead)));

    /// <summary>Each kind's own blow meets whoever does what saves it from a bite, and misses whoever heeds the sign.</summary>
    /// <param name="kind">Who strikes.</param>
    /// <param name="back">Metres that the player swims straight away from it as soon as it draws back.</param>
    /// <param name="aside">Metres that it swims to the side.</param>
    /// <param name="hits">Blows that meet it.</param>
    [Theory]
    [InlineData("Turtle", 1.4f, 0, 1)]
    [InlineData("Turtle", 8, 0, 0)]
    [InlineData("Barracuda", 3, 0, 1)]
    [InlineData("Barracuda", 0, 3, 0)]
    [InlineData("Octopus", 1.4f, 0, 1)]
    [InlineData("Octopus", 8, 0, 0)]
    [InlineData("Sawfish", 0, 0, 2)]
    [InlineData("Sawfish", 12, 0, 0)]
    [InlineData("Triggerfish", 0, 0, 3)]
    [InlineData("Triggerfish", 12, 0, 0)]
    public void Champions_strike_in_their_own_way(string kind, float back, float aside, int hits)
    {
        var enemy = MeetStrongest(kind, isChampion: true);
        var dealer = Scenes.FindAll<Npc>().Find(npc => npc.NpcModel == enemy)!.DamageDealer;
        var swimmer = new SimplePlayer(Model);
        int landed = 0;
        enemy.combat.damageDealer.HitInflicted += (_, _) => landed++;
        int framesLeft = 1500;
        while (!IsOwnBlow() && framesLeft > 0) { Play(Provoke); }
        Assert.True(IsOwnBlow());

        landed = 0;
        var away = -WayToEnemy().Normalized();
        var goal = Player.movement.Position + (away * back) + (Vector3.Cross(away, Vector3.UnitY) * aside);
        while (IsOwnBlow() && framesLeft > 0) { Play(() => SwimTo(goal)); }
        Assert.Equal(hits, landed);

        bool IsOwnBlow() => dealer.Blow is not null && dealer.Victim == Player.combat.damageTaker;

        Vector3 WayToEnemy() => (enemy.movement.Position - Player.movement.Position) with { Y = 0 };

        void Play(Action act)
        {
            Player.combat.damageTaker.CurHealth = Player.combat.damageTaker.MaxHealth;
            Tovik.Input.MoveInput = Vector2.Zero;
            act();
            Tovik.Input.isAscending = Tovik.Input.isDescending = false;
            Frames(1, 1 / 30f);
            framesLeft--;
        }

        void Provoke()
        {
            var way = WayToEnemy();
            if (kind == "Barracuda" && Player.combat.IsInCombat)
            {
                // Only whoever keeps away is shot at.
                if (dealer.CanAttack && way.Length() is not (> 5 and < 8)) { PlayerSpawner.Player!.Movement.TeleportAndGround(enemy.movement.Position - (way.Normalized() * 6), Quaternion.Identity); }
                return;
            }
            // Whoever hangs on at its side would get to know its tail.
            bool isThere = Player.combat is { IsInCombat: true, HasAttackTarget: true } && way.IsShorter(3);
            if (!isThere) { SwimTo(enemy.movement.Position); }
            // It may look the other way.
            if (!Player.combat.IsInCombat && Player.combat.HasAttackTarget) { Tovik.Input.OnAttack(); }
        }

        void SwimTo(Vector3 place)
        {
            if (Vector3.Distance(place, Player.movement.Position) > 0.3f) { swimmer.SwimTo(place); }
        }
    }

    private Sparring Spar(Species kind, bool isChampion, int frames)
    {
        var enemy = MeetStrongest(kind.Id, isChampion);
        return new Sparring(Model, enemy, frames);
    }

    private NpcModel MeetStrongest(string kind, bool isChampion) =>
        Meet(kind, isChampion, children: 0, level: 12, seed: 1).MaxBy(static npc => npc.combat.damageTaker.MaxHealth)!;
}
