/*
 * Feeds labels with numbers for debugging. UpdateReadouts reads the managers and hands the values
 * to the readouts that OnInitialize has built, so OnInitialize must come first. The might of the
 * squads is counted again only after a squad event has set areSquadsNew, because that walks
 * through all of them. Coins stand in a queue with their times: ResourceAdded lengthens it,
 * CountLatestCoins drops its old end, a starting save turns the times into ages for DebugManager,
 * and a finished load turns them back.
 */
using Shoalkin.Engine.Interface;

/// <summary>How strong the wolf and its enemies are, how long it has played, how cheerful it is and what it earns.</summary>
public sealed class DebugPanel_Legacy : DebugPanelBase
{
    /// <summary>Coins, and when they came. Those that came too long ago go.</summary>
    private readonly Queue<(int Amount, float Time)> coinsAcquiredByTime = [];

    /// <summary>
    /// The readouts are null until OnInitialize gives each its label and its text.
    /// </summary>
    private Readout<float> playerMight = null!;
    private Readout<MightOfSquads> simpleMight = null!;
    private Readout<MightOfSquads> minibossMight = null!;
    private Readout<int> curSquadSizeMax = null!;
    private Readout<int> curReinforceMax = null!;
    private Readout<int> gameTime = null!;
    private Readout<int> levelTime = null!;
    private Readout<int> prevLevelTime = null!;
    private Readout<float> timeScale = null!;
    private Readout<(int Left, int All)> cheerful = null!;
    private Readout<(int Total, int Minutes, int Latest)> coins = null!;

    /// <summary>Squads have come or gone. When the forest fills they do so by the hundred.</summary>
    private bool areSquadsNew = true;

    public required Label PlayerMightText { get; init; }

    public required Label SimpleMightText { get; init; }

    public required Label MinibossMightText { get; init; }

    public required Label CurSquadSizeMaxText { get; init; }

    public required Label CurReinforceMaxText { get; init; }

    public required Label GameTimeText { get; init; }

    public required Label LevelTimeText { get; init; }

    public required Label PrevLevelTimeText { get; init; }

    public required Label TimeScaleText { get; init; }

    public required Label CheerfulText { get; init; }

    public required Label CoinsCountText { get; init; }

    private static DebugManager Manager => DebugManager.Required;

    protected override void OnInitialize()
    {
        playerMight = new(PlayerMightText, static might => $"Player {might}");
        simpleMight = new(SimpleMightText, static might => $"Simple {might}");
        minibossMight = new(MinibossMightText, static might => $"Miniboss {might}");
        curSquadSizeMax = new(CurSquadSizeMaxText, static size => $"Cur Squad Size Max {size}");
        curReinforceMax = new(CurReinforceMaxText, static limit => $"Cur Reinforce Max {limit}");
        gameTime = new(GameTimeText, static seconds => $"Game time {Clock(seconds)}");
        levelTime = new(LevelTimeText, static seconds => $"Level time {Clock(seconds)}");
        prevLevelTime = new(PrevLevelTimeText, static seconds => $"Prev level time {Clock(seconds)}");
        timeScale = new(TimeScaleText, static scale => $"Time scale {scale}");
        cheerful = new(CheerfulText, static minutes => $"Cheerful {minutes.Left}/{minutes.All}");
        coins = new(CoinsCountText, static count => $"Coins: total {count.Total}. {count.Minutes} mins: {count.Latest}");

        EnemySpawner_Legacy.SquadDataSpawned += OnSquadsChanged;
        EnemySpawner_Legacy.SquadDataUnspawned += OnSquadsChanged;
        ResourceManager_Legacy.ResourceAdded += OnResourceAdded;
        SaveManager_Legacy.SaveStarted += OnSaveStarted;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        // Takes the coins of a load that ended before this panel was there; later loads come
        // through OnLoadEnded.
        TakeSavedCoins();
    }

