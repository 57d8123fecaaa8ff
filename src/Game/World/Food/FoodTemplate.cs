/// <summary>One kind of food.</summary>
public sealed class FoodTemplate : Component
{
    public FoodType Id { get; set; }

    public float Satiety { get; set; } = 15;

    public bool IsEdible { get; set; } = true;

    /// <summary>The looks of this kind; each makes a <see cref="Food"/>.</summary>
    public List<Template> ObjectTemplates { get; set; } = [];
}
