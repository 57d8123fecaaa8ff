/// <summary>
/// Directs the music: a track for the menu, one for the sea and one for fights are chosen at any time, and where the player
/// is decides which of them sound.
/// </summary>
public sealed class MSXManager : ManagerSingleton<MSXManager>
{
    /// <summary>
    /// Scales the tracks and not the clips' own volume. Above 1 it only lifts quiet tracks, since
    /// VolumeOf caps the product at 1.
    /// </summary>
    public float volume = 1;

    /// <summary>Per second of real time.</summary>
    public float clipVolumeChangeSpeed = 0.33f;

    /// <summary>
    /// The three lists are copied into allTracks once, at initialization. A track added later could
    /// still be chosen by its rotation, but would get neither time nor volume here.
    /// </summary>
    public List<MenuTrack> menuTracks = [];
    public List<GameTrack> gameTracks = [];
    public List<BattleTrack> battleTracks = [];

    /// <summary>How many of the latest tracks are not chosen again.</summary>
    public int menuPrevTracksExcludeCount;
    /// <summary>
    /// MusicRotation clamps this to one less than the number of tracks, so a single game track may
    /// still follow itself.
    /// </summary>
    public int gamePrevTracksExcludeCount = 1;
    public int battlePrevTracksExcludeCount;

    /// <summary>
    /// If false, game and battle track are active together, and the clips' battle volumes matter.
    /// </summary>
    public bool pauseGameTrackWhenBattleTrack = true;

    /// <summary>
    /// Holds the tracks of all three occasions, because a clip may be shared between them and has
    /// to be judged across all.
    /// </summary>
    private readonly List<IMusicTrack> allTracks = [];
    private MusicRotation menu = null!;
    private MusicRotation game = null!;
    private MusicRotation battle = null!;
    private PlayerCombatModel playerCombatModel = null!;
    private bool isStarted;
    private bool isPaused;

    public float ClipVolumeChangeSpeed => clipVolumeChangeSpeed;

    public static bool NeedMenuTrack => SceneChanger.Required.CurActiveScene.IsMenuScene;

    public bool NeedBattleTrack => !NeedMenuTrack && (playerCombatModel.IsInCombat || IsOlderPlayerFighting);

    /// <summary>Until the fight is over.</summary>
    private bool IsGameSilenced => pauseGameTrackWhenBattleTrack && NeedBattleTrack && battle.Current?.CurState == MusicTrackState.Active;

    internal static bool IsOlderPlayerFighting => PlayerSpawner_Legacy.Player.OrNull() is { DamageDealer.IsInCombat: true };

    public void Construct(PlayerCombatModel playerCombatModel) => this.playerCombatModel = playerCombatModel;

    /// <summary>
    /// Only sets a flag; the tracks are paused in the next OnUpdate and their clips then fade out.
    /// </summary>
    public void Pause() => isPaused = true;

    public void UnPause() => isPaused = false;

    protected override void OnManagerInitialize()
    {
        menu = new MusicRotation(menuTracks, menuPrevTracksExcludeCount);
        game = new MusicRotation(gameTracks, gamePrevTracksExcludeCount);
        battle = new MusicRotation(battleTracks, battlePrevTracksExcludeCount);
        allTracks.AddRange(menuTracks);
        allTracks.AddRange(gameTracks);
        allTracks.AddRange(battleTracks);
    }

    protected override void OnManagerDestroy() { }

    protected override void OnUpdate()
    {
        if (!isStarted)
        {
            // The first frames are long and belong to the start of the program.
            if (Time.Frame < 2) { return; }
            menu.ChooseNext();
            game.ChooseNext();
            battle.ChooseNext();
            isStarted = true;
        }
        // The order counts: first the occasion decides who is active, then ended tracks are
        // replaced, and only then are volumes set, so that a track begun in this frame already
        // gets its target volume. Time is added last, so an end reached here is acted upon in the
        // next frame.
        UpdateActivity();
        ChangeIfEnded(menu);
        ChangeIfEnded(game);
        ChangeIfEnded(battle);
        UpdateVolumes();
        foreach (var track in allTracks)
        {
            track.Update(Time.Delta);
        }
    }

