namespace Shoalkin.Content;

/// <summary>Everybody who lives in the forest.</summary>
[OutlivesWorld]
public static class ForestKinds
{
    public static readonly BeastKind Wolf = new("Wolf", 1, Color.Hex(0xA9A39A));

    public static readonly BeastKind Hare = new("Hare", 0.5f, Color.Hex(0xB98D5E));

    public static readonly BeastKind Fox = new("Fox", 0.7f, Color.Hex(0xD8682A));

    public static readonly BeastKind Boar = new("Boar", 1.1f, Color.Hex(0x4A3B33));

    public static readonly BeastKind Lynx = new("Lynx", 0.9f, Color.Hex(0xC7A876));

    public static readonly BeastKind Bear = new("Bear", 1.7f, Color.Hex(0x5A3A22));

    public static readonly BeastKind Stag = new("Stag", 1.6f, Color.Hex(0x8A5A36));

    public static readonly BeastKind Deer = new("Deer", 1.2f, Color.Hex(0xC08A55));

    public static readonly BeastKind Beaver = new("Beaver", 0.5f, Color.Hex(0x6E4426));

    public static IReadOnlyList<BeastKind> All { get; } = [Wolf, Hare, Fox, Boar, Lynx, Bear, Stag, Deer, Beaver];
}
