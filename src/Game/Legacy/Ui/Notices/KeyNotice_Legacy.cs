/// <summary>The keys to chests.</summary>
public sealed class KeyNotice_Legacy : ResourceNotice_Legacy
{
    protected override ResourceType Type => ResourceType.Key;
}
