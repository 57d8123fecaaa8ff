/*
 * Checks the two kinds of folding panel by the events they raise: one switches its content within
 * the call, the other slides over several frames. Listen subscribes to both events of a panel and
 * writes them to one list, so a test can compare requests and arrivals in order. The list starts
 * empty for each test, because the test framework makes a new instance of the class for each one.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class FoldingPanelTests : WorldTest
{
    private readonly List<string> news = [];

    [Fact]
    public void A_simple_one_opens_within_the_call()
    {
        var content = new SceneObject("Content", active: false);
        var panel = Listen(new SceneObject("Panel").Add(new SimpleFoldingPanel { FoldingPanelGo = content }));
        // The panel is closed already, so asking for that raises neither event.
        panel.SetState(FoldingPanel.State.Closed);
        Assert.Empty(news);
        panel.SwitchState();
        Assert.True(content.IsActive);
        Assert.Equal(["asked to be Opened", "is Opened"], news);
        panel.SwitchState();
        Assert.False(content.IsActive);
    }

    [Theory]
    [InlineData(SlidingPanel.Direction.Left, -400)]
    [InlineData(SlidingPanel.Direction.Right, 400)]
    public void A_sliding_one_is_on_its_way_for_a_while(SlidingPanel.Direction direction, float opened)
    {
        var panel = AddSlidingPanel(direction);
        panel.SwitchState();
        // Two frames of 0.075 seconds bring it half the way, 200 of 400, so the whole slide takes
        // about 0.3 seconds.
        Frames(2, 0.075f);
        Assert.Equal(opened / 2, panel.Transform.Rectangle!.AnchoredPosition.X, 0.01f);
        // Switching while it is on its way is ignored: no second request is noted and it still
        // arrives.
        panel.SwitchState();
        Frames(2, 0.1f);
        Assert.Equal(["asked to be Opened", "is Opened"], news);
        Assert.Equal(opened, panel.Transform.Rectangle!.AnchoredPosition.X, 0.01f);

        // Without a duration it closes within the call, as no frame runs before the check.
        panel.CloseDuration = 0;
        panel.SwitchState();
        Assert.Equal((0, "is Closed"), (panel.Transform.Rectangle!.AnchoredPosition.X, news[^1]));
    }

    [Fact]
    public void Called_back_half_way_it_rests_there_until_it_is_asked_again()
    {
        var panel = AddSlidingPanel(SlidingPanel.Direction.Right);
        panel.SetState(FoldingPanel.State.Opened);
        Frames(2, 0.075f);
        // Unlike SwitchState, SetState is heard on the way. The panel takes the new target but
        // stops at 200, and no arrival is reported.
        panel.SetState(FoldingPanel.State.Closed);
        Frames(10);
        Assert.Equal(200, panel.Transform.Rectangle!.AnchoredPosition.X, 0.01f);
        Assert.Equal(["asked to be Opened", "asked to be Closed"], news);
        panel.SwitchState();
        Frames(2, 0.075f);
        Assert.Equal("is Opened", news[^1]);
    }

    private SlidingPanel AddSlidingPanel(SlidingPanel.Direction direction)
    {
        // The width of 400 decides how far the panel slides, to -400 or 400 depending on the
        // direction.
        var rectangle = new SceneObject("Panel").Add(new RectangleTransform { SizeDelta = new Vector2(400, 100) });
        return Listen(rectangle.SceneObject.Add(new SlidingPanel { OpeningDirection = direction }));
    }

    private T Listen<T>(T panel) where T : FoldingPanel
    {
        panel.TargetStateChanged += (_, _) => news.Add($"asked to be {panel.TargetState}");
        panel.CurStateChanged += (_, _) => news.Add($"is {panel.CurState}");
        return panel;
    }
}
