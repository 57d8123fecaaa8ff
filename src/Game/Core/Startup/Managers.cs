/// <summary>The root object of all managers.</summary>
public sealed class Managers : Component
{
    /// <summary>The first active one in the loaded scenes.</summary>
    public static Managers Instance => throw new NotImplementedException();

    public static void InitializeInstance() => throw new NotImplementedException();
}
