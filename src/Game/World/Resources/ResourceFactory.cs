/// <summary>Makes the views of coins and other finds.</summary>
public sealed class ResourceFactory(Container container)
{
    public Resource Create(Template template, Vector3 position, Quaternion rotation, Transform parent) =>
        container.Create(template, parent, position, rotation).Get<Resource>();
}
