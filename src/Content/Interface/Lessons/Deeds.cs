using Tovik;

namespace Shoalkin.Content;

/// <summary>What a newcomer has done and lived through: nobody has to be told what they do anyway.</summary>
public abstract class Deeds : Component
{
    private readonly Dictionary<string, float> practice = [];

    /// <summary>What was done at least once, and the hints that were read. It is saved.</summary>
    public abstract HashSet<string> Known { get; }

    public bool Has(string deed) => Known.Contains(deed);

    public void Learn(params ReadOnlySpan<string> deeds)
    {
        foreach (string deed in deeds) { Known.Add(deed); }
    }

    /// <summary>To be called every frame.</summary>
    /// <param name="deed">What is learned by doing it for a while.</param>
    /// <param name="isDone">In this frame.</param>
    /// <param name="seconds">How long it takes.</param>
    public void Practise(string deed, bool isDone, float seconds)
    {
        if (!isDone || Has(deed)) { return; }
        practice[deed] = practice.GetValueOrDefault(deed) + Time.Delta;
        if (practice[deed] > seconds) { Learn(deed); }
    }

    protected override void OnUpdate()
    {
        Practise("Move", Input.MoveInput != Vector2.Zero, 1.2f);
        Practise("Look", Input.smoothTouchDragDelta != Vector2.Zero, 0.3f);
    }
}
