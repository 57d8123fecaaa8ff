using Shoalkin.Engine.Localisation;

namespace Shoalkin.Gallery;

/// <summary>Pages with text can be seen in every language: "tip" in English, "tip-russian" in Russian.</summary>
internal static class Languages
{
    /// <param name="build">Gets the scene and the language.</param>
    public static void AddInEachLanguage(this Dictionary<string, Action<Scene>> scenes, string name, Action<Scene, string> build)
    {
        foreach (string language in Texts.Languages)
        {
            scenes.Add(language == "English" ? name : $"{name}-{language.ToLowerInvariant()}", scene => build(scene, language));
        }
    }
}
