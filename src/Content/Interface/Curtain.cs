using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// Deep water, or mist between trees, over the whole screen while the game loads. It clears slowly, there as between menu and
/// sea, so that nobody is thrown from one place into another.
/// </summary>
public sealed class Curtain : Component
{
    private const float Seconds = 0.6f;

    /// <summary>The same for whoever comes back to a place, and knows it.</summary>
    private const float SecondsOnReturn = 0.3f;

    /// <summary>How opaque it still is when one begins to see what goes on, and time gets going.</summary>
    private const float Sheer = 0.3f;

    /// <summary>Seconds of a calm picture. The first ones of a place take longer, because all that they are drawn with is made then.</summary>
    private const float CalmPicture = 0.034f;

    /// <summary>How many of them in a row are waited for: by then whoever lives in sight has come as well.</summary>
    private const int CalmPictures = 8;

    /// <summary>Seconds to wait for them at most: a slow machine has none.</summary>
    private const float LongestWait = 0.5f;

    private CanvasGroup cover = null!;
    private CanvasGroup sign = null!;
    private bool wasInWorld;

    /// <summary>Both menu and world have been seen: all that they are drawn with is there.</summary>
    private bool isReturning;

    /// <summary>The player is back in a world that waits until it can be seen: there may be a fight.</summary>
    private bool holdsTime;

    private int calmPictures;
    private float waited;

    /// <summary>While the world was made in a hurry, unused memory was not freed.</summary>
    private bool owesPause;

    /// <summary>Nothing of the world is to be seen.</summary>
    public static bool IsClosed { get; private set; }

    public static void AddTo(SceneObject canvas, string title, Opening opening)
    {
        var root = canvas.AddRectangle("Curtain").SceneObject;
        var ground = AddGround(root, opening);
        var name = root.AddRectangle("Sign").SceneObject;
        GameTitle.AddTo(name, 170, opening).AnchoredPosition = new Vector2(0, 60);
        name.AddTerm(title, 36, Theme.OverWater).SceneObject.Get<Label>().Rectangle.PinTo(new Vector2(0.5f), new Vector2(0, -90), new Vector2(1100, 50));
        root.Add(new Curtain
        {
            cover = ground.SceneObject.Add(new CanvasGroup { BlocksPointers = false }),
            sign = name.Add(new CanvasGroup { BlocksPointers = false }),
        });
        DistanceFieldWarmUp.PrepareNow(root);
    }

    public static Image AddGround(SceneObject canvas, Opening opening)
    {
        var ground = canvas.AddImage("Ground", opening.Ground);
        ground.KeepsShape = false;
        ground.Rectangle.Fill();
        return ground;
    }

    protected override void OnCreate()
    {
        IsClosed = true;
        SceneChanger.activeSceneChanged += Fall;
    }

    protected override void OnDestroy()
    {
        SceneChanger.activeSceneChanged -= Fall;
        HoldTime(false);
    }

    protected override void OnUpdate()
    {
        if (LoadingWindow.Instance is { IsOpened: true })
        {
            Close();
            sign.Alpha = 1;
        }
        // Until the player's creature is there, nobody looks at the sea.
        else if (Camera.Main?.SceneObject.Scene == Scenes.Seen)
        {
            // What is still being made for later would hold up the first pictures.
            owesPause |= BackgroundThreads.IsHurried;
            BackgroundThreads.Relax();
            waited += Time.UnscaledDelta;
            calmPictures = Time.UnscaledDelta > CalmPicture ? 0 : calmPictures + 1;
            if (owesPause && (calmPictures > 0 || waited >= LongestWait))
            {
                owesPause = false;
                GarbageCollection.CatchUp();
            }
            if (cover.Alpha == 1 && !isReturning && waited < LongestWait && calmPictures < CalmPictures) { return; }
            IsClosed = false;
            cover.Alpha -= Time.UnscaledDelta / (isReturning ? SecondsOnReturn : Seconds);
            if (cover.Alpha < Sheer) { HoldTime(false); }
            sign.Alpha -= Time.UnscaledDelta / Seconds * 2;
        }
    }

    private void Fall(SceneChanger.SceneId scene)
    {
        Close();
        bool isInWorld = scene == SceneChanger.SceneId.Main;
        isReturning = wasInWorld;
        HoldTime(isInWorld && wasInWorld);
        wasInWorld |= isInWorld;
    }

    private void HoldTime(bool isHeld)
    {
        if (holdsTime == isHeld) { return; }
        holdsTime = isHeld;
        Window.Cover(isHeld);
    }

    private void Close()
    {
        IsClosed = true;
        cover.Alpha = 1;
        (calmPictures, waited) = (0, 0);
    }
}
