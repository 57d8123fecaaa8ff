using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

/// <summary>The little that spawners need around them: a flat seabed at height 0 and a camera that is moved by hand.</summary>
internal sealed class Sea
{
    public const int GroundLayer = 8;

    public Sea(float side)
    {
        Side = side;
        var ground = new SceneObject("Ground") { Layer = GroundLayer, Tag = "Ground" };
        ground.Transform.Position = new Vector3(-side / 2, 0, -side / 2);
        ground.Add(new Terrain { Field = new HeightField(11, 11, side / 10) });
        Camera = new SceneObject("Camera").Add<Camera>();
    }

    public float Side { get; }

    public Camera Camera { get; }

    /// <summary>Anywhere on the ground.</summary>
    public Vector3 AnyPlace() => new(Dice.Float(-Side / 2, Side / 2), 0, Dice.Float(-Side / 2, Side / 2));
}
