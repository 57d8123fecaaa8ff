/*
 * Sets animals into built places and holds each in a chosen moment of a movement. AddTo registers
 * one scene for each entry of the tables, and nothing is built until such a scene is called. Build
 * then makes the place, puts the camera at its viewpoint and lets the guests enter one by one,
 * placed relative to that camera. A Pose on each guest keeps its animation still.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Animation;

namespace Shoalkin.Gallery;

/// <summary>Places with those who live there, as on a postcard.</summary>
internal static class Postcards
{
    /// <summary>
    /// The tables are filled when this class is first used, so a name missing from Viewpoint.Reef
    /// stops all cards, not just its own. Guests are only descriptions: Enter makes new objects
    /// from them each time.
    /// </summary>
    private static readonly Dictionary<string, (Viewpoint View, Guest[] Guests)> reef = new()
    {
        ["canyon"] = (Viewpoint.Reef["canyon"], [new(Heroes.Garibaldi, new(0.5f, -0.1f, 3.4f), 225), new(Heroes.Garibaldi, new(-0.8f, -0.4f, 4.2f), 205, Scale: 0.6f)]),
        ["canyon-wall"] = (new(158, -2, 2.5f, -6, 50), [new(WildKinds.Turtle, new(0.5f, 0.3f, 3.6f), 235)]),
        ["canyon-mouth"] = (new(112, 9, 2, -5, 105), [new(WildKinds.Triggerfish, new(0.5f, 0, 3.2f), 225), new(WildKinds.Triggerfish, new(-1.5f, 0.7f, 5.5f), 150)]),
        ["anemones"] = (Viewpoint.Reef["anemones"], [new(Heroes.Garibaldi, new(0.1f, -0.35f, 3), 215), new(Heroes.Garibaldi, new(-1.15f, -0.7f, 3.2f), 140, Scale: 0.6f)]),
        ["columns"] = (Viewpoint.Reef["columns"], [new(WildKinds.Turtle, new(0.1f, -0.2f, 2.8f), 218, "Swim", 0.68f)]),
        ["garden"] = (Viewpoint.Reef["garden"], [new(Heroes.Garibaldi, new(-0.3f, -0.3f, 3.2f), 222), new(Heroes.Garibaldi, new(0.75f, -0.75f, 3.6f), 235, Scale: 0.55f)]),
        ["sand"] = (new(0, -130, 2.1f, 5, 200), [new(WildKinds.Stingray, new(0.1f, -0.55f, 2.7f), 215, "Swim", 0.25f), new(WildKinds.Stingray, new(-2, 0.2f, 6), 205, "Swim", 0.7f)]),
        ["deep"] = (Viewpoint.Reef["deep"], [new(WildKinds.Anglerfish, new(-0.3f, 0, 2.8f), 145)]),
        ["shark"] = (Viewpoint.Reef["sand-grass"], [new(WildKinds.Shark, new(1, 0.35f, 5.4f), 222, "Rush", 0.5f), new(Heroes.Garibaldi, new(-0.9f, -0.75f, 3.2f), 215, "Swim", 0.5f, Scale: 0.8f)]),
    };

    private static readonly Dictionary<string, (Viewpoint View, Guest[] Guests)> forest = new()
    {
        ["brook"] = (new(47.85f, 22.05f, 1.2f, 1, 36), [new(ForestKinds.Wolf, new(0.7f, 0, 3.62f), 226, "Drink"), new(ForestKinds.Cub, new(1.9f, 0, 3.5f), 215, Scale: 0.6f) { Sight = new(-1.5f, 0, 3) }]),
        // The sun comes in through the roof behind them.
        ["den"] = (new(-88.4f, 50.8f, 0.6f, -3, 296), [new(ForestKinds.Wolf, new(0.2f, 0, 2.7f), 215), new(ForestKinds.Cub, new(-0.75f, 0, 2.55f), 160, "Sit", Scale: 0.62f)]),
        ["oaks"] = (new(-82.8f, -5, 0.85f, 4, 85), [new(ForestKinds.Wolf, new(-0.45f, 0, 2.9f), 138, "Play", 0.3f) { Sight = new(0.6f, 0.45f, 2.2f) }, new(ForestKinds.Cub, new(0.65f, 0, 2.7f), 212, "Sit", 0.3f, Scale: 0.7f) { Sight = new(-0.2f, 0.6f, 2) }]),
        ["wolf"] = (new(-6, -12, 0.8f, 1, 30), [new(ForestKinds.Wolf, new(0.35f, 0, 2.8f), 218, "Walk", 0.2f) { Sight = new(-1, 0, 0) }, new(ForestKinds.Cub, new(-0.72f, 0, 3.15f), 190, "Walk", 0.55f, Scale: 0.62f) { Sight = new(0.3f, 0.8f, 2.4f) }, new(ForestKinds.Mate, new(-3, 0, 6.5f), 120, "Drink")]),
        ["beaver"] = (new(30.9f, 2.3f, 0.5f, 3, 70), [new(ForestKinds.Beaver, new(0.4f, 0, 2.6f), 215) { Sight = new(-0.6f, 0, 0) }, new(ForestKinds.Beaver, new(-0.95f, 0, 3.1f), 110, "Eat") { Sight = new(0.3f, 0, 3) }]),
        ["pond"] = (new(30, -2, 1, 0, 80), [new(ForestKinds.Stag, new(1.25f, 0, 5), 212), new(ForestKinds.Deer, new(-1.2f, 0, 8.2f), 100, "Drink", 0.5f)]),
    };

    /// <summary>Wolves at home: they wake in the middle of their burrow, in the light.</summary>
    private static readonly Guest[] pack =
    [
        new(ForestKinds.Mate, new(1.14f, 0, 3), 258, "EatEnter", 0.5f),
        new(ForestKinds.Cub, new(-0.24f, 0, 3.12f), 112, Scale: 0.62f) { Sight = new(0.6f, 0.8f, 2.65f) },
        new(ForestKinds.Wolf, new(-1.45f, 0, 4), 122, "LieBelly") { Sight = new(0, 0, 2.6f) },
        // It is about to pounce on its father's tail.
        new(ForestKinds.Cub, new(-2.8f, 0, 4.6f), 132, "Play", 0.3f, Scale: 0.62f),
    ];

    /// <summary>
    /// The keys get a prefix, so "canyon" becomes "card-canyon" and "brook" becomes
    /// "card-forest-brook". Adding a name twice throws, also when another page has taken it.
    /// </summary>
    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        scenes.Add("forest-burrow-inside", _ => Build(ForestScene.BuildPlace, new(-49.4f, -70.2f, 1.25f, 4, 14), pack));
        foreach (var (name, (view, guests)) in reef) { scenes.Add($"card-{name}", _ => Build(MainScene.BuildPlace, view, guests)); }
        foreach (var (name, (view, guests)) in forest) { scenes.Add($"card-forest-{name}", _ => Build(ForestScene.BuildPlace, view, guests)); }
    }

    /// <summary>
    /// The order matters: a beast looks for the terrain that buildPlace makes, and each guest reads
    /// the position and heading of the eye, so the view must be shown before anyone enters.
    /// </summary>
    private static void Build(Action buildPlace, Viewpoint view, Guest[] guests)
    {
        Screen.AntiAliasing = 1;
        buildPlace();
        var eye = new SceneObject("Camera").Add(new Camera { FieldOfView = 48 }).Transform;
        view.Show(eye);
        foreach (var guest in guests) { guest.Enter(eye); }
    }

    /// <param name="Place">Seen from the eye: to the right, up and ahead. Who has feet stands on the ground there.</param>
    /// <param name="Yaw">0 looks away from the eye, 180 at it.</param>
    internal sealed record Guest(Species Kind, Vector3 Place, float Yaw, string State = "Idle", float Time = 0.24f, float Scale = 1)
    {
        /// <summary>What it looks at, seen from the eye like its place. Without it one looks wherever it likes.</summary>
        public Vector3? Sight { get; init; }

        /// <summary>
        /// Places an object for the guest and gives it a body. A BeastKind is set on the ground,
        /// which replaces the height from Place; another species stays at the height given and
        /// makes no use of Sight.
        /// </summary>
        public void Enter(Transform eye)
        {
            // Only the heading is taken from the eye, so a camera that looks up or down does not
            // tilt the guests' places. With a heading of 30, a Yaw of 180 becomes 210, straight
            // back towards the eye.
            float yaw = eye.EulerAngles.Y;
            Vector3 FromEye(Vector3 way) => eye.Position + Vector3.Transform(way, Angles.FromEuler(0, yaw));
            var place = FromEye(Place);
            var holder = new SceneObject(Kind.Id) { Transform = { Position = place, Rotation = Angles.FromEuler(0, yaw + Yaw), LocalScale = new Vector3(Scale) } };
            // Pose may come before the body, because it looks for the Animator only when it
            // updates.
            holder.Add(new Pose(State, Time));
            if (Kind is BeastKind beast)
            {
                // The ground is measured this far before and behind the middle. A beast 2 long at
                // scale 0.5 gives 0.3, so the two points lie 0.6 apart.
                Stand(holder.Transform, beast.Length * Scale * 0.3f);
                var body = Beast.AddTo(holder, beast);
                // The height of Sight counts from the eye, not from the ground, even though the
                // beast itself has been moved to the ground.
                if (Sight is { } sight) { body.Viewer = new SceneObject("Sight") { Transform = { Position = FromEye(sight) } }.Transform; }
            }
            else { CreatureBody.AddTo(holder, Kind, CreatureController.Make(Kind)); }
        }

        /// <summary>As in the game, it leans with the ground.</summary>
        private static void Stand(Transform body, float half)
        {
            // Takes the first terrain found, so the place must have one by now.
            var ground = Scenes.FindFirst<Terrain>()!;
            body.Position = body.Position with { Y = ground.HeightAt(body.Position) };
            var ahead = body.Forward * half;
            // The body was level until here, so ahead has no height of its own and the difference
            // between the two points gives the slope. Over 0.6 of length, ground that is 0.1
            // higher in front tips the body up by about 9.5 degrees. Only the slope along the body
            // is measured, not the one across it.
            body.Rotation = Angles.Look((ahead * 2) with { Y = ground.HeightAt(body.Position + ahead) - ground.HeightAt(body.Position - ahead) });
        }
    }

    /// <summary>Keeps a moment of a movement, while the water and the leaves go on.</summary>
    private sealed class Pose(string state, float time) : Component
    {
        /// <summary>
        /// Playing the same state from the same time at each update undoes whatever the animation
        /// has advanced. The Animator must exist by the first update.
        /// </summary>
        protected override void OnUpdate() => Find<Animator>()!.Play(state, time);
    }
}
