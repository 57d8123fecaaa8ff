using System.Globalization;
using Shoalkin.Engine.Interface;

/// <summary>How far away something is, as a whole number.</summary>
public sealed class DistancePanel : Component
{
    /// <summary>From metres to what is shown.</summary>
    public float convertMult = 1;

    private float prevDistance = -1;

    public required Label CountText { get; init; }

    public Color Color
    {
        get => CountText.Color;
        set => CountText.Color = value;
    }

    /// <summary>Is given in metres.</summary>
    public float Distance
    {
        get => prevDistance;
        set
        {
            float distance = MathF.Round(convertMult * value);
            if (prevDistance == distance) { return; }
            prevDistance = distance;
            CountText.Text = distance.ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>What a panel covers together with this number.</summary>
    public Rect Join(Rect panel)
    {
        if (!SceneObject.IsActiveSelf) { return panel; }
        var place = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        var number = CountText.Rectangle.Rect;
        return panel.Union(Rect.Between(place + number.Min, place + number.Max));
    }
}
