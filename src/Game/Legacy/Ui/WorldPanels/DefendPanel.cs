/// <summary>The panel over somebody who is attacked and would be glad of help.</summary>
public sealed class DefendPanel : SquadPanel_Legacy
{
    protected override bool MovesAside => true;

    protected override bool IsSought => true;

    /// <summary>
    /// Faint until the squad is in combat, and also when the squad can no longer be found.
    /// </summary>
    protected override float CustomAlphaMultiplier => FindSquad(ExternalTarget!) is { IsInCombat: true } ? 1 : OlderPanels.FightAlpha;

    /// <summary>Whoever has begun to help needs no sign.</summary>
    public override bool DefineTargetActiveState(SceneObject target)
    {
        // An unknown squad fails this pattern as well, and so does one whose members are all dead.
        if (FindSquad(target) is not { IsInSkirmish: true, IsAlly: true, AliveMembers.Count: > 0 } squad) { return false; }
        // If the skirmish has no target, or the target has not spawned, nobody can be helping yet
        // and the distance decides.
        if (squad.SquadSpawnData.skirmishTarget?.spawnedObject.OrNull() is { } enemies && OlderPanels.IsUnderAttack(enemies)) { return false; }
        float range = UIManager_Legacy.Required.defendPanelByGraphic ? GetGraphicRangeOfTarget(target) : UIManager_Legacy.Required.defendPanelRange;
        return GetSqrDistanceToCamera(target) < range * range;
    }

    /// <summary>
    /// Measured to the first member, since the squad may have moved away from its own object;
    /// without a member that object's place is used.
    /// </summary>
    public override float GetSqrDistanceToCamera(SceneObject target) => SqrDistanceToCamera((FindFirst(target)?.Transform ?? target.Transform).Position);

    protected override float GetGraphicRangeOfTarget(SceneObject target) => NPCManager_Legacy.Required.GraphicRange;
}
