/*
 * Builds the templates of short effects and hands them to the managers that play them. A
 * template's function puts a VFXEffect on the root, which says where on the target it belongs, and
 * adds ripples, sparks, bubbles and sounds as children by way of EffectBuilder. Blow, OnBody and
 * AtMouth make the usual kinds of root. AddTo registers the tags and then creates the managers for
 * fights and for event sounds, while AddPool sets up the spawner with copies of the effects that
 * fights and coins need.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Everything that is seen and heard for a moment: blows, stuns, meals, deaths and rewards.</summary>
public static class Effects
{
    /// <summary>The tag of where a creature eats.</summary>
    public const string Mouth = "Mouth";

    /// <summary>The tag of the shield that a friend of the wolf has about it.</summary>
    public const string IceShield = "Ice shield";

    /// <summary>
    /// Static fields are set in the order of the text, so the colours have to stay above the
    /// templates that read them.
    /// </summary>
    private static readonly Color foam = Color.Hex(0xD8F4FF);
    private static readonly Color blood = Color.Hex(0xFF7A5C);
    private static readonly Color gold = Color.Hex(0xFFD45A);
    private static readonly Color dusk = Color.Hex(0xA08CFF);

    // Fights. Whoever is hit wears them, on the side that the blow came from.

    public static Template Hit { get; } = Blow("Hit", static effect =>
    {
        effect.AddRipple(foam.WithAlpha(0.55f), 0.9f, 0.32f);
        effect.AddBubbles(0.2f, new Burst(0, 2));
        effect.AddSound(Sounds.Hits, 0.7f);
    });

    /// <summary>The player must notice it also when it looks elsewhere.</summary>
    public static Template PlayerHurt { get; } = Blow("Player hurt", static effect =>
    {
        effect.AddRipple(blood.WithAlpha(0.8f), 1.1f, 0.38f);
        effect.AddBubbles(0.25f, new Burst(0, 3));
        // At full volume, against 0.7 for Hit, so that the player's own wounds stand out from the
        // blows it deals.
        effect.AddSound(Sounds.Hits);
    });

    /// <summary>
    /// The last argument is the pitch of the sound: 1 here, lower for the blows from hiding and the
    /// killing blow.
    /// </summary>
    public static Template Critical { get; } = Blow("Critical", static effect => AddHeavyBlow(effect, gold, 1));

    public static Template NpcCritical { get; } = Blow("Critical of a creature", static effect => AddHeavyBlow(effect, blood, 1));

    public static Template StealthHit { get; } = Blow("Hit from hiding", static effect =>
    {
        effect.AddRipple(dusk.WithAlpha(0.8f), 1.3f, 0.42f);
        effect.AddSparks(dusk, 3, new Spread(1.5f, 3.5f), new Spread(0.25f, 0.5f));
        effect.AddBubbles(0.2f, new Burst(0, 2));
        effect.AddSound(Sounds.Hits, pitch: 0.8f);
    });

    public static Template StealthCritical { get; } = Blow("Critical from hiding", static effect =>
    {
        // Starts late and runs long, from 0.08 to 0.68 seconds, so it is still spreading when the
        // gold ripple of the heavy blow has ended at 0.45.
        effect.AddRipple(dusk, 2.6f, 0.6f, delay: 0.08f);
        AddHeavyBlow(effect, gold, 0.9f);
    });

    public static Template InstantKill { get; } = Blow("Killing blow", static effect =>
    {
        // Wider than the heavy blow's own ripple, 3.2 metres against 2, and it ends at 0.7 seconds
        // instead of 0.45, so the two do not merge into one.
        effect.AddRipple(Color.White, 3.2f, 0.6f, delay: 0.1f);
        AddHeavyBlow(effect, Color.White, 0.75f);
    });

    public static Template Stun { get; } = new("Stun", static root =>
    {
        // OnBody makes a new component on each call, so changing its joint here leaves the other
        // effects as they are.
        var effect = root.Add(OnBody());
        (effect.locationJoint, effect.aboveOffset) = (LocationJoint.Above, 0.1f);
        // The stars stay level whatever the body does.
        effect.setRotationAlways = true;
        effect.useFullHeirarchy = true;
        effect.loop = true;
        // The stars get a child of their own to turn with, so that the rotation does not touch the
        // root, whose place and rotation the effect sets.
        var ring = root.AddChild("Ring");
        ring.Add(new Rotator_XYZ { YRotation = true, ZRotation = false, YAngularSpeed = 200 });
        for (int i = 0; i < 3; i++)
        {
            // A third of a circle apart: the stars stand at (0, 0, 0.45), (0.39, 0, -0.23) and
            // (-0.39, 0, -0.23). Their delays of 0, 0.3 and 0.6 seconds keep them from twinkling
            // in step.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3);
            ring.AddStar(new Vector3(sin, 0, cos) * 0.45f, size: 0.34f, delay: i * 0.3f);
        }
        root.AddSound([Sounds.Stun], 0.8f);
    });

    // The player's life.

    public static Template LevelUp { get; } = new("Level up", static root =>
    {
        root.Add(OnBody());
        root.AddRipple(gold, 3, 0.7f);
        // Overlaps the first ripple: that one ends at 0.7 seconds, this one runs from 0.22 to
        // 1.12.
        root.AddRipple(gold.WithAlpha(0.7f), 4, 0.9f, delay: 0.22f);
        AddRisingSparks(root, gold, 18);
        root.AddSound([Sounds.LevelUp], isNear: true);
    });

    /// <summary>One for each quality, the better the richer.</summary>
    public static TalentBookVfxTemplate[] TalentsLearned { get; } =
    [
        TalentLearned(Quality.Simple, Color.Hex(0x8CFFC8), 10),
        TalentLearned(Quality.Rare, Color.Hex(0x7CC8FF), 14),
        TalentLearned(Quality.Hero, Color.Hex(0xE49CFF), 18),
    ];

    /// <summary>To be placed at the food and played on who eats.</summary>
    public static Template Meal { get; } = new("Meal", static root =>
    {
        // No joint is set here, unlike in the other meals' effects: the root must stay at the
        // food, and Crumbs itself looks for the eater's mouth.
        root.Add<VFXEffect>();
        root.AddChild("Crumbs").Add<Crumbs>();
    });

    public static Template Fed { get; } = new("Fed", static root =>
    {
        root.Add(AtMouth());
        root.AddRipple(Color.Hex(0xC8F078, 0.7f), 1.5f, 0.5f);
        root.AddSparks(Color.Hex(0xFFE070), 9, new Spread(1.2f, 3), new Spread(0.25f, 0.55f));
        root.AddSound([Sounds.Fed], isNear: true);
    });

    /// <summary>On a member of the family that is glad.</summary>
    public static Template Joy { get; } = new("Joy", static root =>
    {
        root.Add(OnBody());
        root.AddRipple(gold.WithAlpha(0.7f), 2, 0.7f);
        AddRisingSparks(root, gold, 10);
        root.AddSound(Sounds.ChildGrowls, pitch: 1.6f);
    });

    /// <summary>Small, since coins come often, and several at once.</summary>
    public static Template CoinPicked { get; } = new("Coin picked", static root =>
    {
        // AddPool prewarms two of these as well. Whoever lowers this limit should lower that
        // number with it.
        root.Add(OnBody()).poolLimit = 2;
        root.AddRipple(gold.WithAlpha(0.5f), 1.5f, 0.4f);
        root.AddSparks(gold, 7, new Spread(1.5f, 3.5f), new Spread(0.25f, 0.55f));
        root.AddSound([Sounds.Coin], isNear: true);
    });

    /// <summary>Heard alone: the edges of the screen show hunger already.</summary>
    public static Template Hungry { get; } = new("Hungry", static root =>
    {
        // Needs no place on the body, since a near sound has a spatial blend of 0 and is heard
        // alike from anywhere.
        root.Add<VFXEffect>();
        root.AddSound([Sounds.Notice], isNear: true);
    });

    public static Template Pain { get; } = new("Pain", static root =>
    {
        root.Add(AtMouth());
        // Bursts go in order of time, because AddBubbles takes its duration from the last one: 0.2
        // + 0.1 = 0.3 seconds here. An earlier burst at the end would cut off the later ones.
        root.AddBubbles(0.1f, new Burst(0, 3), new Burst(0.2f, 2));
        root.AddSound(Sounds.Hurts, isNear: true);
    });

    public static Template Return { get; } = new("Return", static root =>
    {
        root.Add(OnBody());
        root.AddRipple(foam.WithAlpha(0.6f), 2.5f, 0.8f);
        root.AddBubbles(0.5f, new Burst(0, 10), new Burst(0.3f, 6));
        root.AddSound([Sounds.Open], isNear: true);
    });

    /// <summary>The last breath, of creatures too. It outlasts the body.</summary>
    public static Template Death { get; } = new("Death", static root =>
    {
        root.Add(OnBody()).inheritHierarchy = false;
        // Makes 17 bubbles in all. The last burst comes at 0.9 seconds and its bubbles live up to
        // 1.5, so the effect needs about 2.4 seconds to run out.
        root.AddBubbles(0.35f, new Burst(0, 8), new Burst(0.35f, 5), new Burst(0.9f, 4));
        root.AddSound([Sounds.Death]);
    });

    /// <summary>Shows the player how high it swims.</summary>
    /// <param name="skin">Whoever throws the shadow.</param>
    /// <param name="shade">Its colour, unless it falls on the seabed.</param>
    public static void AddShadow(SceneObject skin, Material? shade = null)
    {
        var effect = skin.AddChild("Shadow_VFX");
        // Built straight onto the skin and not applied from a template, so it has to start by
        // itself.
        effect.Add(new VFXEffect { autoPlay = true });
        var spot = effect.AddChild("Spot");
        spot.Add(new ShadowVFXA
        {
            groundLayerMask = Layers.Solid,
            maxDistanceToGround = 9,
            alphaRange = new FloatRange(0, 0.6f),
            scaleRange = new FloatRange(0.6f, 1.5f),
        });
        spot.AddChild("Mesh").Add(new MeshRenderer { Material = shade ?? EffectBuilder.Shade, HasShadow = false });
    }

    /// <summary>Makes all tags known that bodies are marked with.</summary>
    public static void RegisterTags()
    {
        // Mouth and IceShield come from the constants above, which effects also use when they look
        // for a place, so the spelling cannot differ. A new tag for bodies has to be added here.
        string[] names = [VFXTag.applyRootTag, Mouth, IceShield, VFXManager_Legacy.SurrenderTag, VFXManager_Legacy.BattleStartTag];
        VFXTagStorage.Register("VFXTags", new VFXTagStorage { tags = [.. names.Select(static name => new VFXTagStorage.Tag(name, Color.White))] });
    }

    public static void AddTo(SceneObject managers)
    {
        // Comes before the managers, so that the tags are known by the time these exist.
        RegisterTags();
        managers.AddChild(nameof(VfxManager)).Add(new VfxManager
        {
            getStunTemplate = Stun,
            instantKillTemplate = InstantKill,
            stealthCritVfxTemplate = StealthCritical,
            stealthHitVfxTemplate = StealthHit,
            playerCritTemplate = Critical,
            npcCritTemplate = NpcCritical,
            playerTakeDamageTemplate = PlayerHurt,
            npcTakeDamageTemplate = Hit,
            levelUpTemplate = LevelUp,
        });
        AddEventSounds(managers.AddChild(nameof(SFXManager)));
    }

    /// <summary>Where effects wait for their turn.</summary>
    public static void AddPool() => new SceneObject("Effects").Add(new VFXSpawner
    {
        prewarmPool = [new(Hit, 8), new(PlayerHurt, 3), new(Critical, 3), new(NpcCritical, 3), new(Stun, 3), new(CoinPicked, 2)],
    });

    private static void AddEventSounds(SceneObject root)
    {
        // Windows halt all other sounds.
        var source = root.AddChild("Interface sounds");
        // AddInterfaceSound gives its sounds no source of their own but has them look for one by
        // tag. This is the source they share, so without the tag they would have nothing to play
        // through.
        source.Tag = "UI_Audio";
        source.Add<AudioSource>();
        source.Add<IgnoreListenerPause>();
        root.Add(new SFXManager
        {
            achievementSFX = Add(Sounds.Achievement),
            questReceiveSFX = Add(Sounds.QuestReceived),
            questCancelSFX = Add(Sounds.QuestCancelled),
            allyHelpedSFX = Add(Sounds.Notice),
            companionJoinSFX = Add(Sounds.TalentChosen),
            companionLeaveSFX = Add(Sounds.Close),
            spellEndSFX = Add(SpellSounds.SpellEnds),
            defendLoseSFX = Add(Sounds.QuestCancelled),
            minibossVictorySFX = Add(Sounds.QuestCompleted),
            bossVictorySFX = Add(Sounds.LevelUp),
            fightEnterSFX = Add(Sounds.FightBegins),
            fightVictorySFX = Add(Sounds.Fed),
            fightEscapedSFX = Add(Sounds.Close),
            gameOverSFX = Add(Sounds.Death),
            chestOpenSFX = Add(Sounds.QuestCompleted),
            puppyDemandCompleteSFX = Add(Sounds.Fed),
            puppyDemandSFX = AddVoice("Whimper", Sounds.ChildGrowls, 1.5f),
            sirenSFX = AddVoice("Threat", Sounds.ChildGrowls, 0.6f),
        });

        // Comes from where the voice's owner is.
        VFXEffect AddVoice(string name, IEnumerable<AudioClip> clips, float pitch)
        {
            // The sound hangs on a child below the named object, while the effect sits on that
            // object itself and moves both to the mouth.
            var effect = root.AddChild(name);
            effect.AddSound(clips, pitch: pitch);
            return effect.Add(AtMouth());
        }

        VFXEffect Add(AudioClip clip)
        {
            // Names are not unique: Fed, Close, QuestCancelled and QuestCompleted each serve two
            // events and so give two children of the same name. Keep to the returned component and
            // do not search by name.
            var effect = root.AddChild(clip.Name);
            effect.AddInterfaceSound(clip);
            return effect.Add<VFXEffect>();
        }
    }

    /// <summary>
    /// The function keeps the colour and number it was given, so one method serves for the three
    /// qualities. The number sets both how many sparks rise and how densely they follow each other.
    /// </summary>
    private static TalentBookVfxTemplate TalentLearned(Quality quality, Color color, int sparks) => new(quality, new Template($"{quality} talent", root =>
    {
        root.Add(OnBody());
        root.AddRipple(color.WithAlpha(0.8f), 2.4f, 0.7f);
        AddRisingSparks(root, color, sparks);
        root.AddSound([Sounds.TalentChosen], isNear: true);
    }));

    /// <summary>
    /// World rotation keeps ripples and rising sparks upright when the body tilts or rolls. The
    /// component belongs to one object, so it is made anew for each caller and must not be shared.
    /// </summary>
    internal static VFXEffect OnBody() => new()
    {
        changeLocationByTarget = true,
        locationJoint = LocationJoint.BoundBoxCenter,
        useSpecialRotation = true,
        specialRotation = SpecialRotation.WorldIdentity,
    };

    /// <summary>
    /// Chooses among the places tagged as a mouth, so a body needs that tag for the effect to find
    /// its place.
    /// </summary>
    private static VFXEffect AtMouth() => new() { changeLocationByTarget = true, locationJoint = LocationJoint.TagRandom, locationTags = [Mouth] };

    /// <summary>As large as who strikes.</summary>
    internal static Template Blow(string name, Action<SceneObject> addParts) => new(name, root =>
    {
        // The size follows the volume of the sender, not of whoever is hit, with a volume of 1 as
        // the measure. The range keeps small creatures' blows visible and large ones' from filling
        // the picture. The pool limit leaves room above the eight copies of Hit that AddPool
        // prewarms.
        root.Add(new VFXEffect
        {
            changeLocationByTarget = true,
            locationJoint = LocationJoint.Collision,
            changeScale = true,
            scaleType = ScaleType.Volume,
            scaleParametersSource = ScaleParametersSource.Sender,
            referenceVolume = 1,
            scaleMultRange = new FloatRange(0.8f, 1.8f),
            poolLimit = 12,
        });
        // The parts share the root that already has its VFXEffect, so the functions passed in add
        // only children and no second one.
        addParts(root);
    });

    private static void AddHeavyBlow(SceneObject effect, Color color, float pitch)
    {
        effect.AddRipple(color, 2, 0.45f);
        // AddSparks returns its system, so these can be drawn out into streaks without changing
        // the sparks of other effects.
        effect.AddSparks(color, 4, new Spread(3, 7), new Spread(0.3f, 0.7f)).Stretch = 0.08f;
        effect.AddBubbles(0.3f, new Burst(0, 3));
        effect.AddSound([Sounds.CriticalHit], 0.8f, pitch);
    }

    /// <summary>
    /// Rate and limit are the same number and the duration is one second, so just that many appear:
    /// 18 means one about every 0.056 seconds. With lives of up to 1.1 seconds the last is gone
    /// after about 2.1. They start almost at rest on a ring and the upward force lifts them. A
    /// longer duration would need a higher limit, too.
    /// </summary>
    internal static void AddRisingSparks(SceneObject effect, Color color, int count) => effect.AddChild("Rising sparks").Add(new ParticleSystem
    {
        Material = EffectBuilder.Spark,
        Rate = count,
        Duration = 1,
        Limit = count,
        Loops = false,
        Shape = EmissionShape.Ring,
        ShapeSize = new Vector3(0.8f),
        Lifetime = new Spread(0.7f, 1.1f),
        Speed = new Spread(0, 0.2f),
        Force = new Vector3(0, 3, 0),
        Size = new Spread(0.25f, 0.6f),
        SizeOverLife = [0, 1, 0.8f, 0],
        Color = color,
        HasShadow = false,
    });
}
