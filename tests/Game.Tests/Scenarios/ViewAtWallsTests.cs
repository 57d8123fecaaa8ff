using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody swims along the canyon's walls and looks around all the while.</summary>
public class ViewAtWallsTests : WorldTest
{
    private const float frameTime = 1 / 30f;

    private readonly Random random = new(4);
    private Vector2 hand;
    private float pull;

    [Fact]
    public void The_eye_never_gets_into_the_rock()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var player = PlayerSpawner.Player!;
        var life = ProjectContext.Container!.Resolve<PlayerModel>();
        int cut = 0, all = 0;
        foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(108, 8), (126, -46), (146, -76), (176, 38), (152, 70), (206, -56), (184, -32), (178, -88)])
        {
            player.Movement.Teleport(new Vector3(x, 45, z), Angles.FromEuler(0, random.Next(360)));
            player.Graphic.UpdateTransformInstantly();
            player.PersonCamera.Teleport();
            for (float time = 0; time < 40; time += frameTime)
            {
                life.satiety.CurSatiety = life.satiety.maxSatiety;
                life.combat.damageTaker.CurHealth = life.combat.damageTaker.MaxHealth;
                SimplePlayer.TakeTalents();
                Steer();
                Drag();
                Frames(1, frameTime);
                all++;
                if (IsCut(Camera.Main!)) { cut++; }
            }
        }
        Assert.True(cut == 0, $"{cut} of {all} pictures look into a rock.");
    }

    /// <summary>Something solid lies between the eye and where its picture begins.</summary>
    private static bool IsCut(Camera eye)
    {
        for (int corner = 0; corner < 4; corner++)
        {
            var (origin, way) = eye.ScreenToRay(new Vector2(corner % 2 * Screen.Width, corner / 2 * Screen.Height));
            if (Physics.CastRay(origin, way, eye.Near / Vector3.Dot(way, eye.Transform.Forward), Layers.Solid, out _)) { return true; }
        }
        return false;
    }

    private void Steer()
    {
        foreach (var (key, share) in (ReadOnlySpan<(KeyCode, float)>)[(KeyCode.W, 0.8f), (KeyCode.A, 0.3f), (KeyCode.D, 0.3f), (KeyCode.Space, 0.4f), (KeyCode.LeftControl, 0.3f)])
        {
            if (random.NextSingle() > frameTime) { continue; }
            if (random.NextSingle() < share) { Keys.Press(key); }
            else { Keys.Release(key); }
        }
    }

    /// <summary>Strokes across the screen, of any speed, with pauses.</summary>
    private void Drag()
    {
        if (random.NextSingle() < frameTime * 0.7f)
        {
            if (pull == 0)
            {
                (hand, pull) = (new Vector2(640, 450), random.Next(-400, 400));
                Pointers.Press(0, hand);
            }
            else
            {
                pull = 0;
                Pointers.Release(0, hand);
            }
        }
        if (pull == 0) { return; }
        hand.X += pull * frameTime;
        Pointers.Move(0, hand);
    }
}
