/*
 * Registers five pages, each of which builds a strip of sand with up to nine kinds of plant. A
 * column belongs to one plant and a row to one of its four shapes, the closest in front. Build
 * also prints the triangles of each shape.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Gallery;

/// <summary>What grows on the reef, a few kinds on each page: in front as seen from close by, behind it the simpler shapes, the last of them for the distance.</summary>
internal static class PlantPage
{
    private const int Kinds = 9;

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        for (int page = 0; page < 5; page++)
        {
            // The lambda runs after the loop has ended and would then see page as 5, so it needs a
            // copy of its own.
            int number = page;
            scenes.Add($"plants-{number}", _ => Build(number));
        }
    }

    private static void Build(int page)
    {
        Screen.AntiAliasing = 1;
        Waters.Build(new SceneObject("Reef").Transform);
        var ground = new SceneObject("Ground") { Transform = { Position = new Vector3(-100, 55, -100) } };
        ground.Add(new Terrain { Field = new HeightField(101, 101, 2), Layers = [new GroundLayer(GroundPictures.Sand(), 6, Color.Hex(0xFFF0E2))] });
        // Page 4 skips 36 kinds and takes the 37th to the 45th. Kinds beyond that have no page,
        // and a page past the end of the list stays empty.
        Plant[] plants = [.. PlantList.Make().Where(static plant => !plant.IsGiant).Skip(page * Kinds).Take(Kinds)];
        for (int column = 0; column < plants.Length; column++)
        {
            var plant = plants[column];
            Mesh?[] shapes = [plant.Close, plant.Near, plant.Middle, plant.Far];
            Console.WriteLine($"{plant.Name}: {string.Join(", ", shapes.Select(static shape => shape is null ? "-" : $"{shape.Triangles.Length / 3}"))} triangles");
            for (int row = 0; row < shapes.Length; row++)
            {
                // A missing shape leaves a gap, so the others keep their columns.
                if (shapes[row] is not { } shape) { continue; }
                // Makes the larger of width and height 1, so a plant 4 high and 2 wide is scaled
                // by 0.25.
                float scale = 1 / MathF.Max(shape.Bounds.Size.X, shape.Bounds.Size.Y);
                var place = new Vector3((column - ((Kinds - 1) / 2f)) * (1.1f + (row * 0.1f)), 55, 5.4f + (row * 1.4f));
                var copy = new SceneObject(plant.Name) { Transform = { Position = place, LocalScale = new Vector3(scale) } };
                copy.Add(new MeshRenderer { Mesh = shape, Material = plant.Material });
            }
        }
        new SceneObject("Camera") { Transform = { Position = new Vector3(0, 58, 0), Rotation = Angles.FromEuler(22, 0) } }.Add(new Camera { FieldOfView = 48 });
    }
}