    private void UpdateActivity()
    {
        // Runs every frame while paused, which does no harm: Pause skips whatever is not active.
        // No occasion is looked at until UnPause.
        if (isPaused)
        {
            Pause(menu.Current);
            Pause(game.Current);
            Pause(battle.Current);
            return;
        }
        if (NeedMenuTrack)
        {
            PlayCurrent(menu);
            Pause(game.Current);
            Pause(battle.Current);
            return;
        }
        // In the first frame of a fight the battle track is not active yet, so the game track
        // still counts as playing here and is paused further down. From then on this check keeps
        // it from being resumed each frame.
        if (!IsGameSilenced) { PlayCurrent(game); }
        Pause(menu.Current);
        if (!NeedBattleTrack)
        {
            Pause(battle.Current);
            return;
        }
        if (game.Current is GameTrack track && !track.clips.Exists(static clip => clip.IsAllowedInBattle)) { Pause(track); }
        // Has to come before the next check: the game track gives way only to a battle track that
        // really became active. If none may be played, the sea goes on sounding through the fight.
        PlayCurrent(battle);
        if (pauseGameTrackWhenBattleTrack && battle.Current?.CurState == MusicTrackState.Active) { Pause(game.Current); }
    }

    /// <summary>
    /// May be called every frame, since Play leaves an active track alone. A missing or no longer
    /// allowed track is replaced first; if nothing can be chosen, Current is null and Play does
    /// nothing.
    /// </summary>
    private void PlayCurrent(MusicRotation rotation)
    {
        if (rotation.Current is not { IsAllowed: true })
        {
            Stop(rotation);
            rotation.ChooseNext();
        }
        Play(rotation.Current);
    }

    /// <summary>
    /// A paused track is left as it is, even at its end, until it is active again. Stopping comes
    /// before choosing, because it enters the track among the previous ones, which the choice then
    /// excludes.
    /// </summary>
    private void ChangeIfEnded(MusicRotation rotation)
    {
        if (rotation.Current is not { CurState: MusicTrackState.Active, HasReachedEnd: true }) { return; }
        Stop(rotation);
        rotation.ChooseNext();
        Play(rotation.Current);
    }

    private static void Play(IMusicTrack? track)
    {
        if (track is null || !track.IsAllowed || track.CurState == MusicTrackState.Active) { return; }
        // The clips go first, while the state still tells a fresh start from a resumption. After
        // Stopped, a clip with restartOnActivate begins at zero; after Paused it goes on from
        // where it was. One that already plays for another track is not touched.
        foreach (var entry in track.Clips)
        {
            if (!entry.clip.IsPlaying) { entry.clip.Play(entry.restartOnActivate && track.CurState == MusicTrackState.Stopped); }
        }
        track.Play();
    }

    private void Pause(IMusicTrack? track)
    {
        if (track is not { CurState: MusicTrackState.Active }) { return; }
        // The state must change before the fade: IsNeeded looks at active tracks, and this one
        // would otherwise keep its own clips sounding. Stop follows the same order.
        track.Pause();
        FadeOut(track);
    }

    private void Stop(MusicRotation rotation)
    {
        if (rotation.Current is not { } track) { return; }
        rotation.RememberCurrent();
        track.Stop();
        FadeOut(track);
    }

    /// <summary>Silences the clips that no other track needs.</summary>
    private void FadeOut(IMusicTrack track)
    {
        foreach (var entry in track.Clips)
        {
            if (!IsNeeded(entry.clip)) { entry.clip.Stop(); }
        }
    }

    /// <summary>
    /// Compares the clip objects themselves, so two tracks share a clip only if both refer to the
    /// same MSXClip.
    /// </summary>
    private bool IsNeeded(MSXClip clip)
    {
        foreach (var track in allTracks)
        {
            if (track.CurState != MusicTrackState.Active) { continue; }
            foreach (var entry in track.Clips)
            {
                if (entry.clip == clip) { return true; }
            }
        }
        return false;
    }

    private void UpdateVolumes()
    {
        foreach (var track in allTracks)
        {
            if (track.CurState != MusicTrackState.Active || track.HasReachedEnd) { continue; }
            foreach (var entry in track.Clips)
            {
                // Set anew each frame, so that a changed volume or the start of a fight is
                // followed by a fade. The clip multiplies the value by its own volume.
                entry.clip.SetTargetVolume(VolumeOf(entry.clip));
            }
        }
    }

    /// <summary>A clip that several tracks share is as loud as the quietest of them wants it.</summary>
    private float VolumeOf(MSXClip clip)
    {
        // Starts at the upper limit. With a master volume of 1, a track at 0.8 using the clip at
        // 0.5 wants 0.4, another at 0.6 using it at 1 wants 0.6: the clip gets 0.4.
        float least = 1;
        foreach (var track in allTracks)
        {
            if (track.CurState != MusicTrackState.Active) { continue; }
            foreach (var entry in track.Clips)
            {
                if (entry.clip == clip) { least = Math.Min(least, volume * track.Volume * entry.Volume); }
            }
        }
        return least;
    }
}
