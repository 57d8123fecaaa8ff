using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Leads into the game. Once the player is there, the Escape key leads back to it too.</summary>
internal sealed class PlayButton(Action play, string continueTerm) : Component
{
    private static bool IsPlayerSpawned => PlayerSpawner.IsPlayerSpawned || PlayerSpawner_Legacy.IsPlayerSpawned;

    /// <param name="parent">Gets the button.</param>
    /// <param name="play">Where it leads.</param>
    /// <param name="continueTerm">What stands on it once the player is there.</param>
    public static void AddTo(SceneObject parent, Action play, string continueTerm)
    {
        var button = parent.AddButton("Play", "MenuWindow/Play", play);
        button.Shortcut = KeyCode.Enter;
        button.SceneObject.Add(new PlayButton(play, continueTerm));
    }

    protected override void OnEnable() => SceneObject.FindInChildren<LocalisedLabel>()!.Term = IsPlayerSpawned ? continueTerm : "MenuWindow/Play";

    protected override void OnUpdate()
    {
        if (IsPlayerSpawned && Keys.WentDownUnused(KeyCode.Escape)) { play(); }
    }
}
