using Shoalkin.Engine.Graphics;

/// <summary>
/// A spot on the ground below a creature, by which one sees how high it swims: it shrinks and fades as the creature rises, and
/// lies over stones and edges like a cloth.
/// </summary>
public sealed class ShadowVFXA : VFXSimpleAction
{
    /// <summary>Metres from the camera.</summary>
    public float displayRange = 15;

    /// <summary>The share of the range from which on it fades.</summary>
    public float startFadeNormalizedDistance = 0.85f;

    /// <summary>No ground farther below is looked for.</summary>
    public float maxDistanceToGround = 5;

    /// <summary>Its size as a share of the body's, high up and on the ground.</summary>
    public FloatRange scaleRange = new(0.3f, 1.5f);

    public FloatRange alphaRange = new(0, 0.22f);

    public LayerMask groundLayerMask;

    /// <summary>On steeper ground it stands off, in degrees.</summary>
    public float maxAlignAngle = 45;

    /// <summary>So far above the creature's place the search for the ground begins.</summary>
    private const float rayLift = 0.1f;

    /// <summary>Squares of the cloth along each side.</summary>
    private const int squares = 6;

    /// <summary>Corners along each side, and the last one before the rim.</summary>
    private const int corners = squares + 1, last = squares - 1;

    /// <summary>Metres by which it lies above the ground.</summary>
    private const float lift = 0.05f;

    /// <summary>Over what rises or falls more than this under it, it does not bend, metres.</summary>
    private const float highestEdge = 2.5f;

    /// <summary>So many metres up for one aside it lies over an edge.</summary>
    private const float steepest = 1.5f;

    private readonly Mesh cloth = WeaveCloth();
    private readonly float[] rises = new float[corners * corners];

    /// <summary>It lies flat.</summary>
    private bool isSpread = true;

    private IShadowOwner? shadowOwner;
    private VFXManager_Legacy? settings;
    private MeshRenderer shadowRenderer = null!;
    private Transform anchor = null!;
    private float distanceToGround;
    private Quaternion tilt = Quaternion.Identity;

    protected override float StopDuration => 0;

    protected override bool TargetActiveState => true;

    protected override void OnInitialize(VFXEffect parentEffect)
    {
        shadowRenderer = FindInChildren<MeshRenderer>(inactive: true)!;
        shadowRenderer.Mesh = cloth;
        anchor = VFXTarget.StaticEffectToTarget[parentEffect].Transform;
        settings = Scenes.FindFirst<VFXManager_Legacy>(inactive: true);
        shadowOwner = anchor.SceneObject.FindInParents<IShadowOwner>(inactive: true);
    }

    protected override void OnPlay(VFXTarget? sender, VFXTarget? target, VFXEffect effect) => UpdateShadow();

    protected override void OnStartStopping(VFXEffect effect) { }

    protected override void OnFinishStopping() => shadowRenderer.Enabled = false;

    protected override void OnPlayingUpdate() { }

    protected override void OnLateUpdate()
    {
        if (IsPlaying) { UpdateShadow(); }
    }

    private void UpdateShadow()
    {
        if (shadowOwner?.Renderer is not { } body || CameraUtils.MainCamera is not { } camera) { return; }
        float distance = Vector3.Distance(camera.Transform.Position, Transform.Position);
        bool isInRange = distance < displayRange && settings.OrNull() is not { characterShadows: false };
        shadowRenderer.Enabled = isInRange && FindGround();
        // One shadow is enough.
        body.HasShadow = !shadowRenderer.Enabled;
        if (!isInRange) { return; }
        Place(body);
        if (shadowRenderer.Enabled) { Drape(); }
        Fade(distance);
    }

    private bool FindGround()
    {
        var origin = anchor.Position + (Vector3.UnitY * rayLift);
        if (!Physics.CastRay(origin, -Vector3.UnitY, maxDistanceToGround + rayLift, groundLayerMask, out var hit)) { return false; }
        distanceToGround = anchor.Position.Y - hit.Point.Y;
        tilt = QuaternionUtils.GetRotation(Vector3.UnitY, hit.Normal, maxAlignAngle);
        return true;
    }

    private float HeightShare => maxDistanceToGround == 0 ? 0 : Math.Clamp(distanceToGround / maxDistanceToGround, 0, 1);

