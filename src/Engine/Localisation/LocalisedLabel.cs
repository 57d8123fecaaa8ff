using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine.Localisation;

/// <summary>
/// Keeps the label on its object in the player's language. Without a text for its term the label shows the term, so that
/// the gap is seen.
/// </summary>
public sealed class LocalisedLabel : Component
{
    /// <summary>An event would be copied whenever one of these hundreds comes or goes.</summary>
    private static readonly ActiveList<LocalisedLabel> shown = new();

    public string Term
    {
        get;
        set
        {
            field = value;
            if (SceneObject is not null) { Refresh(); }
        }
    } = "";

    internal override void Attach(SceneObject owner)
    {
        base.Attach(owner);
        Refresh();
    }

    protected override void OnEnable()
    {
        shown.Add(this);
        Refresh();
    }

    protected override void OnDisable() => shown.Remove(this);

    internal static void RefreshAll()
    {
        foreach (var label in shown) { label.Refresh(); }
    }

    internal void Refresh()
    {
        if (Find<Label>() is not { } label || Term.Length == 0) { return; }
        string text = Texts.Translate(Term) ?? Term;
        label.Text = Find<TextParameters>()?.Apply(text) ?? text;
    }
}
