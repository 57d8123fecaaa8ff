using Shoalkin.Desktop;

namespace Shoalkin.Gallery;

/// <summary>
/// Shows single parts of the world in the game's own drawing. Takes the game's options: --scene names what to look
/// at, --frames and --screenshot keep a picture of it.
/// </summary>
public static class Program
{
    private static readonly Dictionary<string, Action<Scene>> scenes = new()
    {
        ["materials"] = Materials.Build,
        ["swim"] = SwimPage.Build,
        ["controls"] = ControlsPage.Build,
        ["food"] = FoodPage.Build,
        ["food-crowd"] = FoodPage.Build,
        ["interface"] = scene => InterfacePage.Build(scene, "English"),
        ["interface-russian"] = scene => InterfacePage.Build(scene, "Russian"),
        ["tip-card"] = scene => InterfacePage.BuildTipCard(scene, "English", isRewarded: true),
        ["tip-card-russian"] = scene => InterfacePage.BuildTipCard(scene, "Russian", isRewarded: false),
    };

    public static int Main(string[] arguments)
    {
        CreaturePage.AddTo(scenes);
        foreach (string view in Reef.Views.Keys)
        {
            scenes.Add(view, Reef.Build);
        }
        PlaceViews.AddTo(scenes);

        foreach (var (name, build) in scenes)
        {
            Scenes.Register(name, build);
        }
        return Host.Play(arguments, "reef");
    }
}
