/// <summary>Creatures that live and fight together.</summary>
public sealed class SquadModel : ICombatStateModel
{
    private const int emptyHabitatId = -1;

    public Guid guid;

    /// <summary>The present members; who is removed from the squad leaves the list.</summary>
    public List<NpcModel> members = [];

    public bool hasDetectedCombatTarget;

    /// <summary>It knows where the player is, whether it minds or not.</summary>
    public bool hearsPlayer;

    /// <summary>It hears the player, and gets out of its way.</summary>
    public bool isAfraid;

    /// <summary>One of them looks towards the player, who is about to be noticed, or has been and is not attacked.</summary>
    public bool isWatching;

    /// <summary>It is so near that it may notice the player at any moment, and would attack it.</summary>
    public bool isDanger;

    /// <summary>It has heard the player fight with others, and is about to join them.</summary>
    public bool isJoining;

    /// <summary>It has fought the player at least once.</summary>
    public bool hasFought;

    /// <summary>It came as one whom the player can stand up to, and does not grow with it.</summary>
    public bool staysAsItIs;

    /// <summary>The player has died of a blow of one of them.</summary>
    public bool hasBeatenPlayer;

    /// <summary>Number of the habitat that the squad occupies.</summary>
    public int habitatId = emptyHabitatId;

    /// <summary>Where a guard stands, and which way it looks. Guards have no habitat.</summary>
    public (Vector3 Place, Vector3 View)? post;

    /// <summary>What the squad was made of. The first entry decides how it stands to the player.</summary>
    public List<NpcScheme> initialComposition = [];

    public NpcRank squadRank;

    public event EventHandler<SquadMemberRemovedArgs>? SquadMemberRemoved;

    public bool IsInCombat { get; set; }

    /// <summary>The player cannot surprise it any more.</summary>
    public bool HasNoticedPlayer => IsInCombat || hearsPlayer;

    /// <summary>The player has outgrown its members.</summary>
    public bool IsOutgrown => initialComposition is [{ IsOutgrown: true }, ..];

    /// <summary>One of those who are left.</summary>
    public bool HasChampion => members.Exists(static member => member.scheme.rank == NpcRank.MiniBoss);

    public bool HasHabitat => habitatId != emptyHabitatId;

    public bool IsAlive
    {
        get
        {
            foreach (var member in members)
            {
                if (member.combat.damageTaker.IsAlive) { return true; }
            }
            return false;
        }
    }

    public void NotifySquadMemberRemoved(NpcModel member) =>
        SquadMemberRemoved?.Invoke(this, new SquadMemberRemovedArgs(member));

    public readonly record struct SquadMemberRemovedArgs(NpcModel squadMember);
}
