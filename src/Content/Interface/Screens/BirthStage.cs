using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Two who meet and somebody new, in the flesh: close before the eye, with a curtain between them and the world.</summary>
internal sealed class BirthStage : Component
{
    /// <summary>So much nearer to the eye than its parents is the child: in their arms, as it were.</summary>
    private const float ChildAhead = 0.2f;

    /// <summary>From the eye, as a part of the way to the parents.</summary>
    private const float CurtainPlace = 1.35f;

    private static readonly Mesh square = new() { Name = "Curtain", Vertices = [new(-9, 5, 0), new(9, 5, 0), new(9, -5, 0), new(-9, -5, 0)], Triangles = [0, 1, 2, 0, 2, 3] };

    /// <summary>Of the room that an actor needs, metres.</summary>
    private const float Room = 0.5f;

    /// <summary>Metres above the eye from which there may be a free view, and degrees to turn there.</summary>
    private static readonly float[] lifts = [0, 2.5f, 5, 9], turns = [0, 30, -30, 60, -60, 100, -100, 140, -140, 180];

    /// <summary>Of a stage that needs no ground: it looks the same right before the eye, where no plants and hardly any rocks are.</summary>
    private const float SmallStage = 0.2f;

    private readonly List<Renderer> absent = [];
    private SceneObject? stage;
    private Transform? eye;
    private (Vector3 Place, Quaternion Rotation) oldView;
    private MeshRenderer curtain = null!;
    private SceneObject one = null!, other = null!, young = null!;
    private float length;

    /// <summary>Finds the kinds of the one who comes from the left, of its mate and of the child: they may have changed since the last time.</summary>
    public required Func<(Species Parent, Species Mate, Species Child)> Cast { get; init; }

    /// <summary>From the eye to the parents, metres.</summary>
    public required float Distance { get; init; }

    /// <summary>Of their feet or middles above the middle of the picture, metres.</summary>
    public float Height { get; init; }

    /// <summary>Of each parent from the middle at least, in lengths of its body: nearer than that their noses would be within each other.</summary>
    public float Closest { get; init; }

    /// <summary>Of the child, as a part of its kind's.</summary>
    public required float ChildSize { get; init; }

    public required Color CurtainColor { get; init; }

    /// <summary>Who has feet stands on the real ground, and has its real size.</summary>
    private float Scale => Height < 0 ? 1 : SmallStage;

    /// <summary>Everybody takes their places.</summary>
    public void Open()
    {
        Close();
        if (Camera.Main is not { } camera) { return; }
        var cast = Cast();
        length = cast.Parent.Length;
        eye = camera.Transform;
        oldView = (eye.Position, eye.Rotation);
        FindRoom(camera);
        HideOthers();
        stage = new SceneObject("Birth");
        stage.Transform.SetPose(eye.Position, eye.Rotation);
        stage.Transform.LocalScale = new Vector3(Scale);
        var cloth = stage.AddChild("Curtain", new Vector3(0, 0, Distance * CurtainPlace));
        curtain = cloth.Add(new MeshRenderer { Mesh = square, Material = new Material { Shading = Shading.Unlit, Blend = Blend.Fade, Color = CurtainColor }, HasShadow = false, Opacity = 0 });
        one = AddActor("One", cast.Parent, 105);
        other = AddActor("The other", cast.Mate, 255);
        young = AddActor("Child", cast.Child, 165);
        young.SetActive(false);
    }

    /// <param name="opacity">Of the curtain, from 0 to 1.</param>
    public void Draw(float opacity)
    {
        if (stage.Exists()) { curtain.Opacity = opacity; }
    }

    /// <param name="apart">Of each parent from the middle, in lengths of its body.</param>
    public void Meet(float apart)
    {
        if (!stage.Exists()) { return; }
        apart = MathF.Max(apart, Closest) * length;
        one.Transform.LocalPosition = new Vector3(-apart, Height, Distance);
        other.Transform.LocalPosition = new Vector3(apart, Height, Distance);
    }

    /// <param name="share">Of its size as a new-born.</param>
    public void Grow(float share)
    {
        if (!stage.Exists()) { return; }
        young.SetActive(share > 0);
        young.Transform.LocalPosition = new Vector3(0, Height, Distance - ChildAhead);
        young.Transform.LocalScale = new Vector3(MathF.Max(share, 0.01f) * ChildSize);
    }

