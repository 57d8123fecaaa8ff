namespace Shoalkin.Content;

/// <summary>The open sea, where the game is played.</summary>
public static class MainScene
{
    public static void Build(Scene scene)
    {
        CoreObjects.Build();

        var context = new SceneObject("Scene");
        context.Add<SceneContext>();
        context.Add<MainSceneInstaller>();
    }
}
