/*
 * Dresses, scales and poses one menu wolf as the player or as a family member. Spawn stores whom
 * it stands for, subscribes to the events that can change its looks and calls Show, which picks
 * the adult or cub body, puts on the skin, sets the scale and ends with PlayAnimation. Most events
 * simply run Show again, while the start and end of skin browsing change only the pose. Unspawn
 * undoes the subscriptions and runs before each new Spawn and on destruction.
 */
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

/// <summary>One of the older generation in the menu: the player or a member of its family. It sleeps when there is no cheerfulness left.</summary>
public sealed class MenuWolf : Component
{
    private static readonly int idleType = Animator.Hash("IdleType");

    public IdleAnimation adultAwakeAnimation = IdleAnimation.Stand;
    public IdleAnimation adultSleepAnimation = IdleAnimation.Sleep;
    public CubIdleAnimation cubAwakeAnimation = CubIdleAnimation.Stand;
    public CubIdleAnimation cubSleepAnimation = CubIdleAnimation.Sleep;

    /// <summary>How large grown members of the family are beside the player.</summary>
    public float adultScale = 1;

    public float cubScale = 1;

    /// <summary>Beside the player, however much a cub has grown: its head alone would fill the picture.</summary>
    public float largestCub = float.PositiveInfinity;

    /// <summary>
    /// Taken once in OnCreate as the base of every later scale.
    /// </summary>
    private Vector3 playerScale;
    private Wardrobe? wardrobe;
    private bool isSkinBrowsing;
    /// <summary>
    /// Set when the component is enabled and cleared by the next update, so the pose is repeated
    /// there just once.
    /// </summary>
    private bool isWaking;

    /// <summary>
    /// The numbers go to the animator as the IdleType value, so renumbering them changes the pose
    /// that is played.
    /// </summary>
    public enum IdleAnimation
    {
        Stand = 0,
        LieBelly = 1,
        LieSide = 2,
        Sit = 3,
        Sleep = 4,
        SleepClew = 5,
    }

    /// <summary>
    /// Numbered apart from the adults: Sleep is 2 here but 4 there, so the two cannot be exchanged.
    /// </summary>
    public enum CubIdleAnimation
    {
        Stand = 0,
        Sit = 1,
        Sleep = 2,
    }

    public required SceneObject WolfAdultGO { get; init; }

    public required SceneObject WolfCubGO { get; init; }

    /// <summary>None for the player.</summary>
    public FamilyManager_Legacy.FamilyMemberData? FamilyMemberData { get; private set; }

    public bool IsSpawned { get; private set; }

    public Skin_Legacy? DisplayedSkin
    {
        get
        {
            // A skin being tried on counts only for the wolf whose wearer owns it. Otherwise a
            // member shows its SeenSkin and the player its CurSkin.
            ISkinOwner_Legacy wearer = FamilyMemberData is null ? PlayerManager_Legacy.Required : FamilyMemberData;
            var (owner, skin) = SkinManager_Legacy.Required.BrowsedSkin;
            return owner == wearer ? skin : FamilyMemberData is { } member ? member.SeenSkin : wearer.CurSkin;
        }
    }

    private bool IsAdult => FamilyMemberData is null or { IsAdult: true };

    /// <summary>
    /// A buff that is turned off still counts as cheerful while it is full. Only one that is off
    /// and not full, below the highest level, sends the wolf to sleep.
    /// </summary>
    private static bool IsCheerful =>
        CheerfulBuff.Instance is not { } buff || buff.IsTurnedOn || buff.CurCheerful == buff.MaxCheerful || PlayerManager_Legacy.Required.IsMaxLevel;

    public void SpawnAsPlayer() => Spawn(null);

    public void SpawnAsFamilyMember(FamilyManager_Legacy.FamilyMemberData familyMember) => Spawn(familyMember);

    public void Unspawn()
    {
        // Cleared even if the wolf is not spawned. The check after it lets Unspawn be called
        // repeatedly.
        FamilyMemberData = null;
        if (!IsSpawned) { return; }
        IsSpawned = false;
        SkinManager_Legacy.BrowsedSkinChanged -= OnChanged;
        SkinManager_Legacy.BrowsedCharacterChanged -= OnChanged;
        SkinManager_Legacy.SkinChanged -= OnSkinChanged;
        FamilyManager_Legacy.ExperienceReceived -= OnExperienceReceived;
        FamilyManager_Legacy.StageChanged -= OnStageChanged;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
        PlayerBuff.StateChanged -= OnChanged;
        PlayerManager_Legacy.LevelChanged -= OnChanged;
        Input.StartedSkinBrowsing -= OnStartedSkinBrowsing;
        Input.EndedSkinBrowsing -= OnEndedSkinBrowsing;
    }

