/*
 * Follows creatures and squads from creation to destruction through the events of one
 * NpcSystemModel. The constructor wires these events into a shared list of texts, so that the
 * tests can compare the order of announcements as well as the final contents of the system. Two
 * further tests need no events: one checks when a squad counts as alive, the other how the factory
 * fills a creature from its archetype.
 */
namespace Shoalkin.Game.Tests.Core.Model;

public class CreatureModelTests : WorldTest
{
    private readonly NpcSystemModel system = new();
    private readonly SquadModelFactory squads;
    private readonly List<string> events = [];

    public CreatureModelTests()
    {
        squads = new SquadModelFactory(system);
        // The count is read while the event runs, so the text shows how far the squad mapping was
        // filled at that moment.
        system.NpcCreated += (_, args) => events.Add($"{args.npc.ArchetypeId} created of {system.NpcToSquad.Count}");
        system.SquadCreated += (_, args) => events.Add($"squad of {args.squad.members.Count} created");
        system.NpcDestroyed += (_, args) => events.Add($"{args.npc.ArchetypeId} destroyed");
        system.SquadDestroyed += (_, _) => events.Add("squad destroyed");
    }

    [Fact]
    public void A_squad_comes_after_its_members_and_goes_after_them()
    {
        var squad = squads.Create([Creature("Shark"), Creature("Eel")], [], NpcRank.Simple);
        // Both creations report 2, so the mapping holds all members before the first of them is
        // announced. A listener can therefore look up the squad of a new creature at once.
        Assert.Equal(["Shark created of 2", "Eel created of 2", "squad of 2 created"], events);

        events.Clear();
        squads.Destroy(squad);
        // The second call must stay silent, because the squad has already left the system. Members
        // go in reverse order of creation, and the squad after them.
        squads.Destroy(squad);

        Assert.Equal(["Eel destroyed", "Shark destroyed", "squad destroyed"], events);
        Assert.Empty(system.Npcs);
        Assert.Empty(system.NpcToSquad);
        Assert.Empty(system.Squads);
    }

    [Fact]
    public void Who_is_gone_already_is_not_destroyed_again()
    {
        var shark = Creature("Shark");
        var squad = squads.Create([shark, Creature("Eel")], [], NpcRank.Simple);
        // Taking the shark out by hand imitates a creature that went before its squad did; Destroy
        // then announces only the eel and the squad.
        system.Npcs.Remove(shark);
        events.Clear();

        squads.Destroy(squad);

        Assert.Equal(["Eel destroyed", "squad destroyed"], events);
    }

    [Fact]
    public void A_squad_lives_as_long_as_one_member_is_active()
    {
        var squad = new SquadModel { members = [Creature("Shark"), Creature("Eel")] };
        // Collapsing no longer counts as active, so from here on the eel alone keeps the squad
        // alive.
        squad.members[0].combat.damageTaker.CurLifeState = EntityLifeState.Collapsing;
        Assert.True(squad.IsAlive);

        squad.members[1].combat.damageTaker.CurLifeState = EntityLifeState.Destroyed;
        Assert.False(squad.IsAlive);
        // A squad without members is not alive.
        Assert.False(new SquadModel().IsAlive);
    }

    [Fact]
    public void A_creature_is_made_after_its_kind_and_reinforced()
    {
        var npcs = new NpcManager();
        npcs.ArchetypeIdToConfig["Shark"] = new NpcArchetype { maxHealth = new(100), attackPower = new(10) };
        var factory = new NpcModelFactory(new MightManager(), npcs);

        var shark = factory.Create(new NpcScheme("Shark", NpcRank.Simple, 3, 1.5f), new(1, 2, 3), Quaternion.Identity);

        // The coefficient 1.5 of the scheme scales the archetype's values: 100 health becomes 150
        // and 10 attack becomes 15.
        Assert.Equal(150, shark.combat.damageTaker.CurHealth, 3);
        Assert.Equal(15, shark.combat.damageDealer.attackPower, 3);
        Assert.Equal(new Vector3(1, 2, 3), shark.movement.Center);
        Assert.Throws<KeyNotFoundException>(() => factory.Create(new NpcScheme("Whale", 0, 0, 1), default, default));
    }

    private static NpcModel Creature(string archetypeId) => new()
    {
        scheme = new NpcScheme(archetypeId, NpcRank.Simple, 0, 1),
        combat = new NpcCombatModel { damageTaker = new DamageTakerModel(100) },
    };
}
