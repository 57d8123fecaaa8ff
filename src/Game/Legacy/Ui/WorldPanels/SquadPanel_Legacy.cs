/// <summary>A panel over the first of a squad that stands by the player.</summary>
public abstract class SquadPanel_Legacy : ExternalPanel_Legacy
{
    /// <summary>None when all have fallen.</summary>
    protected NPC_Legacy? First => ExternalTarget is null ? null : FindFirst(ExternalTarget);

    protected override Vector3 TargetPosition => First?.GraphicGO.Transform.Position ?? ExternalTarget!.Transform.Position;

    protected override Vector3 WorldPositionOffset => First is { } creature ? creature.InfoPanelOffset * creature.ScaleMult : Vector3.Zero;

    protected static Squad_Legacy? FindSquad(SceneObject target) => EnemySpawner_Legacy.Required.GOToSquad.GetValueOrDefault(target);

    protected static NPC_Legacy? FindFirst(SceneObject target) => FindSquad(target) is { AliveMembers: [var first, ..] } ? first : null;
}
