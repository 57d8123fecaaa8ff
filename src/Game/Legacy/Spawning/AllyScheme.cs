using Shoalkin.Engine.Graphics;

/// <summary>One kind of ally. The object's name is its id.</summary>
public sealed class AllyScheme : FlockScheme
{
    /// <summary>Makes such a creature.</summary>
    public Template? template;

    /// <summary>Each ally has one of them.</summary>
    public List<Material> materials = [];

    public float scaleMult = 1;

    /// <summary>From the creature to its panel.</summary>
    public Vector3 infoPanelOffset;

    public string Id => Name;
}
