using System.IO;
using Shoalkin.Desktop;

namespace Shoalkin.Gallery;

/// <summary>
/// Shows single parts of the world in the game's own drawing. Takes the game's options: --scene names what to look
/// at, --frames and --screenshot keep a picture of it.
/// </summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        RegisterPages();
        // Levels and coins are given away here: that must not reach what the player has saved, nor the next page.
        var data = Directory.CreateTempSubdirectory("shoalkin-gallery-");
        try
        {
            return Host.Play(["--data", data.FullName, .. arguments], "life");
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }

    /// <summary>Makes every page a scene that can be loaded.</summary>
    /// <returns>Their names.</returns>
    public static IReadOnlyCollection<string> RegisterPages()
    {
        var scenes = new Dictionary<string, Action<Scene>>
        {
            ["materials"] = Materials.Build,
            ["controls"] = _ => ControlsPage.Build(),
            ["coins"] = CoinPage.Build,
            ["food"] = FoodPage.Build,
            ["food-crowd"] = FoodPage.Build,
        };
        scenes.AddInEachLanguage("interface", static (_, language) => InterfacePage.Build(language));
        CreaturePage.AddTo(scenes);
        BeastPage.AddTo(scenes);
        ChestPage.AddTo(scenes);
        EffectPage.AddTo(scenes);
        ForestPage.AddTo(scenes);
        PlantPage.AddTo(scenes);
        PlaceViews.AddTo(scenes);
        Postcards.AddTo(scenes);
        ScreenPage.AddTo(scenes);
        ForestScreenPage.AddTo(scenes);
        HuntPage.AddTo(scenes);
        ReefFightPage.AddTo(scenes);
        WindowPage.AddTo(scenes);
        ShoalPage.AddTo(scenes);
        WildlifePage.AddTo(scenes);

        foreach (var (name, build) in scenes)
        {
            Scenes.Register(name, build);
        }
        return scenes.Keys;
    }
}