    protected override void OnCreate() => playerScale = Transform.LocalScale;

    /// <summary>While the menu is hidden nobody can be dressed.</summary>
    protected override void OnEnable()
    {
        isWaking = true;
        if (IsSpawned) { Show(); }
    }

    /// <summary>Animators begin anew when the menu opens, and only after this: what they were told before is lost.</summary>
    protected override void OnUpdate()
    {
        if (isWaking && IsSpawned) { PlayAnimation(); }
        isWaking = false;
    }

    protected override void OnDestroy() => Unspawn();

    private void Spawn(FamilyManager_Legacy.FamilyMemberData? familyMember)
    {
        // Comes first, since it clears FamilyMemberData, and handlers left from an earlier spawn
        // would otherwise be attached twice.
        Unspawn();
        (FamilyMemberData, IsSpawned) = (familyMember, true);
        SkinManager_Legacy.BrowsedSkinChanged += OnChanged;
        SkinManager_Legacy.BrowsedCharacterChanged += OnChanged;
        SkinManager_Legacy.SkinChanged += OnSkinChanged;
        FamilyManager_Legacy.ExperienceReceived += OnExperienceReceived;
        FamilyManager_Legacy.StageChanged += OnStageChanged;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        PlayerBuff.StateChanged += OnChanged;
        PlayerManager_Legacy.LevelChanged += OnChanged;
        Input.StartedSkinBrowsing += OnStartedSkinBrowsing;
        Input.EndedSkinBrowsing += OnEndedSkinBrowsing;
        Show();
    }

    private void Show()
    {
        WolfAdultGO.SetActive(IsAdult);
        WolfCubGO.SetActive(!IsAdult);
        var skin = DisplayedSkin;
        // Cubs look like cubs, whatever they will wear one day.
        if (IsAdult && WolfAdultGO.FindInChildren<SkinnedMeshRenderer>() is { } body)
        {
            // Made when an adult body is first shown and kept for later spawns of this wolf.
            wardrobe ??= new Wardrobe(body);
            wardrobe.Wear(skin);
        }
        // Only cubs are capped: with ScaleMult 1.5, cubScale 2 and largestCub 2.5, the product 3
        // becomes 2.5. The default of infinity caps nothing.
        float memberScale = FamilyMemberData is not { } member ? 1
            : IsAdult ? member.ScaleMult * adultScale : MathF.Min(member.ScaleMult * cubScale, largestCub);
        // Starts from playerScale, not from the present scale, or each Show would multiply the
        // last result again.
        Transform.LocalScale = playerScale * memberScale * (skin?.scaleMult ?? 1);
        PlayAnimation();
    }

    private void PlayAnimation()
    {
        // Trying on skins keeps the wolf awake, even without cheerfulness.
        bool isAwake = isSkinBrowsing || IsCheerful;
        float pose = IsAdult
            ? (float)(isAwake ? adultAwakeAnimation : adultSleepAnimation)
            : (float)(isAwake ? cubAwakeAnimation : cubSleepAnimation);
        if ((IsAdult ? WolfAdultGO : WolfCubGO).FindInChildren<Animator>() is not { } animator) { return; }
        // The menu stops the game's time.
        animator.IsUnscaled = true;
        animator.SetFloat(idleType, pose);
        // They should not breathe all at once.
        animator.Advance(Dice.Float(1, 10));
    }

    private void OnChanged(object? sender, EventArgs args) => Show();

    private void OnSkinChanged(object? sender, SkinManager_Legacy.SkinChangedEventArgs args) => Show();

    private void OnExperienceReceived(FamilyManager_Legacy.FamilyMemberData member, float experience, float percent)
    {
        // The event may concern another member. For the player FamilyMemberData is null, so no
        // member matches.
        if (member == FamilyMemberData) { Show(); }
    }

    private void OnStageChanged(FamilyManager_Legacy.FamilyMemberData member) => Show();

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => Show();

    private void OnStartedSkinBrowsing(object? sender, EventArgs args)
    {
        // Skin and scale do not depend on this flag, so only the pose is played again.
        isSkinBrowsing = true;
        PlayAnimation();
    }

    private void OnEndedSkinBrowsing(object? sender, EventArgs args)
    {
        isSkinBrowsing = false;
        PlayAnimation();
    }
}
