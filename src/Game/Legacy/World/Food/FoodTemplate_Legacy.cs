/// <summary>One kind of food of the older generation.</summary>
public sealed class FoodTemplate_Legacy : Component
{
    public ItemTypeId id;

    /// <summary>For whoever eats it.</summary>
    public float experience = 25;

    /// <summary>Percentage of the eater's maximum that it heals; poison takes it.</summary>
    public float health = 10;

    public bool edible = true;

    /// <summary>What it looks like, one way or another. Each carries a <see cref="Food_Legacy"/>.</summary>
    public List<Template> objectTemplates = [];

    public ItemTypeId Id => id;

    public string StrId => field ??= id.ToString();
}
