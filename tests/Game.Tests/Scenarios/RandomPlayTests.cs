/*
 * Plays 8000 frames of the main scene with seeded random input, and fails when a position or
 * rotation stops being finite or a dead player is left without a way on. Each pass feeds keys and
 * pointer, now and then kills the player, then steps the game, so the checks see that frame's
 * outcome. Held keys and the pointer state outlive the frame, which keeps presses and releases
 * paired.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody hits keys and screen at random, dies in between, and has frames of every length.</summary>
public class RandomPlayTests : WorldTest
{
    private Random random = null!;
    private readonly KeyCode[] keys = Enum.GetValues<KeyCode>();
    private readonly List<KeyCode> held = [];
    private bool isPointerDown;

    [Theory, Seeds(1)]
    public void Whatever_the_player_does_nothing_breaks_and_there_is_always_a_way_on(int seed)
    {
        random = new Random(seed);
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var player = PlayerSpawner.Player!;

        int deadFrames = 0;
        for (int frame = 0; frame < 8000; frame++)
        {
            HitKeys();
            HitScreen();
            if (random.Next(1500) == 0 && player.DamageTaker.IsAlive) { player.DamageTaker.Die(); }
            // Of 50 draws, one gives a frame of zero length, one a 0.7 second hitch and 48 the
            // usual 1/60.
            Loop.Step(random.Next(50) switch { 0 => 0, 1 => 0.7f, _ => 1 / 60f });

            var camera = Camera.Main!.Transform;
            // Squares cannot cancel out, so one NaN or infinite component spoils the whole sum.
            float sum = player.Transform.Position.LengthSquared() + camera.Position.LengthSquared() + camera.Rotation.LengthSquared();
            Assert.True(float.IsFinite(sum), $"Somebody is nowhere in frame {frame}.");

            // Paused time or an open death window resets the count, so only 600 such frames in a
            // row fail.
            bool isLeftDead = !player.DamageTaker.IsAlive && Time.Scale > 0 && !DeathWindow.Required.IsOpened;
            deadFrames = isLeftDead ? deadFrames + 1 : 0;
            Assert.True(deadFrames < 600, $"The player is dead for good in frame {frame}.");
        }
    }

    private void HitKeys()
    {
        var key = keys[random.Next(keys.Length)];
        if (random.Next(20) == 0 && key != KeyCode.None && !held.Contains(key))
        {
            Keys.Press(key);
            held.Add(key);
        }
        if (held.Count > 0 && random.Next(25) == 0)
        {
            // Drawn from the held keys, so a key is released only after its press.
            int released = random.Next(held.Count);
            Keys.Release(held[released]);
            held.RemoveAt(released);
        }
    }

    private void HitScreen()
    {
        var place = new Vector2(random.Next(Screen.Width), random.Next(Screen.Height));
        if (random.Next(30) != 0)
        {
            if (random.Next(3) == 0) { Pointers.Move(0, place); }
            return;
        }
        if (isPointerDown) { Pointers.Release(0, place); }
        else { Pointers.Press(0, place); }
        isPointerDown = !isPointerDown;
    }
}