    protected override void UpdateReadouts()
    {
        var player = PlayerManager_Legacy.Required;
        playerMight.Show(MathF.Round(player.Might));
        gameTime.Show((int)SaveManager_Legacy.Required.GameTime);
        levelTime.Show((int)player.curLevelTime);
        prevLevelTime.Show((int)player.prevLevelTime);
        timeScale.Show(Time.Scale);
        // What is left is turned from seconds into whole minutes, so 150 seconds give 2. Without a
        // buff nothing new is shown.
        if (CheerfulBuff.Instance is { } buff) { cheerful.Show(((int)(buff.TimeLeftToFullRestore / 60), (int)buff.cheerfulTimeRec)); }
        // Before the first coin there is no entry, and that counts as zero.
        int total = ResourceManager_Legacy.Required.AcquiredResourcesTotally.GetValueOrDefault(ResourceType.Coin);
        coins.Show((total, (int)Manager.coinsCountTime, CountLatestCoins()));
        if (PlayerSpawner_Legacy.IsPlayerSpawned && EnemySpawner_Legacy.Instance is { } enemies) { ShowEnemies(enemies); }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        EnemySpawner_Legacy.SquadDataSpawned -= OnSquadsChanged;
        EnemySpawner_Legacy.SquadDataUnspawned -= OnSquadsChanged;
        ResourceManager_Legacy.ResourceAdded -= OnResourceAdded;
        SaveManager_Legacy.SaveStarted -= OnSaveStarted;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    /// <summary>
    /// 3725 seconds give 01:02:05.
    /// </summary>
    private static string Clock(int seconds) => TimeSpan.FromSeconds(seconds).ToString(@"hh\:mm\:ss", null);

    private void ShowEnemies(EnemySpawner_Legacy enemies)
    {
        curSquadSizeMax.Show(enemies.LastSquadSizeLimit);
        curReinforceMax.Show(enemies.LastReinforceLimit);
        // The two limits above are shown at each call, but what follows walks through SpawnDatas
        // twice, so it waits until a squad has come or gone. The might ranges are read at that
        // moment too.
        if (!areSquadsNew) { return; }
        areSquadsNew = false;
        // Simple squads are what is left without bosses, minibosses, allies and those spawned for
        // a skirmish.
        simpleMight.Show(MightOfSquads.Of(enemies, enemies.CurSimpleMightRange, static squad => !squad.IsBossSquad && !squad.IsMinibossSquad && !squad.isAlly && !squad.isSpawnedForSkirmish));
        minibossMight.Show(MightOfSquads.Of(enemies, enemies.CurMinibossMightRange, static squad => squad.IsMinibossSquad));
    }

    private int CountLatestCoins()
    {
        // coinsCountTime is in minutes. With 5 minutes and the clock at 1000, coins from before
        // 700 go and those from exactly 700 stay. Looking at the head is enough, because the queue
        // is in the order of time.
        while (coinsAcquiredByTime.TryPeek(out var oldest) && oldest.Time < Time.Now - (Manager.coinsCountTime * 60)) { coinsAcquiredByTime.Dequeue(); }
        int sum = 0;
        foreach (var (amount, _) in coinsAcquiredByTime)
        {
            sum += amount;
        }
        return sum;
    }

    /// <summary>The clock of this run has just begun.</summary>
    private void TakeSavedCoins()
    {
        // Without this, coins gathered before a load would be counted beside the loaded ones.
        coinsAcquiredByTime.Clear();
        foreach (var (amount, age) in Manager.CoinsAcquiredByTime)
        {
            // An age is saved, not a time, since a time means nothing to another run's clock. An
            // age of 40 at clock 3 gives -37, which lies before the start; at clock 13 those coins
            // are 50 seconds old, as they should be.
            coinsAcquiredByTime.Enqueue((amount, Time.Now - age));
        }
    }

    private void OnSquadsChanged(object? sender, EnemySpawner_Legacy.SquadSpawnDataEventArgs args) => areSquadsNew = true;

    private void OnResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args)
    {
        if (args.type == ResourceType.Coin) { coinsAcquiredByTime.Enqueue((args.amount, Time.Now)); }
    }

    private void OnSaveStarted(object? sender, SaveManager_Legacy.SaveStartedArgs args)
    {
        // The sum is not needed here; the call drops the coins that are too old, so that they are
        // not saved.
        CountLatestCoins();
        Manager.CoinsAcquiredByTime.Clear();
        foreach (var (amount, time) in coinsAcquiredByTime)
        {
            // The oldest goes in first, which keeps the order that CountLatestCoins relies on
            // after a load.
            Manager.CoinsAcquiredByTime.Enqueue((amount, Time.Now - time));
        }
    }

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => TakeSavedCoins();

    /// <summary>The might that squads of a kind should have, and the mean of those that there are.</summary>
    private readonly record struct MightOfSquads(float Low, float High, float Average)
    {
        public static MightOfSquads Of(EnemySpawner_Legacy enemies, (float Low, float High) range, Predicate<SquadSpawnData> isMeant)
        {
            float sum = 0;
            int count = 0;
            foreach (var squad in enemies.SpawnDatas)
            {
                if (!isMeant(squad)) { continue; }
                sum += squad.Might;
                count++;
            }
            // Without a fitting squad the mean is 0 instead of a division by zero. Mights of 10
            // and 15 give 12.5, and MathF.Round takes a half to the even neighbour, so 12 is
            // shown.
            return new(MathF.Round(range.Low), MathF.Round(range.High), MathF.Round(count > 0 ? sum / count : 0));
        }

        public override string ToString() => FormattableString.Invariant($"{Low}-{High} ({Average})");
    }
}
