using System.Linq;
using Newtonsoft.Json;

/// <summary>The older generation's family: who belongs to it, how its children grow, and its tuning.</summary>
public sealed class FamilyManager_Legacy : ManagerSingleton<FamilyManager_Legacy>
{
    /// <summary>In the order in which they came.</summary>
    [Save] public List<FamilyMemberData> familySaveData = [];

    [Save] public bool wasVeryFirstDemandUsed;

    /// <summary>One for each child that there can be.</summary>
    public List<PlayerFamilyCreator_Legacy.GetChildCondition> getChildConditions = [];

    /// <summary>What the first child asks for first.</summary>
    public string veryFirstDemand = "Mushroom";

    /// <summary>A child too young to fight keeps so far from its parents' prey, metres.</summary>
    public float childTeachTargetDistance = 5;

    /// <summary>Percent.</summary>
    public float demandPanelFightAlphaMod = 50;

    /// <summary>How fast followers stop when the player does.</summary>
    public float stopDeceleration = 3;

    // Room for a walk, metres.
    public float walkSpaceMaximum = 10;
    public float childWalkSpaceMaximum = 8;

    // A player that is slower than this for so many seconds lets its family walk about.
    public float followAverageSpeed = 0.1f;
    public float followTimer = 1;
    public float followPauseTime = 2;

    public PlayerFlockFeeder_Legacy.FeedingPriority feedPriority;

    /// <summary>Names of the skins that members are born with, in the order in which they came. Empty for that of their body.</summary>
    public string[] birthSkins = [];

    /// <summary>Tags of the ground from which a member drinks.</summary>
    public List<string> drinkGroundTags = ["Terrain", "Sand"];

    // Percentages that talents raise.
    public ModChar familyHealthBonusPerc = new(0);
    public ModChar adultChildrenAttackPowerBonusPerc = new(0);
    public ModChar childExtraExpPercent = new(0);

    /// <summary>A member has grown, or is a small child again.</summary>
    public static event Action<FamilyMemberData>? StageChanged;

    /// <summary>A child has learned so much, which is that percentage of a stage.</summary>
    public static event Action<FamilyMemberData, float, float>? ExperienceReceived;

    public static event EventHandler<FamilyMemberAddedEventArgs>? FamilyMemberAdded;

    public static event EventHandler<FamilyMemberRemovedEventArgs>? FamilyMemberRemoved;

    /// <summary>A child has grown up.</summary>
    public static event EventHandler<ChildRaisedEventArgs>? ChildRaised;

    public bool DemandWithoutQuest { get; set; } = true;

    /// <summary>Demands are given up after a while.</summary>
    public bool DemandHasDuration { get; set; } = true;

    /// <summary>A child eats only what it asked for.</summary>
    public bool FeedOnlyByDemand { get; set; } = true;

    /// <summary>Seconds.</summary>
    public float DemandDuration { get; set; } = 70;

    /// <summary>Seconds between two demands.</summary>
    public float DemandCooldown { get; set; } = 10;

    /// <summary>Percentage of that after a demand that nobody met.</summary>
    public float DemandCooldownFailMod { get; set; } = 30;

    /// <summary>Experience for a demand that was met.</summary>
    public float DemandExp { get; set; } = 100;

    /// <summary>Experience for each minute with a player that does something.</summary>
    public float PassiveExp { get; set; } = 50;

    /// <summary>So long after its last deed a player still counts as one.</summary>
    public float PassiveExpActionsFrequencyMin { get; set; } = 3;

    /// <summary>Children come by themselves, and for nothing.</summary>
    public bool AutoChildMaking { get; set; } = true;

    /// <summary>What the player gets for a child that it has no room for.</summary>
    public int ExtraChildCoins { get; set; } = 150;

    public List<NPCAnimator_Legacy.IdleAnimation> ChildIdleAnimations { get; init; } = [];

    public List<NPCAnimator_Legacy.IdleAnimation> AdultIdleAnimations { get; init; } = [];

    public string DangerGrowlTrigger { get; set; } = "DangerGrowl";

    /// <summary>Seconds between two growls.</summary>
    public FloatRange DangerGrowlFrequency { get; set; } = new(2, 5);

    /// <summary>From how far off it strikes, in metres between the two. Unless set it is that of all creatures.</summary>
    public float AttackRange { get => field > 0 ? field : NPCManager_Legacy.Required.AttackRange; set; }

    /// <summary>How much harder the pack bites whom the player has bitten last.</summary>
    public float JointAttackPowerMult { get; set; } = 1;

    public float WalkSpeed { get; set; } = 1.5f;

    public float LameSpeed { get; set; } = 1;

    // They grow with the player's speed, so that nobody is left behind.
    public float Acceleration { get => field * PlayerSpeedGain; set; } = 4;

    public float Deceleration { get => field * PlayerSpeedGain; set; } = 8;

    public float FollowAngularAcceleration { get => field * PlayerSpeedGain; set; } = 6;

