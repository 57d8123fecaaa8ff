namespace Shoalkin.Content;

/// <summary>The player's spouse and children: what they can take and give, when they are born, and how they keep to the player.</summary>
public static class FamilyLife
{
    /// <summary>
    /// Where members may swim (o) around the player (P), who looks up the page: beside it and ahead, so that it sees them. On
    /// the move they lag behind by a row.
    /// </summary>
    private static readonly string[] formation =
    [
        "ooooo",
        "oo.oo",
        "ooPoo",
        ".....",
        ".....",
    ];

    /// <summary>Lets the family come into the scene that is being built.</summary>
    public static void AddSpawner()
    {
        var family = new SceneObject("Family");
        family.Add(new FamilySpawner { SquadTemplate = EnemySquads.Squad, SpawnedObsParent = family.AddChild("Spawned").Transform });
        family.Add(new PlayerEscortPosDistributor { Rows = formation.Length, Columns = formation[0].Length, ExcludedCells = Formation.FindGaps(formation) });
    }

    /// <summary>Tells the family's manager on this object, which finds its kinds below itself.</summary>
    internal static void AddTo(FamilyManager familyManager)
    {
        // Plankton is thinly spread: around the player there is hardly ever more than one piece.
        familyManager.eatRadius = 25;
        // Whom the player has beaten is its meal: the family had eaten it up within two seconds.
        (familyManager.familyMinSatietyToEat, familyManager.familyMinHealthToEat) = (50, 50);
        // One tells them from the player by their size.
        (familyManager.spouseScale, familyManager.childScaleRange) = (0.7f, new FloatRange(0.3f, 0.52f));
        // The first child comes in the fourth minute, and is to fight in the tenth.
        familyManager.childPassiveGrowTime = 400;
        familyManager.makeChildConditions = [new(level: 2, cost: 10), new(level: 5, cost: 60), new(level: 9, cost: 120), new(level: 14, cost: 250)];
        // They help, and leave the biting to the player: else they would win every fight without it.
        Add(FamilyMemberScheme.Spouse, health: 140, attack: 10);
        Add(FamilyMemberScheme.AdultChild, health: 80, attack: 7);
        // It does not fight yet, but grows up within this body.
        Add(FamilyMemberScheme.GrowingChild, health: 80, attack: 7);

        void Add(FamilyMemberScheme scheme, float health, float attack)
        {
            familyManager.SceneObject.AddChild(scheme.ToString()).Add(new NpcArchetype
            {
                maxHealth = new(health),
                attackPower = new(attack),
                template = CreatureTemplates.Family,
                infoPanelOffset = new Vector3(0, 0.1f, 0),
            });
            familyManager.schemeArchetypes.Add(new(scheme, scheme.ToString()));
        }
    }
}
