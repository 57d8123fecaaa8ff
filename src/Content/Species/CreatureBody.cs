using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The visible body of a creature of the sea, which has a champion's looks if it is one.</summary>
public sealed class CreatureBody : AnimalBody, ISpawnable
{
    private bool isChampion;

    public required Species Species { get; init; }

    /// <summary>Looks like the champion of its kind.</summary>
    public bool IsChampion
    {
        get => isChampion;
        set
        {
            if (isChampion == value) { return; }
            isChampion = value;
            Dress();
        }
    }

    /// <summary>Puts a body with all that moves it on an object.</summary>
    public static CreatureBody AddTo(SceneObject owner, Species species, AnimationController controller)
    {
        var animator = owner.Add(new Animator { Controller = controller });
        // The game lifts the skin by the object between, so that its middle is where the creature is.
        var renderer = owner.AddChild("Middle").AddChild("Skin").Add(new SkinnedMeshRenderer { Skeleton = Looks.Of(species).Skeleton });
        var body = new CreatureBody { Animator = animator, Renderer = renderer, Species = species };
        body.Dress();
        return owner.Add(body);
    }

    /// <summary>Each time that a creature comes into the world it may be another one.</summary>
    public void Spawn() => IsChampion = FindInParents<Npc>()!.NpcModel.scheme.rank == NpcRank.MiniBoss;

    public void Despawn() { }

    private void Dress()
    {
        var looks = Looks.Of(isChampion ? Champions.Of(Species) : Species);
        (Renderer.Mesh, Renderer.Material) = (looks.Mesh, looks.Material);
    }
}
