/*
 * Registers scenes that show creatures as frozen poses, as moving animals or as portraits. AddTo
 * only stores callbacks under scene names; a scene is built when its callback runs. Most still
 * pictures go through Place, which stops time and adds a Still to hold one moment of a clip, while
 * Water and AddCamera supply light, fog and view. Scenes in a real place go through ShowAt, whose
 * Entrance component passes the camera's transform on once it starts. Cruise and Performer drive
 * the animator where time keeps running. Time.Scale is shared by the whole scene, so the order in
 * which helpers set it matters.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Gallery;

/// <summary>Creatures to be judged: one from all sides, its face, or many next to each other.</summary>
internal static class CreaturePage
{
    /// <summary>
    /// Six views fill the three columns and two rows that ShowSides lays out; another entry would
    /// open a third row below them.
    /// </summary>
    private static readonly (float Pitch, float Yaw)[] sides = [(0, 90), (0, 130), (0, 180), (-35, 60), (-80, 90), (35, 130)];

    /// <summary>
    /// Each inner array becomes one numbered scene with a row for each clip, and Performer plays
    /// them all in this order. The names must be states of the creature's animator.
    /// </summary>
    private static readonly string[][] clipPages = [["Idle", "Swim", "Bite", "Ram"], ["TailSlap", "TakeDamage", "Eat", "DangerGrowl"], ["ExtraIdle", "Stunned", "Die", "LameDie"]];

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        foreach (var species in Cast.All)
        {
            // An Id of two words is joined by a hyphen and put in lower case. Dictionary.Add
            // throws on a name already there, so ids must differ from each other and from the
            // fixed names below, such as "life".
            string name = species.Id.ToLowerInvariant().Replace(' ', '-');
            scenes.Add(name, _ => ShowSides(species));
            // Shows the attack clips that are not among the common ones in
            // CreatureController.Attacks. Except also drops repeated names, so a clip gets one
            // row. The looks are fetched when the scene runs, not while the list is filled.
            if (!species.IsQuick) { scenes.Add($"{name}-blows", _ => ShowMoves(species, [.. Looks.Of(species).Movements.Attacks.Select(static clip => clip.Name).Except(CreatureController.Attacks)])); }
            scenes.Add($"{name}-face", _ => ShowFace(species));
            for (int i = 0; i < clipPages.Length; i++)
            {
                // The callback runs after the loop has ended and would then see i as
                // clipPages.Length, outside the array. The local keeps the right page for each
                // callback.
                string[] states = clipPages[i];
                scenes.Add($"{name}-moves{i + 1}", _ => ShowMoves(species, states));
            }
        }
        scenes.Add("distances", _ => ShowAt("sand", ShowShoals));
        scenes.Add("life", _ => ShowAt("garden", ShowLife));
        scenes.Add("parade", _ => ShowParade());
        scenes.Add("strokes", _ => ShowStrokes());
        scenes.Add("family", _ => ShowFamilies());
        scenes.Add("behind", _ => ShowFromBehind());
        scenes.Add("portraits", _ => ShowPortraits(Cast.All));
        scenes.Add("portraits-forest", _ => ShowPortraits(ForestKinds.All));
        foreach (var (name, kinds) in new[] { ("heroes", Cast.Heroes), ("wild", Cast.Wild), ("champions", Cast.Champions) })
        {
            scenes.Add(name, _ => ShowRow(kinds, yaw: 118, "Idle"));
            scenes.Add($"{name}-biting", _ => ShowRow(kinds, yaw: 150, "Bite"));
        }
    }

    private static void ShowSides(Species species)
    {
        float size = Fill(distance: 300, species);
        for (int i = 0; i < sides.Length; i++)
        {
            // Index 4 is column 1, row 1, and lands at x 0 and y -0.45 of the size. The right-hand
            // rotation acts first: the creature turns about its upright axis, then the whole is
            // tilted towards or away from the camera.
            Place(species, new Vector3(((i % 3) - 1) * size * 0.98f, (0.5f - (i / 3)) * size * 0.9f, 0), Angles.FromEuler(sides[i].Pitch, 0) * Angles.FromEuler(0, sides[i].Yaw));
        }
        var looks = Looks.Of(species);
        // Three indices make a triangle, hence the division.
        Console.WriteLine($"{species.Id}: {looks.Mesh.Triangles.Length / 3} triangles, {looks.DistantMesh.Triangles.Length / 3} far away, {looks.Skeleton.Bones.Count} bones");
    }

    private static void ShowFace(Species species)
    {
        Water(300);
        float size = species.Length;
        Place(species, new Vector3(-size * 0.13f, 0, 0), Angles.FromEuler(0, 140));
        Place(species, new Vector3(size * 0.42f, 0, 0.2f), Angles.FromEuler(0, 178));
        // The camera stands between the two figures, and its distance grows with the species, so a
        // small face fills the picture much as a large one does.
        AddCamera(new Vector3(size * 0.12f, 0, -size * 2.6f), 20);
    }

    private static void ShowRow(IReadOnlyList<Species> kinds, float yaw, string state)
    {
        Water(300);
        // Rounds up so that two rows are enough: seven kinds give four columns, with four above
        // and three below.
        int columns = (kinds.Count + 1) / 2;
        for (int i = 0; i < kinds.Count; i++)
        {
            float size = Looks.Of(kinds[i]).Mesh.Bounds.Size.Z;
            var holder = Place(kinds[i], new Vector3(((i % columns) - ((columns - 1) / 2f)) * 2.2f, 0.9f - (i / columns * 1.8f), 0), Angles.FromEuler(0, yaw), state);
            // Brings each kind to a length of 2.1, whatever its mesh measures, so that it fits the
            // column spacing of 2.2. True sizes are therefore not comparable here.
            holder.Transform.LocalScale = new Vector3(2.1f / size);
        }
        AddCamera(new Vector3(0, 0, -2.4f * columns), 30);
    }

    /// <summary>A movement in each row, from its beginning to its end.</summary>
    private static void ShowMoves(Species species, string[] states)
    {
        const int Columns = 6;
        Water(300);
        Time.Scale = 0;
        var looks = Looks.Of(species);
        // One controller serves all the figures; each still has its own animator, which Still sets
        // to its own moment.
        var controller = CreatureController.Make(species);
        float size = looks.Mesh.Bounds.Size.Z;
        for (int row = 0; row < states.Length; row++)
        {
            for (int column = 0; column < Columns; column++)
            {
                // Rows are centred about zero: four of them stand at 1.5, 0.5, -0.5 and -1.5
                // steps. Multiplying by the creature's size keeps the layout alike for small and
                // large species.
                var place = new Vector3((column - 2.5f) * 1.05f, (((states.Length - 1) / 2f) - row) * 0.88f, 0) * size;
                var holder = new SceneObject(states[row]) { Transform = { Position = place, Rotation = Angles.FromEuler(-22, 0) * Angles.FromEuler(0, 110) } };
                CreatureBody.AddTo(holder, species, controller);
                // Divides by 5.1, so the six columns run from 0 to about 0.98 and the last stops
                // just short of the clip's end.
                holder.Add(new Still(states[row], column / (Columns - 0.9f)));
            }
        }
        // With fewer than four rows the camera comes no closer than for four, because the six
        // columns still need their width.
        AddCamera(new Vector3(0, 0, -size * 2.6f * Math.Max(states.Length, 4)), 20);
    }

    /// <summary>
    /// Sets the animator to one moment of a state when it starts. It holds that moment only while
    /// Time.Scale is 0, and it needs the animator of the body, so CreatureBody.AddTo has to be
    /// called on the same holder.
    /// </summary>
    private sealed class Still(string state, float time) : Component
    {
        protected override void OnStart() => Find<Animator>()!.Play(state, time);
    }

    private static void ShowAt(string place, Action<Transform> show)
    {
        PlaceViews.Build(place);
        // The callback needs the main camera, so it is left to a component's start instead of
        // being called here.
        new SceneObject("Creatures").Add(new Entrance(show));
    }

    /// <summary>Waits until the place has its camera.</summary>
    private sealed class Entrance(Action<Transform> show) : Component
    {
        protected override void OnStart() => show(Camera.Main!.Transform);
    }

    /// <summary>An everyday scene, as a player would meet it.</summary>
    private static void ShowLife(Transform eye)
    {
        Screen.AntiAliasing = 1;
        (Species Kind, Vector3 Place, float Yaw, float Scale)[] everybody =
        [
            (Cast.Heroes[0], new(-0.6f, -0.9f, 5.2f), 28, 1),
            (Cast.Heroes[0], new(1.9f, -0.5f, 6.6f), 20, 0.8f),
            (Cast.Heroes[0], new(0.9f, -1.3f, 5), 45, 0.5f),
            (Cast.Wild[0], new(-5.5f, 0.2f, 11), 75, 1),
            (Cast.Wild[0], new(-7.2f, 1.3f, 12.5f), 82, 1),
            (Cast.Wild[0], new(-4.4f, 1.9f, 13.5f), 60, 1),
            (Cast.Wild[1], new(6.5f, 2.9f, 12), -70, 1),
            (Cast.Wild[2], new(-11, 3.8f, 20), 110, 1),
            (Cast.Wild[5], new(2, 5.5f, 20), -100, 1),
        ];
        foreach (var (kind, place, yaw, scale) in everybody)
        {
            // Places are given in the camera's space, with z ahead of it. Only the camera's
            // heading is added to the yaw, so the animals stay level even if the camera looks up
            // or down.
            var holder = new SceneObject(kind.Id) { Transform = { Position = eye.ToWorld(place), Rotation = Angles.FromEuler(0, yaw + eye.EulerAngles.Y), LocalScale = new Vector3(scale) } };
            CreatureBody.AddTo(holder, kind, CreatureController.Make(kind));
            holder.Add(new Cruise());
        }
    }

    /// <summary>Everybody in their true sizes: heroes five metres away, wild kinds fifteen, and with their champions forty.</summary>
    private static void ShowShoals(Transform eye)
    {
        Screen.AntiAliasing = 1;
        eye.Position += new Vector3(0, 1.5f, 0);
        // With no rotation the camera looks along z, so ShowShoal can add its offsets in world
        // axes.
        eye.Rotation = Quaternion.Identity;
        ShowShoal(Cast.Heroes, distance: 5.5f, height: -1.2f, yaw: 25);
        ShowShoal(Cast.Wild, distance: 15, height: 0.8f, yaw: 80);
        ShowShoal([.. Cast.Wild, .. Cast.Champions], distance: 40, height: 6.5f, yaw: 80);

        void ShowShoal(IReadOnlyList<Species> kinds, float distance, float height, float yaw)
        {
            for (int i = 0; i < kinds.Count; i++)
            {
                // The width grows with the distance, so each shoal spans the same angle of view.
                // Four kinds at 15 metres spread over 28.5, the first at about -10.7 and the last
                // at 10.7.
                float aside = (((i + 0.5f) / kinds.Count) - 0.5f) * distance * 1.9f;
                var holder = new SceneObject(kinds[i].Id) { Transform = { Position = eye.Position + new Vector3(aside, height, distance), Rotation = Angles.FromEuler(0, yaw) } };
                // Kinds that name a Kin are shown at one and a half times their size.
                if (kinds[i].Kin is not null) { holder.Transform.LocalScale = new Vector3(1.5f); }
                CreatureBody.AddTo(holder, kinds[i], CreatureController.Make(kinds[i]));
                holder.Add(new Cruise());
            }
        }
    }

    /// <summary>Parents and their growing children.</summary>
    private static void ShowFamilies()
    {
        Water(110);
        (float Scale, float X)[] members = [(1, -2.9f), (0.8f, -0.8f), (0.7f, 0.9f), (0.55f, 2.3f), (0.4f, 3.3f)];
        Species[] kinds = [Cast.Heroes[0], Cast.Heroes[2], Cast.Heroes[4]];
        // One index runs through both lists: 7 is member 2 of kind 1, which puts it at x 0.9 in
        // the middle row.
        for (int i = 0; i < kinds.Length * members.Length; i++)
        {
            var (scale, x) = members[i % members.Length];
            var member = Place(kinds[i / members.Length], new Vector3(x, (1 - (i / members.Length)) * 1.5f, 0), Angles.FromEuler(0, 125));
            member.Transform.LocalScale = new Vector3(scale);
        }
        // Has to follow the loop, because Place sets the scale to 0 each time. The families then
        // move at a tenth of normal speed.
        Time.Scale = 0.1f;
        AddCamera(new Vector3(0.2f, 0, -8), 33);
    }

    /// <summary>Everybody turns and plays all movements, one after the other.</summary>
    private static void ShowParade()
    {
        const int Columns = 7;
        Water(110);
        for (int i = 0; i < Cast.All.Count; i++)
        {
            // Three rows are centred on the camera, which is room for 21 creatures; more would
            // continue downwards.
            var holder = new SceneObject(Cast.All[i].Id) { Transform = { Position = new Vector3((i % Columns) - 3, 1 - (i / Columns), 0) * 1.7f } };
            holder.Transform.LocalScale = new Vector3(1.5f / Looks.Of(Cast.All[i]).Mesh.Bounds.Size.Z);
            CreatureBody.AddTo(holder, Cast.All[i], CreatureController.Make(Cast.All[i]));
            holder.Add(new Performer());
        }
        AddCamera(new Vector3(0, 0, -8.5f), 42);
    }

    /// <summary>
    /// Turns its creature and steps through all clips by the clock alone, so every performer shows
    /// the same clip at the same time.
    /// </summary>
    private sealed class Performer : Component
    {
        private const float Turn = 3;

        private static readonly string[] program = [.. clipPages.SelectMany(states => states)];

        private Animator animator = null!;
        /// <summary>
        /// No clip has this index, so the first update plays one.
        /// </summary>
        private int shown = -1;

        protected override void OnStart() => animator = Find<Animator>()!;

        protected override void OnUpdate()
        {
            Transform.Rotation = Angles.FromEuler(-10, 0) * Angles.FromEuler(0, 110 + (Time.Now * 25));
            // Each clip has three seconds, and the twelve take 36. At 40 seconds the count is 13,
            // which wraps to 1, "Swim".
            int now = (int)(Time.Now / Turn) % program.Length;
            if (now == shown) { return; }
            shown = now;
            bool isSwimming = program[now] == "Swim";
            // The parameters are set before the state is played and cleared for the other clips,
            // so nothing of "Stunned" or "Eat" carries over into the next one.
            animator.SetFloat("AbsoluteWalkMultiplier", isSwimming ? 5 : 0);
            animator.SetBool("IsStunned", program[now] == "Stunned");
            animator.SetBool("IsEating", program[now] == "Eat");
            animator.Play(program[now]);
        }
    }

    /// <summary>One stroke of each way to swim, from above.</summary>
    private static void ShowStrokes()
    {
        const int Columns = 7;
        Water(300);
        Time.Scale = 0;
        // The first hero stands for all heroes, and the first wild kind is left out.
        Species[] swimmers = [Cast.Heroes[0], .. Cast.Wild.Skip(1)];
        for (int row = 0; row < swimmers.Length; row++)
        {
            var controller = CreatureController.Make(swimmers[row]);
            for (int column = 0; column < Columns; column++)
            {
                var holder = new SceneObject(swimmers[row].Id) { Transform = { Position = new Vector3((column - 3) * 1.05f, (((swimmers.Length - 1) / 2f) - row) * 0.62f, 0), Rotation = Angles.FromEuler(-75, 0) * Angles.FromEuler(0, 90) } };
                holder.Transform.LocalScale = new Vector3(1 / Looks.Of(swimmers[row]).Mesh.Bounds.Size.Z);
                CreatureBody.AddTo(holder, swimmers[row], controller);
                // Without the cast the integer division would give 0 in each column. The times run
                // from 0 to 6/7 and leave out 1, where a repeating stroke is back at its start.
                holder.Add(new Still("Swim", column / (float)Columns));
            }
        }
        AddCamera(new Vector3(0, 0, -1.9f * swimmers.Length), 20);
    }

    /// <summary>The heroes as their player sees them most of the time: hovering above, swimming below.</summary>
    private static void ShowFromBehind()
    {
        Water(110);
        Time.Scale = 0;
        for (int row = 0; row < 4; row++)
        {
            for (int i = 0; i < Cast.Heroes.Count; i++)
            {
                // With no yaw the heroes face away from the camera. Rows 0 and 1 idle, 2 and 3
                // swim, and each pair shows the moments 0.12 and 0.39. The offset of 3 centres
                // seven heroes.
                var holder = Place(Cast.Heroes[i], new Vector3((i - 3) * 1.6f, (1.5f - row) * 1.55f, 0), Angles.FromEuler(-14, 0), row < 2 ? "Idle" : "Swim", 0.12f + (row % 2 * 0.27f));
                holder.Name = $"{holder.Name} {row}";
            }
        }
        AddCamera(new Vector3(0, 0, -9), 40);
    }

    /// <summary>
    /// Sets the swimming parameters once and leaves time running, so the creature swims on the
    /// spot.
    /// </summary>
    private sealed class Cruise : Component
    {
        protected override void OnStart()
        {
            Find<Animator>()!.SetFloat("MovementSpeed", 5);
            Find<Animator>()!.SetFloat("AbsoluteWalkMultiplier", 5);
        }
    }

    private static void ShowPortraits(IEnumerable<Species> kinds)
    {
        Water(300);
        AddCamera(default, 50);
        var canvas = new SceneObject("Canvas").Add<Canvas>().SceneObject;
        var panel = canvas.AddPanel("Portraits");
        panel.Rectangle.PinTo(new Vector2(0, 1), new Vector2(40, -40), new Vector2(1840, 700));
        panel.SceneObject.Add(new GridLayout { CellSize = new Vector2(200), Spacing = 20, Padding = new Edges(30) });
        var row = canvas.AddRectangle("Small");
        row.PinTo(Vector2.Zero, new Vector2(40, 100), new Vector2(1840, 64));
        row.SceneObject.Add(new GridLayout { CellSize = new Vector2(64), Spacing = 20 });
        foreach (var species in kinds)
        {
            panel.SceneObject.AddImage(species.Id, Portrait.Of(species));
            // The same portrait again in a cell of 64 instead of 200, in the same order as above.
            row.SceneObject.AddImage(species.Id, Portrait.Of(species));
        }
    }

    /// <summary>
    /// Adds water and a camera that suits the species, and returns the cell size for the caller's
    /// grid. The distance is five cells, so each species takes up the same share of the picture.
    /// </summary>
    private static float Fill(float distance, Species species)
    {
        Water(distance);
        float size = species.Length * 1.35f;
        AddCamera(new Vector3(0, 0, -size * 5), 20);
        return size;
    }

    /// <summary>
    /// Stops time for the whole scene as a side effect; a caller that wants movement must set
    /// Time.Scale afterwards. The holder is returned so that it can still be scaled or renamed.
    /// </summary>
    private static SceneObject Place(Species species, Vector3 place, Quaternion rotation, string state = "Idle", float time = 0.24f)
    {
        Time.Scale = 0;
        var holder = new SceneObject(species.Id) { Transform = { Position = place, Rotation = rotation } };
        CreatureBody.AddTo(holder, species, CreatureController.Make(species));
        holder.Add(new Still(state, time));
        return holder;
    }

    /// <summary>
    /// The camera is not turned and looks along z, so callers place it at a negative z to see what
    /// stands around the origin.
    /// </summary>
    private static void AddCamera(Vector3 place, float fieldOfView) =>
        new SceneObject("Camera") { Transform = { Position = place } }.Add(new Camera { FieldOfView = fieldOfView });

    private static void Water(float distance)
    {
        Screen.AntiAliasing = 1;
        // Fog begins at a tenth of the distance: 110 gives fog from 11 to 110, and 300 leaves
        // everything nearer than 30 clear.
        new SceneObject("Water").Add(new Atmosphere { SurfaceHeight = 12, FogStart = distance / 10, FogEnd = distance });
        var sun = new SceneObject("Sun").Add(new Light { Kind = LightKind.Sun, Color = Color.Hex(0xFFF6E0) });
        sun.Transform.Rotation = Angles.FromEuler(55, 25);
    }
}
