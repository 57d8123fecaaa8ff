using System.Linq;

/// <summary>Picks triggers by chance, each once before any comes again.</summary>
public sealed class AnimatorTriggerSelector(params string[] triggers)
{
    private readonly List<string> unused = [];

    public string? GetPriorityTrigger()
    {
        if (triggers.Length < 2) { return triggers.FirstOrDefault(); }
        if (unused.Count == 0) { unused.AddRange(triggers); }
        int index = Dice.Int(0, unused.Count);
        string trigger = unused[index];
        unused.RemoveAt(index);
        return trigger;
    }
}
