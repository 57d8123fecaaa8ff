/// <summary>Something that the older generation's player can do for a while, the better the higher its level.</summary>
public abstract class Spell(SpellData spellData) : IEffect
{
    /// <summary>Metres a second from which the player runs.</summary>
    private const float runningSpeed = 5;

    private readonly Timer demonstrationTimer = new(1, Timer.StartState.Expired);

    /// <summary>There is one effect for a spell in a frame, however it came by it.</summary>
    private int lastAppearEffectFrame = -1;

    public static event EventHandler<StateChangedArgs>? ActiveStateChanged;

    public static event EventHandler<LevelChangedArgs>? LevelChanged;

    [Flags]
    public enum SpellCondition
    {
        None = 0,
        InCombat = 1,
        OutOfCombat = 2,

        /// <summary>The player, or somebody who is with it, is not in full health.</summary>
        PlayerSquadInjured = 4,

        Running = 8,
        OutOfWater = 16,
    }

    public enum AppearSituation
    {
        ByScroll = 0,
        ByConditions = 1,
        ByScrollAndConditions = 2,
    }

    public SpellData SpellData { get; } = spellData;

    public string Id => SpellData.Id;

    /// <summary>0 while the player does not have it.</summary>
    public int CurLevel => SpellData.levelCurrent;

    /// <summary>It works now.</summary>
    public bool IsEnabled { get; private set; }

    /// <summary>What is left of its time, which passes only while it works.</summary>
    public Timer Timer { get; } = new(spellData.time, Timer.StartState.Expired);

    public virtual float NormalizedBuffValue => Timer.TimeLeftNormalized;

    /// <summary>The spell shows itself at a new level.</summary>
    public bool IsDemonstrationActive => !demonstrationTimer.Expired;

    protected static Player_Legacy Player => PlayerSpawner_Legacy.Player!;

    protected virtual bool IsTimerPaused => false;

    /// <summary>How fast it works and is used up, compared with its usual pace.</summary>
    protected virtual float Pace => 1;

    /// <summary>What talents have added to the spell.</summary>
    protected int SpellTalentLevel => SpellData.BonusLevel;

    private static bool IsRunning
    {
        get
        {
            // One threshold serves all spells.
            var wings = SpellManager.Required.SpellDatas.Find(static data => data is WingsOfLightData) as WingsOfLightData;
            return InputMagnitude >= (wings?.turnOnThreshold ?? 0) && Player.Movement.CurForwardMoveSpeed >= runningSpeed;
        }
    }

    private static float InputMagnitude => DualStickControlManager.Required.MoveModeProperty switch
    {
        DualStickControlManager.MoveMode.Joystick => Tovik.Input.VertAxis,
        DualStickControlManager.MoveMode.JoystickAndTouch => new Vector2(Tovik.Input.HorAxis, Tovik.Input.VertAxis).Length(),
        _ => 0,
    };

    /// <summary>Somebody who is with the player, or the player itself, is not in full health.</summary>
    private static bool IsPlayerSquadInjured
    {
        get
        {
            if (IsHurt(Player.DamageTaker)) { return true; }
            if (FamilySpawner_Legacy.Instance is { } family)
            {
                foreach (var member in family.SpawnedFamily)
                {
                    if (IsHurt(member.DamageTaker)) { return true; }
                }
            }
            if (AllySpawner.Instance is not { } allies) { return false; }
            foreach (var squad in allies.CompanionSquadTimers.Keys)
            {
                foreach (var companion in squad.AliveMembers)
                {
                    if (IsHurt(companion.DamageTaker)) { return true; }
                }
            }
            return false;

            static bool IsHurt(DamageTaker_Legacy taker) => taker.CurHealth < taker.MaxHealth;
        }
    }

    public void Initialize()
    {
        SpellData.levelCurrent = SpellData.lastActiveLevel = 0;
        OnInitialize();
    }

    /// <summary>Takes what was saved. Whether it works is found out with the next update.</summary>
    public void Load(int level, float timeLeft)
    {
        int prevLevel = ChangeLevel(level);
        Timer.Restart(SpellData.time, SpellData.time - timeLeft);
        OnLevelChange(prevLevel, CurLevel);
        LevelChanged?.Invoke(this, new LevelChangedArgs(this, prevLevel, CurLevel, ResourceOrigin.Other));
    }

