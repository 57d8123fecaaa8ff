/*
 * Leads from a closed chest to its loot and on to an offer of more, with one of three stage panels
 * shown at a time. OnOpen shows the closed chest; both ways of opening it give OnLootEnded to the
 * player's chest controller. A reward goes to ShowLoot, which fills the card for a talent or a
 * thing and then raises ShowedLoot. ClaimLoot moves on to the offer or leaves through Back, which
 * ends the looting and opens the game window. ShowVictoryTalent enters at the loot stage without a
 * chest.
 */
using System.Linq;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>Opens the chest that the older generation's player has reached, and shows what was in it.</summary>
public sealed class ChestWindow : WindowSingleton<ChestWindow>
{
    /// <summary>
    /// Raised when the card is filled, for chest finds and victory talents alike. It is static, so
    /// listeners have to unsubscribe themselves.
    /// </summary>
    public static event EventHandler? ShowedLoot;

    /// <summary>Greys the button out while the player has no key.</summary>
    public required CanvasGroup OpenWithKeyButtonCG { get; init; }

    /// <summary>Opens the chest for an advertisement.</summary>
    public required Tovik.UI.Button OpenWithMagicButton { get; init; }

    /// <summary>Says why there is no way to open the chest with a key.</summary>
    public SceneObject? NoKeyNote { get; init; }

    /// <summary>Says why there is no advertisement that opens it.</summary>
    public SceneObject? NoMagicNote { get; init; }

    public required EntityViewActionPanel LootViewActionPanel { get; init; }

    // What the card is decorated with.
    public required SceneObject ChestRewardPanel { get; init; }

    public required SceneObject VictoryRewardPanel { get; init; }

    /// <summary>The closed chest.</summary>
    public required SceneObject ChestPanel { get; init; }

    public required SceneObject LootPanel { get; init; }

    /// <summary>Offers what more there is.</summary>
    public required SceneObject MoreRewardPanel { get; init; }

    /// <summary>Belongs to the closed chest.</summary>
    public required SceneObject BackButtonGO { get; init; }

    /// <summary>
    /// Needs a spawned player. ClaimLoot and Back check for one first, because they can also follow
    /// a victory or a player's end.
    /// </summary>
    private static PlayerChestController PlayerChestController => PlayerSpawner_Legacy.Player!.ChestController;

    public void OpenChestWithKey() => PlayerChestController.OpenChest(withKey: true, OnLootEnded);

    public void OpenChestWithMagic() => PlayerChestController.OpenChest(withKey: false, OnLootEnded);

    public void LootAgain()
    {
        if (PlayerChestController.CanLootAgain) { PlayerChestController.LootAgain(OnLootEnded); }
    }

    public void ClaimLoot()
    {
        if (PlayerSpawner_Legacy.IsPlayerSpawned && PlayerChestController.CanLootAgain) { ShowStage(MoreRewardPanel); }
        else { Back(); }
    }

    public void Back()
    {
        // Without a player there is no looting to end, but the way back to the game window stays
        // open.
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { PlayerChestController.EndLooting(); }
        GameWindow_Legacy.Required.Open();
    }

    /// <summary>What a victory over a boss teaches is shown like a find.</summary>
    public void ShowVictoryTalent(Talent_Legacy talent)
    {
        // Has to come before ShowLoot: OnOpen shows the closed chest and would otherwise cover the
        // talent.
        Open();
        bool isLast = talent == TalentManager_Legacy.Required.EndGameTalent;
        VictoryRewardPanel.FindInChildren<LocalisedLabel>(inactive: true)?.Term = isLast ? "ChestWindow/Victory" : "ChestWindow/Lesson";
        ShowLoot(new ChestManager.Reward(Quality.Hero, ChestRewardType.TalentHero, 1, talent), isVictoryReward: true);
    }

    protected override void OnWindowInitialize() { }

    protected override void OnWindowDestroy() { }

