using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>The portrait of one who fights the player from out of sight, or whom its quest asks for, at that edge of the picture behind which it is. It is red and large while a blow is coming.</summary>
internal sealed class ThreatMark : Component
{
    private const float Size = 76;

    /// <summary>From the edge of the picture to the middle of the mark, in units of the canvas.</summary>
    private const float Margin = 70;

    /// <summary>How much larger it is before a blow.</summary>
    private const float Swelling = 0.45f;

    /// <summary>Seconds in which it comes and goes.</summary>
    private const float FadeTime = 0.12f;

    /// <summary>Metres within which one who is sought is pointed at: it swims about meanwhile.</summary>
    private const float SearchDistance = 50;

    /// <summary>How quickly it follows, and swells.</summary>
    private const float Rate = 14;

    private float urgency;

    /// <summary>None while the mark waits to be used.</summary>
    public Threat? Threat { get; private set; }

    public bool IsUrgent => Threat?.IsAboutToStrike == true;

    public required CanvasGroup Group { get; init; }

    public required Image Pointer { get; init; }

    public required Image Portrait { get; init; }

    /// <summary>On the portraits of champions.</summary>
    public required Image Skull { get; init; }

    public static ThreatMark AddTo(SceneObject layer)
    {
        var root = layer.AddRectangle("Threat").SceneObject;
        var group = WorldPanels.AddRoot(root, Size);
        var pointer = root.AddImage("Pointer", Theme.Pointer, size: Size * 1.6f);
        root.AddImage("Ground", Theme.Disc, Theme.Ink.WithAlpha(0.55f), Size * 0.86f);
        var portrait = root.AddImage("Who", null, size: Size * 0.8f);
        var skull = root.AddImage("Champion", Icons.Skull);
        skull.Rectangle.PinTo(new Vector2(0.5f), new Vector2(Size * 0.36f, Size * 0.36f), new Vector2(Size * 0.55f));
        var mark = root.Add(new ThreatMark { Group = group, Pointer = pointer, Portrait = portrait, Skull = skull });
        root.SetActive(false);
        return mark;
    }

    public static bool IsNeededFor(Threat threat) =>
        (threat.IsAfterPlayer || threat.IsAboutToStrike || (threat.IsSought && IsNear(threat))) && !IsSeen(threat);

    public void Follow(Threat threat)
    {
        (Threat, Group.Alpha, urgency) = (threat, 0, 0);
        Portrait.Sprite = threat.Portrait;
        SceneObject.SetActive(true);
        Transform.Position = FindPlace(out _);
    }

    /// <param name="isFree">No other mark says the same.</param>
    public void Show(bool isFree)
    {
        bool isNeeded = Threat!.Enabled && Threat.SceneObject.IsActive && IsNeededFor(Threat);
        Group.Alpha = MathUtils.MoveTowards(Group.Alpha, isNeeded && isFree ? 1 : 0, Time.Delta / FadeTime);
        if (!isNeeded)
        {
            if (Group.Alpha > 0) { return; }
            Threat = null;
            SceneObject.SetActive(false);
            return;
        }
        urgency = MathUtils.LerpByExpDecay(urgency, IsUrgent ? 1 : 0, Rate, Time.Delta);
        Skull.Enabled = Threat.IsChampion;
        Transform.LocalScale = new Vector3(1 + (Swelling * MathF.Max(urgency, Skull.Enabled ? 0.5f : 0)));
        // In the colour of the quest's rings.
        Pointer.Color = Color.Lerp(Threat.IsSought ? Theme.Sun : Theme.Foam, Theme.Alarm, urgency);
        var place = FindPlace(out float angle);
        var next = Vector3.Lerp(Transform.Position, place, 1 - MathF.Exp(-Rate * Time.Delta));
        // From one side of a button to the other it does not go below it.
        Transform.Position = SignFreeArea.Covers(new Vector2(next.X, next.Y)) ? place : next;
        Pointer.Transform.LocalRotation = Angles.FromEuler(0, 0, angle);
    }

    public bool Covers(ThreatMark other) =>
        Threat is not null && Vector3.Distance(Transform.Position, other.Transform.Position) < Size * Transform.Scale.X;

    /// <summary>Of a large one that strikes a flank may be all that is in the picture.</summary>
    private static bool IsSeen(Threat threat) => IsSeen(threat.Body.WorldBounds.Center) && (!threat.IsAboutToStrike || IsSeen(threat.FindMouth()));

    /// <summary>In the picture, and not below a button or a card.</summary>
    private static bool IsSeen(Vector3 place) =>
        CameraUtils.IsInPicture(place) && Camera.Main!.WorldToScreen(place) is var seen && !SignFreeArea.Covers(new Vector2(seen.X, seen.Y));

    /// <summary>To whoever is farther away the words on the quest's card lead.</summary>
    private static bool IsNear(Threat threat) => (threat.Transform.Position - CameraUtils.CameraPosition).IsShorter(SearchDistance);

    /// <summary>What is straight ahead is above the middle of the picture, what is behind is below it.</summary>
    /// <param name="angle">Degrees from upwards to the left.</param>
    private Vector3 FindPlace(out float angle)
    {
        var eye = Camera.Main!.Transform;
        var way = eye.DirectionToLocal(Threat!.Body.WorldBounds.Center - eye.Position);
        var aside = new Vector2(way.X, way.Y + MathF.Min(way.Z, 0));
        var (middle, margin) = (new Vector2(Screen.Width, Screen.Height) / 2, Margin * Transform.Parent!.Scale.X);
        var room = middle - new Vector2(margin);
        var place = middle + (aside / MathF.Max(MathF.Max(MathF.Abs(aside.X) / room.X, MathF.Abs(aside.Y) / room.Y), 1e-6f));
        angle = -MathF.Atan2(aside.X, aside.Y) * Angles.ToDegrees;
        var size = new Vector2(margin * 1.6f);
        return new Vector3(place + SignFreeArea.FindWayOut(new Rect(place.X - (size.X / 2), place.Y - (size.Y / 2), size.X, size.Y)), 0);
    }
}
