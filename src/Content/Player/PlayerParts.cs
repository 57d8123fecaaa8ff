namespace Shoalkin.Content;

/// <summary>What every player has, whatever creature it is.</summary>
internal static class PlayerParts
{
    /// <summary>Lets the player come into the scene that is being built.</summary>
    public static void AddSpawner(Component spawner)
    {
        var place = new SceneObject("Player spawner");
        // Where there is no cave the player comes from above.
        place.Transform.Position = new Vector3(0, 100, 0);
        place.Add(spawner);
    }

    /// <summary>Feels what the player comes upon.</summary>
    public static SphereCollider AddTrigger(SceneObject root, Vector3 place = default)
    {
        var trigger = root.AddChild("Trigger", place);
        trigger.Layer = Layers.Player;
        trigger.Add<TriggerEvents>();
        return trigger.Add(new SphereCollider { IsTrigger = true });
    }

    public static void AddAudioSources(SceneObject root)
    {
        var sounds = root.AddChild("Sounds");
        sounds.Add(new PlayerAudioSources
        {
            Common = sounds.Add<AudioSource>(),
            Move1 = sounds.Add<AudioSource>(),
            Move2 = sounds.Add<AudioSource>(),
            ContinuousAction = sounds.Add(new AudioSource { Loop = true }),
        });
    }
}
