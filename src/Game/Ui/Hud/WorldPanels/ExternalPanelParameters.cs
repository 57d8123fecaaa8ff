/// <summary>How a panel over the world comes and goes, and where and how clearly it is seen.</summary>
public sealed record ExternalPanelParameters
{
    /// <summary>Seconds in which the panel appears or disappears.</summary>
    public float EffectTime { get; init; } = 0.25f;

    /// <summary>The panel stays between two parts of the screen's width, in percent.</summary>
    public FloatRange? HorizontalBoundRange { get; init; }

    /// <summary>The panel stays between two parts of the screen's height, in percent.</summary>
    public FloatRange? VerticalBoundRange { get; init; }

    /// <summary>What is seen under a greater angle in degrees is not kept on the screen.</summary>
    public float MaxBoundAngle { get; init; } = 90;

    /// <summary>What is out of the camera's view has no panel.</summary>
    public bool ZeroAlphaOnBackside { get; init; } = true;

    /// <summary>Appears softly and not at once.</summary>
    public bool AppearEffect { get; init; } = true;

    /// <summary>Disappears softly and not at once.</summary>
    public bool DisappearEffect { get; init; } = true;

    /// <summary>Appears by growing, disappears by shrinking.</summary>
    public bool ScaleOnAppear { get; init; } = true;

    /// <summary>Fades in and out.</summary>
    public bool AlphaOnAppear { get; init; } = true;

    /// <summary>The part of the screen's upper left corner, in units of the canvas, in which no panel is seen: the player's own state stands there.</summary>
    public Vector2 StatusSize { get; init; }

    /// <summary>Fades towards the edges of the screen.</summary>
    public bool AlphaByScreenPosition { get; init; } = true;

    /// <summary>Where that begins and ends, in percent of the way from the middle to the left and right edge.</summary>
    public FloatRange HorizontalPercentRange { get; init; } = new(30, 90);

    public FloatRange HorizontalAlphaRange { get; init; } = new(0.5f, 1);

    /// <summary>Where that begins and ends, in percent of the way from the middle to the upper and lower edge.</summary>
    public FloatRange VerticalPercentRange { get; init; } = new(30, 90);

    public FloatRange VerticalAlphaRange { get; init; } = new(0.5f, 1);

    /// <summary>Fades while an obstacle stands before what it belongs to.</summary>
    public bool AlphaByRaycast { get; init; }

    public float RaycastAlphaMultiplier { get; init; } = 0.5f;

    /// <summary>The same for what is farther away than it is drawn.</summary>
    public float RemoteRaycastAlphaMultiplier { get; init; } = 0.7f;

    /// <summary>Behind an obstacle a panel is not seen at all from farther than <see cref="DisableByRaycastRange"/>.</summary>
    public bool DisableByRaycast { get; init; } = true;

    /// <summary>Percent of the distance within which the thing is drawn.</summary>
    public float DisableByRaycastRange { get; init; } = 35;

    public bool AlphaByDistance { get; init; }

    /// <summary>Where the fading with the distance begins and ends, in metres.</summary>
    public FloatRange AlphaDistanceRange { get; init; } = new(10, 100);

    /// <summary>What is left of a panel at the far end.</summary>
    public float AlphaByDistanceMultiplier { get; init; } = 0.5f;
}
