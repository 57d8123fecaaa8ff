/*
 * Builds the flashes, sparks and sounds of the forest and hands them to whoever plays them. Blow
 * and Gain are the recipes for most of the templates, whose objects are put together by the lambda
 * that each one carries. Tune writes templates into the fields of the effects manager, while
 * AddJoys and AddWounds hang finished effects on a wolf as children. AddJoys needs a wolf that
 * already has its gift giver and second breath, because it sets fields on them.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What is seen of blows, finds and friends in the forest. There are no bubbles in air.</summary>
internal static class ForestEffects
{
    /// <summary>
    /// The colours have to stand above the templates. Static initialisers run from top to bottom,
    /// and Joy passes gold by value at once: were gold declared further down, Joy would keep an
    /// unset colour.
    /// </summary>
    private static readonly Color dust = Color.Hex(0xF4E8CC);
    private static readonly Color pain = Color.Hex(0xFF7A5C);
    private static readonly Color gold = Color.Hex(0xFFD45A);
    private static readonly Color thanks = Color.Hex(0x8CFFC8);

    /// <summary>On who is glad and shows it.</summary>
    public static Template Joy { get; } = Gain("Joy", gold);

    /// <summary>On a child that shows how large it is now.</summary>
    public static Template GrownUp { get; } = new("Grown up", static root =>
    {
        root.Add(Effects.OnBody());
        root.AddRipple(gold, 3, 0.8f, isOnGround: true);
        // A second ring, larger and fainter than the first, which the delay keeps apart from it so
        // that two waves are seen.
        root.AddRipple(gold.WithAlpha(0.7f), 4, 1, delay: 0.5f, isOnGround: true);
        Effects.AddRisingSparks(root, gold, 20);
        root.AddSound([Sounds.TalentChosen], isNear: true);
    });

    /// <summary>Below whoever strikes all around it.</summary>
    public static Template Shake { get; } = new("Shake", static root =>
    {
        root.Add(Effects.OnBody());
        root.AddRipple(dust.WithAlpha(0.8f), 9, 0.45f, isOnGround: true);
        root.AddSparks(dust, 12, new Spread(3, 7), new Spread(0.25f, 0.5f));
        root.AddSound([Sounds.CriticalHit], 0.9f, 0.5f);
    });

    /// <summary>
    /// Overwrites the manager's templates. Plain hits pass no sound to Blow and stay silent; the
    /// two critical ones pass one, and are larger with more sparks.
    /// </summary>
    public static void Tune(VFXManager_Legacy effects)
    {
        effects.SwimVfxTemplate = Foam.Template;
        effects.robotTakeDamageTemplate = Blow("Hit", dust, 0.7f, 2);
        effects.animalTakeDamageTemplate = Blow("Hurt", pain, 0.9f, 3);
        effects.animalCritTemplate = Blow("Critical", gold, 1.4f, 6, Sounds.CriticalHit);
        effects.robotCritTemplate = Blow("Critical of a creature", pain, 1.3f, 5, Sounds.CriticalHit);
        // All three fields share one template, so a change to Effects.Stun shows in each of them.
        effects.robotGetStunTemplate = effects.animalGetStunTemplate = effects.miniStunTemplate = Effects.Stun;
        effects.collectCoinVfxTemplate = Effects.CoinPicked;
        effects.companionJoinVfxTemplate = Gain("Friend", thanks, Sounds.TalentChosen);
        effects.chestRewardVfxTemplates =
        [
            (Quality.Simple, Gain("Lesson", thanks)),
            (Quality.Rare, Gain("Rare lesson", Color.Hex(0x7CC8FF))),
            (Quality.Hero, Gain("Great lesson", Color.Hex(0xE49CFF))),
        ];
    }

    /// <summary>Lets the wolf glow for a moment whenever its life takes a turn for the better.</summary>
    public static void AddJoys(SceneObject wolf)
    {
        wolf.Add(new BuffVFXLauncher { buffName = "Cheerfulness", VfxEffect = AddJoy("Cheer", gold, 2.8f) });
        // Get finds what is already on the wolf, so the gift giver and the second breath must have
        // been added before this method runs.
        wolf.Get<PlayerGiftGiver>().gratitudeReceiveVfx = AddJoy("Thanks", thanks, 2.4f);
        wolf.Get<PlayerSecondBreath>().secondBreathVfx = AddJoy("Second breath", pain, 3, Sounds.Open);
        // Here the controller goes on the effect's own child and not on the wolf, which is why the
        // result of AddJoy is used for its SceneObject.
        AddJoy("New level", gold, 3, Sounds.LevelUp).SceneObject.Add<PlayerLevelUpEffectController>();
        wolf.Add(new Escape { Effect = AddJoy("Escape", Color.White, 2.2f, Sounds.Misses[0]) });

        VFXEffect AddJoy(string name, Color color, float size, AudioClip? sound = null)
        {
            // A child of the wolf, so that the glow goes where the wolf goes.
            var joy = wolf.AddChild(name, new Vector3(0, 0.6f, 0));
            joy.AddRipple(color.WithAlpha(0.7f), size, 0.8f, isOnGround: true);
            joy.AddSparks(color, 14, new Spread(1, 3), new Spread(0.3f, 0.7f));
            if (sound is not null) { joy.AddSound([sound], isNear: true); }
            return joy.Add<VFXEffect>();
        }
    }

    /// <summary>Tells from afar which wolf limps. It has no panel then, and does not fight.</summary>
    public static void AddWounds(SceneObject wolf)
    {
        var wounds = wolf.AddChild("Wounds_VFX", new Vector3(0, 0.7f, 0));
        // No reference to this effect is kept or returned; the tag is what marks it out from the
        // wolf's other effects.
        wounds.Add(new VFXTag(VFXManager_Legacy.SurrenderTag));
        wounds.Add(new VFXEffect { loop = true });
        // Six sparks a second that live 0.8 to 1.3 seconds make about 6 at a time, and 7.8 if all
        // lived longest, so the limit of 8 hardly ever cuts in. Raise Rate or Lifetime and Limit
        // has to rise too. SizeOverLife begins and ends at 0, so that no spark pops in or out.
        wounds.AddChild("Pain").Add(new ParticleSystem
        {
            Material = EffectBuilder.Spark,
            IsInWorld = true,
            Rate = 6,
            Limit = 8,
            ShapeSize = new Vector3(0.45f, 0.3f, 0.6f),
            Lifetime = new Spread(0.8f, 1.3f),
            Speed = new Spread(0.1f, 0.3f),
            Force = new Vector3(0, 0.6f, 0),
            Size = new Spread(0.35f, 0.65f),
            SizeOverLife = [0, 1, 0.8f, 0],
            Color = pain,
            HasShadow = false,
        });
    }

    /// <summary>The cries of those who fight are heard anyway: only great blows have a sound of their own.</summary>
    private static Template Blow(string name, Color color, float size, int sparks, AudioClip? sound = null) => new(name, root =>
    {
        root.Add(Effects.OnBody());
        root.AddRipple(color.WithAlpha(0.6f), size, 0.32f);
        root.AddSparks(color, sparks, new Spread(1.5f, 4), new Spread(0.2f, 0.45f));
        if (sound is not null) { root.AddSound([sound], 0.8f); }
    });

    /// <summary>
    /// Size and number of sparks are fixed here, so gains differ by colour and sound alone: a rare
    /// lesson is told from a simple one by its colour. Without a sound the effect is silent.
    /// </summary>
    private static Template Gain(string name, Color color, AudioClip? sound = null) => new(name, root =>
    {
        root.Add(Effects.OnBody());
        root.AddRipple(color.WithAlpha(0.8f), 2.4f, 0.7f, isOnGround: true);
        root.AddSparks(color, 14, new Spread(1, 3), new Spread(0.4f, 0.9f));
        if (sound is not null) { root.AddSound([sound], isNear: true); }
    });

    /// <summary>A blow at the wolf has gone into the air.</summary>
    private sealed class Escape : Component
    {
        public required VFXEffect Effect { get; init; }

        /// <summary>
        /// The event is static and outlives the wolf. OnDestroy has to take the handler off again,
        /// or a wolf that is gone would still be called and kept in memory.
        /// </summary>
        protected override void OnStart() => DamageDealer_Legacy.Missed += OnMissed;

        protected override void OnDestroy() => DamageDealer_Legacy.Missed -= OnMissed;

        private void OnMissed(object? sender, DamageDealer_Legacy.HitEventArgs hit)
        {
            // Misses at other targets arrive here too, the wolf's own among them. The type of the
            // target sorts them out, and a null target fails the test as well.
            if (hit.target is PlayerDamageTaker_Legacy) { Effect.Play(); }
        }
    }
}
