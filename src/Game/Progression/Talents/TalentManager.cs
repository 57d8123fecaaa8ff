/// <summary>The player's talents.</summary>
public sealed class TalentManager : TalentManagerBase<TalentManager, Talent>
{
    private VfxTargetRegistry vfxTargetRegistry = null!;
    private PlayerModel playerModel = null!;
    private PlayerManager playerManager = null!;
    private NpcSystemModel npcSystemModel = null!;

    /// <summary>
    /// A missing window or model fails the pattern, so the answer is then false and nothing is
    /// thrown. The base also waits for this before it lets the next book effect play.
    /// </summary>
    public override bool IsPlaying => GameWindow.Instance is { IsOpened: true }
        && playerModel is { combat: { IsInCombat: false, damageTaker.IsAlive: true }, satiety.consumedFood: null };

    public override bool IsInDanger
    {
        get
        {
            foreach (var squad in npcSystemModel.SpawnedSquads)
            {
                if (squad.isDanger) { return true; }
            }
            return false;
        }
    }

    protected override int PlayerLevel => playerModel.progress.level;

    protected override int EndLevel => playerManager.endLevel;

    /// <summary>
    /// Null when the player has no entry in the registry; PlayBookVfx then shows nothing.
    /// </summary>
    protected override VFXTarget? PlayerVfxTarget => vfxTargetRegistry.DamageDealerToVfxTarget.GetValueOrDefault(playerModel.combat.damageDealer);

    public void Construct(VfxTargetRegistry vfxTargetRegistry, PlayerModel playerModel, PlayerManager playerManager, NpcSystemModel npcSystemModel)
    {
        this.vfxTargetRegistry = vfxTargetRegistry;
        this.playerModel = playerModel;
        this.playerManager = playerManager;
        this.npcSystemModel = npcSystemModel;
    }

    /// <summary>Whoever can do by its look what the first level of a talent brings has little of it.</summary>
    protected override bool IsUsable(Talent talent) => talent.IsAcquired || !IsKnownByLook(talent);

    /// <summary>
    /// CombineTalents looks for a second talent that passes this when the first one does not.
    /// </summary>
    protected override bool IsOfUse(Talent talent) => !talent.isQuiet && IsUsable(talent);

    protected override void OnManagerInitialize()
    {
        // The base comes first: it fills Talents and takes the saved levels, which raises
        // LevelChanged but not LevelUpOccurred.
        base.OnManagerInitialize();
        SaveManager.LoadEnded += OnLoadEnded;
        // OnTalentLevelUp notes lastTalentChooseLevel before ChooseTalent raises it. A talent
        // chosen for level 5 gets 4, which CombineTalents then finds to be one below the present 5
        // and so holds back.
        Talent.LevelUpOccurred += OnTalentLevelUp;
    }

    /// <summary>
    /// Both events are reached through their types and not through an object, so they would keep
    /// calling a destroyed manager if its handlers stayed.
    /// </summary>
    protected override void OnManagerDestroy()
    {
        SaveManager.LoadEnded -= OnLoadEnded;
        Talent.LevelUpOccurred -= OnTalentLevelUp;
    }

    /// <summary>Those that only change numbers add to one another.</summary>
    private static bool IsKnownByLook(Talent talent) =>
        talent.GetType() != typeof(Talent) && SkinManager.Instance?.PlayerSkin?.Talent?.GetType() == talent.GetType();

    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args) => TakeSavedLevels();
}
