using Shoalkin.Content;

namespace Shoalkin.Gallery;

/// <summary>What grows in the forest, each kind for itself on plain ground.</summary>
internal static class ForestPage
{
    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        scenes.Add("forest-trees", _ => Trees(9, 3.2f, 36, -6));
        scenes.Add("forest-trees-near", _ => Trees(6, 1.1f, 11, -14));
    }

    private static void Trees(float spacing, float height, float distance, float pitch)
    {
        var trees = TreeList.Make();
        for (int i = 0; i < trees.Count; i++)
        {
            var tree = trees[i].Tree;
            var place = Matrix4x4.CreateTranslation((i - ((trees.Count - 1) / 2f)) * spacing, 0, distance);
            Woods.Show(new SceneObject(tree.Name).Transform, tree, [place]);
        }
        Stand(height, pitch);
    }

    private static void Stand(float height, float pitch)
    {
        var place = new SceneObject("Place").Transform;
        ForestAir.Build(place);
        var ground = new SceneObject("Ground");
        ground.Transform.Position = new Vector3(-100, 0, -100);
        ground.Add(new Terrain { Field = new HeightField(101, 101, 2), Layers = [new GroundLayer(GroundPictures.Turf(), 6, Color.Hex(0x9DB07A))] });
        new SceneObject("Meter").Add<Meter>();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.SetPose(new Vector3(0, height, 0), Angles.FromEuler(pitch, 0));
    }
}
