namespace Shoalkin.Content;

/// <summary>What the members of the player's family can take and give.</summary>
internal static class FamilyLife
{
    /// <summary>Tells the family's manager on this object, which finds its kinds below itself.</summary>
    public static void AddTo(FamilyManager familyManager)
    {
        Add(FamilyMemberScheme.Spouse, health: 200, attack: 20);
        Add(FamilyMemberScheme.AdultChild, health: 140, attack: 14);
        // It cannot fight yet.
        Add(FamilyMemberScheme.GrowingChild, health: 80, attack: 0.1f);

        void Add(FamilyMemberScheme scheme, float health, float attack)
        {
            familyManager.SceneObject.AddChild(scheme.ToString()).Add(new NpcArchetype
            {
                maxHealth = new(health),
                attackPower = new(attack),
                template = CreatureTemplates.Family,
                infoPanelOffset = new Vector3(0, 0.9f, 0),
            });
            familyManager.schemeArchetypes.Add(new(scheme, scheme.ToString()));
        }
    }
}
