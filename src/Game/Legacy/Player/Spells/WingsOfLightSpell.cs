/// <summary>Wings that carry the player faster, and even over water.</summary>
public sealed class WingsOfLightSpell(WingsOfLightData wingsData) : Spell(wingsData)
{
    private const string speedModifier = "WingsOfLight";
    private const string waterModifier = "Faith Power";

    private VFXEffect? vfxEffect;

    public WingsOfLightData WingsData { get; } = wingsData;

    /// <summary>
    /// Above the threshold the time left stands still, but the base class goes on checking the
    /// conditions, so the wings can still switch off and on.
    /// </summary>
    protected override bool IsTimerPaused => SpellManager.Required.infiniteWings > 0.01f;

    private static PlayerManager_Legacy Manager => PlayerManager_Legacy.Required;

    private static ModChar FaithPower => SpellManager.Required.faithPower;

    public override void Destroy() => FaithPower.Changed -= OnFaithPowerChanged;

    protected override void OnInitialize() => FaithPower.Changed += OnFaithPowerChanged;

    protected override void OnChangeCurActiveState()
    {
        UpdateEffect();
        UpdateWaterWalking();
        UpdateSpeed();
    }

    /// <summary>
    /// A scroll taken while the wings already work does not change the active state, so only this
    /// call brings the new level's percentages. If the scroll switches them on, IsEnabled is still
    /// false here and OnChangeCurActiveState sets the speeds a moment later.
    /// </summary>
    protected override void OnLevelChange(int prevLevel, int curLevel) => UpdateSpeed();

    protected override void StartDemonstration() => UpdateEffect();

    protected override void StopDemonstration() => UpdateEffect();

    protected override void PlayAppearEffect(AppearSituation situation)
    {
        if (WingsData.appearSFXOnScrollOnly && situation == AppearSituation.ByConditions) { return; }
        Player.VfxTarget.Apply(WingsData.appearSfxTemplate);
    }

    protected override void OnUpdate(float deltaTime) { }

    private void UpdateEffect()
    {
        // The demonstration timer has run out before StopDemonstration is called, so this branch
        // is reached then unless the wings work.
        if (!IsEnabled && !IsDemonstrationActive) { vfxEffect.OrNull()?.Stop(); }
        else if (!vfxEffect.Exists()) { vfxEffect = Player.VfxTarget.Apply(WingsData.wingsVfxTemplate); }
        else if (!vfxEffect.IsPlaying || vfxEffect.IsStopping) { vfxEffect.Play(); }
    }

    private void UpdateSpeed()
    {
        foreach (var speed in (ReadOnlySpan<ModChar>)[Manager.movementConfig.speedMedium, Manager.speedMaximum, Manager.speedInWaterMinimum, Manager.speedSwim])
        {
            Modify(speed, WingsData.MoveSpeedMod);
        }
        Modify(Manager.jumpPower, WingsData.JumpPowerMod);
    }

    private void Modify(ModChar value, float percent)
    {
        // Stop sets the level to 0 and IsEnabled to false before its callbacks, so both of them
        // end in the removal.
        if (CurLevel > 0 && IsEnabled) { value.SetModifier(speedModifier, ModChar.ModLevel.Cur, ModChar.ValueType.PercFromSource, percent); }
        else { value.RemoveModifier(speedModifier, ModChar.ModLevel.Cur); }
    }

    /// <summary>Whoever goes into the water on its wings goes on over it: only their coming and going counts.</summary>
    private void UpdateWaterWalking()
    {
        // Being in water is looked at only when this runs, not in each frame. Wings that open on
        // land keep the modifier when the player steps onto water; wings that open while it swims
        // get none until the next change of state or talent.
        if ((int)FaithPower >= 1 && IsEnabled && !Player.WaterFinder.IsInWater)
        {
            Manager.waterWalking.SetModifier(waterModifier, ModChar.ModLevel.Base, ModChar.ValueType.Unit, 1);
        }
        else { Manager.waterWalking.RemoveModifier(waterModifier, ModChar.ModLevel.Base); }
    }

    /// <summary>
    /// A change of the talent repeats the whole check, so one that comes while the player is in
    /// water removes the modifier.
    /// </summary>
    private void OnFaithPowerChanged(object? sender, ModChar.ChangedEventArgs args) => UpdateWaterWalking();
}
