namespace Shoalkin.Content;

/// <summary>How the player's creature swims and is steered: the numbers that decide the feel.</summary>
internal static class PlayerTuning
{
    /// <summary>The share of the satiety below which the player is warned.</summary>
    public const float HungryBelow = 0.25f;

    /// <summary>The first levels come while one is still learning to swim, and later there is time to try out what each has brought.</summary>
    public static readonly FloatPBI LevelUpExperience = new(200, 75000);

    public static PlayerMovementConfig Movement() => new()
    {
        speedMedium = new ModChar(7),
        forwardAcceleration = 14,
        maxAscendSpeed = new ModChar(5),
        maxDescendSpeed = new ModChar(5),
        colliderLayerMask = Layers.Solid,
        groundOffsetMask = Layers.Solid,
        // Over most of what grows, and high enough to look around.
        groundOffsetRange = new FloatRange(1.8f, 5.5f),
        // Long enough to steal up to somebody at the height that one has chosen.
        autoDescendTimer = 15,
        // Nobody chooses to be so high: beyond a cliff one would lose the ground from sight.
        tooHighTimer = 0.5f,
        foresight = 0.35f,
        stopDeceleration = 30,
    };

    public static PlayerCombatConfig Combat() => new()
    {
        // To come from behind is a good beginning, and no end.
        stealthDamageMod = new(100),
        // Who retreats is well again in forty seconds: to die must not be the quicker way.
        healthRegen = new(2.5f),
    };

    /// <summary>A meal is a pleasure between other things, and no errand of its own. It is eaten from where one has just bitten, also a shark at its nose.</summary>
    public static PlayerSatietyConfig Satiety() => new() { satietyTime = new(480), eatTime = new(1.7f), eatDistance = 2.4f };

    public static DualStickControlManager Controls() => new()
    {
        // It bites when its player says so: a fight that wins itself is none.
        autoAttack = false,
        // Wide enough to bite whom it swims past. To bite a pursuer it has to turn round.
        StartAttackSectorAngle = 120,
        DragSensitivity = new Vector2(38, 24),
        TouchLerpSpeed = new Vector2(18, 18),
        CameraXAngleRange = new Vector2(-15, 55),
        // A view that was pulled down by the way would stay there for good, since the next look around comes sooner.
        VertRotResetTime = 5,
        PlayerGraphicLerpSpeed = new Vector2(9, 4),
        PlayerSpeedLimitCurve = new Curve((0, 15)),
    };
}
