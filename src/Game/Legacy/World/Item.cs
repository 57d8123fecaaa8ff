/// <summary>Something that the older generation carries about.</summary>
public sealed class Item : Component
{
    public ItemTypeId Id { get; set; }
}
