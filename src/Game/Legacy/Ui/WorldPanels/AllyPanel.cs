using Shoalkin.Engine.Interface;

/// <summary>
/// The panel over somebody who is hungry and would thank the player for a gift, or who fights beside it. Whoever carries the
/// gift sees it from afar.
/// </summary>
public sealed class AllyPanel : ExternalPanel_Legacy, IGuideIdContainer
{
    /// <summary>Metres from which on the picture of a wish has to do.</summary>
    private const float wordRange = 14;

    private SquadSpawnData? ally;
    private ItemTypeId? shownDemand;

    public event EventHandler? GuideStrIdsChanged;

    public required Image AllyIcon { get; init; }

    public required DemandPanel_Legacy DemandInfo { get; init; }

    /// <summary>Seen while the ally is out of sight.</summary>
    public required DistancePanel DistancePanel { get; init; }

    /// <summary>The ally's kind, and what it asks for.</summary>
    public List<string> GuideStrIds { get; } = [];

    protected override Rect Extent => DistancePanel.Join(DemandInfo.Join(base.Extent));

    protected override bool MovesAside => DemandInfo.IsShown;

    protected override Vector3 TargetPosition => PlaceOf(ally!);

    protected override Vector3 WorldPositionOffset => ally!.allyScheme!.infoPanelOffset * ally.allyScheme.scaleMult;

    protected override bool IsRemote => GetSqrDistanceToCamera(ExternalTarget!) > GraphicRange * GraphicRange;

    protected override float CustomAlphaMultiplier => ally is { spawnedObject: { IsInCombat: true } } ? 1 : OlderPanels.FightAlpha;

    protected override bool IsSought => IsCarriedBySomebodyWhoHelps(ally!);

    private static float GraphicRange => NPCManager_Legacy.Required.GraphicRange;

    private float DistanceToPlayer => (PlaceOf(ally!) - FollowedPlayer.Position).Length();

    private bool IsDemandSeen
    {
        get
        {
            var signs = UIManager_Legacy.Required;
            return signs.allyDemandAlways || IsCarriedBySomebodyWhoHelps(ally!) || DistanceToPlayer < signs.allyPanelRange;
        }
    }

    public override void Spawn(SceneObject target)
    {
        ally = FindAlly(target)!;
        base.Spawn(target);
        AllyIcon.Sprite = UIManager_Legacy.Required.GetAllySprite(ally.allyScheme!);
        shownDemand = null;
        ShowState();
    }

    public override void Unspawn()
    {
        ally = null;
        base.Unspawn();
    }

    public override bool DefineTargetActiveState(SceneObject target)
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned || FindAlly(target) is not { allyScheme: not null } record || !IsWaiting(record)) { return false; }
        float range = IsCarriedBySomebodyWhoHelps(record) ? OlderPanels.RemoteRange(hasPanel: target == ExternalTarget) : GraphicRange;
        return Vector3.DistanceSquared(PlaceOf(record), CameraUtils.CameraPosition) < range * range;
    }

    public override float GetSqrDistanceToCamera(SceneObject target) =>
        FindAlly(target) is { } record ? SqrDistanceToCamera(PlaceOf(record)) : float.MaxValue;

    protected override float GetGraphicRangeOfTarget(SceneObject target) => GraphicRange;

    protected override void OnUpdate()
    {
        if (ally is not null) { ShowState(); }
    }

    private static Vector3 PlaceOf(SquadSpawnData record) => record.FindPlace() ?? default;

    /// <summary>The hungry are known by the objects that stand for them, others by their squad.</summary>
    private static SquadSpawnData? FindAlly(SceneObject target) =>
        AllySpawner.Required.AllyFakeGOToSpawnData.GetValueOrDefault(target) ?? EnemySpawner_Legacy.Required.GOToSquad.GetValueOrDefault(target)?.SquadSpawnData;

    /// <summary>It has not joined the player, and has not had what it wanted.</summary>
    private static bool IsWaiting(SquadSpawnData record)
    {
        if (record.spawnedObject.OrNull() is not { } squad) { return record is { isAlly: true, isCompanion: false, isSkirmish: false, needDestroy: false }; }
        return squad.IsAlly && squad.CurrentStateId switch
        {
            // Another sign asks for help.
            SquadState_Legacy.Id.Disappear or SquadState_Legacy.Id.Skirmish => false,
            SquadState_Legacy.Id.ExpressGratitudeState => !AllyManager.Required.gratitudeHidePanel,
            _ => true,
        };
    }

    private static ItemTypeId DemandOf(SquadSpawnData record) =>
        record.isSpawnedForSkirmish ? ItemTypeId.None : AllyDemandGenerator.Instance?.AllyToDemand.GetValueOrDefault(record) ?? ItemTypeId.None;

    private static bool IsCarriedBySomebodyWhoHelps(SquadSpawnData record) =>
        PlayerSpawner_Legacy.Player.OrNull() is { Picker: { HasPickedItem: true, PickedItem: { } item } } && item.Id == DemandOf(record);

    private void ShowState()
    {
        var demand = IsDemandSeen ? DemandOf(ally!) : ItemTypeId.None;
        if (demand != shownDemand)
        {
            shownDemand = demand;
            if (demand == ItemTypeId.None) { DemandInfo.RemoveDemand(); }
            else { DemandInfo.SetDemand(demand, isChildDemand: false); }
            GuideStrIds.Clear();
            GuideStrIds.AddRange([ally!.allyScheme!.Id, $"{demand}"]);
            GuideStrIdsChanged?.Invoke(this, EventArgs.Empty);
        }
        bool isCarried = demand != ItemTypeId.None && IsCarriedBySomebodyWhoHelps(ally!);
        DemandInfo.CarriedSign?.SetActive(isCarried);
        // Among trees words are in the way before one can do anything about them.
        DemandInfo.Words?.SceneObject.SetActive(DistanceToPlayer < wordRange);
        OlderPanels.ShowDistance(DistancePanel, isCarried && IsRemote, MathF.Sqrt(GetSqrDistanceToCamera(ExternalTarget!)));
    }
}
