/*
 * Works out at the start how many skins were bought, then adds one for each SkinAcquired event
 * from either skin manager until it is destroyed.
 */
using System.Linq;

/// <summary>Skins that the player was not given.</summary>
public sealed class BuySkinAchievement : Achievement
{
    protected override void OnInitializeAchievement()
    {
        var (skins, older) = (SkinManager.Required, SkinManager_Legacy.Required);
        int bought = skins.AcquiredSkins.Count - skins.Skins.Count(static skin => skin.isAcquiredByDefault);
        // The larger count is taken, not the sum: 5 acquired with 2 by default make 3.
        CurProgress = Math.Max(bought, older.AcquiredSkins.Count - older.Skins.Count(static skin => skin.isAcquiredByDefault));
        SkinManager.SkinAcquired += OnSkinAcquired;
        SkinManager_Legacy.SkinAcquired += OnSkinAcquired;
    }

    protected override void OnDestroyAchievement()
    {
        SkinManager.SkinAcquired -= OnSkinAcquired;
        SkinManager_Legacy.SkinAcquired -= OnSkinAcquired;
    }

    private void OnSkinAcquired(object? sender, EventArgs args) => CurProgress++;
}
