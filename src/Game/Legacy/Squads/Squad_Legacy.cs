/// <summary>Creatures of the older generation that keep together.</summary>
public sealed class Squad_Legacy : Component
{
    /// <summary>An ally squad has got rid of those who fought it.</summary>
    public static event EventHandler? SkirmishResolved;

    /// <summary>A boss has had enough, though it will come back.</summary>
    public static event EventHandler? BossInjured;

    /// <summary>What kind of allies they are, if they are.</summary>
    public AllyScheme? AllyScheme { get; set; }

    public List<NPC_Legacy> AliveMembers { get; set; } = [];
}
