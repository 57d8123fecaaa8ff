namespace Shoalkin.Content;

/// <summary>Points from the picture's edges to those who fight the player from out of sight. Those on the same side share a mark.</summary>
internal sealed class ThreatMarks : Component
{
    /// <summary>How many are marked at once: nobody can mind more.</summary>
    private const int Most = 4;

    private readonly List<ThreatMark> marks = [];

    /// <summary>To be called before panels and buttons are put on the screen.</summary>
    public static void AddTo(SceneObject screen)
    {
        var layer = screen.AddRectangle("Threats").SceneObject;
        layer.Add<SignSize>();
        var marks = layer.Add<ThreatMarks>();
        for (int i = 0; i < Most; i++) { marks.marks.Add(ThreatMark.AddTo(layer)); }
    }

    protected override void OnLateUpdate()
    {
        foreach (var threat in Threat.Active)
        {
            if (ThreatMark.IsNeededFor(threat) && FindMarkOf(threat) is null) { FindMarkOf(null)?.Follow(threat); }
        }
        foreach (var mark in marks)
        {
            if (mark.Threat is not null) { mark.Show(isFree: !HasBetterNeighbour(mark)); }
        }
    }

    private ThreatMark? FindMarkOf(Threat? threat)
    {
        foreach (var mark in marks)
        {
            if (mark.Threat == threat) { return mark; }
        }
        return null;
    }

    private bool HasBetterNeighbour(ThreatMark mark)
    {
        bool isEarlier = true;
        foreach (var other in marks)
        {
            if (other == mark) { isEarlier = false; }
            else if ((other.IsUrgent == mark.IsUrgent ? isEarlier : other.IsUrgent) && other.Covers(mark)) { return true; }
        }
        return false;
    }
}
