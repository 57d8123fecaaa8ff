/// <summary>Finds what the older generation's player could carry.</summary>
public sealed class PlayerItemFinder : Component
{
    public ItemTypeId NearestItemId { get; set; }
}
