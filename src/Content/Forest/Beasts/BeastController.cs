using System.Linq;
using Shoalkin.Engine.Animation;
using static Shoalkin.Engine.Animation.Condition;

namespace Shoalkin.Content;

/// <summary>
/// What leads a four-legged animal from one movement to the next. Players, creatures, bosses, the family and its cubs all
/// have the same states, tags, triggers and parameters, whoever writes them.
/// </summary>
public static class BeastController
{
    /// <summary>The triggers of the attacks, from the plainest to the rarest.</summary>
    public static readonly string[] Attacks = ["Bite", "Lunge", "Swipe"];

    // The triggers of those who draw back for a blow, so that one sees it coming.

    public const string HeavyBite = Draw + "Bite";

    public const string HeavySwipe = Draw + "Swipe";

    /// <summary>It rises on its hind legs.</summary>
    public const string RearingAttack = Draw + "Lunge";

    /// <summary>It turns round once with its claws out.</summary>
    public const string Sweep = Draw + "Sweep";

    /// <summary>It tears at the ground, and runs for as long as "IsRunningDown" says so.</summary>
    public const string RunDown = Draw + "RunDown";

    /// <summary>It draws back and thinks better of it.</summary>
    public const string Feint = "Feint";

    /// <summary>The attack at full speed.</summary>
    public const string DashAttack = "DashAttack";

    // Parameters of the body's own, see Beast.
    internal const string Pace = "Pace";
    internal const string Stride = "Stride";
    internal const string DrawSpeed = "DrawSpeed";
    internal const string Glance = "Glance";
    internal const string Gaze = "Gaze";
    internal const string Carriage = "Carriage";
    internal const string Stance = "Stance";
    internal const string Sip = "Sip";
    internal const string ForeStep = "ForeStep";
    internal const string HindStep = "HindStep";
    internal const string Shake = "Shake";

    private const string Draw = "Draw";

    /// <summary>The number is what "IdleType" is set to. The first is plain standing.</summary>
    internal static readonly string[] Idles = ["Idle", "LieSide", "LieBelly", "Sit", "LookAround", "Doze", "Stretch", "Lick", "Play"];

    internal static AnimationController Make(string name, BeastMovements moves) => new(
        name,
        StatesOf(moves),
        [.. Interruptions(), .. Pastimes(), .. Gaits(), .. Deeds(), .. Defeats()],
        parameters:
        [
            "IsStunned", "IsInCombat", "NeedCombatIdle", "IsRunningDown", "IsSwimming", "WaterDepth", "IsLame", "IsDying",
            "IsEating", "IsDrinking", "IsDigging", "IsSleeping", "IdleType",
            // False while the feet have lost the ground. The next three tell how far a jump has come.
            ("IsJumpHeight", 1), "IsJumpStart", "IsJumpState", "IsJumpLand", "FlyingSpeed",
            "Speed", "AbsoluteSpeed", "ScaledSpeed", "AbsoluteScaledSpeed", "MoveAnimationSpeed",
            "MovementSpeed", "AbsoluteMovementSpeed", "WalkMultiplier", "AbsoluteWalkMultiplier",
            "SmoothNormalizedMovementSpeed", "SmoothNormalizedRotationSpeed", ("RotationMaxMultiplier", 1),
            ("AttackSpeed", 1), "DashAttackTime", "LameStandUpTime", "CombatCycleOffset",
            Pace, Stride, (DrawSpeed, 1), .. Bearings,
        ],
        triggers:
        [
            .. Attacks, HeavyBite, HeavySwipe, RearingAttack, Sweep, RunDown, Feint, DashAttack, "TakeDamage", "Eat", "Drink", "Dig", "Jump", "Sleep", "Greet", "Howl", "DangerGrowl", "Yawn",
            "Defeat", "Die", "LameDie", "SwimDie", "Respawn",
        ],
        overlays: Overlays(moves));

    /// <summary>For those who only rest. The number of a pose is what "IdleType" is set to.</summary>
    internal static AnimationController MakeResting(string name, BeastMovements moves, AnimationClip[] poses) => new(
        name,
        parameters: ["IdleType", Pace, Stride, DrawSpeed, .. Bearings],
        states: [.. poses.Select(static (pose, type) => new AnimationState($"{type}", pose))],
        transitions: [.. poses.Select(static (_, type) => new Transition("AnyState", $"{type}", 0.6f, Is("IdleType", type)))],
        overlays: Overlays(moves));

