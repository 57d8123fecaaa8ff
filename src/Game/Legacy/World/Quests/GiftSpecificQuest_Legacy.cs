using System.Linq;

/// <summary>To give a gift to one kind of ally, for those who have given many.</summary>
public sealed class GiftSpecificQuest_Legacy : GivingQuest_Legacy
{
    public int allGiftsCount = 10;

    /// <summary>Who waits for it.</summary>
    public AllyScheme? ChosenAllyScheme { get; private set; }

    public override bool CanBeStarted => base.CanBeStarted && AllyManager.Required.playerGiftsCount >= allGiftsCount;

    public override string Subject => ChosenAllyScheme?.Id ?? "";

    /// <summary>Nothing is counted: one is enough, so its row says <c>iterative = false</c>.</summary>
    protected override int MaxTargetValueAvailable => 0;

    /// <summary>Any of those who are hungry now.</summary>
    public void ChooseAlly() => ChosenAllyScheme = Hungry.Random()?.allyScheme;

    public override Vector3? FindNearest(Vector3 place) =>
        FindWay(Hungry.Where(ally => ally.allyScheme == ChosenAllyScheme), place);

    protected override void BeforeStart()
    {
        ChooseAlly();
        base.BeforeStart();
    }

    public override bool CanResume(string subject) => Hungry.Any(ally => ally.allyScheme?.Id == subject);

    protected override void Resume(string subject) => ChosenAllyScheme = AllyManager.Required.IdToScheme[subject];

    protected override bool IsHost(NPC_Legacy ally) => ally.AllyScheme == ChosenAllyScheme;
}
