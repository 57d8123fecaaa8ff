namespace Shoalkin.Content;

/// <summary>The wolf's family: its mate, and the stages through which its children grow up.</summary>
public static class ForestFamily
{
    private const string Archetype = "AFamily";

    /// <summary>
    /// Where the pack and its friends may run (o) around the player (P), who looks up the page: at its sides, neither before its
    /// paws nor between it and the eye behind it. On the move they lag behind a little.
    /// </summary>
    private static readonly string[] formation =
    [
        "oo.oo",
        "ooPoo",
        "oo.oo",
    ];

    /// <summary>Metres from one of these places to the next: as long as a wolf, or whoever runs behind another would run within it.</summary>
    private const float Spacing = 1.9f;

    /// <summary>A young wolf is as tough as its mother, and bites half as hard: the forest became too strong on the day that the first one had grown up.</summary>
    private const float YoungMight = 0.4f;

    private static readonly Template member = new("Member of the pack", BuildMember);

    /// <summary>Numbers and stages. A pack begins with two. Their first cub is soon there; for the next ones one gathers coins.</summary>
    public static void Tune(SceneObject managers)
    {
        var family = managers.FindInChildren<FamilyManager_Legacy>()!;
        family.familySaveData = [new() { schemeId = FamilyMemberScheme_Legacy.Id.Spouse, gender = Gender.Female }];
        family.AutoChildMaking = false;
        // One tells them apart by their coats. The mate has its body's own.
        family.birthSkins = ["", "EmberWolf", "NightWolf", "MistWolf", "SnowWolf"];
        // Long enough to cross the whole forest, find the thing and carry it back.
        family.DemandDuration = 300;
        // In a fight nobody asks for mushrooms, and the sign would hide an enemy.
        family.demandPanelFightAlphaMod = 0;
        family.drinkGroundTags = [Tags.Ground];
        // They rest near each other, where one sees them.
        (family.walkSpaceMaximum, family.childWalkSpaceMaximum) = (7, 5.5f);
        // After a stop for a meal or at a tree they have to catch up with a wolf that is soon at its full speed.
        (family.Acceleration, family.Deceleration) = (12, 16);
        // Its teeth are in the fur: one saw it bite the air.
        family.AttackRange = 0.6f;
        // A pack follows its leader: it is felt beside one that fights, and wins nothing for one that looks on.
        family.JointAttackPowerMult = 1.6f;
        // A cub whose wish has come true is content for a while.
        family.DemandCooldown = 30;
        (family.FollowAngularAcceleration, family.CommonAngularAcceleration) = (30, 20);
        family.getChildConditions = [new(0, 0), new(3, 20), new(6, 40), new(10, 70)];
        var npcs = managers.FindInChildren<NPCManager_Legacy>()!.SceneObject;
        // Strong enough to help, and not to leave the wolf nothing to bite: who hunts itself makes four kills of five.
        npcs.AddChild(Archetype).Add(new FighterArchetype { HealthMax = 120, AttackPower = 2.4f, AttackSpeed = 0.5f, CritChance = 5, StunChance = 4 });

        List<FamilyMemberScheme_Legacy.Demand> wishes = [new("Mushroom"), new("Berries"), new("Flower"), new("Meat"), new("Dig")];
        AddStage("Small cub", FamilyMemberScheme_Legacy.Id.ChildStartStage, 0.45f, experience: 400, canAttack: false, [.. wishes, new("AWeak")]);
        // It wants to see how one hunts more than hares.
        AddStage("Large cub", FamilyMemberScheme_Legacy.Id.ChildMidStage, 0.65f, experience: 1100, canAttack: false, [.. wishes, new("AWeak"), new("AMedium", playerMinLevel: 2), new("AMiniBoss", playerMinLevel: 5)]);
        AddStage("Young wolf", FamilyMemberScheme_Legacy.Id.ChildEndStage, 0.92f, experience: 0, canAttack: true, []);
        AddStage("Mate", FamilyMemberScheme_Legacy.Id.Spouse, 0.96f, experience: 0, canAttack: true, []);
        family.AdultIdleAnimations.AddRange(ForestKinds.Wolf.Build.Idles);
        // Cubs find something to pounce on.
        family.ChildIdleAnimations.AddRange([.. ForestKinds.Wolf.Build.Idles, new(null, 80, 5, 10)]);

        void AddStage(string name, FamilyMemberScheme_Legacy.Id id, float scale, float experience, bool canAttack, List<FamilyMemberScheme_Legacy.Demand> demands) => family.SceneObject.AddChild(name).Add(new FamilyMemberScheme_Legacy
        {
            id = id,
            archetypeId = Archetype,
            scale = scale,
            stageUpExperience = experience,
            canAttack = canAttack,
            // One sees that it helps from the first fight on. Later there are many.
            attackPowerMult = id == FamilyMemberScheme_Legacy.Id.Spouse ? 1.5f : 1,
            // Enemies are matched to those who fight them.
            mightFactor = !canAttack ? 0 : id == FamilyMemberScheme_Legacy.Id.Spouse ? 1 : YoungMight,
            // Nobody hunts cubs.
            canBeTarget = canAttack,
            demands = demands,
            HuntDemandChance = 0.3f,
            DigDemandChance = 0.2f,
        });
    }

