using Tovik;

namespace Shoalkin.Content;

/// <summary>What the player's wolf has done at least once, and what has just happened to it in a fight.</summary>
internal sealed class WolfDeeds : Deeds
{
    /// <summary>Seconds of biting the air after which somebody does not know why.</summary>
    private const float MissTime = 0.8f;

    /// <summary>Seconds for which the next bite is free after a blow that has missed.</summary>
    private const float EscapeTime = 1.5f;

    /// <summary>Seconds before a blow lands in which one still gets out of its way.</summary>
    private const float DodgeTime = 0.8f;

    /// <summary>For how long the wolf has bitten in this fight since there was last somebody within reach.</summary>
    private float secondsMissed;

    private float lastEscape = float.NegativeInfinity;

    /// <summary>When the player last ran or leapt itself: a blow can also go past who stands still.</summary>
    private float lastStep = float.NegativeInfinity;

    public override HashSet<string> Known => GuideManager_Legacy.Required.shownHints;

    /// <summary>Who in this fight has last drawn back to strike the wolf: how to escape is said before the blow.</summary>
    public NPCDamageDealer_Legacy? Striker { get; private set; }

    public bool IsBitingAir => secondsMissed > MissTime;

    public bool HasJustEscaped => Time.Now - lastEscape < EscapeTime;

    protected override void OnStart()
    {
        // Whoever has hunted or grown knows how to walk.
        if (Has("Hunt") || PlayerManager_Legacy.Required.level > 1) { Learn("Move", "Look"); }
        Input.jumpPressedEvent += OnJump;
        DamageDealer_Legacy.Killed += OnKilled;
        DamageDealer_Legacy.Missed += OnMissed;
        PlayerGiftGiver.GaveGift += OnGaveGift;
        PlayerFlockFeeder_Legacy.Fed += OnFed;
    }

    protected override void OnDestroy()
    {
        Input.jumpPressedEvent -= OnJump;
        DamageDealer_Legacy.Killed -= OnKilled;
        DamageDealer_Legacy.Missed -= OnMissed;
        PlayerGiftGiver.GaveGift -= OnGaveGift;
        PlayerFlockFeeder_Legacy.Fed -= OnFed;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (PlayerSpawner_Legacy.Player.OrNull() is not { } wolf) { return; }
        if (wolf.Eater is { IsEating: true }) { Learn("Eat", "Heal"); }
        if (wolf.Drinker is { IsDrinking: true }) { Learn("Drink", "Thirst"); }
        if (wolf.Digger is { IsDigging: true }) { Learn("Dig"); }
        if (wolf.Picker is { HasPickedItem: true }) { Learn("Pick"); }
        if (wolf.SleepController is { IsSleeping: true }) { Learn("Sleep"); }

        bool isFighting = wolf.DamageDealer.IsInCombat;
        if (Input.MoveInput != Vector2.Zero || !wolf.Movement.IsGrounded) { lastStep = Time.Now; }
        if (!isFighting || wolf.Opponent.Marked is not null) { secondsMissed = 0; }
        else if (wolf.InputHandler.IsAttackHeld) { secondsMissed += Time.Delta; }
        Striker = isFighting ? FindStriker() ?? Striker.OrNull() : null;
    }

    private static NPCDamageDealer_Legacy? FindStriker()
    {
        foreach (var threat in Threat.Active)
        {
            if (threat is ForestThreat { IsAboutToStrike: true, Dealer: var dealer }) { return dealer; }
        }
        return null;
    }

    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        if (killer.IsOfPlayersPack) { Learn("Hunt"); }
        if (killer is PlayerDamageDealer_Legacy) { Learn("Bite"); }
    }

    private void OnMissed(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (hit.target is not PlayerDamageTaker_Legacy || Time.Now - lastStep > DodgeTime) { return; }
        lastEscape = Time.Now;
        // The first time may be luck. After that nobody has to read how: in short fights it never would.
        if (Has("Dart") && sender is NPCDamageDealer_Legacy { Blow: var blow }) { Learn(ForestBlows.FindAdvice(blow)); }
        Learn("Dart");
    }

    private void OnJump() => Learn("Jump");

    private void OnGaveGift(object? sender, PlayerGiftGiver.GiftEventArgs args) => Learn("Give");

    private void OnFed(object? sender, PlayerFlockFeeder_Legacy.FedArgs args) => Learn("Feed", "Cub", "Wish");
}
