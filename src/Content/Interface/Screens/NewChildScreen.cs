using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Two who meet, an egg, and somebody new: it takes a few seconds, and the sea waits.</summary>
internal static class NewChildScreen
{
    private const float Seconds = 6.5f;

    /// <param name="title">What is said of the child.</param>
    /// <param name="parent">Finds the picture of the one who comes from the left, which may have changed since the last time. It looks right.</param>
    /// <param name="mate">The same for the one whom it meets, who will be turned round.</param>
    /// <param name="secret">What the child comes out of.</param>
    /// <param name="child">The same for the child.</param>
    public static void Build(SceneObject canvas, string title, Func<Sprite> parent, Func<Sprite> mate, Sprite secret, Func<Sprite> child)
    {
        var screen = canvas.AddRectangle("New child window").SceneObject;
        var scene = new Timeline(Seconds);
        var window = screen.Add(new MakingChildWindow { Animation = scene, MelodySFX = AddMelody(screen) });

        screen.AddShade(0.7f);
        var all = screen.AddRectangle("Scene").SceneObject;
        scene.Follow(new Curve((0, 0), (0.6f, 1), (Seconds - 0.6f, 1), (Seconds, 0)), screen.Add(new CanvasGroup()).SetAlpha);

        AddGlow(all, scene);
        var one = AddParent(all, scene, "One", side: -1);
        var other = AddParent(all, scene, "The other", side: 1);
        Show(all.AddImage("Heart", Icons.Heart, size: 130), scene, (1.3f, 0), (1.6f, 1.2f), (1.9f, 1), (2.2f, 1.2f), (2.5f, 1), (2.8f, 0));
        Show(all.AddImage("Secret", secret, size: 150), scene, (2.7f, 0), (3.1f, 1.15f), (3.4f, 1), (4.2f, 1), (4.3f, 1.15f), (4.4f, 1), (4.5f, 1.2f), (4.6f, 0));
        var young = all.AddImage("Child", secret, size: 170);
        Show(young, scene, (4.5f, 0), (4.9f, 1.25f), (5.2f, 1));
        var words = all.AddTitle(title);
        words.Rectangle.PinTo(new Vector2(0.5f), new Vector2(0, -240), new Vector2(1100, 90));
        scene.Follow(new Curve((4.4f, 0), (5, 1)), words.SceneObject.Add(new CanvasGroup()).SetAlpha);

        screen.Add(scene.Call(0, () => (one.Sprite, other.Sprite, young.Sprite) = (parent(), mate(), child())).Call(0, window.PlayMakeChildMusic).Call(Seconds, window.OnEndMakingChildAnimation));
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

    private static void AddGlow(SceneObject all, Timeline scene)
    {
        var glow = all.AddImage("Glow", Theme.Glow, Color.Hex(0xFFF1CC, 0.5f), 760);
        Show(glow, scene, (0.8f, 0), (2.2f, 0.7f), (4.3f, 0.8f), (4.9f, 1.1f), (Seconds, 1));
    }

    /// <summary>Comes from its side of the sea, and makes room for the egg.</summary>
    private static Image AddParent(SceneObject all, Timeline scene, string name, int side)
    {
        var parent = all.AddImage(name, Icons.Heart, size: 230);
        parent.Transform.LocalScale = new Vector3(-side, 1, 1);
        var way = new Curve((0, 760), (1.5f, 150), (2.5f, 150), (3.2f, 230));
        scene.Follow(way, x => parent.Rectangle.AnchoredPosition = new Vector2(x * side, 14 * MathF.Sin(x / 45)));
        return parent;
    }

    private static void Show(Image image, Timeline scene, params (float Seconds, float Scale)[] scales) =>
        scene.Follow(new Curve(scales), scale => image.Transform.LocalScale = new Vector3(scale));

    private static void SetAlpha(this CanvasGroup group, float alpha) => group.Alpha = alpha;
}
