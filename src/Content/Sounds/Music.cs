/*
 * Pairs recorded clips with the moments they serve, menu, game and fights, in one playlist for
 * each place. AddTo turns a playlist into an MSXManager on a child of the given object, and its
 * local functions wrap the clips in the track types that the manager takes.
 */
using System.Linq;

namespace Shoalkin.Content;

/// <summary>Which songs are played where.</summary>
public static class Music
{
    internal static readonly Playlist Reef = new(Recordings.Dawn, [Recordings.Shelf, Recordings.Drift, Recordings.Kelp], [Recordings.Teeth, Recordings.Undertow]);

    internal static readonly Playlist Forest = new(Recordings.Elders, [Recordings.Glade, Recordings.Elders], [Recordings.Hunt]);

    /// <param name="Game">The first of them is the first that a new player hears.</param>
    internal sealed record Playlist(AudioClip Menu, AudioClip[] Game, AudioClip[] Fights);

    internal static void AddTo(SceneObject managers, Playlist songs)
    {
        var place = managers.AddChild(nameof(MSXManager));
        // The tracks are built before Add runs, so the children with their sources exist by the
        // time the manager joins them.
        place.Add(new MSXManager
        {
            menuTracks = [new MenuTrack { clips = [new ClipData { clip = Clip(songs.Menu) }] }],
            gameTracks = [.. songs.Game.Select(Game)],
            battleTracks = [.. songs.Fights.Select(Battle)],
            battlePrevTracksExcludeCount = 1,
        });

        // The mark goes to the clip that equals the first in Game, so the order of that list
        // matters.
        GameTrack Game(AudioClip song) =>
            new() { clips = [new GameTrack.GameClip { clip = Clip(song) }], firstLevelStartTrack = song == songs.Game[0] };

        BattleTrack Battle(AudioClip song) =>
            new() { clips = [new ClipData { clip = Clip(song), restartOnActivate = true }], duration = new FloatRange(60, 120) };

        // Makes a new child and source at each call: Elders, both menu and game song of the
        // forest, gets two.
        MSXClip Clip(AudioClip song)
        {
            var player = place.AddChild(song.Name);
            // Windows halt all sounds, but the music goes on.
            var source = player.Add(new AudioSource { Clip = song, Loop = true, Volume = 0, Group = AudioGroup.Music, IgnoreListenerPause = true });
            return player.Add(new MSXClip { audioSource = source });
        }
    }
}