    public float CommonAngularAcceleration { get => field * PlayerSpeedGain; set; } = 6;

    /// <summary>Degrees per second.</summary>
    public float GraphicRotationSpeed { get; set; } = 200;

    /// <summary>How far from the player a badly wounded member retreats.</summary>
    public float RetreatDistance { get; set; } = 15;

    /// <summary>From the member to its panel.</summary>
    public Vector3 InfoPanelOffset { get; set; } = new(0, 0.5f, 0);

    public Dictionary<FamilyMemberScheme_Legacy.Id, FamilyMemberScheme_Legacy> IdToScheme { get; } = [];

    public int FamilyMembersCount => familySaveData.Count;

    public List<FamilyMemberData> ChildrenData => familySaveData.FindAll(IsChild);

    /// <summary>Asked in every frame.</summary>
    public int CurChildCount
    {
        get
        {
            int count = 0;
            foreach (var member in familySaveData)
            {
                if (IsChild(member)) { count++; }
            }
            return count;
        }
    }

    public int AdultChildCount => familySaveData.Count(static member => member.schemeId == FamilyMemberScheme_Legacy.Id.ChildEndStage);

    /// <summary>There is never more than one.</summary>
    public FamilyMemberData? GrowingChild => familySaveData.Find(static member => !member.IsAdult);

    public int MaxChildCount => getChildConditions.Count;

    public PlayerFamilyCreator_Legacy.GetChildCondition CurGetChildCondition => getChildConditions[Math.Clamp(CurChildCount, 0, MaxChildCount - 1)];

    public int LevelForNewChild => CurGetChildCondition.level;

    public int NewChildCost => AutoChildMaking || CurChildCount == MaxChildCount ? 0 : CurGetChildCondition.cost;

    /// <summary>What the growing child needs for its stage.</summary>
    public float ChildCurStageUpExp => GrowingChild?.Scheme.stageUpExperience ?? 0;

    /// <summary>What a child needs from birth until it is grown.</summary>
    public float ChildTotalStageUpExp =>
        IdToScheme[FamilyMemberScheme_Legacy.Id.ChildStartStage].stageUpExperience + IdToScheme[FamilyMemberScheme_Legacy.Id.ChildMidStage].stageUpExperience;

    public float GrowingChildTotalExpGained
    {
        get
        {
            if (GrowingChild is not { } child) { return 0; }
            float gained = child.experience;
            foreach (var scheme in IdToScheme.Values)
            {
                if (scheme.id < child.schemeId) { gained += scheme.stageUpExperience; }
            }
            return gained;
        }
    }

    public float Might => familySaveData.Sum(static member => member.Scheme.Might);

    private static float PlayerSpeedGain => PlayerManager_Legacy.Required.speedMaximum / PlayerManager_Legacy.Required.speedMaximum.StartValue;

