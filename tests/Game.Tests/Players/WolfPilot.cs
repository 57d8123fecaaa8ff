using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>Steers the wolf as a player does, by the keys.</summary>
internal static class WolfPilot
{
    /// <summary>Each key with the way it leads, aside and ahead, as the camera sees it and as the game calls it.</summary>
    private static readonly (KeyCode Key, Vector2 Way, string Word)[] steering =
        [(KeyCode.W, new(0, 1), "ahead"), (KeyCode.S, new(0, -1), "behind"), (KeyCode.D, new(1, 0), "right"), (KeyCode.A, new(-1, 0), "left")];

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    /// <summary>To be called every frame.</summary>
    /// <param name="way">In the world; its length does not matter.</param>
    public static void Steer(Vector3 way)
    {
        var forward = Wolf.PersonCamera.Transform.Forward;
        var (aside, ahead) = MathF.SinCos(MathF.Atan2(way.X, way.Z) - MathF.Atan2(forward.X, forward.Z));
        foreach (var (key, keyWay, _) in steering) { Hold(key, Vector2.Dot(keyWay, new Vector2(aside, ahead)) > 0.38f); }
    }

    /// <summary>Goes where the game says that something is, and tells whether that is behind. To be called every frame.</summary>
    public static bool Obey(string words)
    {
        foreach (var (key, _, word) in steering) { Hold(key, words.Contains(word, StringComparison.Ordinal)); }
        return words.Contains("behind", StringComparison.Ordinal);
    }

    /// <summary>Up to somebody, and bites. To be called every frame.</summary>
    public static void Hunt(NPC_Legacy prey)
    {
        var way = (prey.Position - Wolf.Transform.Position) with { Y = 0 };
        bool isThere = Wolf.DamageDealer.HasAttackTarget || !way.IsLonger(1.4f);
        if (isThere) { Stop(); }
        else { Steer(way); }
        Hold(KeyCode.F, isThere);
    }

    /// <summary>Nothing but the key to bite.</summary>
    public static void Bite()
    {
        Stop();
        Hold(KeyCode.F, true);
    }

    /// <summary>Bites, and goes ahead if somebody is there. To be called every frame.</summary>
    public static void Press(NPC_Legacy enemy)
    {
        Bite();
        Hold(KeyCode.W, Wolf.Movement.PushTowards(enemy.Position - Wolf.Transform.Position).Y > 0.7f);
    }

    /// <summary>Away from the viewer, whoever is there.</summary>
    public static void RunAhead()
    {
        Stop();
        Hold(KeyCode.W, true);
    }

    public static void Stop()
    {
        foreach (var (key, _, _) in steering) { Hold(key, false); }
        Hold(KeyCode.F, false);
    }

    private static void Hold(KeyCode key, bool isHeld)
    {
        if (isHeld) { Keys.Press(key); }
        else { Keys.Release(key); }
    }
}
