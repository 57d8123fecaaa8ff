using Shoalkin.Engine.Graphics;

/// <summary>Marks what a scene's builder wants to see while building. In the game these marks do nothing.</summary>
public abstract class DebugBase : Component;

public sealed class DG_Attach : DebugBase;

public sealed class DG_Bounds : DebugBase
{
    public Renderer? renderer;
    public Color color = Color.White;

    /// <summary>In the object's own space.</summary>
    public bool local = true;

    public Vector3 boundsSize;
}

public sealed class DG_Box : DebugBase;

public sealed class DG_Line : DebugBase;

public sealed class DG_Mesh : DebugBase;

public sealed class DG_Raycast : DebugBase;

public sealed class DG_Sphere : DebugBase;

public sealed class ObstacleCheckBox : DebugBase;

public sealed class DG_Tag : Component;

public sealed class Manager : Component;

public sealed class MenuOpener : Component;

public sealed class IOSImportSettingsOverrideController : Component;

public sealed class RandomizeRotationTool : Component;

public sealed class WindMaker : Component;
