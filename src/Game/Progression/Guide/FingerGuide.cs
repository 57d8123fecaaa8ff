using Shoalkin.Engine.Animation;

/// <summary>A finger that shows a movement for the player to do. All fingers move in step.</summary>
public sealed class FingerGuide : GuideElement
{
    public required SceneObject FingerIcon { get; init; }

    /// <summary>Stands on the finger's picture.</summary>
    public required Timeline Animation { get; init; }

    /// <summary>Whoever learns to move needs no other lesson yet.</summary>
    protected override bool CheckNeedToShow() =>
        base.CheckNeedToShow() && (Id == GuideElementId.JoystickFinger || (GuideSystem.Required.ActiveMask & GuideElementId.JoystickFinger) == 0);

    protected override void SetActive(bool state)
    {
        bool isNew = state && !IsActive;
        base.SetActive(state);
        FingerIcon.SetActive(state);
        if (isNew) { Animation.Play(Time.RealNow % Animation.Length / Animation.Length); }
    }
}
