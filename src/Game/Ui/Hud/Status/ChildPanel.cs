/// <summary>The next child of the newer generation's family.</summary>
public sealed class ChildPanel : ChildPanelBase
{
    /// <summary>
    /// Construct sets all three, and the properties below read them, so it has to run before the
    /// base class asks for anything.
    /// </summary>
    private ChildBirthController childBirthController = null!;
    private PlayerModel playerModel = null!;
    private FamilyManager familyManager = null!;

    protected override bool HasGrowingChild => childBirthController.HasGrowingChild();

    protected override bool IsFamilyComplete => childBirthController.CurChildCount >= childBirthController.MaxChildCount;

    protected override (int Level, int Cost) Condition => (childBirthController.GetChildCondition().level, childBirthController.GetChildCondition().cost);

    /// <summary>
    /// Reaching the level is enough: if 5 is asked for, a player at 5 qualifies.
    /// </summary>
    protected override bool HasEnoughLevelForNewChild => playerModel.progress.level >= childBirthController.GetChildCondition().level;

    protected override bool CanMakeChild => childBirthController.CanMakeChild();

    /// <summary>
    /// Read it only while a child is growing; without one there is no GrowingChild to take the
    /// experience from. The second value is the experience at which it is grown.
    /// </summary>
    protected override (float Now, float Grown) Growth => (playerModel.family.GrowingChild!.xp, familyManager.childXpMaximum);

    public void Construct(ChildBirthController childBirthController, PlayerModel playerModel, FamilyManager familyManager)
    {
        this.childBirthController = childBirthController;
        this.playerModel = playerModel;
        this.familyManager = familyManager;
    }
}
