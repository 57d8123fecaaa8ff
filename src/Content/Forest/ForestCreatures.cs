using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Makes the creatures of the forest: a body, and all that lets it live, fight and leave its remains.</summary>
public static class ForestCreatures
{
    /// <summary>What is left where a creature died. It wears the creature's own shape.</summary>
    public static Template Remains { get; } = new("Remains", static root =>
    {
        root.Layer = Layers.Food;
        var graphic = root.AddChild("Graphic");
        graphic.Add(new Underfoot { Body = graphic.Add<MeshRenderer>() });
        // A bear that lies there may hide the wolf. With less left of it the grass would show through its fur, as if it were not painted.
        graphic.Add(new NearEye { Least = 0.7f });
        root.Add(new CapsuleCollider { IsTrigger = true });
        root.Add(new NPCDeadBody { GraphicGO = graphic });
        root.Add(new Carcass { panelOffset = new Vector3(0, 1.1f, 0) });
    });

    /// <summary>What stays of the last boss: its body lies there as it fell.</summary>
    public static Template MakeBossRemains(Build build) => new("Remains of the boss", root =>
    {
        build.AddBody(root.AddChild("Graphic"));
        root.Add(new BossDeadBody { BakedMeshRenderer = root.AddChild("Remains").Add(new MeshRenderer { Pressure = 1 }) });
    });

    public static Template Make(string name, Build build) => new(name, root =>
    {
        var graphic = root.AddChild("Graphic");
        build.AddBody(graphic);
        var hitBox = root.AddChild("Hit box", new Vector3(0, build.Height / 2, 0));
        hitBox.Layer = Layers.HitBox;

        root.Add(new NavAgent { Radius = build.Radius, Height = build.Height, CrossesLinks = false, Avoidance = AvoidanceQuality.Medium });
        var npc = root.Add(new NPC_Legacy
        {
            GraphicGO = graphic,
            SwimJoint = root.AddChild("Swim joint", new Vector3(0, build.SwimDepth, 0)).Transform,
            Trigger = hitBox.Add(new SphereCollider { Radius = build.Height / 2, IsTrigger = true }),
            GreetNPCVoiceSFX = AddVoice(root, "Greeting", build.Cries, pitch: 1.15f),
            AttackSfx = AddBattleCry(root, build.Cries),
        });
        root.Add<NPCController>();
        var dealer = root.Add(new NPCDamageDealer_Legacy { Blows = build.Blows });
        var threat = root.Add(new ForestThreat { Beats = 3 });
        dealer.AttackStarted += (_, _, _, _) =>
        {
            threat.RiseTime = Beast.WarningTime(build.Height * graphic.Transform.Scale.Y, dealer.Blow.Haste);
            graphic.Find<Beast>()?.Haste = dealer.Blow.Haste;
        };
        dealer.Swept += () => npc.VfxTarget?.Apply(ForestEffects.Shake);
        var taker = root.Add(new NPCDamageTaker_Legacy
        {
            TakeDamageTriggers = new AnimatorTriggerSelector(build.Flinches),
            DieTriggers = new AnimatorTriggerSelector(build.Deaths),
        });
        taker.DamageTaken += (_, hit) => { if (hit.damageDealer is PlayerDamageDealer_Legacy) { threat.Flash(); } };
        root.Add<NPCStunController_Legacy>();
        root.Add<NPCWaterFinder>();
        // The ground is never quite even, and a body that stays upright hangs in the air at one end.
        root.Add(new NPCGraphic_Legacy { alignLerp = 8, maxAlignAngle = 30 });
        root.Add(new NPCAnimator_Legacy { IdleAnimations = [.. build.Idles] });
        root.Add<Holder>();
        root.Add<VFXTarget>();
        Effects.AddShadow(root, EffectBuilder.ForestShade);
        root.Add(new AudioSource { SpatialBlend = 1, MaxDistance = 45 });
        root.Add(new NPCSound { AttackSounds = new(build.Cries), ThreatSounds = new(build.Threats) });
    });

    /// <summary>Heard when a fight begins, and now and then until it ends.</summary>
    public static VFXEffect AddBattleCry(SceneObject body, IEnumerable<AudioClip> cries)
    {
        var cry = AddVoice(body, "Battle cry", cries);
        cry.SceneObject.Add(new VFXTag(VFXManager_Legacy.BattleStartTag));
        return cry;
    }

    private static VFXEffect AddVoice(SceneObject body, string name, IEnumerable<AudioClip> cries, float pitch = 1)
    {
        var voice = body.AddChild(name);
        voice.AddSound(cries, 0.8f, pitch);
        return voice.Add<VFXEffect>();
    }

    /// <summary>What one kind is like.</summary>
    /// <param name="AddBody">Puts the skin and its animator on an object that stands on the ground.</param>
    /// <param name="Radius">The room that it takes on its way.</param>
    /// <param name="Height">From the ground to the top of its back.</param>
    /// <param name="SwimDepth">The depth of water in which it loses the ground.</param>
    /// <param name="Blows">How it strikes.</param>
    /// <param name="Flinches">Triggers of its animations, like the next one.</param>
    /// <param name="Idles">What it does when it has nothing to do; the first is plain standing.</param>
    public sealed record Build(
        Action<SceneObject> AddBody,
        float Radius,
        float Height,
        float SwimDepth,
        Blow_Legacy[] Blows,
        string[] Flinches,
        string[] Deaths,
        IReadOnlyList<NPCAnimator_Legacy.IdleAnimation> Idles)
    {
        /// <summary>Heard when it hits.</summary>
        public IReadOnlyList<AudioClip> Cries { get; init; } = Sounds.Bites;

        /// <summary>Heard before that.</summary>
        public IReadOnlyList<AudioClip> Threats { get; init; } = [];
    }
}
