using System.Linq;

/// <summary>The older generation's family.</summary>
public sealed class FamilyManager_Legacy : ManagerSingleton<FamilyManager_Legacy>
{
    [Save] public List<FamilyMemberData> familySaveData = [];
    [Save] public bool wasVeryFirstDemandUsed;

    /// <summary>A member has grown, or is a small child again.</summary>
    public static event Action<FamilyMemberData>? StageChanged;

    public static event EventHandler? FamilyMemberAdded;

    /// <summary>A child has grown up.</summary>
    public static event EventHandler? ChildRaised;

    public int CurChildCount => familySaveData.Count(static member => member.schemeId != FamilyMemberScheme_Legacy.Id.Spouse);

    public int AdultChildCount => familySaveData.Count(static member => member.schemeId == FamilyMemberScheme_Legacy.Id.ChildEndStage);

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
