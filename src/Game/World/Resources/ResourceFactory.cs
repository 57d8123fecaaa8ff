/// <summary>Makes the views of coins and other finds.</summary>
public sealed class ResourceFactory
{
    public Resource Create(Template template, Vector3 position, Quaternion rotation, Transform parent) => throw new NotImplementedException();
}
