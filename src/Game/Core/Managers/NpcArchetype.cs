using Shoalkin.Engine.Interface;

/// <summary>One kind of creature. The object's name is its id.</summary>
public sealed class NpcArchetype : Component
{
    /// <summary>Before reinforcement.</summary>
    public ModChar maxHealth = new(200);

    /// <summary>Before reinforcement.</summary>
    public ModChar attackPower = new(20);

    public float speedMult = 1;

    /// <summary>How much larger its champions are than those of others, compared with their kind.</summary>
    public float minibossScaleMult = 1;

    /// <summary>How much harder its champions strike than those of others, compared with their kind.</summary>
    public float championAttackMult = 1;

    /// <summary>What such a creature drops besides the common drops.</summary>
    public List<DropResource> extraDropResources = [];

    /// <summary>What only this kind does, if anything.</summary>
    public Blow? blow;

    /// <summary>It darts off aside after each blow at the player, and comes back from there. In metres.</summary>
    public float dart;

    /// <summary>It minds no player of a lower level that does not bite it.</summary>
    public int huntsFromLevel;

    /// <summary>What its champion teaches whoever beats the first one.</summary>
    public string championTalent = "";

    public Vector3 infoPanelOffset;

    /// <summary>Makes the creature.</summary>
    public Template template = null!;

    /// <summary>Its picture on panels and quests.</summary>
    public Sprite? icon;

    public string Id => Name;
}
