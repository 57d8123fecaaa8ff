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

    /// <summary>Metres by which it lies above the ground.</summary>
    private const float lift = 0.05f;

    /// <summary>Over what rises or falls more than this under it, it does not bend, metres.</summary>
    private const float highestEdge = 2.5f;

    private readonly Mesh cloth = WeaveCloth();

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
        const int corners = squares + 1, last = squares - 1;
        // Most ground is even, which its outermost places tell.
        bool isEven = IsEven(1, 1) && IsEven(1, last) && IsEven(last, 1) && IsEven(last, last);
        if (isEven && isSpread) { return; }
        isSpread = isEven;
        for (int i = 0; i < cloth.Vertices.Length; i++)
        {
            var (row, column) = (i / corners, i % corners);
            bool isInside = row is > 0 and < squares && column is > 0 and < squares;
            if (isEven || isInside) { cloth.Vertices[i].Y = isEven ? lift : FindHeight(row, column); }
        }
        for (int i = 0; i < corners && !isEven; i++)
        {
            int inside = Math.Clamp(i, 1, last);
            cloth.Vertices[i].Y = cloth.Vertices[corners + inside].Y;
            cloth.Vertices[(squares * corners) + i].Y = cloth.Vertices[(last * corners) + inside].Y;
            cloth.Vertices[i * corners].Y = cloth.Vertices[(inside * corners) + 1].Y;
            cloth.Vertices[(i * corners) + squares].Y = cloth.Vertices[(inside * corners) + last].Y;
        }
        cloth.Changed();
    }

    private bool IsEven(int row, int column) => MathF.Abs(FindHeight(row, column) - lift) < lift;

    /// <summary>Where the cloth lies there, in its own space.</summary>
    private float FindHeight(int row, int column)
    {
        var place = Transform.ToWorld(cloth.Vertices[(row * (squares + 1)) + column] with { Y = 0 });
        var top = place with { Y = MathF.Min(place.Y + highestEdge, anchor.Position.Y + rayLift) };
        bool isHit = Physics.CastRay(top, -Vector3.UnitY, top.Y - place.Y + highestEdge, groundLayerMask, out var hit);
        return Transform.ToLocal((isHit ? hit.Point : place) + (Vector3.UnitY * lift)).Y;
    }

    /// <summary>A square of a metre.</summary>
    private static Mesh WeaveCloth()
    {
        const int corners = squares + 1;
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
            var place = new Vector2(i % corners, i / corners) / squares;
            (mesh.Vertices[i], mesh.Normals[i], mesh.TextureCoordinates[i]) = (new Vector3(place.X - 0.5f, lift, place.Y - 0.5f), Vector3.UnitY, place);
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
