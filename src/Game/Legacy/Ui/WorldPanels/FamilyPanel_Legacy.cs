using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik.UI;

/// <summary>The panel over a member of the older generation's family: who it is, how it is in a fight, and what a child asks for.</summary>
public sealed class FamilyPanel_Legacy : ExternalPanel_Legacy
{
    /// <summary>Seconds for which the player has to stand still until names would only hide who lies there.</summary>
    private const float rest = 2.5f;

    /// <summary>Seconds for which a wish is new: until then its words stay.</summary>
    private const float newWish = 10;

    /// <summary>The part of its height that somebody loses by lying down, and how quickly.</summary>
    private const float lyingLoss = 0.45f, lyingRate = 3;

    private readonly List<ActorHealthPanel_Legacy> healthPanels = [];
    private FamilyMember? familyMember;
    private bool hasName;
    private Label? name;
    private float stillFor;
    private float wishedFor;

    /// <summary>0 above whoever stands, 1 above whoever lies.</summary>
    private float lying;

    public required Image FamilyMemberIcon { get; init; }

    public required DemandPanel_Legacy DemandInfo { get; init; }

    public required Bar HealthBar { get; init; }

    /// <summary>Seen in a fight and at low health.</summary>
    public required SceneObject NpcShortPanel { get; init; }

    /// <summary>Seen while there is no fight.</summary>
    public required LocalisedLabel NameText { get; init; }

    protected override Rect Extent
    {
        get
        {
            var panel = DemandInfo.Join(base.Extent);
            if (!NameText.SceneObject.IsActiveSelf) { return panel; }
            name ??= NameText.SceneObject.Get<Label>();
            var (middle, half) = (name.Rectangle.AnchoredPosition, name.Layout.Size / 2);
            return panel.Union(Rect.Between(middle - half, middle + half));
        }
    }

    protected override bool MovesAside => DemandInfo.IsShown || NeedsShortPanel || NameText.SceneObject.IsActiveSelf;

    protected override Vector3 TargetPosition => familyMember!.GraphicGO.Transform.Position;

    protected override Vector3 WorldPositionOffset =>
        new Vector3(0, familyMember!.StateController.NavAgentScaledHeight * (1 - (lyingLoss * lying)), 0) + FamilyManager_Legacy.Required.InfoPanelOffset;

    /// <summary>In a fight there is enough to be seen without the bars of the unhurt, and at rest the pack is seen itself.</summary>
    protected override float CustomAlphaMultiplier => familyMember switch
    {
        { DamageDealer.IsInCombat: true, DamageTaker: { } taker } => taker.CurHealth >= taker.MaxHealth ? 0 : 1,
        _ => IsResting && !NeedsShortPanel && !DemandInfo.IsShown ? 0 : 1,
    };

    /// <summary>Then names would be in the way, but for the one of whom it is all about.</summary>
    private bool IsResting => stillFor > rest && familyMember!.StateController.CurStateId != FamilyMemberState.Id.Greet;

    private bool NeedsShortPanel =>
        familyMember!.Scheme.canBeTarget && (familyMember.DamageDealer.IsInCombat || familyMember.DamageTaker.CurHealthPerc <= HealthBar.BlinkThresholdPerc);

    public override void Spawn(SceneObject target)
    {
        familyMember = FamilySpawner_Legacy.Required.GOToFamilyMember[target];
        base.Spawn(target);
        foreach (var panel in healthPanels) { panel.Spawn(familyMember.DamageTaker); }
        FamilyMemberDemandsController.DemandChanged += OnDemandChanged;
        FamilyManager_Legacy.StageChanged += OnStageChanged;
        hasName = familyMember.SaveData.NameTerm is not null;
        if (hasName) { NameText.Term = familyMember.SaveData.NameTerm!; }
        ShowIcon();
        ShowDemand();
        ShowState();
        if (!NeedsShortPanel) { UpdatePanelInstantly(); }
    }

    public override void Unspawn()
    {
        foreach (var panel in healthPanels) { panel.Unspawn(); }
        FamilyMemberDemandsController.DemandChanged -= OnDemandChanged;
        FamilyManager_Legacy.StageChanged -= OnStageChanged;
        familyMember = null;
        base.Unspawn();
    }

    public override bool DefineTargetActiveState(SceneObject target) =>
        FamilySpawner_Legacy.Required.GOToFamilyMember.TryGetValue(target, out var member) && !member.DamageTaker.IsInjured;

    /// <summary>Every other panel may lie on top.</summary>
    public override float GetSqrDistanceToCamera(SceneObject target) => float.MaxValue;

    protected override void OnCreate() => SceneObject.FindAllInChildren(healthPanels, inactive: true);

    protected override void OnUpdate()
    {
        stillFor = Input.MoveInput == Vector2.Zero ? stillFor + Time.Delta : 0;
        wishedFor += Time.Delta;
        if (familyMember is null) { return; }
        lying = MathUtils.LerpByExpDecay(lying, familyMember.AnimatorController.IsLying ? 1 : 0, lyingRate, Time.Delta);
        ShowState();
    }

    protected override void OnDestroy() => Unspawn();

    private void ShowState()
    {
        NpcShortPanel.SetActive(NeedsShortPanel);
        // Who wishes for something keeps that alone.
        bool isNamed = !IsResting || !DemandInfo.IsShown;
        NameText.SceneObject.SetActive(hasName && isNamed && !NeedsShortPanel);
        FamilyMemberIcon.SceneObject.SetActive(isNamed);
        DemandInfo.Words?.SceneObject.SetActive(!IsResting || wishedFor < newWish);
        DemandInfo.CanvasGroup.Alpha = familyMember!.DamageDealer.IsInCombat ? FamilyManager_Legacy.Required.demandPanelFightAlphaMod / 100 : 1;
    }

    private void ShowIcon()
    {
        var type = familyMember!.SaveData.schemeId switch
        {
            FamilyMemberScheme_Legacy.Id.Spouse => UIManager_Legacy.NPCIconType.Spouse,
            FamilyMemberScheme_Legacy.Id.ChildEndStage => UIManager_Legacy.NPCIconType.AdultChild,
            _ => UIManager_Legacy.NPCIconType.YoungChild,
        };
        var (icon, scale) = UIManager_Legacy.Required.GetNPCIcon(type);
        FamilyMemberIcon.Sprite = icon;
        FamilyMemberIcon.Transform.LocalScale = new Vector3(scale);
    }

    private void ShowDemand()
    {
        wishedFor = 0;
        if (familyMember!.DemandsController is { HasDemand: true, CurrentDemand: { } demand }) { DemandInfo.SetDemand(demand, isChildDemand: true); }
        else { DemandInfo.RemoveDemand(); }
    }

    private void OnDemandChanged(object? sender, EventArgs args) => ShowDemand();

    private void OnStageChanged(FamilyManager_Legacy.FamilyMemberData data) => ShowIcon();
}
