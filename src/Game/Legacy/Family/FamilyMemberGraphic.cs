/*
 * Gives the shared agent graphics the parts and settings of one family member, and shows the body
 * that fits its age. The first initialization subscribes to changes of stage and skin and calls
 * SelectModel, which switches between cub and adult and then dresses the adult through UpdateSkin.
 * Later a change of stage runs all of this again, a change of skin only the dressing. What is
 * shown is read from SaveData each time, so repeating it is no problem.
 */
using Shoalkin.Engine.Graphics;

/// <summary>The visible body of a member of the family.</summary>
public sealed class FamilyMemberGraphic : NavAgentGraphic
{
    public float groundingLerp = 4;
    public bool align = true;
    public bool alignOnlyPitch = true;
    public float alignLerp = 8;
    public float maxAlignAngle = 10;

    /// <summary>
    /// Stays null as long as the member is a cub.
    /// </summary>
    private Wardrobe? wardrobe;

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    public override bool IsVisible => true;

    public override SkinnedMeshRenderer MeshRenderer => FamilyMember.MeshRenderer;

    public override bool Align => align;

    public override float AlignLerp => alignLerp;

    public override float MaxAlignAngle => maxAlignAngle;

    public override bool AlignOnlyPitch => alignOnlyPitch;

    public override float RotationSpeed => FamilyManager_Legacy.Required.GraphicRotationSpeed;

    public override LayerMask ColliderLayerMask => PlayerManager_Legacy.Required.ColliderLayerMask;

    public override bool IsHarmless => true;

    /// <summary>
    /// Must keep its initializer: with an arrow each read would create a new, expired timer.
    /// </summary>
    public override Timer UpdateGroundDataTimer { get; } = new(0.2f, Timer.StartState.Expired);

    public override float GroundingLerp => groundingLerp;

    public override WaterFinder WaterFinder => FamilyMember.WaterFinder;

    public override SceneObject GraphicGO => FamilyMember.GraphicGO;

    public override NavAgent NavMeshAgent => FamilyMember.NavMeshAgent;

    public override DamageTaker_Legacy.LifeState CurLifeState => FamilyMember.DamageTaker.CurLifeState;

    public override bool IsTraversingNavLink => FamilyMember.StateController.IsTraversingNavLink;

    protected override void OnGraphicInitialize(bool isFirstInitialization)
    {
        // A repeated initialization must not subscribe again, or each change would be handled
        // twice.
        if (!isFirstInitialization) { return; }
        FamilyManager_Legacy.StageChanged += OnStageChanged;
        SkinManager_Legacy.SkinChanged += OnSkinChanged;
        SelectModel();
    }

    protected override void OnGraphicDestroy()
    {
        FamilyManager_Legacy.StageChanged -= OnStageChanged;
        SkinManager_Legacy.SkinChanged -= OnSkinChanged;
    }

    /// <summary>The body of its age.</summary>
    private void SelectModel()
    {
        bool isAdult = FamilyMember.SaveData.IsAdult;
        FamilyMember.WolfAdultGO.SetActive(isAdult);
        FamilyMember.WolfCubGO.SetActive(!isAdult);
        UpdateSkin();
    }

    /// <summary>Only grown-ups wear one.</summary>
    private void UpdateSkin()
    {
        if (!FamilyMember.SaveData.IsAdult) { return; }
        // Made on first use and kept, so it goes on working with the renderer that MeshRenderer
        // returned at that moment.
        wardrobe ??= new Wardrobe(MeshRenderer);
        wardrobe.Wear(FamilyMember.SaveData.SeenSkin);
    }

    /// <summary>
    /// The data is not compared: a change in another member just selects the same body again.
    /// </summary>
    private void OnStageChanged(FamilyManager_Legacy.FamilyMemberData data) => SelectModel();

    private void OnSkinChanged(object? sender, SkinManager_Legacy.SkinChangedEventArgs args) => UpdateSkin();
}
