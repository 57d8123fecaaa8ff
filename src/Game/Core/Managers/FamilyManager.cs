/// <summary>How the family grows, eats and keeps out of danger.</summary>
public sealed class FamilyManager : ManagerSingleton<FamilyManager>
{
    /// <summary>One entry for each child that can be made.</summary>
    public List<MakeChildCondition> makeChildConditions = [];

    public List<SchemeArchetype> schemeArchetypes = [];

    /// <summary>Seconds in which a child grows up without other experience.</summary>
    public float childPassiveGrowTime = 1800;

    public float childXpMaximum = 1000;

    public float childXpPerEnemyMight = 0.1f;

    /// <summary>The distance that a child too young to fight keeps to the target.</summary>
    public float childTeachTargetDistance = 5;

    /// <summary>Seconds between two growls of such a child.</summary>
    public FloatRange dangerGrowlFrequency = new(2, 5);

    public string dangerGrowlTrigger = "DangerGrowl";

    /// <summary>How far from the player a badly wounded member retreats.</summary>
    public float retreatDistance = 15;

    public float lameSpeed = 1;

    public float spouseScale = 0.8f;

    /// <summary>From newborn to grown.</summary>
    public FloatRange childScaleRange = new(0.4f, 0.7f);

    public float spouseSatiety = 60;

    public float childSatiety = 30;

    /// <summary>Below this percentage of satiety the family eats.</summary>
    public float familyMinSatietyToEat = 80;

    /// <summary>Below this percentage of health the family eats, too.</summary>
    public float familyMinHealthToEat = 80;

    /// <summary>Seconds of one meal.</summary>
    public ModChar familyEatTime = new(1);

    public float eatDistance = 1;

    /// <summary>How far from the player food for the family is sought.</summary>
    public float eatRadius = 15;

    /// <summary>Seconds from full to empty.</summary>
    public ModChar familySatietyTime = new(300);

    /// <summary>The family's kinds of creature.</summary>
    public List<NpcArchetype> Archetypes { get; private set; } = [];

    public int MaxChildCount => makeChildConditions.Count;

    public void Construct() => Archetypes = SceneObject.FindAllInChildren<NpcArchetype>();

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }

    /// <summary>As what kind of creature a member of the family appears.</summary>
    public readonly record struct SchemeArchetype(FamilyMemberScheme scheme, string archetypeId);
}
