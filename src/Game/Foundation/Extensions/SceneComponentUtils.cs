public static class SceneComponentUtils
{
    public static List<M> GetAllSceneComponents<M>() where M : class => GetAllSceneComponents<M>(Scenes.Active);

    /// <summary>All of a type in hierarchy order, inactive ones included.</summary>
    public static List<M> GetAllSceneComponents<M>(Scene scene) where M : class
    {
        var found = new List<M>();
        scene.FindAll(found, inactive: true);
        return found;
    }
}