    private static AnimationState[] StatesOf(BeastMovements moves)
    {
        Func<StateBehaviour>[] attack = [static () => new AttackAnimationController()];
        Func<StateBehaviour>[] death = [static () => new DieAnimController()];
        return
        [
            new("Idle", moves.Stand, tag: "Idle"),
            new("CombatIdle", moves.Menace, tag: "Idle", offset: "CombatCycleOffset", behaviours: [static () => new LoopedAnimationContinuator()]),
            new("Walk", ClipBlend.Over(Pace, (0.4f, moves.Step), (1.4f, moves.Walk), (4, moves.Trot)), speed: Stride),
            new("Run", moves.Run, speed: Stride),
            new("Swim", moves.Swim),
            .. Array.ConvertAll(Idles[1..], type => new AnimationState(type, moves.Pastimes[type], tag: "Idle", behaviours: BehavioursOf(type))),
            new("LieYawn", moves.LieYawn, tag: "Idle", behaviours: BehavioursOf("LieYawn")),

            new("JumpStart", moves.JumpStart, tag: "Jumping", behaviours: [static () => new JumpStartChecker()]),
            new("Jump", moves.Fly, tag: "Jumping", behaviours: [static () => new JumpStateChecker()]),
            new("JumpLand", moves.Land, tag: "Jumping", behaviours: [static () => new JumpLandChecker()]),

            .. moves.Draws.Select(static draw => new AnimationState(Draw + draw.Key, draw.Value, tag: "Attack", speed: DrawSpeed, behaviours: [static () => new Unflinching()])),
            new(Feint, moves.Draws["Swipe"], tag: "Attack", speed: DrawSpeed, behaviours: [static () => new Unflinching()]),
            new("Bite", moves.Bite, tag: "Attack", speed: "AttackSpeed", behaviours: attack),
            new("Lunge", moves.Lunge, tag: "Attack", speed: "AttackSpeed", behaviours: attack),
            new("Swipe", moves.Swipe, tag: "Attack", speed: "AttackSpeed", behaviours: attack),
            new("Sweep", moves.Sweep, tag: "Attack", speed: "AttackSpeed", behaviours: attack),
            new("RunDown", moves.Run, tag: "Attack", speed: Stride),
            new(DashAttack, moves.DashAttack, tag: DashAttack, speed: "AttackSpeed", behaviours: [.. attack, static () => new DashAttackTimeGetter()]),
            new("TakeDamage", moves.Flinch, tag: "TakeDamage"),
            new("Stunned", moves.Reel),

            new("EatEnter", moves.EatEnter, tag: "Eat"),
            new("Eat", moves.Eat, tag: "Eat"),
            new("DrinkEnter", moves.DrinkEnter, tag: "Drink"),
            new("Drink", moves.Drink, tag: "Drink"),
            new("Dig", moves.Dig, tag: "Dig"),
            new("SleepEnter", moves.SleepEnter, tag: "Sleep"),
            new("Sleep", moves.Sleep, tag: "Sleep"),
            new("SleepExit", moves.SleepExit, tag: "Sleep"),
            new("Greet", moves.Greet, tag: "Greet"),
            new("Howl", moves.Howl, tag: "Greet"),
            new("DangerGrowl", moves.Growl, behaviours: [static () => new DangerOneShotExitChecker()]),

            new("Lame", moves.Lame, tag: "Lame"),
            new("Limp", moves.Limp, tag: "Lame", speed: Stride),
            new("LameLie", moves.LameLie, tag: "Lame"),
            new("LameStandUp", moves.LameStandUp, tag: "Lame"),
            new("Defeat", moves.Defeat, tag: "Defeat"),
            // Beaten, but it may still get up.
            new("Fallen", moves.Die, tag: "Die", holds: true),
            new("Die", moves.Die, tag: "Die", holds: true, behaviours: death),
            new("LameDie", moves.LameDie, tag: "Die", holds: true, behaviours: death),
            new("SwimDie", moves.SwimDie, tag: "Die", holds: true, behaviours: death),
            new("Respawn", moves.Rise),
        ];
    }

    private static Func<StateBehaviour>[] BehavioursOf(string idle) => idle switch
    {
        "LieBelly" => [static () => new ExtraIdleChecker(), static () => new YawnAnimator()],
        // Once is enough, however long it takes to think of something else.
        "Stretch" => [static () => new ExtraIdleChecker(), static () => new OneShotIdle(Array.IndexOf(Idles, "Stretch"))],
        _ => [static () => new ExtraIdleChecker()],
    };

    private static Parameter[] Bearings => [AnimalBody.Steering, AnimalBody.Blinking, AnimalBody.Childhood, Glance, Gaze, Carriage, Stance, Sip, ForeStep, HindStep, Shake];

