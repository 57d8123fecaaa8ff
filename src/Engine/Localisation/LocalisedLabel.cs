using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine.Localisation;

/// <summary>
/// Keeps the label on its object in the player's language. Without a text for its term the label shows the term, so that
/// the gap is seen.
/// </summary>
public sealed class LocalisedLabel : Component
{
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
        Texts.LanguageChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable() => Texts.LanguageChanged -= Refresh;

    internal void Refresh()
    {
        if (Find<Label>() is not { } label || Term.Length == 0) { return; }
        string text = Texts.Translate(Term) ?? Term;
        label.Text = Find<TextParameters>()?.Apply(text) ?? text;
    }
}