    public void Close()
    {
        if (stage.Exists()) { stage.Destroy(); }
        if (eye.Exists()) { eye.SetPose(oldView.Place, oldView.Rotation); }
        foreach (var other in absent)
        {
            if (other.Exists()) { other.Enabled = true; }
        }
        absent.Clear();
        (stage, eye) = (null, null);
    }

    /// <summary>The menu's family takes its places only once its hill is seen, and again when there is one more.</summary>
    protected override void OnLateUpdate()
    {
        if (stage.Exists()) { HideOthers(); }
    }

    protected override void OnDisable() => Close();

    /// <summary>Whoever is between the eye and the curtain would be a third parent.</summary>
    private void HideOthers()
    {
        int known = absent.Count;
        foreach (var body in Renderer.Active)
        {
            if (body is SkinnedMeshRenderer && !IsActor(body) && Vector3.Distance(body.WorldBounds.Center, eye!.Position) < (Distance * CurtainPlace) + length) { absent.Add(body); }
        }
        for (int i = known; i < absent.Count; i++) { absent[i].Enabled = false; }
    }

    private bool IsActor(Renderer body) => stage.Exists() && body.Transform.IsWithin(stage.Transform);

    /// <summary>Looks elsewhere if rocks stand where the family is to be, and rather to where none stand beside the curtain.</summary>
    private void FindRoom(Camera camera)
    {
        // In a cave the eye may be within the rock, but the fish never is.
        Vector3[] starts = PlayerSpawner.Player.OrNull() is { } player ? [oldView.Place, player.Transform.Position] : [oldView.Place];
        foreach (bool isWide in (ReadOnlySpan<bool>)[true, false])
        {
            foreach (var start in starts)
            {
                if (FindRoom(camera, start, isWide)) { return; }
            }
        }
    }

    private bool FindRoom(Camera camera, Vector3 start, bool isWide)
    {
        foreach (float lift in lifts)
        {
            var place = start + new Vector3(0, lift, 0);
            if (lift > 0 && Physics.CastRay(start, Vector3.UnitY, lift + Room, Layers.Solid, out _)) { break; }
            foreach (float turn in turns)
            {
                var rotation = Angles.FromEuler(0, turn) * oldView.Rotation;
                if (!IsFree(place, rotation, length, 0) || (isWide && !IsPictureFree(camera, place, rotation))) { continue; }
                eye!.SetPose(place, rotation);
                return true;
            }
        }
        return false;
    }

    /// <summary>Who has feet needs the ground, which takes the lower half.</summary>
    private bool IsPictureFree(Camera camera, Vector3 place, Quaternion rotation)
    {
        float high = MathF.Tan(camera.FieldOfView * MathF.PI / 360) * Distance * CurtainPlace, wide = high * Screen.Width / Screen.Height;
        return IsFree(place, rotation, wide, high) && (Height < 0 || IsFree(place, rotation, wide, -high));
    }

    private bool IsFree(Vector3 place, Quaternion rotation, float wide, float high)
    {
        for (int side = -1; side <= 1; side++)
        {
            var way = Vector3.Transform(new Vector3(side * wide, high, Distance * CurtainPlace) * Scale, rotation);
            // From within a rock nothing is met.
            if (Physics.CastSphere(place, Room * Scale, way.Normalized(), way.Length(), Layers.Solid, out _)
                || Physics.CastRay(place + way, -way.Normalized(), way.Length(), Layers.Solid, out _)) { return false; }
        }
        return true;
    }

    private SceneObject AddActor(string name, Species species, float yaw)
    {
        var actor = stage!.AddChild(name);
        actor.Transform.LocalRotation = Angles.FromEuler(0, yaw);
        AnimalBody body = species is BeastKind beast ? Beast.AddTo(actor, beast) : CreatureBody.AddTo(actor, species, CreatureController.Make(species));
        // The game stands still meanwhile.
        body.Animator.IsUnscaled = true;
        body.WholeScale = Scale;
        // Only who has feet stands on something.
        body.Renderer.HasShadow = Height < 0;
        return actor;
    }
}
