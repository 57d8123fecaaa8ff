/// <summary>Creatures of the older generation that keep together.</summary>
public sealed class Squad_Legacy : Component
{
    public List<NPC_Legacy> AliveMembers { get; set; } = [];
}
