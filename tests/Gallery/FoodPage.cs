/*
 * Lays food out on sand in front of the camera, and the scene's name decides how. "food-crowd"
 * scatters ninety pieces; any other name gives one row of all kinds at each of three distances.
 * Both go through the local Show, which sets each piece on the ground.
 */
using Shoalkin.Content;

namespace Shoalkin.Gallery;

/// <summary>Food in the reef: each kind from 5, 15 and 40 metres, or so much of it that drawing has to work.</summary>
internal static class FoodPage
{
    public static void Build(Scene scene)
    {
        PlaceViews.Build("sand");
        var ground = Scenes.FindFirst<Terrain>()!;
        var camera = Scenes.FindFirst<Camera>()!.Transform;
        var dead = Looks.Of(Cast.Wild[^1]);
        Template[] looks = [FoodLooks.Diatoms, FoodLooks.Krill, FoodLooks.Stars, FoodLooks.Medusae, FoodLooks.Meat];
        if (scene.Name == "food-crowd")
        {
            // A fixed seed gives the same crowd on each run, so two runs can be compared.
            var random = new Random(5);
            for (int i = 0; i < 90; i++)
            {
                Show(looks[i % looks.Length], new Vector3((random.NextSingle() - 0.5f) * 40, 0, 3 + (random.NextSingle() * 45)));
            }
            return;
        }
        foreach (float distance in (ReadOnlySpan<float>)[5, 15, 40])
        {
            for (int i = 0; i < looks.Length; i++)
            {
                // Gaps grow with the distance, so the rows look equally wide.
                Show(looks[i], new Vector3((i - 2) * distance * 0.3f, 0, distance));
            }
        }

        void Show(Template look, Vector3 fromCamera)
        {
            // Follows only the camera's heading; its tilt would shift the pieces.
            var place = camera.Position + Vector3.Transform(fromCamera, Angles.FromEuler(0, camera.EulerAngles.Y));
            // Only to be looked at: nothing here could eat it.
            var food = look.Create(position: place with { Y = ground.HeightAt(place) }, prepare: static food => food.Get<Food>().Enabled = false);
            if (look != FoodLooks.Meat) { return; }
            var meat = food.Get<Food>().MeshRenderers[0];
            (meat.Mesh, meat.Material) = (dead.Mesh, dead.Material);
            food.Transform.SetPose(food.Transform.Position + new Vector3(0, 1, 0), Angles.FromEuler(0, 60, 150));
        }
    }
}
