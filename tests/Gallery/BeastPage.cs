/*
 * Registers named scenes that each set up a picture of forest animals. AddTo puts the builders
 * into the dictionary, to be run when a scene is built. A builder lays out a backdrop with Meadow,
 * Studio or the real forest, calls Place for its animals and adds a camera. Place stops time and
 * leaves a Still that puts the animal into its pose on start, so pages that need time to pass set
 * Time.Scale after their last Place. Outside the forest views the camera looks along positive Z,
 * so an animal with a yaw of 180 faces the viewer.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Animation;

namespace Shoalkin.Gallery;

/// <summary>The animals of the forest: one from all sides, its face, all its movements, or everybody next to each other.</summary>
internal static class BeastPage
{
    /// <summary>
    /// Six views for a grid of three columns and two rows: the index modulo 3 gives the column, and
    /// divided by 3 the row. A seventh entry would start a third row below the picture's middle, as
    /// ShowSides centres just two.
    /// </summary>
    private static readonly (float Pitch, float Yaw)[] sides = [(0, 90), (0, 130), (0, 180), (-20, 20), (-80, 90), (0, 0)];

    /// <summary>
    /// Each inner array is one picture with a row per name. The place in the list is part of the
    /// scene's name, counted from 1, so "Swim" is found under "-moves2", and putting a page in
    /// between renames those after it. The names are states of the animator, except "Trot", which
    /// ShowMoves translates.
    /// </summary>
    private static readonly string[][] movePages =
    [
        ["Idle", "Walk", "Trot", "Run"],
        ["Swim", "JumpStart", "Jump", "JumpLand"],
        ["Bite", "Lunge", "Swipe", "DashAttack"],
        ["TakeDamage", "Stunned", "Eat", "Drink"],
        ["Dig", "SleepEnter", "Sleep", "SleepExit"],
        ["Greet", "DangerGrowl", "Lame", "Limp"],
        ["LameLie", "Defeat", "Die", "Respawn"],
        ["LieSide", "LieBelly", "Sit", "LookAround"],
        ["Doze", "Stretch", "Lick", "LameDie"],
        ["CombatIdle", "LieYawn", "LameStandUp", "SwimDie"],
        ["DrawBite", "DrawLunge", "DrawSwipe", "Howl"],
        ["DrawSweep", "Sweep", "DrawRunDown", "RunDown"],
    ];

    /// <summary>
    /// Dictionary.Add throws on a key that is there already, so the ids of the kinds must differ
    /// even in lower case, and none may equal a fixed name such as "pack" or "coats". Each kind
    /// adds 18 scenes: six views and the twelve pages of movements.
    /// </summary>
    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        scenes.Add("beasts", _ => ShowRow(ForestKinds.All));
        scenes.Add("beasts-near", _ => ShowNear([ForestKinds.Hare, ForestKinds.Fox, ForestKinds.Boar, ForestKinds.Goat, ForestKinds.Lynx, ForestKinds.Bear, ForestKinds.Stag, ForestKinds.Badger]));
        scenes.Add("coats", _ => ShowRow(ForestKinds.Coats));
        scenes.Add("forest-coats", _ => ShowAtHome(
            new(4, -66, 1, 2, 160),
            (ForestKinds.Coats[0], 1, 5.4f, -71, 20, "Walk", 0.2f),
            (ForestKinds.Coats[4], 1, 4.4f, -69, 70, "Idle", 0.5f),
            (ForestKinds.Coats[4], 1, 7.4f, -71, 200, "Walk", 0.3f)));
        scenes.Add("fallen", _ => ShowAllFallen());
        scenes.Add("pack", _ => ShowPack());
        scenes.Add("on-remains", _ => ShowOnRemains());
        scenes.Add("forest-carcass", _ => ShowMeal());
        // East, north, yaw and what it does.
        scenes.Add("forest-pack", _ => ShowAtHome(
            new(29.4f, 2.6f, 0.95f, 1, 72),
            (ForestKinds.Wolf, 1, 33.8f, 5, 185, "Idle", 0.3f),
            (ForestKinds.Mate, 0.95f, 34.7f, 3.5f, 112, "Drink", 0.5f),
            (ForestKinds.Cub, 0.6f, 32.8f, 3.66f, 232, "Walk", 0.3f),
            (ForestKinds.Cub, 0.55f, 34, 2.4f, 320, "Greet", 0.4f)));
        scenes.Add("forest-herd", _ => ShowAtHome(
            new(-60.6f, -75.2f, 1.1f, -9, 222),
            (ForestKinds.Stag, 1, -65.2f, -80, 122, "Idle", 0.2f),
            (ForestKinds.Deer, 1, -63, -80, 60, "Eat", 0.5f),
            (ForestKinds.Deer, 0.9f, -70.2f, -77.2f, 300, "Eat", 0.3f),
            (ForestKinds.Deer, 0.95f, -65.5f, -77.2f, 118, "Walk", 0.6f)));
        scenes.Add("forest-hunters", _ => ShowAtHome(
            new(4, -66, 1, 2, 160),
            (ForestKinds.Bear, 1, 5.4f, -74.4f, 330, "Walk", 0.2f),
            (ForestKinds.Boar, 1, 3.6f, -71, 20, "Walk", 0.5f),
            (ForestKinds.Lynx, 1, 9.2f, -70, 250, "Walk", 0.3f),
            (ForestKinds.Fox, 1, 6.4f, -69.4f, 230, "Walk", 0.6f),
            (ForestKinds.Badger, 1, 3.6f, -68.6f, 60, "Walk", 0.2f),
            (ForestKinds.Beaver, 1, 6.6f, -67.9f, 320, "Idle", 0.2f),
            (ForestKinds.Hare, 1, 5.2f, -68.4f, 300, "Idle", 0.2f)));
        foreach (var kind in ForestKinds.All)
        {
            string name = kind.Id.ToLowerInvariant();
            scenes.Add(name, _ => ShowSides(kind));
            scenes.Add($"{name}-face", _ => ShowFace(kind));
            scenes.Add($"{name}-front", _ => ShowFromFront(kind));
            scenes.Add($"{name}-feet", _ => ShowFeet(kind));
            scenes.Add($"{name}-fallen", _ => ShowFallen(kind));
            scenes.Add($"{name}-behind", _ => ShowFromBehind(kind));
            for (int i = 0; i < movePages.Length; i++)
            {
                // Taken out of the array now, because the lambda runs later: the loop's variable
                // is shared by all its rounds and would by then be 12, past the end. The kind
                // needs no such copy, as foreach has a new variable in each round.
                string[] states = movePages[i];
                scenes.Add($"{name}-moves{i + 1}", _ => ShowMoves(kind, states));
            }
        }
    }

    private static void ShowRow(IReadOnlyList<BeastKind> kinds)
    {
        Meadow();
        // Rounded up, so that an odd count leaves the gap in the second row: 7 kinds stand as 4
        // and 3.
        int columns = (kinds.Count + 1) / 2;
        for (int i = 0; i < kinds.Count; i++)
        {
            // The second row stands behind the gaps of the first.
            var (row, column) = (i / columns, i % columns);
            // The second row is 4 further from the camera, 21 instead of 17, and would look
            // narrower, so it is spread by 22 percent. With 6 columns the first animal stands at
            // -2.5 * 2.4 = -6, and the one behind it at (-2.5 + 0.4) * 2.4 * 1.22, about -6.15.
            Place(kinds[i], new Vector3((column - ((columns - 1) / 2f) + (row * 0.4f)) * 2.4f * (1 + (row * 0.22f)), 0, row * 4), 120, isLively: true);
        }
        AddCamera(new Vector3(0, 4, -17), new Vector3(0, 0.8f, 1), 28);
    }

    /// <summary>Heads and shoulders, all of one size.</summary>
    private static void ShowNear(IReadOnlyList<BeastKind> kinds)
    {
        Studio();
        int columns = (kinds.Count + 1) / 2;
        for (int i = 0; i < kinds.Count; i++)
        {
            var (row, column) = (i / columns, i % columns);
            // Scales each kind to a length of 1, so the mouth's position has to be scaled as well
            // before it is used below.
            float size = 1 / kinds[i].Length;
            var turn = Angles.FromEuler(0, 210);
            Console.WriteLine($"{kinds[i].Id}: {BeastLooks.Of(kinds[i]).Mesh.Triangles.Length / 3} triangles");
            // The lower row stands before the legs of the upper one.
            var cell = new Vector3((column - ((columns - 1) / 2f) - 0.12f) * 0.56f, (0.5f - row) * 0.62f, -row * 1.5f);
            // Moves the body back by where its head ends up after turning and scaling, so that the
            // head and not the feet lands in the cell. Taking 0.8 of the mouth's depth centres a
            // point behind the mouth. The yaw given to Place must be the 210 of the turn above, or
            // the heads drift out of their cells.
            Place(kinds[i], cell - Vector3.Transform(BeastLooks.Of(kinds[i]).Mouth * size * new Vector3(1, 1, 0.8f), turn), 210).Transform.LocalScale = new Vector3(size);
        }
        AddCamera(new Vector3(0, 0, -12), default, 6.3f);
    }

    /// <summary>The player's wolf, its mate and their children at all ages.</summary>
    private static void ShowPack()
    {
        Meadow();
        (BeastKind Kind, float Scale, float X)[] members = [(ForestKinds.Wolf, 1, -3), (ForestKinds.Mate, 0.96f, -1.3f), (ForestKinds.Mate, 0.92f, 0.4f), (ForestKinds.Cub, 0.65f, 1.8f), (ForestKinds.Cub, 0.45f, 2.9f)];
        foreach (var (kind, scale, x) in members)
        {
            // The scale goes on after placing, since Place itself knows only position and yaw.
            Place(kind, new Vector3(x, 0, 0), 125, isLively: true).Transform.LocalScale = new Vector3(scale);
        }
        // Time has to pass for a body to notice how old it is.
        Time.Scale = 0.1f;
        AddCamera(new Vector3(0, 1.6f, -9), new Vector3(0, 0.6f, 0), 27);
    }

    /// <summary>Wolves that stand before a dead boar, on it and behind it.</summary>
    private static void ShowOnRemains()
    {
        Meadow();
        (float Ahead, float Yaw)[] places = [(1.1f, 90), (0.5f, 90), (-0.1f, 90), (-0.5f, 60)];
        // The wolves look along positive X at boars 2.7 apart, and a negative number ahead means
        // past the boar's middle. The last boar lies at 1.5 * 2.7 = 4.05, and its wolf stands at
        // 4.05 + 0.5 = 4.55.
        for (int i = 0; i < places.Length; i++)
        {
            var place = new Vector3((i - 1.5f) * 2.7f, 0, 0);
            var boar = Place(ForestKinds.Boar, place, 0, "Die", 0.99f);
            boar.SceneObject.Add(new Remnant { Of = boar });
            Place(ForestKinds.Wolf, place - new Vector3(places[i].Ahead, 0, 0), places[i].Yaw);
        }
        // Time has to pass for feet to find their place.
        Time.Scale = 1;
        AddCamera(new Vector3(0, 2.6f, -10), new Vector3(0, 0.5f, 0), 32);
    }

    /// <summary>As the player sees it after a fight, from all sides: one should know it, and not take it for standing.</summary>
    private static void ShowFallen(BeastKind kind)
    {
        Meadow();
        float size = kind.Length;
        for (int i = 0; i < 6; i++)
        {
            // The yaw goes from 40 to 340 in steps of 60, three animals to a row. The index is
            // divided as a whole number before the size comes in, so the rows lie at exactly 0 and
            // 1.4 lengths.
            Place(kind, new Vector3(((i % 3) - 1) * size * 1.5f, 0, i / 3 * size * 1.4f), 40 + (i * 60), "Die", 0.99f);
        }
        AddCamera(new Vector3(0, size * 2.6f, -size * 6), new Vector3(0, 0.2f, size * 0.55f), 21);
    }

    /// <summary>Each kind alive and, beside it, beaten: seen from its belly and from its back. All are shown as large as each other.</summary>
    private static void ShowAllFallen()
    {
        const int Columns = 6;
        Meadow();
        BeastKind[] kinds = [ForestKinds.Hare, ForestKinds.Fox, ForestKinds.Boar, ForestKinds.Tusker, ForestKinds.Lynx, ForestKinds.Wolverine, ForestKinds.Bear, ForestKinds.Bison, ForestKinds.Stag, ForestKinds.Goat, ForestKinds.Stray, ForestKinds.Badger];
        // Three animals for each kind: alive, fallen with the same yaw of 110, and fallen with
        // -70, which is half a turn away. Twelve kinds make 36 animals, which fill six rows of six
        // with two kinds in each. The 2.5 below centres these six rows, so another kind would
        // begin a seventh nearer to the camera.
        for (int i = 0; i < kinds.Length * 3; i++)
        {
            var kind = kinds[i / 3];
            var place = new Vector3(((i % Columns) - ((Columns - 1) / 2f)) * 1.5f, 0, (2.5f - (i / Columns)) * 1.5f);
            var animal = i % 3 == 0 ? Place(kind, place, 110) : Place(kind, place, i % 3 == 1 ? 110 : -70, "Die", 0.99f);
            // Brings each kind to a length of 1.3, which suits the fixed spacing of 1.5.
            animal.Transform.LocalScale = new Vector3(1.3f / kind.Length);
        }
        AddCamera(new Vector3(0, 7.5f, -10), new Vector3(0, 0, -0.3f), 36);
    }

    /// <summary>A wolf that eats of what it has brought down.</summary>
    private static void ShowMeal()
    {
        ShowAtHome(
            new(30, 2, 1.2f, 10, 69),
            (ForestKinds.Deer, 1, 33.1f, 3.15f, -28, "Die", 0.99f),
            (ForestKinds.Coats[1], 1, 34.12f, 2.75f, -72, "Eat", 0.5f));
        // Tells the animals apart by their kind alone: the one with this coat eats, and anything
        // else in the scene that is a Beast turns into remains.
        foreach (var animal in Scenes.FindAll<Beast>())
        {
            if (animal.Kind == ForestKinds.Coats[1]) { animal.SceneObject.Add(new Pause()); }
            else { animal.SceneObject.Add(new Remnant { Of = animal }); }
        }
        // ShowAtHome has stopped time through Place. It has to run again here, or Pause would
        // never see Time.Now reach 2.
        Time.Scale = 1;
    }

    /// <summary>Gives feet the time to find their place, and then stops it.</summary>
    private sealed class Pause : Component
    {
        /// <summary>
        /// Starts the movement anew at its middle in each frame, so the wolf holds one pose while
        /// time runs on. From 2 seconds on, time stands still for the whole scene.
        /// </summary>
        protected override void OnUpdate()
        {
            if (Time.Now < 2) { SceneObject.Get<Animator>().Play("Eat", 0.5f); }
            else { Time.Scale = 0; }
        }
    }

    /// <summary>Turns a body into what it leaves behind.</summary>
    private sealed class Remnant : Component
    {
        public required Beast Of { get; init; }

        protected override void OnUpdate()
        {
            // The renderer being on is the sign that the work is still to be done. It is switched
            // off at the end, so the body is baked once, although this is called in each frame.
            // The work waits for an update because the pose is set only by Still when it starts.
            if (!Of.Renderer.Enabled) { return; }
            // Takes over position and rotation but no scale. The boar and the deer that become
            // remains are placed at a scale of 1.
            var remains = new SceneObject("Remains") { Transform = { Position = Transform.Position, Rotation = Transform.Rotation } };
            var body = remains.Add(new MeshRenderer { Mesh = Of.Renderer.Bake(), Material = Of.Renderer.Material });
            remains.Add(new Underfoot { Body = body });
            Of.Renderer.Enabled = false;
        }
    }

    /// <summary>Where they live.</summary>
    private static void ShowAtHome(Viewpoint view, params (BeastKind Kind, float Scale, float X, float Z, float Yaw, string State, float Time)[] animals)
    {
        ForestScene.BuildPlace();
        // The place must have been built before this, as its terrain gives each animal its height.
        var ground = Scenes.FindFirst<Terrain>()!;
        foreach (var (kind, scale, x, z, yaw, state, time) in animals)
        {
            var place = new Vector3(x, 0, z);
            place.Y = ground.HeightAt(place);
            var body = Place(kind, place, yaw, state, time, isLively: true).Transform;
            body.LocalScale = new Vector3(scale);
            // In the game, too, it leans with the ground.
            var half = body.Forward * (kind.Length * scale * 0.3f);
            // Compares the ground 0.3 lengths ahead with that 0.3 lengths behind and looks along
            // the line between. For an animal of length 1, a rise of 0.06 over the 0.6 between
            // them tilts it by about 6 degrees. The body has only its yaw so far, so its forward
            // is level and gives the distance along the ground.
            body.Rotation = Angles.Look((half * 2) with { Y = ground.HeightAt(place + half) - ground.HeightAt(place - half) });
        }
        view.Show(new SceneObject("Camera").Add(new Camera { FieldOfView = 48 }).Transform);
        Screen.AntiAliasing = 1;
    }

    private static void ShowSides(BeastKind kind)
    {
        // The looks are asked for before the scene is built, so the clock counts nothing else. The
        // first number is the time until they are there, and the second what fetching the
        // texture's pixels takes on top.
        var watch = System.Diagnostics.Stopwatch.StartNew();
        _ = BeastLooks.Of(kind);
        double made = watch.Elapsed.TotalMilliseconds;
        _ = BeastLooks.Of(kind).Material.Texture!.Pixels;
        Console.WriteLine($"{kind.Id}: made in {made:0} ms, painted in {watch.Elapsed.TotalMilliseconds - made:0} ms");
        Studio();
        var room = BeastLooks.Of(kind).Mesh.Bounds;
        // Long animals are measured by their length and tall ones by their height, so neither
        // overlap in the grid. With a length of 1.5 and a height of 1.2 this is 1.5 * 0.8 = 1.2,
        // which gives cells 1.5 wide and 1.26 high.
        float size = MathF.Max(room.Size.Z, room.Size.Y * 1.1f) * 0.8f;
        for (int i = 0; i < sides.Length; i++)
        {
            var place = new Vector3(((i % 3) - 1) * size * 1.25f, (0.5f - (i / 3)) * size * 1.05f, 0);
            // Replaces the rotation that Place has set. The yaw turns the animal first and the
            // pitch then tips it about the picture's own axis, so a pitch means the same whichever
            // way the animal faces.
            Place(kind, place, sides[i].Yaw).Transform.Rotation = Angles.FromEuler(sides[i].Pitch, 0) * Angles.FromEuler(0, sides[i].Yaw);
        }
        AddCamera(new Vector3(0, room.Center.Y, -size * 7), new Vector3(0, room.Center.Y, 0), 20);
        var looks = BeastLooks.Of(kind);
        Console.WriteLine($"{kind.Id}: {looks.Mesh.Triangles.Length / 3} triangles, {looks.DistantMesh.Triangles.Length / 3} far away, {looks.Skeleton.Bones.Count} bones");
    }

    /// <summary>From the side, from the front and half from the side; below with its mouth open, from above and nearly from the front.</summary>
    private static void ShowFace(BeastKind kind)
    {
        Studio();
        // An attack asks it how fast it may be.
        new SceneObject("Manager", active: false).Add<PlayerManager>();
        float size = kind.Length;
        (float Pitch, float Yaw, string State, float Time)[] looks = [(0, 90, "Idle", 0.24f), (0, 180, "Idle", 0.24f), (0, 218, "Idle", 0.24f), (0, 125, "Bite", 0.3f), (-25, 160, "Idle", 0.24f), (0, 205, "Idle", 0.24f)];
        // The spine is given in hundredths of the body's length, counted from another end than the
        // model's middle, so it is converted here to be comparable with the mouth.
        float neck = (kind.Middle - kind.Gait.Spine[0].At) / 100 * size;
        // A point at the height of the mouth, halfway from neck to mouth in depth. It is what each
        // cell is centred on.
        var head = new Vector3(0, BeastLooks.Of(kind).Mouth.Y, (neck + BeastLooks.Of(kind).Mouth.Z) / 2);
        for (int i = 0; i < looks.Length; i++)
        {
            var (pitch, yaw, state, time) = looks[i];
            var turn = Angles.FromEuler(pitch, 0) * Angles.FromEuler(0, yaw);
            // The lower row stands before the legs of the upper one.
            var cell = new Vector3(((i % 3) - 1) * size * 0.46f, (0.5f - (i / 3)) * size * 0.36f, -(i / 3) * size);
            // The head is turned by the same rotation that the body gets at the end, pitch
            // included, so it stays in its cell from each side.
            Place(kind, cell - Vector3.Transform(head, turn), yaw, state, time).Transform.Rotation = turn;
        }
        AddCamera(new Vector3(0, size * 0.03f, -size * 12), new Vector3(0, size * 0.03f, 0), 3.7f);
    }

    /// <summary>As one meets it, at the height of its eyes.</summary>
    private static void ShowFromFront(BeastKind kind)
    {
        Studio();
        float size = kind.Length;
        Place(kind, new Vector3(-size * 0.95f, 0, 0), 142);
        Place(kind, new Vector3(-size * 0.08f, 0, 0), 180);
        Place(kind, new Vector3(size * 0.8f, 0, 0), 205);
        // The distance grows with the animal's length, so the same field of view suits small and
        // large kinds.
        var eye = new Vector3(0, BeastLooks.Of(kind).Mouth.Y, -size * 4);
        AddCamera(eye, new Vector3(0, kind.Height * 0.62f, 0), 18);
    }

    private static void ShowFeet(BeastKind kind)
    {
        Studio();
        Place(kind, default, 150);
        // At three lengths away, 13 degrees cover about 0.68 of a length, so the picture holds
        // little more than the legs.
        AddCamera(new Vector3(0, kind.Height * 0.3f, -kind.Length * 3), new Vector3(0, kind.Height * 0.24f, 0), 13);
    }

    /// <summary>A movement in each row, from its beginning to its end, each on ground of its own.</summary>
    private static void ShowMoves(BeastKind kind, string[] states)
    {
        const int Columns = 6;
        Studio();
        // An attack asks it how fast it may be.
        new SceneObject("Manager", active: false).Add<PlayerManager>();
        float size = kind.Length;
        for (int row = 0; row < states.Length; row++)
        {
            // Centres the rows about 0, the first on top. Four states lie at 1.425, 0.475, -0.475
            // and -1.425 lengths, and a page with fewer stays centred.
            float height = (((states.Length - 1) / 2f) - row) * size * 0.95f;
            for (int column = 0; column < Columns; column++)
            {
                // The walk comes in one state with the trot.
                bool isTrot = states[row] == "Trot";
                // The columns go evenly through the movement, from 0 to 5 / 5.1, about 0.98, so
                // the last one is just short of the end. The 2.5 centres six columns and has to
                // change with their number.
                var beast = Place(kind, new Vector3((column - 2.5f) * size * 1.25f, height, 0), 100, isTrot ? "Walk" : states[row], column / (Columns - 0.9f));
                // Asks for the name on the page and not for the state played, which is "Walk" for
                // both gaits: the pace alone tells them apart.
                beast.Animator.SetFloat("Pace", isTrot ? 4 : states[row] == "Walk" ? 1.4f : 0);
            }
            var ground = new SceneObject("Ground") { Transform = { Position = new Vector3(0, height, 0) } };
            // A strip as thin as a hundredth of the body, with its upper edge at the height of the
            // feet. Seen from the front it is a line that shows whether they touch the ground.
            var edge = new Mesh { Vertices = [new(-50, 0, 0), new(50, 0, 0), new(50, -0.01f * size, 0), new(-50, -0.01f * size, 0)], Triangles = [0, 1, 2, 0, 2, 3] };
            ground.Add(new MeshRenderer { Mesh = edge, Material = new Material { Shading = Shading.Unlit, Color = Color.Hex(0x2E3A2C) } });
        }
        // Twelve lengths away, 20 degrees cover about 4.2 lengths, enough for four rows that are
        // 0.95 apart.
        AddCamera(new Vector3(0, size * 0.3f, -size * 12), new Vector3(0, size * 0.3f, 0), 20);
    }

    /// <summary>As its player sees it.</summary>
    private static void ShowFromBehind(BeastKind kind)
    {
        Meadow();
        (string State, float Time)[] moments = [("Idle", 0.1f), ("Walk", 0.3f), ("Run", 0.1f), ("Run", 0.4f), ("Run", 0.7f)];
        for (int i = 0; i < moments.Length; i++)
        {
            Place(kind, new Vector3((i - 2) * 1.3f, 0, 0), 0, moments[i].State, moments[i].Time);
        }
        // Spacing and camera are fixed here and do not follow the kind's length, so a large animal
        // also looks large.
        AddCamera(new Vector3(0, 2.3f, -5), new Vector3(0, 0.8f, 0), 45);
    }

    private static Beast Place(BeastKind kind, Vector3 place, float yaw, string state = "Idle", float time = 0.24f, bool isLively = false)
    {
        // Stops time for the whole scene, not just for this animal, and does so again with each
        // call.
        Time.Scale = 0;
        var holder = new SceneObject(kind.Id) { Transform = { Position = place, Rotation = Angles.FromEuler(0, yaw) } };
        // Still is added before the beast is built, which works because it looks for the animator
        // only when it starts.
        holder.Add(new Still(state, time, isLively));
        return Beast.AddTo(holder, kind);
    }

    /// <param name="isLively">Whether it may look about.</param>
    private sealed class Still(string state, float time, bool isLively) : Component
    {
        protected override void OnStart()
        {
            var animator = Find<Animator>()!;
            animator.Play(state, time);
            // Only an idle animal that may look about gets a bearing of its own. The others keep
            // the animator's values, so that their poses can be compared.
            if (!isLively || state != "Idle") { return; }
            animator.SetFloat("Glance", Dice.Float(-1, 1));
            animator.SetFloat("Carriage", Dice.Float(-0.3f, 1));
            animator.SetFloat("Stance", Dice.Float(-1, 1));
        }
    }

    private static void Meadow()
    {
        Screen.AntiAliasing = 1;
        ForestAir.Build(new SceneObject("Forest").Transform);
        // The ground begins at -100 both ways, so the origin, around which the pages place their
        // animals, lies well inside it.
        var ground = new SceneObject("Ground") { Transform = { Position = new Vector3(-100, 0, -100) } };
        ground.Add(new Terrain { Field = new HeightField(101, 101, 2), Layers = ForestGround.PaintLayers() });
    }

    /// <summary>The forest's light before a plain wall.</summary>
    private static void Studio()
    {
        Screen.AntiAliasing = 1;
        ForestAir.Build(new SceneObject("Forest").Transform);
        // Stands 6 behind the origin, beyond all that the pages place before it. It is unlit, so
        // the forest's light leaves it one even colour.
        var wall = new SceneObject("Wall") { Transform = { Position = new Vector3(0, 0, 6) } };
        var square = new Mesh { Vertices = [new(-50, 50, 0), new(50, 50, 0), new(50, -50, 0), new(-50, -50, 0)], Triangles = [0, 1, 2, 0, 2, 3] };
        wall.Add(new MeshRenderer { Mesh = square, Material = new Material { Shading = Shading.Unlit, Color = Color.Hex(0x6F8468) } });
    }

    /// <summary>
    /// The direction is the target less the place, so the two must not be equal.
    /// </summary>
    private static void AddCamera(Vector3 place, Vector3 target, float fieldOfView) => new SceneObject("Camera")
    {
        Transform = { Position = place, Rotation = Angles.Look(target - place) },
    }.Add(new Camera { FieldOfView = fieldOfView });
}