    /// <summary>
    /// Key and advertisement are looked up once for each opening; a change while the window is open
    /// does not alter the buttons here.
    /// </summary>
    protected override void OnOpen()
    {
        OpenWithKeyButtonCG.Enabled = !ResourceManager_Legacy.Required.ChechHasResources(ResourceType.Key, 1);
        NoKeyNote?.SetActive(OpenWithKeyButtonCG.Enabled);
        bool isMagicReady = AdsController.Required.AdLoadStates[AdsController.AdPlacement.rewarded];
        OpenWithMagicButton.SetInteractable(isMagicReady);
        NoMagicNote?.SetActive(!isMagicReady);
        ShowStage(ChestPanel);
    }

    /// <summary>
    /// Escape leaves from any stage and so passes over the offer that ClaimLoot would make.
    /// </summary>
    protected override void OnUpdate()
    {
        // The key that opens a chest leads away from one that stays closed.
        if (Keys.WentDownUnused(KeyCode.Escape) || (BackButtonGO.IsActive && Keys.WentDownUnused(KeyCode.Enter))) { Back(); }
    }

    /// <summary>
    /// Exactly one of the three panels is active afterwards, provided the stage is one of them.
    /// </summary>
    private void ShowStage(SceneObject stage)
    {
        foreach (var panel in (ReadOnlySpan<SceneObject>)[ChestPanel, LootPanel, MoreRewardPanel])
        {
            panel.SetActive(panel == stage);
        }
        BackButtonGO.SetActive(stage == ChestPanel);
    }

    private void OnLootEnded(ChestManager.Reward? reward, bool isRepeatOffered)
    {
        // Without a reward the stage stays as it was, and the player can try again or go back.
        if (reward is not null) { ShowLoot(reward, isVictoryReward: false); }
    }

    private void ShowLoot(ChestManager.Reward reward, bool isVictoryReward)
    {
        ShowStage(LootPanel);
        VictoryRewardPanel.SetActive(isVictoryReward);
        ChestRewardPanel.SetActive(!isVictoryReward);
        // A talent decides the form of the card, whatever the reward's type says.
        if (reward.talent is { } talent) { ShowTalent(talent); }
        else { ShowThing(reward); }
        ShowedLoot?.Invoke(this, EventArgs.Empty);
    }

    private void ShowTalent(Talent_Legacy talent) => LootViewActionPanel.Setup(
        talent.Quality,
        Texts.Translate(talent.NameTerm) ?? talent.Name,
        talent.Describe(LootViewActionPanel.DescriptionLocParams),
        $"{Texts.Translate($"ChestWindow/TalentQuality{talent.Quality}")} ({talent.LevelText})",
        talent.icon,
        isTalent: true);

    private void ShowThing(ChestManager.Reward reward)
    {
        var (quality, type, amount, _) = reward;
        string name = Texts.Translate($"ChestWindow/Reward_{type}_1Name") ?? $"{type}";
        var parameters = LootViewActionPanel.DescriptionLocParams;
        // The same parameters serve talent descriptions, so what an earlier card left in them is
        // removed first.
        parameters.Clear();
        if (type == ChestRewardType.Scroll) { parameters.Set("spells", NameLatestSpells()); }
        LootViewActionPanel.Setup(
            quality,
            amount > 1 ? $"{name} (x {amount})" : name,
            parameters.Apply(Texts.Translate($"ChestWindow/Reward_{type}_{(int)quality + 3}{quality}Description") ?? ""),
            Texts.Translate($"ChestWindow/RewardQuality{quality}") ?? "",
            ChestManager.Required.rewardTypeIcons.Find(entry => entry.type == type && entry.quality == quality).icon,
            isTalent: false);
    }

    private static string NameLatestSpells() =>
        string.Join(", ", PlayerSpawner_Legacy.Player!.SpellController.LatestSpells.Select(static spell => Texts.Translate($"Effects/{spell.Id}_1Name")));
}
