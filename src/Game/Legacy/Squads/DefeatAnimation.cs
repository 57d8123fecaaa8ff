using Shoalkin.Engine.Animation;

/// <summary>Lets a boss show that it is beaten, and knows when it has done so.</summary>
public sealed class DefeatAnimation
{
    private static readonly AnimatorHash defeatHash = new("Defeat");

    private Animator? animator;
    private bool isStarted;

    public bool IsOver => isStarted && !IsPlaying;

    private bool IsPlaying => animator.Exists()
        && (animator.IsPlaying(defeatHash, AnimatorCheckObject.Tag) || animator.IsPlayingNext(defeatHash, AnimatorCheckObject.Tag));

    /// <summary>It stays where it is until then.</summary>
    public void Begin(NPC_Legacy boss)
    {
        boss.NavMeshAgent_Legacy.ResetPath();
        boss.NavMeshAgent_Legacy.Velocity = Vector3.Zero;
        animator = boss.Animator;
        animator?.SetTrigger(defeatHash);
    }

    /// <summary>To be called every frame.</summary>
    public void Update() => isStarted = isStarted || IsPlaying;
}
