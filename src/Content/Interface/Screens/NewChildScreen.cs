/*
 * Plays a timed scene on the canvas: a meeting, a heart, a secret, and the child that takes its
 * place. Build makes the pictures and ties their scale or alpha, and the stage's own methods, to
 * curves on one Timeline, which MakingChildWindow also holds. At second 0 the stage is opened and
 * the music played; when the time has run out, the window is told that the animation has ended.
 */
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Two who meet, an egg, and somebody new: it takes a few seconds, and the sea waits.</summary>
internal static class NewChildScreen
{
    /// <summary>
    /// The fades at the end count back from this, so 6.5 starts them at 5.9 and 6.0. The other
    /// beats are fixed seconds, the last at 5.4, so a much shorter scene needs them moved too.
    /// </summary>
    private const float Seconds = 6.5f;

    /// <param name="title">What is said of the child.</param>
    /// <param name="secret">What the child comes out of.</param>
    /// <param name="secretHeight">Of that above the middle of the screen.</param>
    /// <param name="stage">Where all of them are.</param>
    public static SceneObject Build(SceneObject canvas, string title, Sprite secret, float secretHeight, BirthStage stage)
    {
        var screen = canvas.AddRectangle("New child window").SceneObject;
        var scene = new Timeline(Seconds);
        var window = screen.Add(new MakingChildWindow { Animation = scene, MelodySFX = AddMelody(screen) });
        screen.Add(stage);

        var all = screen.AddRectangle("Scene").SceneObject;
        scene.Follow(new Curve((0, 0), (0.6f, 1), (Seconds - 0.6f, 1), (Seconds, 0)), screen.Add(new CanvasGroup()).SetAlpha);
        scene.Follow(new Curve((0, 0), (0.8f, 1), (Seconds - 0.5f, 1), (Seconds, 0)), stage.Draw);
        scene.Follow(new Curve((0, 2.6f), (1.5f, 0.56f), (2.5f, 0.56f), (3.2f, 0.78f), (Seconds, 0.74f)), stage.Meet);
        scene.Follow(new Curve((4.5f, 0), (4.9f, 1.2f), (5.2f, 1)), stage.Grow);

        var glow = all.AddImage("Glow", Theme.Glow, Color.Hex(0xFFF1CC, 0.5f), 760);
        glow.Rectangle.AnchoredPosition = new Vector2(0, secretHeight);
        Show(glow, scene, (4.2f, 0), (4.7f, 1.3f), (5.4f, 0));
        var heart = all.AddImage("Heart", Icons.Heart, size: 130);
        heart.Rectangle.AnchoredPosition = new Vector2(0, 170);
        Show(heart, scene, (1.3f, 0), (1.6f, 1.2f), (1.9f, 1), (2.2f, 1.2f), (2.5f, 1), (2.8f, 0));
        var cover = all.AddImage("Secret", secret, size: 150);
        cover.Rectangle.AnchoredPosition = new Vector2(0, secretHeight);
        // Grows while the heart shrinks (2.7 to 2.8), jolts at 4.3 and is gone at 4.6, near the
        // height of the glow; by then Grow has been raising the child since 4.5.
        Show(cover, scene, (2.7f, 0), (3.1f, 1.15f), (3.4f, 1), (4.2f, 1), (4.3f, 1.15f), (4.4f, 1), (4.5f, 1.2f), (4.6f, 0));
        var words = all.AddTitle(title);
        words.Rectangle.PinTo(new Vector2(0.5f), new Vector2(0, 380), new Vector2(1100, 90));
        scene.Follow(new Curve((4.4f, 0), (5, 1)), words.SceneObject.Add(new CanvasGroup()).SetAlpha);

        screen.Add(scene.Call(0, stage.Open).Call(0, window.PlayMakeChildMusic).Call(Seconds, window.OnEndMakingChildAnimation));
        return screen;
    }

    private static VFXEffect AddMelody(SceneObject screen)
    {
        var melody = screen.AddChild("Melody");
        var sound = melody.AddChild("Sound");
        // The window halts all other sounds.
        sound.Add(new AudioSource { Loop = true, Group = AudioGroup.Music, IgnoreListenerPause = true });
        sound.Add(new SoundVFXA { volume = 0.8f, sounds = [new(Recordings.Lullaby)] });
        return melody.Add<VFXEffect>();
    }

    private static void Show(Image image, Timeline scene, params (float Seconds, float Scale)[] scales) =>
        scene.Follow(new Curve(scales), scale => image.Transform.LocalScale = new Vector3(scale));

    /// <summary>
    /// A property's setter cannot be passed as a method, so this stands in for it where Follow
    /// wants one.
    /// </summary>
    private static void SetAlpha(this CanvasGroup group, float alpha) => group.Alpha = alpha;
}
