/// <summary>Brings the parts of a creature of the older generation to life, and looks after its way of walking: its room, its braking, its jumps.</summary>
public sealed class NPCController : Component
{
    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    public float ScaledNavAgentRadius => throw new NotImplementedException();

    /// <summary>What it was when the body was first ready.</summary>
    public float StartScaledNavAgentRadius => throw new NotImplementedException();

    /// <summary>It crosses a gap, or turns to do so.</summary>
    public bool IsTraversingNavLink => throw new NotImplementedException();

    public bool IsJumping { get; private set; }

    /// <summary>During a jump.</summary>
    public float CurVerticalSpeed { get; private set; }

    public float Acceleration => NPCManager_Legacy.Instance.Acceleration.GetValue(Npc.Level);

    /// <param name="unspawnCallback">Called once, when it leaves the world.</param>
    public void Spawn(EnemySpawner_Legacy.SpawnHandler unspawnCallback) => throw new NotImplementedException();

    public void Unspawn() => throw new NotImplementedException();

    public void StopTraverseNavLink() => throw new NotImplementedException();
}
