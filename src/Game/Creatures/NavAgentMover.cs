/// <summary>Moves a creature along its path.</summary>
public sealed class NavAgentMover : Component
{
    public void Teleport(Vector3 position) => throw new NotImplementedException();
}
