/*
 * Builds a fish that can attack, be hurt, die and be stunned, for tests that need exact numbers.
 * The constructor puts a DamageDealer, a PersonDamageTaker and a StunController on the animator's
 * scene object. These nested components keep hardly any state: they read the models and the
 * animator from their Fighter, so a test can change a model and the next attack follows it. Strike
 * hands the target's health model to the dealer, and the events that result are written to Diary.
 */
using Shoalkin.Engine.Animation;

namespace Shoalkin.Game.Tests;

/// <summary>A fish that fights by the rules that the player and every creature share. Its numbers are plain to calculate with.</summary>
internal sealed class Fighter
{
    /// <summary>
    /// Fighters share this controller; the lambdas make new behaviour objects when called.
    /// </summary>
    private static readonly AnimationController controller = TestFish.Controller(
        attack: [static () => new AttackAnimationController()],
        death: [static () => new DieAnimController()]);

    public Fighter(CombatEntityRegistry registry)
    {
        // The animator comes first, since the components are added to its scene object and read it
        // through the fighter. The models exist already, as property initialisers run before the
        // constructor body.
        Animator = TestFish.Create(controller);
        Dealer = Animator.SceneObject.Add(new Teeth(this));
        Dealer.Construct(registry);
        Taker = Animator.SceneObject.Add(new Body(this));
        Stuns = Animator.SceneObject.Add(new Shock());
        Stuns.Setup(Stun, Health, Attacks);
        // An attack names only a health model; this entry leads from it to the body. Fighters that
        // are to meet need the same registry.
        registry.DamageTakerModelControllerMap[Health] = Taker;

        Attacks.AttackStarted += (_, args) => Diary.Add($"start {args.damageInfo.damage} {args.damageInfo.damageTypeFlags}");
        Attacks.TargetDestroyed += (_, _) => Diary.Add("destroyed");
        // This is what the victim really lost, which can be less than the damage announced at the
        // start, such as 50 of 61.
        Attacks.HitInflicted += (_, args) => Diary.Add($"hit {args.actualDamage}");
        Attacks.DelayedHitCanceled += (_, _) => Diary.Add("cancelled");
        Attacks.AttackFinished += (_, _) => Diary.Add("finished");
    }

    public Animator Animator { get; }

    public Teeth Dealer { get; }

    public Body Taker { get; }

    public Shock Stuns { get; }

    public DamageDealerModel Attacks { get; } = new(20);

    public DamageTakerModel Health { get; } = new(50);

    public IncapacitationModel Incapacitation { get; } = new();

    public StunModel Stun { get; } = new();

    /// <summary>What its attacks led to, in order.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>
    /// Null stands for an attack without an animation.
    /// </summary>
    public string? AttackTrigger { get; set; } = "Bite";

    public void Strike(Fighter? other) => Dealer.Attack(other?.Health, Attacks, DamageType.Physical);

    internal sealed class Teeth(Fighter fighter) : DamageDealer
    {
        public override DamageDealerModel DamageDealerModel => fighter.Attacks;

        public override DamageTakerModel DamageTakerModel => fighter.Health;

        public override float AttackPower => fighter.Attacks.attackPower;

        public override float AttackSpeed => 1;

        public override Animator Animator => fighter.Animator;

        /// <summary>
        /// Percent on top of the normal damage, so 20 becomes 60.
        /// </summary>
        public override float CritDamageMod => 200;

        public override bool IsAttackTimerPaused => fighter.Stun.IsStunned;

        public float CritChance { get; set; }

        /// <summary>Whoever it strikes at is still there.</summary>
        public bool IsNear { get; set; } = true;

        protected override string? GetAttackTrigger() => fighter.AttackTrigger;

        protected override float CalculateCritChancePercent(DamageTakerModel target) => CritChance;

        /// <summary>
        /// Added after the critical factor: 20 + 1 = 21, or 60 + 1 = 61. The flags stay as they
        /// are.
        /// </summary>
        protected override float CalculateExtraDamage(DamageTakerModel target, ref DamageType damageTypeFlags) => 1;

        protected override bool StillReaches(DamageTakerModel target) => IsNear;
    }

    internal sealed class Body(Fighter fighter) : PersonDamageTaker
    {
        public override DamageTakerModel DamageTakerModel => fighter.Health;

        public override IncapacitationModel IncapacitationModel => fighter.Incapacitation;

        public override Animator Animator => fighter.Animator;

        public override bool HasDieAnimation => true;

        public override float DeathTimeOffset => 2;

        public override bool IsInCombat => false;

        /// <summary>
        /// No healing, so that health changes only by what a test does.
        /// </summary>
        public override float HealthRegenPerc => 0;

        public override float CombatHealthRegenPerc => 0;

        protected override string GetTakeDamageTrigger() => "TakeDamage";

        protected override string GetDieTrigger() => "Die";

        protected override string GetRespawnTrigger() => "Respawn";
    }

    internal sealed class Shock : StunController
    {
        public float Luck { get; set; }

        /// <summary>
        /// Luck starts at 0, so hits stun nobody until a test raises it.
        /// </summary>
        public override float StunChance => Luck;

        public override float StunDuration => 1;
    }
}
