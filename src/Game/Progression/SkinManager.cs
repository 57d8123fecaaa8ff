/// <summary>The catalogue of skins, which are owned and which is worn.</summary>
public sealed class SkinManager : ManagerSingleton<SkinManager>
{
    public float skinJointLerpSpeed = 7;

    /// <summary>Experience for each coin of the price.</summary>
    public float expBonusPriceMult = 1;

    public float expBonusRounding = 50;

    /// <summary>The player's character controller is slimmer than its skin by this factor.</summary>
    public float charControllerRadiusMult = 0.5f;

    [Save] public string playerSkinId = "";
    [Save] public HashSet<string> acquiredSkinIds = [];

    public static event EventHandler? SkinBrowsingStateChanged;

    public static event EventHandler? BrowsedSkinChanged;

    public static event EventHandler? BrowsedCharacterChanged;

    public static event EventHandler<SkinChangedEventArgs>? SkinChanged;

    public static event EventHandler? SkinAcquired;

    public static event EventHandler? SkinBought;

    /// <summary>What the player wears.</summary>
    public Skin? PlayerSkin => throw new NotImplementedException();

    public void BuySkin(Skin skin) => throw new NotImplementedException();

    public void SetSkin(ISkinOwner owner, Skin skin) => throw new NotImplementedException();

    protected override void OnManagerInitialize() => throw new NotImplementedException();

    protected override void OnManagerDestroy() => throw new NotImplementedException();

    public readonly record struct SkinChangedEventArgs(ISkinOwner skinOwner, Skin skin);
}
