/*
 * Chooses which child group of wolves stands in the menu and gives each wolf its role.
 * Initialization records every child with its wolves, hides it and calls SetupFamily. Members
 * coming or going, a finished load and changes in skin browsing lead back to SetupFamily, which
 * shows either the single browsing wolf or the group that fits. Wolves are unspawned before others
 * take over, because a spawned wolf listens to events of its own.
 */
using System.Linq;

/// <summary>
/// Shows the older generation's family in the menu. Below it stand groups of wolves, one for each size that a family can
/// have. While the player tries on skins, a wolf of its own shows them instead.
/// </summary>
public sealed class MenuFamilySpawner : Singleton<MenuFamilySpawner>
{
    private readonly List<(SceneObject Group, List<MenuWolf> Wolves)> groups = [];

    /// <summary>The family has been laid out anew.</summary>
    public static event EventHandler? Respawned;

    /// <summary>Shows the skins that are tried on. It stands elsewhere.</summary>
    public required MenuWolf BrowsedSkinCharacter { get; init; }

    /// <summary>Empty while no group fits.</summary>
    public List<MenuWolf> CurActiveWolfs { get; private set; } = [];

    private static List<FamilyManager_Legacy.FamilyMemberData> FamilyData => FamilyManager_Legacy.Required.familySaveData;

    protected override void OnSingletonInitialize()
    {
        foreach (var group in Transform.Children)
        {
            var wolves = group.SceneObject.FindAllInChildren<MenuWolf>(inactive: true);
            // The order decides who stands where: the first wolf becomes the player, the others
            // follow FamilyData.
            wolves.Sort(static (one, other) => one.Transform.SiblingIndex.CompareTo(other.Transform.SiblingIndex));
            groups.Add((group.SceneObject, wolves));
            group.SceneObject.SetActive(false);
        }
        SetupFamily();
        FamilyManager_Legacy.FamilyMemberAdded += OnFamilyMemberAdded;
        FamilyManager_Legacy.FamilyMemberRemoved += OnFamilyMemberRemoved;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        SkinManager_Legacy.SkinBrowsingStateChanged += OnBrowsingChanged;
        SkinManager_Legacy.BrowsedCharacterChanged += OnBrowsingChanged;
    }

    protected override void OnSingletonDestroy()
    {
        FamilyManager_Legacy.FamilyMemberAdded -= OnFamilyMemberAdded;
        FamilyManager_Legacy.FamilyMemberRemoved -= OnFamilyMemberRemoved;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
        SkinManager_Legacy.SkinBrowsingStateChanged -= OnBrowsingChanged;
        SkinManager_Legacy.BrowsedCharacterChanged -= OnBrowsingChanged;
    }

    private void SetupFamily()
    {
        bool isBrowsing = SkinManager_Legacy.Required.IsBrowsingSkins;
        BrowsedSkinCharacter.Unspawn();
        BrowsedSkinCharacter.SceneObject.SetActive(isBrowsing);
        if (isBrowsing)
        {
            // Null equals no count, so all groups are hidden and CurActiveWolfs is emptied. That
            // also makes the comparison below fail once browsing ends, and the family is laid out
            // again.
            ShowGroup(null);
            if (SkinManager_Legacy.Required.BrowsedSkin.Owner is FamilyManager_Legacy.FamilyMemberData member) { BrowsedSkinCharacter.SpawnAsFamilyMember(member); }
            else { BrowsedSkinCharacter.SpawnAsPlayer(); }
            return;
        }

        // With members A and B the wolves are player, A, B, and skipping the first leaves A, B:
        // nothing has changed, so nobody is respawned. The count is checked because an empty list
        // would otherwise equal an empty family, and a player alone would never appear.
        if (CurActiveWolfs.Count > 0 && CurActiveWolfs.Skip(1).Select(static wolf => wolf.FamilyMemberData).SequenceEqual(FamilyData)) { return; }
        // The player belongs to it, too.
        ShowGroup(FamilyData.Count + 1);
        for (int i = 0; i < CurActiveWolfs.Count; i++)
        {
            if (i == 0) { CurActiveWolfs[i].SpawnAsPlayer(); }
            else { CurActiveWolfs[i].SpawnAsFamilyMember(FamilyData[i - 1]); }
        }
        Respawned?.Invoke(this, EventArgs.Empty);
    }

    private void ShowGroup(int? size)
    {
        // This must come before the list is replaced, or the old wolves would keep their handlers.
        CurActiveWolfs.ForEach(static wolf => wolf.Unspawn());
        CurActiveWolfs = [];
        foreach (var (group, wolves) in groups)
        {
            // A family of two asks for size 3. If no group has that many wolves, all stay hidden
            // and the list stays empty.
            group.SetActive(wolves.Count == size);
            if (wolves.Count == size) { CurActiveWolfs = wolves; }
        }
    }

    private void OnFamilyMemberAdded(object? sender, FamilyManager_Legacy.FamilyMemberAddedEventArgs args) => SetupFamily();

    private void OnFamilyMemberRemoved(object? sender, FamilyManager_Legacy.FamilyMemberRemovedEventArgs args) => SetupFamily();

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => SetupFamily();

    private void OnBrowsingChanged(object? sender, EventArgs args) => SetupFamily();
}
