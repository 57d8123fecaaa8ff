using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The real game on a flat seabed instead of the reef.</summary>
internal static class Field
{
    /// <summary>Builds the main scene of a program that starts now.</summary>
    /// <param name="side">Length and width of the seabed, whose middle is the middle of the world.</param>
    /// <param name="fill">Adds what the test is about.</param>
    public static void Start(float side, Action fill)
    {
        Scenes.Register(GameScenes.Main, _ =>
        {
            MainScene.BuildRules();
            var ground = new SceneObject("Ground") { Layer = Layers.Ground, Tag = Tags.Ground };
            ground.Transform.Position = new Vector3(-side / 2, 0, -side / 2);
            ground.Add(new Terrain { Field = new HeightField(11, 11, side / 10) });
            new SceneObject("Bounds") { Transform = { LocalScale = new Vector3(side) } }.Add<SpawnBounds>();
            fill();
        });
        Scenes.Active = Scenes.Load(GameScenes.Main);
        for (int i = 0; i < 10; i++)
        {
            Loop.Step(1 / 60f);
        }
    }
}