    private static Overlay[] Overlays(BeastMovements moves) =>
    [
        new(AnimalBody.Steering, -1, 1, moves.Steer),
        new(AnimalBody.Blinking, 0, 1, moves.Blink),
        new(AnimalBody.Childhood, 0, 1, moves.Childhood),
        new(Glance, -1, 1, moves.Glance),
        new(Gaze, -1, 1, moves.Gaze),
        new(Carriage, -1, 1, moves.Carriage),
        new(Stance, -1, 1, moves.Stance),
        new(Sip, 0, 1, moves.Sip),
        new(ForeStep, 0, 1, moves.ForeStep),
        new(HindStep, 0, 1, moves.HindStep),
        new(Shake, 0, 1, moves.Shake),
    ];

    /// <summary>What may happen at any time.</summary>
    private static Transition[] Interruptions() =>
    [
        new("AnyState", "Bite", 0.08f, When("Bite")),
        new("AnyState", "Lunge", 0.08f, When("Lunge")),
        new("AnyState", "Swipe", 0.08f, When("Swipe")),
        .. Array.ConvertAll([HeavyBite, HeavySwipe, RearingAttack, Sweep, RunDown, Feint], static draw => new Transition("AnyState", draw, 0.15f, When(draw))),
        new("AnyState", DashAttack, 0.08f, When(DashAttack)),
        new("AnyState", "TakeDamage", 0.06f, When("TakeDamage")),
        new("AnyState", "EatEnter", 0.2f, When("Eat")),
        new("AnyState", "DrinkEnter", 0.2f, When("Drink")),
        new("AnyState", "Dig", 0.2f, When("Dig")),
        new("AnyState", "JumpStart", 0.06f, When("Jump")),
        new("AnyState", "SleepEnter", 0.3f, When("Sleep")),
        new("AnyState", "Greet", 0.25f, When("Greet")),
        new("AnyState", "Howl", 0.3f, When("Howl")),
        new("AnyState", "DangerGrowl", 0.15f, When("DangerGrowl")),
        new("AnyState", "Stunned", 0.2f, When("IsStunned")),
        new("AnyState", "Defeat", 0.2f, When("Defeat")),
        // Last: nothing else may take the turn of a death.
        new("AnyState", "Die", 0.12f, When("Die")),
        new("AnyState", "LameDie", 0.2f, When("LameDie")),
        new("AnyState", "SwimDie", 0.2f, When("SwimDie")),
        new("AnyState", "Fallen", 0.12f, When("IsDying")),
    ];

    /// <summary>Between standing about, being on its guard and what it does when it has nothing to do. A blow does not wait for that.</summary>
    private static Transition[] Pastimes() =>
    [
        .. Standing("Idle"),
        new("Idle", "CombatIdle", 0.25f, When("IsInCombat")) { Yields = true },
        new("Idle", "CombatIdle", 0.25f, When("NeedCombatIdle")) { Yields = true },
        .. Standing("CombatIdle"),
        new("CombatIdle", "Idle", 0.5f, Unless("IsInCombat"), Unless("NeedCombatIdle")) { Yields = true },
        .. Array.ConvertAll(Idles[1..], type => new Transition(
            "Idle", type, 0.5f, Is("IdleType", Array.IndexOf(Idles, type)), Unless("IsInCombat"), Unless("NeedCombatIdle"))),
        .. Idles[1..].SelectMany(Pastime),
        new("Stretch", "Idle", 0.3f, AtEnd),
        new("LieBelly", "LieYawn", 0.3f, When("Yawn")),
        .. Disturbed("LieYawn"),
        new("LieYawn", "LieBelly", 0.3f, AtEnd),
    ];

    /// <summary>On foot, in the water and in the air.</summary>
    private static Transition[] Gaits() =>
    [
        new("Walk", "Jump", 0.12f, Unless("IsJumpHeight")),
        new("Walk", "Swim", 0.3f, When("IsSwimming")),
        new("Walk", "Limp", 0.25f, When("IsLame")),
        new("Walk", "Run", 0.2f, Above(Pace, 5.2f)) { Yields = true },
        .. Rest("Walk", 0.25f, Below(Pace, 0.15f)),
        new("Run", "Jump", 0.12f, Unless("IsJumpHeight")),
        new("Run", "Swim", 0.3f, When("IsSwimming")),
        new("Run", "Limp", 0.25f, When("IsLame")),
        new("Run", "Walk", 0.25f, Below(Pace, 4.6f)) { Yields = true },
        new("Swim", "Idle", 0.35f, Unless("IsSwimming")),

        new("JumpStart", "Jump", 0.05f, AtEnd),
        new("Jump", "JumpLand", 0.06f, When("IsJumpHeight")),
        new("JumpLand", "Run", 0.15f, Above(Pace, 4.6f)),
        new("JumpLand", "Idle", 0.15f, AtEnd),
    ];

