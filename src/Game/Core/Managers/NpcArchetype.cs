using Shoalkin.Engine.Interface;

/// <summary>One kind of creature. The object's name is its id.</summary>
public sealed class NpcArchetype : Component
{
    /// <summary>Before reinforcement.</summary>
    public ModChar maxHealth = new(200);

    /// <summary>Before reinforcement.</summary>
    public ModChar attackPower = new(20);

    public float speedMult = 1;

    /// <summary>Multiplies the size to which all champions grow.</summary>
    public float minibossScaleMult = 1;

    /// <summary>Multiplies the strength that all champions' blows have.</summary>
    public float championAttackMult = 1;

    /// <summary>What such a creature drops besides the common drops.</summary>
    public List<DropResource> extraDropResources = [];

    /// <summary>What only this kind does, if anything.</summary>
    public Blow? blow;

    /// <summary>Metres that it darts aside after each blow at the player.</summary>
    public float dart;

    /// <summary>The player's level from which on it attacks unprovoked.</summary>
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
