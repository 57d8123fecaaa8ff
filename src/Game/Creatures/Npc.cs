using Shoalkin.Engine.Animation;

/// <summary>A creature in the world. Pooled: its model is another one after each spawn.</summary>
public sealed class Npc : Component
{
    /// <summary>Whose animator it is: how others tell a creature's animation from the player's.</summary>
    public static Dictionary<Animator, Npc> AnimatorToNpc { get; } = [];

    public NpcArchetype Archetype { get; private set; } = null!;

    public NpcModel NpcModel { get; private set; } = null!;

    public SquadModel SquadModel { get; private set; } = null!;

    public Squad Squad { get; private set; } = null!;

    /// <summary>The visible body; the skin is placed below it.</summary>
    public SceneObject GraphicGo { get; set; } = null!;

    public SphereCollider HitBox { get; set; } = null!;

    public NavAgentMover NavAgent { get; private set; } = null!;

    public VFXTarget VfxTarget { get; private set; } = null!;

    public bool IsSkinConnected { get; private set; }

    public void Spawn(NpcArchetype characterTemplate, NpcModel npcModel, SquadModel squadModel, Squad squad) => throw new NotImplementedException();

    /// <param name="withDestroy">Give up the model even if the creature lives.</param>
    public void Despawn(bool withDestroy) => throw new NotImplementedException();

    public void ConnectSkin(SceneObject skinGo) => throw new NotImplementedException();
}
