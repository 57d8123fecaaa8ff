/// <summary>A shield around the player: armour as long as there is a level, and nobody stuns whoever stands behind it.</summary>
public sealed class ShieldSpell(ShieldData shieldData) : Spell(shieldData)
{
    /// <summary>
    /// Both calls in OnLevelChange must use this same name at the same ModLevel, or the armour
    /// would outlast the spell.
    /// </summary>
    private const string modifier = "Shield";

    /// <summary>Seconds for which the cold dazes whoever strikes a shield that protects from stuns.</summary>
    private const float numbness = 0.8f;

    public ShieldData ShieldData => shieldData;

    private static PlayerManager_Legacy Manager => PlayerManager_Legacy.Required;

    private static ModChar StunImmunity => SpellManager.Required.iceShieldStunImmunity;

    /// <summary>
    /// Takes off both handlers that OnInitialize put on. The player may already be gone here, hence
    /// the null check.
    /// </summary>
    public override void Destroy()
    {
        StunImmunity.Changed -= OnStunImmunityChanged;
        Player?.DamageTaker.DamageTaken -= OnDamageTaken;
    }

    protected override void OnInitialize()
    {
        StunImmunity.Changed += OnStunImmunityChanged;
        Player.DamageTaker.DamageTaken += OnDamageTaken;
    }

    /// <summary>
    /// Armour follows the level and not IsEnabled, so it stays while the spell merely rests because
    /// its conditions are not met. The base class writes levelCurrent before it calls this, so
    /// Absorption is already that of the new level; Stop passes 0 and thereby takes the armour
    /// away.
    /// </summary>
    protected override void OnLevelChange(int prevLevel, int curLevel)
    {
        if (curLevel > 0) { Manager.armor.SetModifier(modifier, ModChar.ModLevel.Cur, ModChar.ValueType.Unit, shieldData.Absorption); }
        else { Manager.armor.RemoveModifier(modifier, ModChar.ModLevel.Cur); }
    }

    protected override void OnChangeCurActiveState()
    {
        UpdateEffect();
        UpdateStunImmunity();
    }

    protected override void StartDemonstration() => UpdateEffect();

    protected override void StopDemonstration() => UpdateEffect();

    protected override void PlayAppearEffect(AppearSituation situation)
    {
        // A scroll that also switches the spell on comes as ByScrollAndConditions and still gets
        // its effect.
        if (shieldData.appearSFXOnScrollOnly && situation == AppearSituation.ByConditions) { return; }
        Player.VfxTarget.Apply(shieldData.appearSfxTemplate);
    }

    protected override void OnUpdate(float deltaTime) { }

    private void UpdateEffect()
    {
        var effect = Player.SpellController.shieldVFXEffect.OrNull();
        // Working and demonstration each keep the effect up, so it stops only when both are over.
        // One that is still fading out is started again.
        if (!IsEnabled && !IsDemonstrationActive) { effect?.Stop(); }
        else if (effect is null) { Log.Error("Требуется назначить эффект для ледяного щита"); }
        else if (!effect.IsPlaying || effect.IsStopping) { effect.Play(); }
    }

    /// <summary>
    /// Needs a working spell and a talent value of at least 1 after the cast to int. Either can
    /// change alone, so both handlers come here.
    /// </summary>
    private void UpdateStunImmunity() => Manager.stunImmunity = IsEnabled && (int)StunImmunity > 0;

    private void OnDamageTaken(object? sender, DamageTaker_Legacy.DamageTakenEventArgs hit)
    {
        // Goes by the shared flag that UpdateStunImmunity writes. Damage from anything but an
        // NPC's dealer stuns nobody.
        if (Manager.stunImmunity && hit.damageDealer is NPCDamageDealer_Legacy { Npc: var attacker }) { Player.StunController.Stun(attacker.DamageTaker, isMiniStun: true, numbness); }
    }

    private void OnStunImmunityChanged(object? sender, ModChar.ChangedEventArgs args) => UpdateStunImmunity();
}
