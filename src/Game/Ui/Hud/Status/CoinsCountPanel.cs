/*
 * Compares the coin count of the model given to Construct with the last one shown on every update,
 * and rewrites the label only when they differ.
 */
using Shoalkin.Engine.Interface;

/// <summary>How many coins the player has.</summary>
public sealed class CoinsCountPanel : Component
{
    private CurrencySystemModel currencySystemModel = null!;
    /// <summary>
    /// No count yet: -1 differs from 0, so an empty purse is written too.
    /// </summary>
    private int shownCoins = -1;

    public required Label CountText { get; init; }

    public void Construct(CurrencySystemModel currencySystemModel) => this.currencySystemModel = currencySystemModel;

    protected override void OnUpdate()
    {
        if (shownCoins == currencySystemModel.CurCoins) { return; }
        shownCoins = currencySystemModel.CurCoins;
        CountText.Text = $"{shownCoins}";
    }
}
