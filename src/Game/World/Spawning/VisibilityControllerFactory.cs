/// <summary>Makes what shows and hides things by distance.</summary>
public sealed class VisibilityControllerFactory(Container container)
{
    public T Create<T>(VisibilityController.InitializeArgs args) where T : VisibilityController => container.Create<T>(args);
}