    public static void AddSpawner()
    {
        var spawner = new SceneObject("Family");
        spawner.Add(new FollowPositionDistributor_Legacy { CellSize = Spacing, Rows = formation.Length, Columns = formation[0].Length, ExcludedCells = Formation.FindGaps(formation) });
        spawner.Add(new FamilySpawner_Legacy { spouseTemplate = member, spawnedObsParent = spawner.AddChild("Members").Transform });
    }

    /// <summary>What the player needs to have one.</summary>
    public static void AddTo(SceneObject wolf)
    {
        var places = wolf.AddChild("Places of the pack");
        Transform Place(float aside, float ahead) => places.AddChild("Place", new Vector3(aside, 0, ahead)).Transform;
        wolf.Add(new PlayerFollowerPositionDistributor { FollowerAnchors = [Place(1.6f, -1.4f), Place(2.6f, -2.6f), Place(1.2f, -3.4f)] });
        wolf.Add(new FamilySleepPositionsDistributor { SleepAnchors = [Place(1.6f, 0.1f), Place(1.1f, -1.7f), Place(3, -0.9f)] });
        wolf.Add<PlayerFamilyCreator_Legacy>();
        wolf.Add<PlayerFlockFeeder_Legacy>();
        wolf.Add<Births>();
        wolf.Add<NightsRest>();
    }

