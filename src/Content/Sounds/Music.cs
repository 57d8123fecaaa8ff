namespace Shoalkin.Content;

/// <summary>Which songs are played where.</summary>
public static class Music
{
    public static void AddTo(SceneObject managers)
    {
        var place = managers.AddChild(nameof(MSXManager));
        place.Add(new MSXManager
        {
            menuTracks = [new MenuTrack { clips = [new ClipData { clip = Clip(Recordings.Dawn) }] }],
            gameTracks = [Game(Recordings.Shelf, isFirst: true), Game(Recordings.Drift), Game(Recordings.Kelp)],
            battleTracks = [Battle(Recordings.Teeth), Battle(Recordings.Undertow)],
            battlePrevTracksExcludeCount = 1,
        });

        GameTrack Game(AudioClip song, bool isFirst = false) =>
            new() { clips = [new GameTrack.GameClip { clip = Clip(song) }], firstLevelStartTrack = isFirst };

        BattleTrack Battle(AudioClip song) =>
            new() { clips = [new ClipData { clip = Clip(song), restartOnActivate = true }], duration = new FloatRange(60, 120) };

        MSXClip Clip(AudioClip song)
        {
            var player = place.AddChild(song.Name);
            // Windows halt all sounds, but the music goes on.
            var source = player.Add(new AudioSource { Clip = song, Loop = true, Volume = 0, Group = AudioGroup.Music, IgnoreListenerPause = true });
            return player.Add(new MSXClip { audioSource = source });
        }
    }
}
