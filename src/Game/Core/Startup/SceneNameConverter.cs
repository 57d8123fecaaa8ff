/// <summary>Was to translate between the names and ids of scenes. It knows none: <see cref="SceneChanger.AllScenes"/> does.</summary>
public sealed class SceneNameConverter
{
    public const string menuSceneName = "Menu";

    private static SceneNameConverter? instance;

    public static SceneNameConverter Instance => instance ??= new SceneNameConverter();

    public string? GetNameById(SceneChanger.SceneId sceneId) => null;

    public SceneChanger.SceneId GetIdByName(string sceneName) => SceneChanger.SceneId.None;
}