    private static void BuildMember(SceneObject root)
    {
        var kind = ForestKinds.Mate;
        var graphic = root.AddChild("Graphic");
        var adult = graphic.AddChild("Adult");
        Beast.AddTo(adult, kind);
        var cub = graphic.AddChild("Cub");
        Beast.AddTo(cub, ForestKinds.Cub);
        // At home in neither body: one of them is always switched off, and what it wore with it.
        graphic.AddChild("Effects").Add(new VFXTag(VFXTag.applyRootTag));
        var hitBox = root.AddChild("Hit box", new Vector3(0, kind.Height / 2, 0));
        hitBox.Layer = Layers.HitBox;

        root.Add(new NavAgent { Radius = kind.Height * 0.45f, Height = kind.Height, CrossesLinks = false, Avoidance = AvoidanceQuality.High });
        root.Add(new FamilyMember
        {
            GraphicGO = graphic,
            WolfAdultGO = adult,
            WolfCubGO = cub,
            SwimJoint = root.AddChild("Swim joint", new Vector3(0, kind.Height * 0.7f, 0)).Transform,
            CubSwimJoint = root.AddChild("Cub's swim joint", new Vector3(0, ForestKinds.Cub.Height * 0.5f, 0)).Transform,
            Trigger = hitBox.Add(new SphereCollider { Radius = kind.Height / 2, IsTrigger = true }),
            // Cubs keep quiet.
            AttackSfx = ForestCreatures.AddBattleCry(adult, BeastVoices.CriesOf(kind)),
        });
        root.Add<FamilyMemberStateController>();
        root.Add(new FamilyMemberDamageDealer { attackTriggerSelector = new AnimatorTriggerSelector(BeastController.Attacks) });
        root.Add(new FamilyMemberDamageTaker { takeDamageTriggerSelector = new AnimatorTriggerSelector(["TakeDamage"]), dieTriggerSelector = new AnimatorTriggerSelector(["Die"]) });
        root.Add<FamilyMemberStunController>();
        root.Add<FamilyMemberWaterFinder>();
        root.Add<FamilyMemberScaleController_Legacy>();
        root.Add<GrowingBody>();
        root.Add<Affection>();
        root.Add<FamilyMemberGraphic>();
        root.Add<FamilyMemberAnimator>();
        root.Add<FamilyMemberThirstController>();
        root.Add<FamilyMemberDemandsController>();
        root.Add<FamilyMemberExperienceController>();
        root.Add<PackVoice>();
        root.Add<PalerPack>();
        root.Add<Holder>();
        ForestEffects.AddWounds(root);
        root.Add<VFXTarget>();
        Effects.AddShadow(root, EffectBuilder.ForestShade);
    }

    /// <summary>Whoever stands about looks at the player again and again.</summary>
    private sealed class Affection : Component
    {
        protected override void OnStart() => SceneObject.FindAllInChildren<Beast>(inactive: true).ForEach(static body => body.Viewer = PlayerSpawner_Legacy.Player!.Center);
    }

    /// <summary>Whoever has slept is well again.</summary>
    private sealed class NightsRest : Component
    {
        protected override void OnCreate() => PlayerSleepController.sleepEvent += Heal;

        protected override void OnDestroy() => PlayerSleepController.sleepEvent -= Heal;

        private static void Heal() => PlayerManager_Legacy.Required.HealAll();
    }

    /// <summary>The first cub comes without being asked for, so that nobody plays alone. All come out of the undergrowth to their parents.</summary>
    private sealed class Births : Component
    {
        /// <summary>From the wolf to where they are first seen, metres.</summary>
        private const float Distance = 7;

        /// <summary>Nobody has to go round a rock.</summary>
        private const float LongestWay = Distance * 1.3f;

        private readonly NavPath way = new();

        protected override void OnStart()
        {
            FamilyManager_Legacy.FamilyMemberAdded += OnFamilyMemberAdded;
            var creator = SceneObject.Get<PlayerFamilyCreator_Legacy>();
            if (FamilyManager_Legacy.Required.CurChildCount == 0 && creator.CanMakeChild()) { creator.StartMakingChild(); }
        }

        protected override void OnDestroy() => FamilyManager_Legacy.FamilyMemberAdded -= OnFamilyMemberAdded;

        private void OnFamilyMemberAdded(object? sender, FamilyManager_Legacy.FamilyMemberAddedEventArgs args)
        {
            if (FamilySpawner_Legacy.Instance?.SaveDataToFamilyMember.GetValueOrDefault(args.familyMemberData) is not { } cub) { return; }
            cub.SceneObject.Get<GrowingBody>().BeBorn();
            var place = BeforeTheEyes.FindPlace(Transform.Position, Transform.Position, Distance);
            Navigation.FindPath(place, Transform.Position, NavAreas.All, way);
            if (way.Status != PathStatus.Complete || way.Length > LongestWay) { return; }
            cub.NavMeshAgent.Warp(place);
            cub.Graphic.UpdateTransformIntantly();
        }
    }
}
