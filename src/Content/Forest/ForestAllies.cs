namespace Shoalkin.Content;

/// <summary>Who in the forest is glad of a friend: they are hungry or beset, and go with a wolf that helped them.</summary>
internal static class ForestAllies
{
    private static readonly (BeastKind Kind, float Health, float Power)[] kinds =
    [
        (ForestKinds.Badger, 1, 1.2f),
        (ForestKinds.Beaver, 1, 0.75f),
    ];

    public static void Tune(SceneObject managers)
    {
        var manager = managers.FindInChildren<AllyManager>()!;
        // Long enough to come round to the front of the wolf.
        manager.CompanionApproachTime = 5;
        // It should have come to a fight or two, and be missed afterwards.
        manager.companionTime = new(300);
        manager.AllySkirmishPanel = true;
        manager.Demands = [ItemTypeId.Flower, ItemTypeId.Berries, ItemTypeId.Mushroom];
        manager.GratitudeResources = [new(ResourceType.Coin, 5, 100), new(ResourceType.Scroll, 1, 25)];
        // The forest is smaller than a day's walk: what is asked for may not lie at its other end.
        manager.demandRadius = new(40, 80);
        manager.minDemandRadius = new(15, 25);
        foreach (var (kind, health, power) in kinds)
        {
            var scheme = manager.SceneObject.AddChild(kind.Id);
            scheme.Add(new AllyScheme
            {
                archetypeId = "AAlly",
                healthMaxMult = health,
                attackPowerMult = power,
                template = ForestCreatures.Make(kind.Id, kind.Build with { AddBody = AddShieldedBody }),
                infoPanelOffset = new Vector3(0, kind.Height + 0.5f, 0),
            });
            // A badger bites. A beaver draws the enemies to itself until it has had enough: with both of them nobody would need to look out.
            if (kind == ForestKinds.Beaver)
            {
                scheme.Add(new DistractCompanionBuff { surrenderHealthOverride = 25 });
                scheme.Add(new ExtraGemsPerKillCompanionBuff { archetypesExtraGems = [new("AWeak", 1), new("AMedium", 1), new("AStrong", 1)] });
            }

            void AddShieldedBody(SceneObject graphic)
            {
                kind.Build.AddBody(graphic);
                SpellLooks.AddShield(graphic, kind.Height / 2);
            }
        }
    }

    public static void AddSpawners()
    {
        new SceneObject("Allies").Add(new AllySpawner
        {
            hungryCountMax = 3,
            skirmishCountMax = 1,
            // Whoever is asked to help somebody finds somebody soon.
            hungryCooldown = 30,
            skirmishCooldown = 15,
            hungryNeighborRadius = 90,
            skirmishNeighborRadius = 70,
        });
        new SceneObject("Wishes").Add<AllyDemandGenerator>();
    }
}
