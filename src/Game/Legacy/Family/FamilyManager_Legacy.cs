/// <summary>The older generation's family.</summary>
public sealed class FamilyManager_Legacy : ManagerSingleton<FamilyManager_Legacy>
{
    [Save] public List<FamilyMemberData> familySaveData = [];
    [Save] public bool wasVeryFirstDemandUsed;

    /// <summary>A member has grown, or is a small child again.</summary>
    public static event Action<FamilyMemberData>? StageChanged;

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }

    /// <summary>What is kept of one member.</summary>
    [Save]
    public sealed class FamilyMemberData
    {
        public FamilyMemberScheme_Legacy.Id schemeId;
        public Gender gender;

        /// <summary>Gathered in this stage.</summary>
        public float experience;

        public string? skinId;
        public string? _previousDemand;
        public string? _currentDemand;

        public bool HasMinibossDemand { get; set; }
    }
}
