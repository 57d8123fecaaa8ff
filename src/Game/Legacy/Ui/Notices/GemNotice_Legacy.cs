/// <summary>The coins. Whatever else comes into the purse or leaves it, one looks at them, too.</summary>
public sealed class GemNotice_Legacy : ResourceNotice_Legacy
{
    protected override ResourceType Type => ResourceType.Coin;

    protected override bool IsAbout(ResourceType type) => true;
}
