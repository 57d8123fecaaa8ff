/*
 * Follows coins, keys and scrolls from the moment they are dropped or laid out until they are in
 * the purse. Start builds the clearing with its spawners, hangs the picked list on the static pick
 * event and returns the wolf. Lay and Kill then put finds into the world, and Frames lets them
 * fly. The asserts compare three things that have to agree: the spawner's records in SpawnDatas,
 * its live objects in SpawnedObjects, and the sums the manager has accumulated.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>What lies about in the forest, with the real wolf and the forest's own numbers.</summary>
public class FindTests : WorldTest
{
    /// <summary>
    /// One entry for each pick event since Start, so that the number of picks can be held against
    /// the sums in the purse.
    /// </summary>
    private readonly List<PlayerResourcePicker_Legacy.ResourcePickedEventArgs> picked = [];

    private static ResourceSpawner_Legacy Finds => ResourceSpawner_Legacy.Required;

    private static ResourceManager_Legacy Manager => ResourceManager_Legacy.Required;

    /// <summary>
    /// A type that was never picked has no entry in the dictionary and counts as zero.
    /// </summary>
    private static int Count(ResourceType type) => Manager._accumulatedResources.GetValueOrDefault(type);

    [Fact]
    public void Whom_the_pack_defeats_leaves_coins_that_fly_to_the_wolf()
    {
        EnemyScheme kind = null!;
        var wolf = Start(() =>
        {
            kind = OlderCreature.AddKind("Boar");
            kind.extraDropResources = [new(ResourceType.Key, 1, 100)];
        });
        var enemies = EnemyManager_Legacy.Required;
        enemies.ArchetypeExperiences.Add(new(kind.archetypeId, 1));
        // The forest's own drops are cleared, so that the sums below follow only from what is set
        // here.
        enemies.DropResources.Clear();
        enemies.DropResources.Add(new(ResourceType.Coin, 2, 100));
        enemies.archetypesExtraGems.Single(extra => extra.archetypeId == kind.archetypeId).extraGems = new(1);
        var boar = OlderCreature.Add(kind, new Vector3(0, 0, 12));
        // These two stand apart and fight each other, so that a death without the wolf can be
        // checked first.
        var bystander = OlderCreature.Add(kind, new Vector3(20, 0, 12));
        var victim = OlderCreature.Add(kind, new Vector3(22, 0, 12));

        // What others do among themselves is no business of the wolf's.
        Kill(bystander.DamageDealer, victim);
        Assert.Empty(Finds.SpawnDatas);
        Kill(wolf.DamageDealer, boar);
        // No frame has run since the kill, so all are still dropping. Distinct leaves one state,
        // and the comparison would also fail if nothing had dropped.
        Assert.Equal([Resource.State.Dropping], Finds.SpawnedObjects.Select(static find => find.CurState).Distinct());
        Frames(60 * 5);
        // Two coins from DropResources and one from extraGems make three, and the key comes from
        // the kind's extraDropResources.
        Assert.Equal((3, 1), (Count(ResourceType.Coin), Count(ResourceType.Key)));
        // Each piece arrives by itself: three coins and one key are four picks of one.
        Assert.Equal(4, picked.Count(static pick => pick is { amount: 1, origin: ResourceOrigin.KilledEnemy }));
        Assert.Empty(Finds.SpawnDatas);
    }

    [Fact]
    public void A_scroll_brings_the_spell_that_is_on_its_seal()
    {
        var wolf = Start();
        Assert.False(wolf.SpellController.HasSpell);
        var record = Lay(ResourceType.Scroll, new Vector3(0, 0.75f, 3));
        Assert.Equal(record.scrollData!.material, ((Scroll)record.spawnedObject!).scrollIconRenderer.Material);
        // The id is kept before the scroll is picked up, to be compared with what the wolf knows
        // afterwards.
        string spell = record.scrollData.id;
        Frames(60 * 2);
        // Spells at level zero are left out, so the one on the seal must be the only one learned,
        // and at level one.
        Assert.Equal([(spell, 1)], wolf.SpellController.Spells.Where(static known => known.CurLevel > 0).Select(static known => (known.Id, known.CurLevel)));
        Assert.Equal(1, Count(ResourceType.Scroll));
    }

    [Fact]
    public void Keys_in_the_purse_keep_others_from_coming()
    {
        // The fixed seed lays the points out alike in each run, within 140 m of the middle on land
        // that reaches 150 m.
        var random = new Random(4);
        Start(() =>
        {
            for (int i = 0; i < 60; i++)
            {
                new SceneObject("Find") { Transform = { Position = new Vector3(random.Next(-140, 140), 0.75f, random.Next(-140, 140)) } }.Add<ResourceSpawnPoint_Legacy>();
            }
            // Two less.
            Scenes.FindFirst<ResourceManager_Legacy>()!._accumulatedResources[ResourceType.Key] = 5;
        }, side: 300);
        // The limits are read from the settings, so the test holds when they change. Five keys in
        // the purse lower the limit for keys by two and leave that for coins alone.
        var forest = Finds.resourceSpawnSettings.ToDictionary(static settings => settings.type, static settings => settings.maximum);
        Assert.Equal((forest[ResourceType.Key] - 2, forest[ResourceType.Coin]), (Finds.GetSpawnedCount(ResourceType.Key), Finds.GetSpawnedCount(ResourceType.Coin)));
        Manager._accumulatedResources[ResourceType.Key] = 100;
        // The list is copied, because each key the wolf picks up removes its record while the loop
        // runs.
        foreach (var key in Finds.SpawnDatas.Where(static find => find.type == ResourceType.Key).ToList())
        {
            PlayerSpawner_Legacy.Player!.Movement.Teleport(key.spawnPosition, Quaternion.Identity);
            Frames(90);
        }
        Assert.Equal(0, Finds.GetSpawnedCount(ResourceType.Key));
        // That is 2400 steps of a twentieth of a second, two minutes in which no new key may
        // appear.
        Frames(20 * 120, 1 / 20f);
        Assert.Equal(0, Finds.GetSpawnedCount(ResourceType.Key));
    }

    /// <summary>Whatever interrupts it, a find is either paid or lies there still.</summary>
    [Theory]
    [InlineData("death")]
    [InlineData("leaving")]
    public void A_find_on_its_way_is_not_left_hanging(string interruption)
    {
        var wolf = Start(side: 300);
        Lay(ResourceType.Coin, new Vector3(0, 0.75f, 4.5f));
        Frames(3);
        // This makes sure that the coin is really in flight, for otherwise nothing would be
        // interrupted below.
        Assert.Equal(Resource.State.Picking, Finds.SpawnedObjects.Single().CurState);
        if (interruption == "death") { wolf.DamageTaker.Die(withAnimation: false); }
        else { wolf.Movement.Teleport(new Vector3(140, 0, 140), Quaternion.Identity); }
        Frames(120);
        Assert.Empty(Finds.SpawnDatas);
        // Events and purse must tell the same, one and one if the coin was paid, and no object may
        // remain.
        Assert.Equal((picked.Count, 0), (Count(ResourceType.Coin), Finds.SpawnedObjects.Count));
    }

    private static ResourceSpawnData Lay(ResourceType type, Vector3 place) =>
        Finds.Spawn(null, place, Quaternion.Identity, type, forDrop: false, ResourceOrigin.Forest);

    /// <summary>
    /// The blow goes through the killer's own dealer, so that the death is put down to it. The
    /// damage is high enough to kill at once.
    /// </summary>
    private static void Kill(DamageDealer_Legacy killer, NPC_Legacy victim) =>
        killer.DealDamage(victim.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical, 10000, DamageTaker_Legacy.DamageCause.AttackedByOther);

    /// <summary>
    /// The test's own fill runs before the treasure spawner is added, so that its points and its
    /// purse are there already. The event is subscribed before the first two frames, so that no
    /// early pick is missed.
    /// </summary>
    private Player_Legacy Start(Action? fill = null, float side = 60)
    {
        var wolf = Clearing.Start(side: side, fill: () =>
        {
            // Inactive ones are searched too, so that a second spawner is never added beside one
            // that is switched off.
            if (Scenes.FindFirst<EnemySpawner_Legacy>(inactive: true) is null) { new SceneObject("Enemies").Add<EnemySpawner_Legacy>(); }
            fill?.Invoke();
            Treasure.AddSpawner();
        });
        PlayerResourcePicker_Legacy.ResourcePicked += (_, args) => picked.Add(args);
        Frames(2);
        return wolf;
    }
}
