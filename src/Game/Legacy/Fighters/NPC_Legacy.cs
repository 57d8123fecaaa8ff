using Shoalkin.Engine.Animation;

/// <summary>A creature of the older generation.</summary>
public sealed class NPC_Legacy : Component
{
    /// <summary>What kind of ally it is, if it is one.</summary>
    public AllyScheme? AllyScheme { get; set; }

    /// <summary>What kind of enemy it is, if it is one.</summary>
    public EnemyScheme? EnemyScheme { get; set; }

    public bool IsEnemy => EnemyScheme is not null;

    public EnemyRank Rank => EnemyScheme?.rank ?? EnemyRank.Simple;

    public NPCDamageTaker_Legacy DamageTaker => SceneObject.Get<NPCDamageTaker_Legacy>();

    public Animator? Animator => SceneObject.FindInChildren<Animator>(inactive: true);
}
