/*
 * Drives the player's commands, above all the attack on a target nearby, by input and frames, and
 * looks at the input handler, the heading and the target's health. Start has to come first in a
 * test: it builds the field and fills model and prey, which are null until then. Prey is a target
 * made of a hit box, a health model and registry entries, and can be moved at once by Place. Act
 * is a command without effect, for testing what may run or interrupt what.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class CommandTests : WorldTest
{
    private PlayerModel model = null!;
    private Prey prey = null!;

    private static Player Player => PlayerSpawner.Player!;

    /// <summary>
    /// Signed degrees from the starting direction. A half turn can end near 180 or near -180, so
    /// the tests take the absolute value.
    /// </summary>
    private static float Heading => Angles.Delta(0, Angles.ToEuler(Player.Movement.Rotation).Y);

    [Fact]
    public void Standing_it_turns_to_whoever_is_behind_and_strikes()
    {
        Start(new Vector3(0, 1, -2));
        Frames(6);
        Assert.True(Player.InputHandler.IsCommandExecuting);
        Assert.Equal(0, Heading, 1);

        // 300 degrees a second, once the stick has been at rest for a while.
        Frames(24);
        Assert.InRange(MathF.Abs(Heading), 20, 100);
        Assert.Equal(100, prey.Health.CurHealth);
        // The 24 frames before allowed 120 degrees at most; this further second allows 300, more
        // than the half turn needs.
        Frames(60);
        Assert.InRange(MathF.Abs(Heading), 175, 180);
        Assert.True(prey.Health.CurHealth < 100);
    }

    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(false, true, true)]
    public void It_bites_by_itself_or_leaves_that_to_the_player(bool isAutomatic, bool isTold, bool isBitten)
    {
        Start(new Vector3(0, 1, 2));
        // This has to follow Start, which switches autoAttack on.
        DualStickControlManager.Required.autoAttack = isAutomatic;
        for (int frame = 0; frame < 120; frame++)
        {
            if (isTold) { Tovik.Input.OnAttack(); }
            Frames(1);
        }
        Assert.Equal(isBitten, prey.Health.CurHealth < 100);
    }

    [Fact]
    public void A_target_that_got_away_frees_the_player()
    {
        Start(new Vector3(0, 1, -2));
        Frames(6);
        Assert.True(Player.InputHandler.IsCommandExecuting);
        prey.Place = new Vector3(0, 1, -20);
        Frames(3);
        Assert.False(Player.InputHandler.HasActiveCommand);
        // Now it is in front again but 30 away, and the attack that was dropped must not reach it.
        prey.Place = new Vector3(0, 1, 30);
        Frames(60);
        Assert.Equal(100, prey.Health.CurHealth);
    }

    [Fact]
    public void Who_swims_off_breaks_a_waiting_attack_off()
    {
        Start(new Vector3(0, 1, -2.5f));
        Frames(6);
        Tovik.Input.MoveInput = new Vector2(0.6f, 0.6f);
        Frames(3);
        Assert.False(Player.InputHandler.HasActiveCommand);
    }

    [Fact]
    public void Whoever_pulls_the_plain_joystick_swims_backward_until_it_lets_go()
    {
        Start(new Vector3(0, 1, 50));
        DualStickControlManager.Required.MoveModeProperty = DualStickControlManager.MoveMode.Joystick;
        for (int frame = 0; frame < 180; frame++)
        {
            Tovik.Input.MoveInput = new Vector2(0.4f, -0.9f);
            Frames(1);
        }
        Assert.InRange(Player.Movement.CurForwardMoveSpeed, -3, -2);
    }

    [Fact]
    public void One_command_at_a_time_and_none_for_the_stunned_and_the_dead()
    {
        Start(new Vector3(0, 1, 50));
        var (eating, biting) = (new Act(PlayerCommandId.Eat), new Act(PlayerCommandId.Attack, PlayerCommandId.Eat));
        var handler = Player.InputHandler;
        var diary = new List<string>();
        handler.beforeStartCommandEvent += command => diary.Add($"before {command.Id}");
        handler.startCommandEvent += command => diary.Add($"start {command.Id}");
        handler.endCommandEvent += command => diary.Add($"end {command.Id}");

        Assert.True(handler.ExecuteCommand(eating));
        Assert.False(handler.ExecuteCommand(eating));
        // Attack has Eat in its CancelMask and pushes it aside. Eat has nothing there, so it is
        // refused while Attack runs, and the refusals leave no line in the diary.
        Assert.True(handler.ExecuteCommand(biting));
        Assert.False(handler.ExecuteCommand(eating));
        biting.Finish();
        Frames(1);
        Assert.Equal(["before Eat", "start Eat", "end Eat", "before Attack", "start Attack", "end Attack"], diary);

        model.combat.stun.stunTimer.Restart(1);
        Assert.False(handler.ExecuteCommand(eating));
        model.combat.stun.stunTimer.SetToZero();
        handler.ExecuteCommand(eating);
        model.combat.damageTaker.CurLifeState = EntityLifeState.Collapsing;
        // No frame runs after the collapse, so the change of state itself must have ended the
        // meal. A new start is tried only if it has, and that must fail too.
        Assert.False(eating.IsExecuting || handler.ExecuteCommand(eating));
    }

    [Fact]
    public void A_missed_bite_is_over_soon()
    {
        Start(new Vector3(0, 1, 50));
        Tovik.Input.OnAttack();
        Assert.True(Player.InputHandler.IsCommandExecuting);
        Frames(120);
        Assert.False(Player.InputHandler.HasActiveCommand);
    }

    /// <summary>
    /// The player exists only once the field has started, so it is moved to the origin after that.
    /// It then faces along z, and a place with negative z is behind it.
    /// </summary>
    private void Start(Vector3 place)
    {
        Field.Start(200, PlayerBody.AddSpawner);
        DualStickControlManager.Required.autoAttack = true;
        model = ProjectContext.Container!.Resolve<PlayerModel>();
        Player.Movement.Teleport(Vector3.Zero, Quaternion.Identity);
        prey = new Prey(ProjectContext.Container!.Resolve<CombatEntityRegistry>()) { Place = place };
    }

    /// <summary>Does nothing until it is told that it is done.</summary>
    private sealed class Act(PlayerCommandId id, PlayerCommandId interrupts = PlayerCommandId.None) : PlayerCommand
    {
        public override PlayerCommandId Id => id;

        public override PlayerCommandId CancelMask => interrupts;

        public void Finish() => CompleteExecution();

        public override void Update(float deltaTime) { }

        /// <summary>
        /// With nothing done here or in Update, the command ends only by Finish or when the handler
        /// breaks it off.
        /// </summary>
        protected override void OnExecute() { }
    }

    /// <summary>Somebody who can be bitten.</summary>
    private sealed class Prey : IMovementModel
    {
        private readonly SceneObject hitBox = new("Prey") { Layer = Layers.HitBox };

        /// <summary>
        /// The initializers of hitBox and Health run before this body, so both can be used as keys.
        /// The entries lead from the collider to the health, and from the health to the movement
        /// and to the Hide.
        /// </summary>
        public Prey(CombatEntityRegistry registry)
        {
            var collider = hitBox.Add(new SphereCollider { IsTrigger = true });
            registry.DamageTakerToMovementModel[Health] = this;
            registry.HitBoxDamageTakerMap[collider] = Health;
            registry.DamageTakerModelControllerMap[Health] = hitBox.Add(new Hide(Health));
        }

        public DamageTakerModel Health { get; } = new(100);

        public Vector3 Place { set => hitBox.Transform.Position = value; }

        public Vector3 Position => hitBox.Transform.Position;

        public Vector3 Center => Position;

        public Quaternion Rotation => Quaternion.Identity;
    }

    /// <summary>
    /// The overrides are empty, so this class takes nothing off the damage and adds no reaction of
    /// its own.
    /// </summary>
    private sealed class Hide(DamageTakerModel health) : DamageTaker
    {
        public override DamageTakerModel DamageTakerModel => health;

        protected override void ApplyDamageAbsorption(ref DamageInfo damageInfo) { }

        protected override void OnTakeDamage(DamageInfo damageInfo, float healthDelta) { }

        protected override void OnRevive() { }
    }
}
