using Shoalkin.Content;
using Shoalkin.Game.Tests;

namespace Shoalkin.Gallery;

/// <summary>Living creatures on the sand: all wild kinds roam, or one kind for itself, so that their way of swimming can be judged.</summary>
internal static class WildlifePage
{
    private static readonly Vector2 middle = new(0, -118);

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        scenes.Add("wildlife", _ => Build(Cast.Wild));
        foreach (var species in Cast.Wild)
        {
            scenes.Add($"wildlife-{species.Id.ToLowerInvariant()}", _ => Build([species]));
        }
    }

    private static void Build(IReadOnlyList<Species> kinds)
    {
        MainScene.BuildRules();
        PlaceViews.Build("sand");
        new SceneObject("Shepherd").Add(new Shepherd(kinds));
    }

    /// <summary>Lets the creatures in and gives them somewhere to go.</summary>
    private sealed class Shepherd(IReadOnlyList<Species> kinds) : Component
    {
        private readonly List<Npc> flock = [];

        protected override void OnStart()
        {
            Camera.Main!.Transform.SetPose(AnyPlace(0) + new Vector3(0, 7, -17), Angles.FromEuler(17, 0));
            foreach (var kind in kinds)
            {
                for (int i = 0; i < (kinds.Count == 1 ? 3 : 1); i++) { flock.Add(Newcomer.Add(kind.Id, AnyPlace(9))); }
            }
        }

        protected override void OnUpdate()
        {
            foreach (var npc in flock)
            {
                if (!npc.NavAgent.HasArrived || Dice.Float(0, 1) > Time.Delta) { continue; }
                bool isInHurry = Dice.Int(0, 2) == 0;
                npc.NavAgent.Speed = isInHurry ? npc.SpeedMaximum : npc.SpeedMinimum;
                npc.NavAgent.Acceleration = npc.Acceleration;
                npc.NavAgent.AngularSpeed = isInHurry ? npc.RotationSpeedFight : npc.RotationSpeed;
                npc.NavAgent.TargetGroundOffset = Dice.Float(npc.NavAgent.GroundOffsetRange.min, npc.NavAgent.GroundOffsetRange.max);
                npc.NavAgent.SetDestination(AnyPlace(10), asyncPathCalculation: true, samplePosition: true);
            }
        }

        private static Vector3 AnyPlace(float reach)
        {
            var place = new Vector3(middle.X + Dice.Float(-reach, reach), 0, middle.Y + Dice.Float(-reach, reach));
            return place with { Y = Scenes.FindFirst<Terrain>()!.HeightAt(place) };
        }
    }
}
