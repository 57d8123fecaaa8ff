using System.Linq;

/// <summary>To give a gift to any ally.</summary>
public sealed class GiftQuest_Legacy : GivingQuest_Legacy
{
    /// <summary>For those whom an ally has joined before.</summary>
    public int minLevelAfterCompanion = 7;

    protected override int MaxTargetValueAvailable => Hungry.Count();

    protected override int MinLevel
    {
        get
        {
            foreach (int count in AllyManager.Required.allyIdToJoinCount.Values)
            {
                if (count >= 1) { return minLevelAfterCompanion; }
            }
            return base.MinLevel;
        }
    }

    public override Vector3? FindNearest(Vector3 place) => FindWay(Hungry, place);

    /// <summary>After a restart others live in the forest.</summary>
    public override bool CanResume(string subject) => Hungry.Any();

    protected override bool IsHost(NPC_Legacy ally) => true;
}
