using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Dots on the map along the way that the quest's card tells whoever has a wall before it: else the two would contradict each other.</summary>
internal sealed class MapWay : Component
{
    /// <summary>Metres from one dot to the next.</summary>
    private const float Gap = 6;

    private const int Most = 60;

    private readonly List<Image> dots = [];

    protected override void OnEnable()
    {
        var path = QuestRegion.OfCard?.FindPath();
        int count = path is null ? 0 : Math.Min((int)(path.Length / Gap), Most);
        while (dots.Count < count) { dots.Add(AddDot()); }
        for (int i = 0; i < dots.Count; i++)
        {
            dots[i].SceneObject.SetActive(i < count);
            if (i < count) { dots[i].Rectangle.AnchoredPosition = MapWindow.Required.WorldToMap(path!.PointAt((i + 1) * Gap)); }
        }
    }

    private Image AddDot()
    {
        var dot = SceneObject.AddImage("Dot", Theme.Disc, Theme.Sun, 18);
        (dot.Rectangle.AnchorMin, dot.Rectangle.AnchorMax) = (Vector2.Zero, Vector2.Zero);
        return dot;
    }
}
