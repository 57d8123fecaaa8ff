using Shoalkin.Engine.Graphics;

/// <summary>What is left of a creature of the older generation, until it sinks into the ground.</summary>
public sealed class NPCDeadBody : Component
{
    public SceneObject GraphicGO { get; init; } = null!;

    public bool IsDisappearingStarted { get; private set; }

    /// <summary>The middle of the body, on the ground.</summary>
    public Vector3 Position { get; private set; }

    public MeshRenderer MeshRenderer => field ??= FindInChildren<MeshRenderer>(inactive: true)!;

    /// <summary>How it died.</summary>
    public string? DieTrigger { get; private set; }

    /// <param name="npc">Whose body it is.</param>
    /// <param name="bakedMesh">The body in the pose in which it died.</param>
    /// <param name="isBoss">Stays until the next boss comes.</param>
    /// <param name="unspawnCallback">Called when nothing is left of it.</param>
    public void Spawn(NPC_Legacy npc, Mesh bakedMesh, bool isBoss, Action<NPCDeadBody> unspawnCallback) => throw new NotImplementedException();

    public void Unspawn() => throw new NotImplementedException();
}
