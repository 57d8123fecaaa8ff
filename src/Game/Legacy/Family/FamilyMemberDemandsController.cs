/// <summary>What a growing child asks for.</summary>
public sealed class FamilyMemberDemandsController : Component, IInitializable
{
    public const string DigDemandId = "Dig";

    /// <summary>There is a new demand, or none any more.</summary>
    public static event EventHandler? DemandChanged;

    public static event EventHandler? DemandSatisfied;

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    public bool HasDemand => FamilyMember.SaveData.HasDemand;

    public string? CurrentDemand
    {
        get => FamilyMember.SaveData.CurDemand;
        set => FamilyMember.SaveData.CurDemand = value;
    }

    /// <summary>The child gives the demand up when it has expired.</summary>
    public Timer DemandTimer { get; } = new(0, Timer.StartState.Expired);

    public bool IsDemandTimerActive => throw new NotImplementedException();

    /// <summary>What it asks for is on its way to it.</summary>
    public bool HasDemandedFoodInQueue => throw new NotImplementedException();

    public void Initialize() => throw new NotImplementedException();

    public bool IsFoodDemand(string demandId) => throw new NotImplementedException();

    public bool IsHuntDemand(string demandId) => throw new NotImplementedException();

    public bool IsDemandAvailable(FamilyMemberScheme_Legacy.Demand demand) => throw new NotImplementedException();

    public bool IsDemandedFood(ItemTypeId foodId) => foodId.ToString() == CurrentDemand;

    public bool IsDemandedEnemy(EnemyScheme enemyScheme) => throw new NotImplementedException();

    public bool CanHaveDemand() => throw new NotImplementedException();

    public void GenerateDemand() => throw new NotImplementedException();

    public void RemoveDemand() => throw new NotImplementedException();

    public void SatisfyDemand() => throw new NotImplementedException();
}
