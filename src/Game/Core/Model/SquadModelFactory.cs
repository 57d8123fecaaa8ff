/// <summary>Makes and ends squads, and with them the existence of their creatures.</summary>
public sealed class SquadModelFactory(NpcSystemModel npcSystemModel)
{
    /// <param name="members">The squad keeps this very list.</param>
    /// <param name="squadComposition">What the squad is made of.</param>
    /// <param name="squadRank">Its rank.</param>
    public SquadModel Create(List<NpcModel> members, List<NpcScheme> squadComposition, NpcRank squadRank)
    {
        var squad = new SquadModel
        {
            guid = Guid.NewGuid(),
            members = members,
            initialComposition = squadComposition,
            squadRank = squadRank,
        };
        npcSystemModel.Squads.Add(squad);
        foreach (var member in members)
        {
            npcSystemModel.NpcToSquad[member] = squad;
        }
        foreach (var member in members)
        {
            npcSystemModel.Npcs.Add(member);
            npcSystemModel.NotifyNpcCreated(member, squad);
        }
        npcSystemModel.NotifySquadCreated(squad);
        return squad;
    }

    /// <summary>Lets one more live with a squad that is not in the world.</summary>
    public void Join(NpcModel member, SquadModel squad)
    {
        squad.members.Add(member);
        npcSystemModel.NpcToSquad[member] = squad;
        npcSystemModel.Npcs.Add(member);
        npcSystemModel.NotifyNpcCreated(member, squad);
    }

    public void Destroy(SquadModel squadModel)
    {
        var members = squadModel.members;
        while (members.Count > 0)
        {
            var member = members[^1];
            members.RemoveAt(members.Count - 1);
            if (!npcSystemModel.Npcs.Remove(member)) { continue; }
            npcSystemModel.NpcToSquad.Remove(member);
            npcSystemModel.NotifyNpcDestroyed(member, squadModel);
        }
        if (npcSystemModel.Squads.Remove(squadModel)) { npcSystemModel.NotifySquadDestroyed(squadModel); }
    }
}