    /// <summary>Whatever it does comes to an end, and it stands about again.</summary>
    private static Transition[] Deeds() =>
    [
        .. Array.ConvertAll(["Bite", "Lunge", "Swipe", "Sweep", "RunDown"], static attack => new Transition(Draw + attack, attack, 0.1f, AtEnd)),
        new("RunDown", "Swipe", 0.1f, Unless("IsRunningDown")),
        .. Once(0.15f, "Bite", "Lunge", "Swipe", "Sweep", DashAttack, Feint, "TakeDamage"),
        .. Once(0.3f, "Greet", "Howl", "DangerGrowl", "Defeat", "Respawn"),
        new("Stunned", "Idle", 0.3f, Unless("IsStunned")),

        new("EatEnter", "Eat", 0.1f, AtEnd),
        new("Eat", "Idle", 0.3f, Unless("IsEating")),
        new("DrinkEnter", "Drink", 0.1f, AtEnd),
        new("Drink", "Idle", 0.3f, Unless("IsDrinking")),
        new("Dig", "Idle", 0.25f, Unless("IsDigging")),
        new("SleepEnter", "SleepExit", 0.3f, Unless("IsSleeping"), After(0.9f)),
        new("SleepEnter", "Sleep", 0.2f, AtEnd),
        new("Sleep", "SleepExit", 0.3f, Unless("IsSleeping")),
        new("SleepExit", "Idle", 0.25f, AtEnd),
    ];

    /// <summary>Lamed or dead, until it rises again.</summary>
    private static Transition[] Defeats() =>
    [
        new("Lame", "Idle", 0.4f, Unless("IsLame")),
        new("Lame", "Limp", 0.25f, Above(Pace, 0.15f)),
        new("Lame", "LameLie", 0.7f, After(0.3f)),
        new("Limp", "Lame", 0.3f, Below(Pace, 0.15f)),
        new("Limp", "Idle", 0.3f, Unless("IsLame")),
        new("LameLie", "LameStandUp", 0.2f, Unless("IsLame")),
        new("LameLie", "Limp", 0.6f, Above(Pace, 0.15f)),
        new("LameStandUp", "Idle", 0.25f, AtEnd),

        .. Array.ConvertAll(["Die", "LameDie", "SwimDie"], static death => new Transition("Fallen", death, 0.2f, When(death))),
        new("Fallen", "Respawn", 0, When("Respawn")),
        new("Fallen", "Respawn", 0, Unless("IsDying")),
        // Nobody slides away lying down.
        new("Respawn", "Walk", 0.3f, Above(Pace, 0.2f)),
        new("Die", "Respawn", 0, When("Respawn")),
        new("LameDie", "Respawn", 0, When("Respawn")),
        new("SwimDie", "Respawn", 0, When("Respawn")),
        // A revival of one that is alive must not cut its next death short.
        new("Idle", "Idle", 0, When("Respawn")),
    ];

    /// <summary>All that takes an animal away from standing about.</summary>
    private static Transition[] Standing(string state) =>
    [
        new(state, "Jump", 0.12f, Unless("IsJumpHeight")),
        new(state, "Swim", 0.3f, When("IsSwimming")),
        new(state, "Lame", 0.3f, When("IsLame")),
        new(state, "Walk", 0.2f, Above(Pace, 0.2f)) { Yields = true },
    ];

    /// <summary>A fight finds nobody lying about.</summary>
    private static Transition[] Disturbed(string state) =>
    [
        .. Standing(state),
        new(state, "CombatIdle", 0.3f, When("IsInCombat")),
        new(state, "CombatIdle", 0.3f, When("NeedCombatIdle")),
    ];

    private static Transition[] Pastime(string state) =>
    [
        .. Disturbed(state),
        .. Array.ConvertAll(Idles, type => new Transition(state, type, 0.5f, Is("IdleType", Array.IndexOf(Idles, type)))).Where(way => way.To != state),
    ];

    private static IEnumerable<Transition> Once(float fade, params string[] states) => states.SelectMany(state => Rest(state, fade, AtEnd));

    /// <summary>It comes to stand, in a fight ready for the next blow.</summary>
    private static Transition[] Rest(string state, float fade, Condition when) =>
    [
        new(state, "CombatIdle", fade, when, When("IsInCombat")),
        new(state, "CombatIdle", fade, when, When("NeedCombatIdle")),
        new(state, "Idle", fade, when),
    ];
}
