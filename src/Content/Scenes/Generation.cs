namespace Shoalkin.Content;

/// <summary>What a generation of the game brings along, besides all that both share.</summary>
internal sealed record Generation
{
    /// <summary>The places that one gets to, with what they are in this game.</summary>
    public required IReadOnlyList<(string Name, SceneChanger.SceneId Id)> Scenes { get; init; }

    public required Func<PlayerMovementConfig> Movement { get; init; }

    public required Func<DualStickControlManager> Controls { get; init; }

    /// <summary>How the player fights.</summary>
    public Func<PlayerCombatConfig> Combat { get; init; } = static () => new();

    /// <summary>Puts all windows on the canvas.</summary>
    public required Action<SceneObject> BuildScreens { get; init; }

    public required Music.Playlist Songs { get; init; }

    /// <summary>Of the cloud copy: one cloud folder may serve both games.</summary>
    public string? CloudSaveName { get; init; }

    /// <summary>Puts achievements below the object of their manager.</summary>
    public required Action<SceneObject> AddAchievements { get; init; }

    /// <summary>Puts quests below the object of their manager.</summary>
    public Action<SceneObject> AddQuests { get; init; } = static _ => { };

    /// <summary>Gives numbers and kinds to the managers of the older generation, the children of an object.</summary>
    public Action<SceneObject> TuneOlderManagers { get; init; } = static _ => { };
}
