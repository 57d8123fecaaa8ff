using Shoalkin.Engine.Interface;
using Shoalkin.Gallery;
using Shoalkin.Game.Tests;

namespace Shoalkin.Benchmarks;

/// <summary>They play while it is measured, a step before each frame, and cannot die of it.</summary>
internal static class Players
{
    /// <summary>A fish that is always hungry.</summary>
    public static Action Graze()
    {
        SimplePlayer? somebody = null;
        return () =>
        {
            if (!PlayerSpawner.IsPlayerSpawned) { return; }
            var root = ProjectContext.Container!.Resolve<RootModel>();
            PlayerManager.Required.deadpool = true;
            root.player.satiety.CurSatiety = root.player.satiety.maxSatiety / 2;
            (somebody ??= new SimplePlayer(root)).Act();
        };
    }

    /// <summary>A wolf that runs about and bites at whatever is before it.</summary>
    public static void Roam()
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return; }
        PlayerManager_Legacy.Required.deadpool = true;
        GoOn();
        Hold(KeyCode.W, isHeld: true);
        // It is to be out of its burrow before it turns: in there it would only run against walls.
        Hold(KeyCode.D, isHeld: Time.Now % 7 > 6.2f);
        Hold(KeyCode.F, isHeld: Time.Now % 2 < 0.2f);

        static void Hold(KeyCode key, bool isHeld)
        {
            if (isHeld) { Keys.Press(key); }
            else { Keys.Release(key); }
        }
    }

    /// <summary>
    /// The same wolf, set down at one place after the other: left to itself it soon runs against a hill, and the next change of
    /// the land leads it elsewhere.
    /// </summary>
    public static void Travel()
    {
        const int Stay = 100;
        string[] stops = ["glade", "birches", "pond", "ring", "pines", "spruces", "swamp", "border", "bog"];
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return; }
        Roam();
        if (Time.Frame % Stay > 0) { return; }
        var view = Viewpoint.Forest[stops[Time.Frame / Stay % stops.Length]];
        var place = new Vector3(view.X, 0, view.Z);
        place.Y = Scenes.FindFirst<Terrain>()!.HeightAt(place) + 0.3f;
        Scenes.FindFirst<Player_Legacy>()!.Transform.SetPose(place, Angles.FromEuler(0, view.Yaw));
    }

    /// <summary>Windows that open by themselves, as for a new level, stop the world until they are closed.</summary>
    public static void GoOn()
    {
        SimplePlayer.TakeTalents();
        if (Time.Scale == 0 && !LevelWindow.Required.IsOpened) { PlayWindow.Open(); }
    }
}
