/// <summary>Holds the state of the game where a tool that shows scene objects can find it.</summary>
public sealed class ModelViewer : Component
{
    public RootModel rootModel = null!;

    public void Construct(RootModel rootModel) => this.rootModel = rootModel;
}
