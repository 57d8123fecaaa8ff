using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Leads to the sea. Once the player's creature swims there, the Escape key leads back to it too.</summary>
internal sealed class PlayButton(MenuWindow menu) : Component
{
    public static void AddTo(SceneObject parent, MenuWindow menu)
    {
        var button = parent.AddButton("Play", "MenuWindow/Play", menu.Play);
        button.Shortcut = KeyCode.Enter;
        button.SceneObject.Add(new PlayButton(menu));
    }

    protected override void OnEnable() => SceneObject.FindInChildren<LocalisedLabel>()!.Term = PlayerSpawner.IsPlayerSpawned ? "MenuWindow/Continue" : "MenuWindow/Play";

    protected override void OnUpdate()
    {
        if (PlayerSpawner.IsPlayerSpawned && Keys.WentDownUnused(KeyCode.Escape)) { menu.Play(); }
    }
}
