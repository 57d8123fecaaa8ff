using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>
/// The player fights one enemy at its skin, and swims off some time after each warning. Neither can win: both are healed in
/// every frame.
/// </summary>
internal sealed class Sparring
{
    private const float FrameTime = 1 / 30f;

    private readonly PlayerModel player;
    private readonly SimplePlayer swimmer;
    private readonly Threat sign;
    private int framesLeft;
    private bool wasHit;

    /// <summary>Seconds since the player saw what it waits for.</summary>
    private float seenFor;

    public Sparring(RootModel model, NpcModel enemy, int frames)
    {
        (player, Enemy, framesLeft) = (model.player, enemy, frames);
        swimmer = new SimplePlayer(model);
        Body = Scenes.FindAll<Npc>().Find(npc => npc.NpcModel == enemy)!;
        sign = Body.SceneObject.Get<Threat>();
        // It also bites the player's mate.
        enemy.combat.damageDealer.HitInflicted += (_, args) => wasHit |= args.damageInfo.damageTaker == player.combat.damageTaker;
    }

    /// <summary>The enemy has hit the player, and one sees where both were.</summary>
    public event Action? HitLanded;

    public NpcModel Enemy { get; }

    public Npc Body { get; }

    /// <summary>From the player to the enemy, level.</summary>
    public Vector3 Way => (Enemy.movement.Position - player.movement.Position) with { Y = 0 };

    /// <summary>The same when the player last bit or swam up to it.</summary>
    public Vector3 WayFought { get; private set; }

    /// <summary>Seconds since the enemy began to draw back.</summary>
    public float Warned { get; private set; }

    /// <summary>Fights until the enemy has struck once, or several times where one blow follows the other.</summary>
    /// <param name="reactionTime">Seconds after the warning at which the player swims off.</param>
    /// <param name="escape">How it pushes the stick then.</param>
    /// <param name="patience">The part of the ring that it waits to see shut before that.</param>
    /// <returns>Nothing when the time is over.</returns>
    public Blow? AwaitBlow(float reactionTime, Func<Vector2> escape, float patience = 0)
    {
        var blow = new Blow();
        while (framesLeft-- > 0)
        {
            foreach (var fighter in (ReadOnlySpan<DamageTakerModel>)[player.combat.damageTaker, Enemy.combat.damageTaker]) { fighter.CurHealth = fighter.MaxHealth; }
            SimplePlayer.TakeTalents();
            Tovik.Input.MoveInput = Vector2.Zero;
            if (seenFor > reactionTime) { Tovik.Input.MoveInput = escape(); }
            else
            {
                WayFought = Way;
                if (player.combat.HasAttackTarget) { Tovik.Input.OnAttack(); }
                else { swimmer.SwimTo(Enemy.movement.Position); }
            }
            wasHit = false;
            Loop.Step(FrameTime);
            if (wasHit) { HitLanded?.Invoke(); }

            bool isStill = player.movement.CurSpeed < 0.5f;
            if (Body.DamageDealer.Victim == player.combat.damageTaker)
            {
                if (Warned == 0) { blow = new Blow { BeganAtSkin = isStill }; }
                else if (wasHit) { blow.HasHit = true; }
                if (seenFor > reactionTime + 0.2f && seenFor < reactionTime + 0.5f && isStill) { blow.IsCornered = true; }
                Warned += FrameTime;
                if (seenFor > 0 || sign.Progress >= patience) { seenFor += FrameTime; }
            }
            else if (Warned > 0)
            {
                blow.HasHit |= wasHit;
                Warned = seenFor = 0;
                return blow;
            }
        }
        return null;
    }

    public sealed class Blow
    {
        /// <summary>The player had come to rest at the enemy before it drew back.</summary>
        public bool BeganAtSkin { get; init; }

        /// <summary>It swam off and got nowhere, with a rock at its back.</summary>
        public bool IsCornered { get; set; }

        public bool HasHit { get; set; }
    }
}
