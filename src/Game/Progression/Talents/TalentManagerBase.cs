using System.Linq;

/// <summary>
/// All talents of one generation, and which its player may choose at a new level. They stand below one object for each
/// quality.
/// </summary>
public abstract class TalentManagerBase<TManager, TTalent> : ManagerSingleton<TManager>, ITalentTeacher
    where TManager : TalentManagerBase<TManager, TTalent>
    where TTalent : TalentBase
{
    /// <summary>Seconds between a new level and the offer of talents.</summary>
    public float levelWindowDelay = 2;

    /// <summary>Every so many levels a rare talent is offered.</summary>
    public int rareFrequency = 3;

    /// <summary>Every so many levels a heroic talent is offered.</summary>
    public int heroFrequency = 6;

    /// <summary>Levels whose offer is fixed.</summary>
    public List<OverrideTalentCombination> overrideTalents = [];

    /// <summary>What is seen on the player when it learns a talent.</summary>
    public List<TalentBookVfxTemplate> talentBookVfxTemplates = [];

    /// <summary>Seconds between two of them, for talents that are learned together.</summary>
    public float talentBookVfxDelay = 1.5f;

    public ModChar attackSpeedByHealth = new(0);

    /// <summary>By the talents' names, those of skins too.</summary>
    [Save] public Dictionary<string, int> talentToLevel = [];

    [Save] public DateTime foresterLastUseTime;

    /// <summary>The highest level for which a talent was chosen.</summary>
    [Save] public int lastTalentChooseLevel = 1;

    [Save] public Dictionary<string, int> _talentNameToLastLevelUpLevel = [];

    private static readonly Quality[] qualities = Enum.GetValues<Quality>();

    private readonly List<(TTalent Talent, float Weight)> candidates = [];

    /// <summary>What the player could have learned last, and did not.</summary>
    private TTalent? passedOver;

    /// <summary>Whoever chooses several talents in a row sees one effect.</summary>
    private bool isTalentVfxPlayed;

    /// <summary>How often an offered talent of each quality was passed over.</summary>
    [Save] public Dictionary<Quality, int> QualityToSkippedCount { get; set; } = [];

    public List<TTalent> Talents { get; private set; } = [];

    public Dictionary<TTalent, Quality> TalentToQuality { get; } = [];

    /// <summary>What <see cref="lastTalentChooseLevel"/> was when a talent got its latest level.</summary>
    public Dictionary<TTalent, int> TalentToLastLevelUpLevel { get; } = [];

    /// <summary>The player has reached levels for which no talent was chosen yet.</summary>
    public bool NeedToChooseTalent => lastTalentChooseLevel < PlayerLevel;

    public bool AreAllTalentsLearned
    {
        get
        {
            foreach (var talent in Talents)
            {
                if (talent.CurLevel < talent.MaxLevel && IsOffered(talent)) { return false; }
            }
            return true;
        }
    }

    public float CurMightFromTalents
    {
        get
        {
            float might = 0;
            foreach (var talent in Talents)
            {
                might += talent.CurMight;
            }
            return might;
        }
    }

    /// <inheritdoc/>
    public abstract bool IsPlaying { get; }

    /// <inheritdoc/>
    public abstract bool IsInDanger { get; }

    int ITalentTeacher.OfferedLevel => lastTalentChooseLevel + 1;

    float ITalentTeacher.OfferDelay => levelWindowDelay;

    protected abstract int PlayerLevel { get; }

    protected abstract int EndLevel { get; }

    protected abstract VFXTarget? PlayerVfxTarget { get; }

    /// <summary>What the player may choose from at a level. Both may be the same talent, and either may be missing.</summary>
    public (TTalent? Talent1, TTalent? Talent2) CombineTalents(int playerLevel)
    {
        foreach (var combination in overrideTalents)
        {
            if (combination.level != playerLevel) { continue; }
            var second = FindTalent(combination.talent2);
            var first = ReplaceKnown(FindTalent(combination.talent1), second);
            second = ReplaceKnown(second, first);
            if ((first ?? second) is not null) { return (first, second); }
        }
        // Whoever waits for an offer asks every frame.
        if (AreAllTalentsLearned) { return default; }

        var quality = (playerLevel - 1) % heroFrequency == 0 ? Quality.Hero
            : (playerLevel - 1) % rareFrequency == 0 ? Quality.Rare
            : Quality.Simple;
        // What was in the last offer waits while there are others.
        TTalent[] latest = [.. Talents.Where(talent => talent == passedOver || WasLearnedLast(talent))];
        var offer = Combine(playerLevel);
        // Rather a talent that comes early than none.
        return offer is (null, null) ? Combine(EndLevel) : offer;

        bool WasLearnedLast(TTalent talent) => talent.CurLevel > 0 && TalentToLastLevelUpLevel[talent] == lastTalentChooseLevel - 1;

        // Chance may have offered it so often before that nothing is new about it, or the player can do it anyway.
        TTalent? ReplaceKnown(TTalent? talent, TTalent? other) =>
            talent is null || (talent.CurLevel < talent.priorityCount && IsUsable(talent)) ? talent : GetTalentForLevelUp(talent.Quality, playerLevel, [other]);

        (TTalent?, TTalent?) Combine(int level)
        {
            var first = Find([], IsUsable) ?? Find([]);
            if (first is null) { return default; }
            // One of the two is to help at once, if there is one that does.
            var second = (IsOfUse(first) ? null : FindOther(IsUsable(first) ? IsOfUse : IsUsable)) ?? FindOther(IsUsable) ?? FindOther(null);
            return (first, second ?? Find([first]));

            TTalent? FindOther(Predicate<TTalent>? isWanted) => Find([first], isWanted) is { } other && other != first ? other : null;

            TTalent? Find(TTalent?[] used, Predicate<TTalent>? isWanted = null) =>
                GetTalentForLevelUp(quality, level, [.. used, .. latest], isWanted) is { } fresh && !used.Contains(fresh) && !latest.Contains(fresh)
                    ? fresh
                    : GetTalentForLevelUp(quality, level, used, isWanted);
        }
    }

    /// <summary>Draws a talent. Better ones come before extra levels, and lesser ones come last.</summary>
    /// <param name="preferredQuality">Where the search begins.</param>
    /// <param name="playerLevel">Talents for higher levels stay out.</param>
    /// <param name="usedTalents">What is in the offer already; each counts as if it had been learned.</param>
    /// <param name="isWanted">All others stay out.</param>
    public TTalent? GetTalentForLevelUp(Quality preferredQuality, int playerLevel, TTalent?[] usedTalents, Predicate<TTalent>? isWanted = null)
    {
        Quality[] preferred = [preferredQuality];
        Quality[] better = [.. qualities.Where(quality => quality > preferredQuality)];
        Quality[] lesser = [.. qualities.Where(quality => quality < preferredQuality).Reverse()];
        return Draw(preferred, allowExtraLevels: false)
            ?? Draw(better, allowExtraLevels: false)
            ?? Draw(preferred, allowExtraLevels: true)
            ?? Draw(better, allowExtraLevels: true)
            ?? Draw(lesser, allowExtraLevels: false)
            ?? Draw(lesser, allowExtraLevels: true);

        TTalent? Draw(Quality[] qualities, bool allowExtraLevels) =>
            DrawFrom(qualities, allowExtraLevels, allowUsed: false) ?? DrawFrom(qualities, allowExtraLevels, allowUsed: true);

        TTalent? DrawFrom(Quality[] qualities, bool allowExtraLevels, bool allowUsed)
        {
            foreach (var quality in qualities)
            {
                FilterTalents(quality, playerLevel, candidates, allowExtraLevels, allowUsed, usedTalents, isWanted);
                // The others wait until the player has what they act on, or until none of these are left.
                if (candidates.Exists(candidate => candidate.Weight > 0 && IsUsable(candidate.Talent))) { candidates.RemoveAll(candidate => !IsUsable(candidate.Talent)); }
                if (candidates.Count > 0) { return candidates.Random(static candidate => candidate.Weight).Talent; }
            }
            return null;
        }
    }

    /// <summary>Fills the list with the talents of a quality that may be offered, and how likely each is.</summary>
    public void FilterTalents(
        Quality quality,
        int playerLevel,
        List<(TTalent Talent, float Weight)> talentWeights,
        bool allowExtraLevels,
        bool allowAlreadyUsedTalents,
        TTalent?[] usedTalents,
        Predicate<TTalent>? isWanted = null)
    {
        talentWeights.Clear();
        var allowed = Talents.FindAll(talent =>
            talent.Quality == quality
            && IsOffered(talent)
            && (isWanted is null || isWanted(talent))
            && (allowAlreadyUsedTalents || !usedTalents.Contains(talent)));
        // A talent that only now comes up does not push the better ones aside.
        bool arePriorityLevelsLeft = allowed.Exists(talent => talent.playerMinLevel < playerLevel && LevelOf(talent) < talent.priorityCount);
        if (!arePriorityLevelsLeft && !allowExtraLevels) { return; }

        foreach (var talent in allowed)
        {
            if (talent.playerMinLevel > playerLevel || LevelOf(talent) >= talent.MaxLevel) { continue; }
            float progress = arePriorityLevelsLeft
                ? Progress(LevelOf(talent), talent.priorityCount)
                : Progress(LevelOf(talent) - talent.priorityCount, talent.extraCount);
            talentWeights.Add((talent, 1 - progress));
        }

        int LevelOf(TTalent talent) => talent.CurLevel + usedTalents.Count(used => used == talent);

        static float Progress(int levels, int count) => levels < 0 ? 0 : levels >= count ? 1 : (float)levels / count;
    }

    /// <summary>The player takes one talent of an offer.</summary>
    public void ChooseTalent(TTalent chosenTalent, TTalent? otherTalent)
    {
        chosenTalent.LevelUp(TalentBase.LevelUpCause.PlayerLevelUp);
        lastTalentChooseLevel++;
        passedOver = otherTalent;
        if (otherTalent.Exists()) { ChangeSkippedCount(otherTalent.Quality, 1); }
        PlayBookVfx(chosenTalent);
    }

    /// <summary>The player takes both talents of an offer and watches an advertisement for it.</summary>
    /// <param name="talent1">One of them.</param>
    /// <param name="talent2">The other.</param>
    /// <param name="chooseEndCallback">Told whether the player got them.</param>
    public void ChooseBothTalents(TTalent talent1, TTalent talent2, Action<bool> chooseEndCallback) =>
        AdsController.Required.ShowAd(isRewarded: true, isWatched =>
        {
            if (isWatched)
            {
                talent1.LevelUp(TalentBase.LevelUpCause.PlayerLevelUp);
                talent2.LevelUp(TalentBase.LevelUpCause.PlayerLevelUp);
                lastTalentChooseLevel++;
                passedOver = null;
                PlayBookVfx(talent1, talent2);
            }
            chooseEndCallback(isWatched);
        });

    (TalentBase? Talent1, TalentBase? Talent2) ITalentTeacher.FindOffer() => CombineTalents(lastTalentChooseLevel + 1);

    void ITalentTeacher.Choose(TalentBase chosenTalent, TalentBase? otherTalent) => ChooseTalent((TTalent)chosenTalent, (TTalent?)otherTalent);

    void ITalentTeacher.ChooseBoth(TalentBase talent1, TalentBase talent2, Action<bool> chooseEndCallback) =>
        ChooseBothTalents((TTalent)talent1, (TTalent)talent2, chooseEndCallback);

    /// <summary>Teaches the player a talent of the quality, or of another one if need be. There is none when all are learned.</summary>
    public TTalent? GetTalentFromChest(Quality quality)
    {
        var talent = GetTalentForLevelUp(quality, PlayerLevel, []) ?? GetTalentForLevelUp(quality, EndLevel, []);
        if (talent is null) { return null; }
        talent.LevelUp(TalentBase.LevelUpCause.ChestLoot);
        ChangeSkippedCount(quality, -1);
        PlayBookVfx(talent);
        return talent;
    }

    /// <summary>Teaches the player a certain talent, or another as good when there is nothing left to learn of it.</summary>
    public void Learn(string name)
    {
        if (FindTalent(name) is not { } talent) { return; }
        if (talent.CurLevel == talent.MaxLevel)
        {
            GetTalentFromChest(talent.Quality);
            return;
        }
        talent.LevelUp(TalentBase.LevelUpCause.ChestLoot);
        PlayBookVfx(talent);
    }

    /// <summary>A cheat: all talents get their first levels.</summary>
    public void GetPriorityLevels()
    {
        foreach (var talent in Talents)
        {
            while (talent.CurLevel < talent.priorityCount)
            {
                talent.LevelUp(TalentBase.LevelUpCause.Other);
            }
        }
    }

    protected override void OnManagerInitialize()
    {
        Talents = SceneObject.FindAllInChildren<TTalent>();
        foreach (var talent in Talents)
        {
            TalentToQuality[talent] = Enum.Parse<Quality>(talent.Transform.Parent!.SceneObject.Name);
            TalentToLastLevelUpLevel[talent] = 0;
        }
        TakeSavedLevels();
    }

    protected override void OnUpdate()
    {
        if (isTalentVfxPlayed && Time.Scale > 0 && IsPlaying) { isTalentVfxPlayed = false; }
    }

    /// <summary>Some talents come by other ways than an offer.</summary>
    protected virtual bool IsOffered(TTalent talent) => true;

    /// <summary>The player has what the talent acts on, and cannot do the same without it.</summary>
    protected virtual bool IsUsable(TTalent talent) => true;

    /// <summary>It helps the player as it is now, and is felt.</summary>
    protected virtual bool IsOfUse(TTalent talent) => true;

    protected void TakeSavedLevels()
    {
        foreach (var talent in Talents)
        {
            if (_talentNameToLastLevelUpLevel.TryGetValue(talent.Name, out int level)) { TalentToLastLevelUpLevel[talent] = level; }
            talent.Load();
        }
    }

    protected void OnTalentLevelUp(object? sender, TalentBase.LevelUpEventArgs args)
    {
        var talent = (TTalent)sender!;
        TalentToLastLevelUpLevel[talent] = _talentNameToLastLevelUpLevel[talent.Name] = lastTalentChooseLevel;
    }

    protected TTalent? FindTalent(string name) => Talents.Find(talent => talent.Name == name);

    private void PlayBookVfx(params TTalent[] talents)
    {
        if (isTalentVfxPlayed || PlayerVfxTarget is not { } target) { return; }
        var templates = talents.Select(talent => talentBookVfxTemplates.Find(book => book.quality == talent.Quality).vfxTemplate);
        target.ApplyMany(target, talentBookVfxDelay, [.. templates]);
        isTalentVfxPlayed = true;
    }

    private void ChangeSkippedCount(Quality quality, int change) =>
        QualityToSkippedCount[quality] = Math.Max(QualityToSkippedCount.GetValueOrDefault(quality) + change, 0);

    /// <param name="level">The player's level.</param>
    /// <param name="talent1">The first talent's name; none if it is empty.</param>
    /// <param name="talent2">The second talent's name; none if it is empty.</param>
    public sealed record OverrideTalentCombination(int level, string talent1, string talent2 = "");
}

public readonly record struct TalentBookVfxTemplate(Quality quality, Template vfxTemplate);
