using Tovik.UI;

/// <summary>The panel over a member of the player's family. As long as all is well it shows no more than a child's growing up.</summary>
public sealed class FamilyPanel : ExternalPanel
{
    private readonly List<ActorHealthPanel> healthPanels = [];
    private FamilyModel family = null!;
    private PlayerMovementConfig playerMovementConfig = null!;
    private NpcRegistry npcRegistry = null!;
    private FamilyMemberModel? familyMember;
    private NpcModel npcModel = null!;

    public required Bar HealthBar { get; init; }

    /// <summary>Seen in a fight and at low health.</summary>
    public required SceneObject NpcShortPanel { get; init; }

    /// <summary>Seen over a child that is not grown up.</summary>
    public required SceneObject ChildPanel { get; init; }

    protected override bool MovesAside => NeedsShortPanel;

    protected override LayerMask ColliderLayerMask => playerMovementConfig.colliderLayerMask;

    protected override Vector3 TargetPosition => NpcPanel.PlaceOf(npcModel, npcRegistry);

    protected override Vector3 WorldPositionOffset => NpcPanel.OffsetOver(npcModel, npcRegistry);

    private bool NeedsShortPanel =>
        family.familyMemberToSquadModel[familyMember!].IsInCombat || npcModel.combat.damageTaker.CurHealthPerc <= HealthBar.BlinkThresholdPerc;

    public void Construct(PlayerModel playerModel, PlayerMovementConfig playerMovementConfig, NpcRegistry npcRegistry)
    {
        family = playerModel.family;
        this.playerMovementConfig = playerMovementConfig;
        this.npcRegistry = npcRegistry;
    }

    public override void Spawn(IExternalPanelTarget target)
    {
        familyMember = (FamilyMemberModel)target;
        npcModel = family.familyMemberToNpcModel[familyMember];
        base.Spawn(target);
        foreach (var panel in healthPanels)
        {
            panel.Spawn(npcModel.combat.damageTaker);
        }
        ShowState();
        if (!NeedsShortPanel) { UpdatePanelInstantly(); }
    }

    public override void Unspawn()
    {
        foreach (var panel in healthPanels)
        {
            panel.Unspawn();
        }
        familyMember = null;
        base.Unspawn();
    }

    public override bool DefineTargetActiveState(IExternalPanelTarget target) =>
        family.familyMemberToNpcModel.TryGetValue((FamilyMemberModel)target, out var npc) && !npc.combat.incapacitation.IsIncapacitated;

    /// <summary>Every other panel may lie on top.</summary>
    public override float GetSqrDistanceToCamera(IExternalPanelTarget target) => float.MaxValue;

    protected override void OnCreate() => SceneObject.FindAllInChildren(healthPanels, inactive: true);

    protected override void OnUpdate()
    {
        if (familyMember is not null) { ShowState(); }
    }

    private void ShowState()
    {
        NpcShortPanel.SetActive(NeedsShortPanel);
        ChildPanel.SetActive(!familyMember!.IsAdult);
        HealthBar.MainMask.Enabled = familyMember.IsAdult;
        // With all that lies below them: an opening without its mask would show everything.
        HealthBar.IncreaseMask?.SceneObject.SetActive(familyMember.IsAdult);
        HealthBar.DecreaseMask?.SceneObject.SetActive(familyMember.IsAdult);
    }
}
