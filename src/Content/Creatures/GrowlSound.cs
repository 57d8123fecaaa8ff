using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>Lets a child be heard when it growls, and a champion, which is no child.</summary>
internal sealed class GrowlSound : StateBehaviour
{
    public override void OnEnter(Animator animator, StateInfo state)
    {
        bool isChampion = animator.FindInParents<Npc>()?.NpcModel.scheme.rank == NpcRank.MiniBoss;
        animator.FindInParents<AudioSource>()?.PlayOneShot((isChampion ? Sounds.LargeThreats : Sounds.ChildGrowls).Random()!);
    }
}
