using Shoalkin.Engine.Graphics;

/// <summary>Draws what is on the object and below it only while the camera is near.</summary>
public sealed class DisplayRange : Component
{
    private readonly List<Renderer> renderers = [];

    public float MaxRange { get; init; } = 80;

    /// <summary>Looks at the distance by itself; otherwise others call <see cref="UpdateState"/>.</summary>
    public bool Auto { get; init; } = true;

    public bool OnlyThisObject { get; init; }

    public bool CurActiveState { get; private set; }

    /// <summary>Returns whether the renderers are on.</summary>
    public bool UpdateState(bool forceUpdate)
    {
        bool isNear = (CameraUtils.CameraPosition - Transform.Position).IsShorter(MaxRange);
        if (isNear == CurActiveState && !forceUpdate) { return isNear; }
        CurActiveState = isNear;
        foreach (var renderer in renderers)
        {
            renderer.Enabled = isNear;
        }
        return isNear;
    }

    protected override void OnStart()
    {
        if (OnlyThisObject)
        {
            foreach (var component in SceneObject.Components)
            {
                if (component is Renderer own) { renderers.Add(own); }
            }
        }
        else { SceneObject.FindAllInChildren(renderers); }
        // What is off by design stays off.
        renderers.RemoveAll(static renderer => !renderer.Enabled);
        UpdateState(true);
    }

    protected override void OnUpdate()
    {
        if (Auto && Time.Scale != 0) { UpdateState(false); }
    }
}
