namespace Shoalkin.Engine.Interface;

/// <summary>The typefaces in assets/fonts, each read once.</summary>
[OutlivesWorld]
public static class Fonts
{
    private static readonly Dictionary<string, Font> loaded = [];

    /// <summary>For running text.</summary>
    public static Font Default => Get("Nunito-SemiBold");

    /// <summary>For titles, buttons and numbers.</summary>
    public static Font Bold => Get("Nunito-Black");

    public static Font Get(string name)
    {
        if (!loaded.TryGetValue(name, out var font))
        {
            font = new Font(name, Assets.Read($"fonts/{name}.ttf"));
            loaded.Add(name, font);
        }
        return font;
    }
}
