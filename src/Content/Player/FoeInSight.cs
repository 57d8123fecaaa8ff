using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Keeps anemones, reeds, bushes and trees from hiding whoever the player fights.</summary>
internal sealed class FoeInSight : Component
{
    /// <summary>Metres beyond which a fight is somebody else's.</summary>
    private const float Sight = 14;

    /// <summary>How quickly the view opens onto somebody else, in a second.</summary>
    private const float Haste = 7;

    private Vector3 shown;

    /// <summary>Its middle.</summary>
    public required Func<Vector3?> FindFoe { get; init; }

    protected override void OnLateUpdate()
    {
        if (Camera.Main is not { Subject: { } subject } eye) { return; }
        var foe = FindFoe();
        bool isNear = foe is { } place && (place - subject).IsShorter(Sight);
        if (eye.Opponent is null) { shown = subject; }
        shown = Vector3.Lerp(isNear ? foe!.Value : subject, shown, MathF.Exp(-Haste * Time.Delta));
        eye.Opponent = isNear || (shown - subject).IsLonger(0.3f) ? shown : null;
    }
}