    private void Place(SkinnedMeshRenderer body)
    {
        Transform.SetPose(anchor.Position - (Vector3.UnitY * distanceToGround), tilt);
        var size = body.LocalBounds.Size * body.Transform.Scale;
        float width = MathF.Sqrt(size.X * size.Z) * float.Lerp(scaleRange.max, scaleRange.min, HeightShare);
        float toLocal = Transform.Scale.X == 0 ? 1 : Transform.LocalScale.X / Transform.Scale.X;
        Transform.LocalScale = new Vector3(width * toLocal, toLocal, width * toLocal);
    }

    /// <summary>Its rim is not seen: that goes on as the cloth lies inside it.</summary>
    private void Drape()
    {
        // Most ground is even, which its outermost places tell.
        bool isEven = IsEven(1, 1) && IsEven(1, last) && IsEven(last, 1) && IsEven(last, last);
        if (isEven && isSpread) { return; }
        isSpread = isEven;
        float lowest = float.MaxValue;
        for (int i = 0; i < rises.Length; i++)
        {
            var (row, column) = (i / corners, i % corners);
            // What is on the rim is nobody's neighbour.
            bool isInside = row is > 0 and < squares && column is > 0 and < squares;
            rises[i] = !isInside ? float.MaxValue : isEven ? 0 : FindRise(row, column);
            lowest = MathF.Min(lowest, rises[i]);
        }
        float highestStep = steepest * Transform.Scale.X / squares;
        var up = Transform.ToLocal(Transform.Position + Vector3.UnitY);
        for (int i = 0; i < cloth.Vertices.Length; i++)
        {
            var (row, column) = (i / corners, i % corners);
            int inside = (Math.Clamp(row, 1, last) * corners) + Math.Clamp(column, 1, last);
            float rise = rises[inside] - lowest > highestStep ? Settle(inside, highestStep) : rises[inside];
            cloth.Vertices[i] = PlaceOf(row, column) + (up * rise) + (Vector3.UnitY * lift);
        }
        cloth.Changed();
    }

    private bool IsEven(int row, int column) => MathF.Abs(FindRise(row, column)) < lift;

    /// <summary>Where a corner of it is when all is even, in its own space.</summary>
    private static Vector3 PlaceOf(int row, int column) => new(((float)column / squares) - 0.5f, 0, ((float)row / squares) - 0.5f);

    /// <summary>How much higher the ground is there.</summary>
    private float FindRise(int row, int column)
    {
        var place = Transform.ToWorld(PlaceOf(row, column));
        var top = place with { Y = MathF.Min(place.Y + highestEdge, anchor.Position.Y + rayLift) };
        return Physics.CastRay(top, -Vector3.UnitY, top.Y - place.Y + highestEdge, groundLayerMask, out var hit) ? hit.Point.Y - place.Y : 0;
    }

    /// <summary>Before a wall it would hang like a curtain: there it stays on the ground and goes on within the rock.</summary>
    private float Settle(int corner, float highestStep)
    {
        float lowest = rises[corner];
        for (int i = corner - corners; i <= corner + corners; i += corners) { lowest = MathF.Min(lowest, MathF.Min(rises[i], MathF.Min(rises[i - 1], rises[i + 1]))); }
        return rises[corner] - lowest > highestStep ? lowest : rises[corner];
    }

    /// <summary>A square of a metre.</summary>
    private static Mesh WeaveCloth()
    {
        var mesh = new Mesh
        {
            Name = "Shadow",
            ChangesOften = true,
            Vertices = new Vector3[corners * corners],
            Normals = new Vector3[corners * corners],
            TextureCoordinates = new Vector2[corners * corners],
            Triangles = new int[squares * squares * 6],
        };
        for (int i = 0; i < corners * corners; i++)
        {
            var place = PlaceOf(i / corners, i % corners);
            (mesh.Vertices[i], mesh.Normals[i], mesh.TextureCoordinates[i]) = (place + (Vector3.UnitY * lift), Vector3.UnitY, new Vector2(place.X + 0.5f, place.Z + 0.5f));
        }
        for (int i = 0; i < squares * squares; i++)
        {
            int first = (i / squares * corners) + (i % squares);
            int[] square = [first, first + corners, first + corners + 1, first, first + corners + 1, first + 1];
            square.CopyTo(mesh.Triangles, i * 6);
        }
        return mesh;
    }

    private void Fade(float distance)
    {
        float fadeStart = displayRange * startFadeNormalizedDistance;
        float fade = fadeStart >= displayRange ? 0 : Math.Clamp((distance - fadeStart) / (displayRange - fadeStart), 0, 1);
        var material = shadowRenderer.OwnMaterial;
        material.Color = material.Color.WithAlpha(float.Lerp(alphaRange.max, alphaRange.min, HeightShare) * (1 - fade));
    }
}