    /// <summary>Brings a child into the family. Where there is no room, the youngest is a small child again.</summary>
    /// <param name="withRespawn">The player wakes in a burrow.</param>
    public void MakeChild(bool withRespawn = false)
    {
        if (GrowingChild is not null) { return; }
        int cost = NewChildCost;
        bool isFull = CurChildCount == MaxChildCount;
        var child = isFull ? familySaveData[^1] : new FamilyMemberData();
        child.gender = SelectChildGender();
        child.experience = 0;
        child.CurSkin = SkinManager_Legacy.Required.DefaultSkin;
        if (isFull)
        {
            ResetChildStage(child);
            ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, ExtraChildCoins, ResourceOrigin.Other);
        }
        else
        {
            ResourceManager_Legacy.Required.SpendResource(ResourceType.Coin, cost);
            familySaveData.Add(child);
        }
        FamilyMemberAdded?.Invoke(this, new FamilyMemberAddedEventArgs(child));
        SaveStore.Instance.SaveSoon();
        if (withRespawn && PlayerSpawner_Legacy.IsPlayerSpawned) { PlayerSpawner_Legacy.Required.Respawn(); }
        // A larger family meets stronger enemies.
        EnemySpawner_Legacy.Instance?.FullRespawn(withCompanions: false);
    }

    /// <summary>The second child is not what the first one is.</summary>
    public Gender SelectChildGender() => ChildrenData switch
    {
        [{ gender: Gender.Male }] => Gender.Female,
        [_] => Gender.Male,
        _ => Enum.GetValues<Gender>().Random(),
    };

    public void ResetChildStage(FamilyMemberData childData)
    {
        childData.schemeId = FamilyMemberScheme_Legacy.Id.ChildStartStage;
        StageChanged?.Invoke(childData);
    }

    /// <summary>A grown child goes its own ways.</summary>
    public void ReleaseChild()
    {
        if (familySaveData.Find(static member => member.schemeId == FamilyMemberScheme_Legacy.Id.ChildEndStage) is not { } child) { return; }
        if (FamilySpawner_Legacy.Instance is { } family && family.SaveDataToFamilyMember.TryGetValue(child, out var member))
        {
            family.Unspawn(member);
        }
        familySaveData.Remove(child);
        FamilyMemberRemoved?.Invoke(this, new FamilyMemberRemovedEventArgs(child));
    }

    /// <summary>Lets the growing child learn. What it would learn beyond its last stage is lost.</summary>
    public void AddExperience(float experience, FamilyMemberData familyMemberData)
    {
        if (familyMemberData.IsAdult) { return; }
        float rest = experience;
        float stages = 0;
        do
        {
            float stageUp = familyMemberData.Scheme.stageUpExperience;
            float missing = stageUp - familyMemberData.experience;
            if (rest < missing)
            {
                familyMemberData.experience += rest;
                stages += rest / stageUp;
                break;
            }
            rest -= missing;
            stages += missing / stageUp;
            familyMemberData.experience = 0;
            familyMemberData.schemeId++;
            StageChanged?.Invoke(familyMemberData);
            if (familyMemberData.IsAdult) { ChildRaised?.Invoke(this, new ChildRaisedEventArgs(familyMemberData)); }
        }
        while (rest > 0 && !familyMemberData.IsAdult);
        ExperienceReceived?.Invoke(familyMemberData, experience, stages * 100);
    }

    protected override void OnManagerInitialize()
    {
        foreach (var scheme in SceneObject.FindAllInChildren<FamilyMemberScheme_Legacy>()) { IdToScheme[scheme.id] = scheme; }
    }

    protected override void OnManagerDestroy() { }

    private static bool IsChild(FamilyMemberData member) => member.schemeId != FamilyMemberScheme_Legacy.Id.Spouse;

    /// <summary>What is kept of one member. All else follows from its stage.</summary>
    [Save, JsonObject(MemberSerialization.Fields)]
    public sealed class FamilyMemberData : ISkinOwner_Legacy
    {
        public FamilyMemberScheme_Legacy.Id schemeId;
        public Gender gender;

        /// <summary>Gathered in this stage.</summary>
        public float experience;

        public string? skinId;
        public string? _previousDemand;
        public string? _currentDemand;

        /// <summary>It asks for the head of a miniboss.</summary>
        public bool HasMinibossDemand { get; set; }

        public bool IsAdult => schemeId is FamilyMemberScheme_Legacy.Id.ChildEndStage or FamilyMemberScheme_Legacy.Id.Spouse;

        /// <summary>The term of its name. Only children have one.</summary>
        public string? NameTerm => IsChild(this) ? $"PackNames/{Required.familySaveData.IndexOf(this)}" : null;

        public FamilyMemberScheme_Legacy Scheme => Required.IdToScheme[schemeId];

        public float CurAttackPower => Scheme.AttackPower;

        public FamilyMemberScheme_Legacy NextStageScheme => Required.IdToScheme.GetValueOrDefault(schemeId + 1) ?? Scheme;

        /// <summary>Children grow from the size of one stage to that of the next.</summary>
        public float ScaleMult
        {
            get
            {
                var scheme = Scheme;
                if (IsAdult || scheme.stageUpExperience == 0) { return scheme.scale; }
                return float.Lerp(scheme.scale, NextStageScheme.scale, Math.Clamp(experience / scheme.stageUpExperience, 0, 1));
            }
        }

        public Skin_Legacy? CurSkin
        {
            get
            {
                if (string.IsNullOrEmpty(skinId)) { skinId = SkinManager_Legacy.Required.DefaultSkin?.Id; }
                return SkinManager_Legacy.Required.FindSkin(skinId);
            }
            set => skinId = value?.Id;
        }

        /// <summary>What it is seen in. As long as it wears the default one, that is what it was born with.</summary>
        public Skin_Legacy? SeenSkin
        {
            get
            {
                var skins = SkinManager_Legacy.Required;
                string? own = Required.birthSkins.ElementAtOrDefault(Required.familySaveData.IndexOf(this));
                return CurSkin == skins.DefaultSkin && !string.IsNullOrEmpty(own) ? skins.FindSkin(own) : CurSkin;
            }
        }

        public bool HasDemand => !string.IsNullOrEmpty(_currentDemand);

        /// <summary>A sort of food, the archetype of a prey, or "Dig".</summary>
        public string? CurDemand
        {
            get => _currentDemand;
            set
            {
                _previousDemand = _currentDemand;
                _currentDemand = value;
                HasMinibossDemand = EnemyManager_Legacy.Required.ArchetypeToRank.Any(entry => entry.Value == EnemyRank.MiniBoss && entry.Key.Id == value);
            }
        }
    }

    public readonly record struct FamilyMemberAddedEventArgs(FamilyMemberData familyMemberData);

    public readonly record struct FamilyMemberRemovedEventArgs(FamilyMemberData familyMemberData);

    public readonly record struct ChildRaisedEventArgs(FamilyMemberData childData);
}
