using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>A test in the real game, without its sea, that can be ended and started again with the files that it left.</summary>
public abstract class SavedGameTest : WorldTest
{
    protected static DataFolder Folder => Application.Data;

    protected static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    /// <summary>Something that the state model saves.</summary>
    protected static float Experience
    {
        get => Model.player.progress.curXp;
        set => Model.player.progress.curXp = value;
    }

    /// <summary>Something that a manager saves.</summary>
    protected static float Sensitivity
    {
        get => SettingsManager.Required.dragSensitivityMult;
        set => SettingsManager.Required.dragSensitivityMult = value;
    }

    protected static void Start()
    {
        GameScenes.Register();
        Scenes.Register(GameScenes.Main, _ => MainScene.BuildRules());
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(1);
    }

    /// <param name="prepare">Done when the old world is gone and the new one has not begun.</param>
    protected void Restart(Action? prepare = null)
    {
        EndProgram();
        prepare?.Invoke();
        Start();
    }

    protected static void Save(float value)
    {
        Experience = Sensitivity = value;
        SaveManager.Required.SaveToLocal();
    }
}
