/// <summary>One kind of food.</summary>
public sealed class FoodTemplate : Component
{
    private string _strId = "";

    public FoodType Id { get; set; }

    public float Xp { get; set; } = 25;

    public float Satiety { get; set; } = 15;

    public bool IsEdible { get; set; } = true;

    /// <summary>The looks of this kind; each makes a <see cref="Food"/>.</summary>
    public List<Template> ObjectTemplates { get; set; } = [];

    /// <summary>The name of the kind unless set.</summary>
    public string StrId
    {
        get => _strId.Length > 0 ? _strId : _strId = Id.ToString();
        set => _strId = value;
    }
}
