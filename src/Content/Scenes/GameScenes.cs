using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Shoalkin.Content;

/// <summary>The places of the game, by the names under which they are loaded.</summary>
public static class GameScenes
{
    public const string Menu = SceneChanger.SceneData.menuSceneName;
    public const string Main = "Main_Scene";

    /// <summary>The older generation's game. No menu leads there: it stands in the place of <see cref="Main"/>.</summary>
    public const string Forest = "Forest_Scene";

    /// <summary>Its menu, which is there from when the forest is.</summary>
    public const string ForestMenu = $"Forest_{Menu}";

    /// <summary>Where the program begins unless it is told otherwise.</summary>
    public const string First = Menu;

    /// <summary>Call this once, before the first scene is loaded.</summary>
    public static void Register()
    {
        Scenes.Register(Menu, MenuScene.Build, MenuScene.Prepare);
        Scenes.Register(Main, MainScene.Build, MainScene.Prepare);
        Scenes.Register(Forest, ForestScene.Build, ForestScene.Prepare);
    }

    /// <summary>Makes all that any scene would make in the background, and waits for it.</summary>
    public static void PrepareAll()
    {
        BackgroundThreads.Hurry();
        var work = Task.WhenAll(ForestPlan.Make(), ReefPlan.Make(), ForestKinds.Prepare(), Cast.Prepare());
        // Some things are made once for all, such as the picture that all stones share.
        foreach (var type in typeof(GameScenes).Assembly.GetTypes())
        {
            if (!type.ContainsGenericParameters) { RuntimeHelpers.RunClassConstructor(type.TypeHandle); }
        }
        work.Wait();
    }
}