    public void LevelUp(int targetLevel, ResourceOrigin scrollOrigin)
    {
        bool wasEnabled = IsEnabled;
        int prevLevel = ChangeLevel(targetLevel);
        Timer.Restart(SpellData.time, prevLevel == 0 ? 0 : Math.Max(0, Timer.TimePassed - GetExtraTime(prevLevel)));
        OnLevelChange(prevLevel, CurLevel);
        LevelChanged?.Invoke(this, new LevelChangedArgs(this, prevLevel, CurLevel, scrollOrigin));
        UpdateActiveState(byScroll: true);

        demonstrationTimer.Restart(SpellManager.Required.demonstrationTime);
        StartDemonstration();
        if (wasEnabled || !IsEnabled) { ShowAppearEffect(AppearSituation.ByScroll); }
    }

    public void Extend(float seconds)
    {
        if (CurLevel > 0) { Timer.Restart(SpellData.time, Math.Max(0, Timer.TimePassed - seconds)); }
    }

    public void Update(float deltaTime)
    {
        UpdateActiveState(byScroll: false);
        OnUpdate(deltaTime);
        if (IsDemonstrationActive)
        {
            demonstrationTimer.Tick(deltaTime);
            if (!IsDemonstrationActive) { StopDemonstration(); }
        }
        if (!IsEnabled) { return; }
        if (!IsTimerPaused) { Timer.Tick(SpellData.TimerTimeScale * Pace * deltaTime); }
        if (Timer.Expired) { Stop(); }
    }

    public void Stop()
    {
        int prevLevel = CurLevel;
        if (prevLevel == 0) { return; }
        Timer.SetToZero();
        SpellData.levelCurrent = 0;
        if (IsEnabled)
        {
            IsEnabled = false;
            OnChangeCurActiveState();
            ActiveStateChanged?.Invoke(this, new StateChangedArgs(this));
        }
        if (IsDemonstrationActive)
        {
            demonstrationTimer.SetToZero();
            StopDemonstration();
        }
        OnLevelChange(prevLevel, 0);
        LevelChanged?.Invoke(this, new LevelChangedArgs(this, prevLevel, 0, ResourceOrigin.Other));
    }

    /// <summary>Seconds that one more scroll adds: the more of them came already, the less.</summary>
    public float GetExtraTime(int curLevel) =>
        curLevel == 0 ? SpellData.time : SpellManager.Required.extraTimeMod * (SpellTalentLevel + 1) / curLevel / 100 * SpellData.time;

    /// <summary>Lets go of everything that the spell listens to.</summary>
    public abstract void Destroy();

    protected abstract void OnInitialize();

    protected abstract void OnLevelChange(int prevLevel, int curLevel);

    protected virtual void StartDemonstration() { }

    protected virtual void StopDemonstration() { }

    protected virtual void PlayAppearEffect(AppearSituation situation) { }

    protected abstract void OnUpdate(float deltaTime);

    protected abstract void OnChangeCurActiveState();

    /// <returns>The level before.</returns>
    private int ChangeLevel(int level)
    {
        int prevLevel = CurLevel;
        SpellData.levelCurrent = Math.Clamp(level, Math.Min(Math.Max(prevLevel, 1), SpellData.levelMaximum), SpellData.levelMaximum);
        if (CurLevel > 0) { SpellData.lastActiveLevel = CurLevel; }
        return prevLevel;
    }

    private void UpdateActiveState(bool byScroll)
    {
        bool isActive = !Timer.Expired && CurLevel > 0 && AreConditionsMet();
        if (isActive == IsEnabled) { return; }
        IsEnabled = isActive;
        ActiveStateChanged?.Invoke(this, new StateChangedArgs(this));
        OnChangeCurActiveState();
        if (IsEnabled) { ShowAppearEffect(byScroll ? AppearSituation.ByScrollAndConditions : AppearSituation.ByConditions); }
    }

    private bool AreConditionsMet()
    {
        var conditions = SpellData.conditions;
        var combat = conditions & (SpellCondition.InCombat | SpellCondition.OutOfCombat);
        return (combat != SpellCondition.InCombat || Player.DamageDealer.IsInCombat)
            && (combat != SpellCondition.OutOfCombat || !Player.DamageDealer.IsInCombat)
            && (!conditions.HasFlag(SpellCondition.PlayerSquadInjured) || IsPlayerSquadInjured)
            && (!conditions.HasFlag(SpellCondition.Running) || IsRunning)
            && (!conditions.HasFlag(SpellCondition.OutOfWater) || !Player.WaterFinder.IsInWater);
    }

    private void ShowAppearEffect(AppearSituation situation)
    {
        if (lastAppearEffectFrame == Time.Frame) { return; }
        lastAppearEffectFrame = Time.Frame;
        PlayAppearEffect(situation);
    }

    public readonly record struct StateChangedArgs(Spell spell);

    public readonly record struct LevelChangedArgs(Spell spell, int prevLevel, int curLevel, ResourceOrigin scrollOrigin)
    {
        public bool IsLostByDefeat => curLevel == 0 && !Player.IsAlive;
    }
}
