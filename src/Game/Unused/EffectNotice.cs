/*
 * Setup fills the whole notice in one call: the bool picks one of the two flag sprites, while
 * symbol, text and text colour are taken as the caller gives them.
 */
using Shoalkin.Engine.Interface;

/// <summary>Tells in a few words what has begun or ended.</summary>
public sealed class EffectNotice : Notice
{
    public required Image Flag { get; init; }

    public required Sprite FlagOnSprite { get; init; }

    public required Sprite FlagOffSprite { get; init; }

    public required Image Symbol { get; init; }

    public required Label Text { get; init; }

    public void Setup(bool flag, Sprite symbol, string text, Color textColor)
    {
        Flag.Sprite = flag ? FlagOnSprite : FlagOffSprite;
        Symbol.Sprite = symbol;
        Text.Text = text;
        Text.Color = textColor;
    }
}
