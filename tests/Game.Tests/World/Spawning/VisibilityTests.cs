/*
 * Checks when a ScaleVisibilityController shows and hides its graphic as the player moves. The
 * tests share one setup: the constructor gives the controller the same player instance that Go
 * then moves along X, away from a centre at zero. xUnit builds the class anew for each test, so no
 * position or scale carries over.
 */
namespace Shoalkin.Game.Tests;

public class VisibilityTests : WorldTest
{
    private const float Range = 10;

    private readonly PlayerMovementModel player = new(new PlayerMovementStateProvider());
    private readonly SceneObject graphic = new("Graphic");
    private readonly ScaleVisibilityController controller;

    public VisibilityTests()
    {
        var container = new Container();
        container.Bind<PlayerMovementModel>().From(player);
        controller = new VisibilityControllerFactory(container).Create<ScaleVisibilityController>(
            new ScaleVisibilityController.InitializeArgs(() => Range, SwitchTime: 1, UpdateTargetStateFrequency: 0.2f, () => Vector3.Zero, () => 2, graphic));
    }

    [Fact]
    public void A_graphic_grows_when_the_player_comes_and_shrinks_when_it_goes()
    {
        controller.SetStateInstantly(false);
        Assert.False(graphic.IsActiveSelf);
        // Standing exactly at Range does not count as near; the next step, 0.1 closer, does.
        Go(to: Range, seconds: 0.5f);
        Assert.False(controller.CurIsVisible);

        Go(to: Range - 0.1f, seconds: 0.5f);
        Assert.True(controller.CurIsVisible && graphic.IsActiveSelf);
        // Full scale is 2 and a switch takes 1 s, but up to 0.2 s may pass before the distance is
        // checked: 0.3 s of growth gives 0.6, 0.5 s gives 1.
        Assert.InRange(graphic.Transform.LocalScale.X, 0.5f, 1.1f);
        Go(to: Range + 2.9f, seconds: 1);
        Assert.Equal(2, graphic.Transform.LocalScale.X);

        // Once shown, it stays for three metres more, and is there until the last bit of it has gone.
        Go(to: Range + 3, seconds: 0.9f);
        Assert.True(controller.CurIsVisible && graphic.IsActiveSelf);
        // Now 1.3 s in total, more than the 0.2 s wait and 1 s of shrinking together.
        Go(to: Range + 3, seconds: 0.4f);
        Assert.False(controller.CurIsVisible || graphic.IsActiveSelf);
    }

    [Fact]
    public void What_is_placed_anew_is_looked_at_and_settled_at_once()
    {
        controller.SetStateInstantly(true);
        player.Position = new Vector3(50, 0, 0);
        controller.Update(0.05f);
        // No time passes here, so only the two flags can bring about the change; the 0.05 s before
        // is shorter than the 0.2 s between checks.
        controller.Update(0, setTargetStateInstantly: true, setCurrentStateInstantly: true);
        Assert.False(controller.CurIsVisible || graphic.IsActiveSelf);
    }

    private void Go(float to, float seconds)
    {
        // The player jumps there at once, and only the controller's time runs in small steps.
        player.Position = new Vector3(to, 0, 0);
        for (float time = 0; time < seconds; time += 0.05f)
        {
            controller.Update(0.05f);
        }
    }
}
