/// <summary>Where a saved game is: the numbers are those of both managers' <c>StorageType</c>.</summary>
public enum SaveStorage
{
    Local = 0,
    Cloud = 1,
}

public enum SaveNews
{
    SaveStarted,
    SaveEnded,
    LoadStarted,
    LoadEnded,
    SaveDeleted,
}

/// <summary>A save manager as the store behind it sees it.</summary>
public interface ISaveFront
{
    /// <summary>While one of them is switched off, nothing is saved.</summary>
    bool IsSwitchedOn { get; }

    bool IsLogging { get; }

    bool BeginsFromNothing { get; }

    /// <summary>In play time.</summary>
    float LastCloudSave { set; }

    /// <summary>Raises the manager's own event of the kind.</summary>
    void Tell(SaveNews news, SaveStorage storage, bool success);
}
