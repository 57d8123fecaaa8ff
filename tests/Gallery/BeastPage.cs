using Shoalkin.Content;
using Shoalkin.Engine.Animation;

namespace Shoalkin.Gallery;

/// <summary>The animals of the forest: one from all sides, its face, all its movements, or everybody next to each other.</summary>
internal static class BeastPage
{
    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        scenes.Add("beasts", _ => ShowRow(ForestKinds.All));
    }

    private static void ShowRow(IReadOnlyList<BeastKind> kinds)
    {
        Meadow();
        for (int i = 0; i < kinds.Count; i++)
        {
            Place(kinds[i], new Vector3((i - ((kinds.Count - 1) / 2f)) * 2.4f, 0, 0), 120);
        }
        AddCamera(new Vector3(0, 2, -16), new Vector3(0, 0.8f, 0), 40);
    }

    private static Beast Place(BeastKind kind, Vector3 place, float yaw, string state = "Idle", float time = 0.24f)
    {
        Time.Scale = 0;
        var holder = new SceneObject(kind.Id) { Transform = { Position = place, Rotation = Angles.FromEuler(0, yaw) } };
        holder.Add(new Still(state, time));
        return Beast.AddTo(holder, kind);
    }

    private sealed class Still(string state, float time) : Component
    {
        protected override void OnStart() => Find<Animator>()!.Play(state, time);
    }

    private static void Meadow()
    {
        Screen.AntiAliasing = 1;
        var place = new SceneObject("Forest");
        ForestAir.Build(place.Transform);
    }

    private static void AddCamera(Vector3 place, Vector3 target, float fieldOfView) => new SceneObject("Camera")
    {
        Transform = { Position = place, Rotation = Angles.Look(target - place) },
    }.Add(new Camera { FieldOfView = fieldOfView });
}
