namespace Shoalkin.Content;

/// <summary>Makes the creatures that swim by themselves: the wild kinds, each in its own skin, and the family, which changes clothes.</summary>
internal static class CreatureTemplates
{
    public static Template Family { get; } = new("Family member", static root =>
    {
        AddParts(root, root.AddChild("Graphic"), Heroes.Garibaldi);
        // As nimble as the player, which turns its body after its way, too.
        root.Get<NavAgent>().GoesForward = false;
        root.Add<FamilyMemberSkinView>();
        root.Add<FamilyVoice>();
    });

    public static Template Wild(Species species)
    {
        var skin = new CreatureSkin(species);
        return new Template(species.Id, root =>
        {
            var graphic = root.AddChild("Graphic");
            skin.Build(graphic.AddChild("Skin"));
            AddParts(root, graphic, species);
            root.Add<NpcSkinView>();
        });
    }

    private static void AddParts(SceneObject root, SceneObject graphic, Species species)
    {
        var measures = species.Measures;
        var hitBox = graphic.AddChild("Hit box");
        hitBox.Layer = Layers.HitBox;

        root.Add(new NavAgent { Radius = measures.AgentRadius, GoesForward = true, CrossesLinks = false, Avoidance = AvoidanceQuality.Medium });
        root.Add(new Npc { GraphicGo = graphic, HitBox = hitBox.Add(new SphereCollider { Radius = measures.HitRadius }) });
        root.Add<NavAgentMover>();
        root.Add<NpcNavLinkTraverser>();
        root.Add<NpcMovement>();
        root.Add<NpcGraphic>();
        root.Add<NpcAnimator>();
        if (species.Flush is { } flush) { root.Add(new Flush { Color = flush }); }
        root.Add<Pallor>();
        root.Add<Lunge>();
        root.Add(new NpcDamageDealer { AttackTriggerSelector = new AnimatorTriggerSelector(CreatureController.Attacks), SlapTrigger = CreatureController.Slap });
        root.Add<ReefThreat>();
        root.Add<NpcDamageTaker>();
        root.Add<NpcStunController>();
        root.Add(new AudioSource { SpatialBlend = 1, MaxDistance = 45 });
        root.Add(new NpcSound { AttackSounds = new(SoundsOf(species)), MissSounds = new(species.IsQuick ? [] : Sounds.Misses) });
    }

    /// <summary>One hears who is about to strike, and how large it is.</summary>
    private static IReadOnlyList<AudioClip> SoundsOf(Species species) =>
        species.IsQuick ? Sounds.Bites : species.Length < 2 ? Sounds.SmallThreats : species.Length < 3 ? Sounds.Threats : Sounds.LargeThreats;
}
