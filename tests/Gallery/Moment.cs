using Shoalkin.Content;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Gallery;

/// <summary>The real game at a moment that takes a while to come by when playing.</summary>
/// <param name="scene">The reef or the forest.</param>
/// <param name="act">Called once a second with the number of the second, as soon as the player is there.</param>
internal sealed class Moment(string scene, Action<int> act, string language) : Component
{
    private float nextSecond;
    private int second;

    private static bool IsPlayerThere => PlayerSpawner.IsPlayerSpawned || PlayerSpawner_Legacy.IsPlayerSpawned;

    protected override void OnStart()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(scene);
        // Whoever has come so far knows how to walk.
        GuideManager_Legacy.Instance.OrNull()?.shownHints.Add("Hunt");
    }

    protected override void OnUpdate()
    {
        if (second < 3 && HintsWindow.Instance is { IsOpened: true } hint) { hint.CloseWindow(); }
        if (!IsPlayerThere || Time.Now < nextSecond) { return; }
        Texts.Language = language;
        nextSecond = Time.Now + 1;
        act(second++);
    }
}
