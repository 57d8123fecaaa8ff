using Tovik;

namespace Shoalkin.Content;

/// <summary>Puts achievements below the object of their manager.</summary>
internal readonly record struct AchievementList(SceneObject Manager)
{
    /// <param name="name">Also the term of its title.</param>
    /// <param name="task">The term of what there is to do; several may share it.</param>
    public T Add<T>(string name, float target, string task) where T : Achievement, new() => Manager.AddChild(name).Add(new T
    {
        androidId = name,
        targetProgress = target,
        description = $"Achievements/Task_{task}",
    });
}
