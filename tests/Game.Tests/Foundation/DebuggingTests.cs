/*
 * Tries out the debugging helpers: objects written as text and trees, snapshots of scenes, the
 * frame counter, texts and boxes shown in the world, and the player of tweens. Crab is a small
 * object to write down, and its friend field can close a circle. The tests of texts and boxes look
 * up what has appeared in the scene and then check that it is gone again.
 */
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Tovik.Tools;

namespace Shoalkin.Game.Tests.Foundation;

public class DebuggingTests : WorldTest
{
    [Fact]
    public void An_object_is_written_down_with_all_that_it_holds()
    {
        // Claws is 4 letters / 2 = 2 and comes before the fields, although it is declared after
        // them. Line endings are made those of the platform, as the literal takes them from the
        // source file.
        string expected = """
            "Crab": 
            {
               "Claws": "2",
               "name": "Karl",
               "sizes": 
               [
            """.ReplaceLineEndings();
        string text = DebugUtils.ToJson(new Crab());
        Assert.StartsWith(expected, text);
        Assert.EndsWith("   ],\n   \"friend\": \"\"\n}\n".ReplaceLineEndings(), text);
    }

    [Fact]
    public void Circles_and_the_rest_of_the_scene_are_named_but_not_entered()
    {
        var crab = new Crab();
        crab.friend = new Crab { friend = crab };
        // The last child is the friend field. The friend's own friend is the first crab again, so
        // that node must be a leaf, or the tree would have no end.
        var friend = DebugUtils.ToTree(crab).Children[^1];
        Assert.NotEmpty(friend.Children);
        Assert.True(friend.Children[^1].IsLeaf);
        Assert.Same(friend.Children[1], DebugUtils.GetNextNodeWithSameDepth(friend.Children[0]));
        // Nothing follows the friend at its depth, so there is no next node.
        Assert.Null(DebugUtils.GetNextNodeWithSameDepth(friend));

        var camera = new SceneObject("eye").Add<Camera>();
        // A component leads to its SceneObject and from there to the rest of the scene, so such a
        // member has to stay a leaf.
        Assert.All(DebugUtils.ToTree(camera).Children, member => Assert.True(member.IsLeaf || member.Data.obj is not SceneObject));
    }

    [Fact]
    public void A_snapshot_keeps_the_tree_of_every_scene()
    {
        var reef = new SceneObject("reef");
        reef.AddChild("sand");
        reef.AddChild("label").Add(new DG_UnlockFPS { targetFps = 7 });
        Scenes.Create("menu");

        var scenes = DebugSnapshot.MakeSnapshot();
        Assert.Equal(["", "menu"], scenes.ConvertAll(scene => scene.Data.objectName));
        var label = scenes[0].Children[0].Children[1].Data;
        // The scene has depth 0, reef 1 and label 2. Sibling indices count from 0, and sand comes
        // first.
        Assert.Equal((1, "label", 2), (label.siblingIndex, label.objectName, label.depth));
        Assert.Contains("\"targetFps\": \"7\"", label.jsonData);
    }

    [Fact]
    public void The_frame_rate_is_evened_out_and_shown_once_a_second()
    {
        var counter = new SceneObject("counter");
        var label = counter.AddChild("text").Add<Label>();
        var rate = counter.Add<DG_FPS>();
        Frames(200, 0.02f);
        Assert.Equal(50, rate.fps, 0.1f);
        // The text is a whole number and may lag behind the rate, so 49 is accepted too.
        Assert.Contains(label.Text, new[] { "49", "50" });
        Time.Scale = 0;
        Frames(200, 0.1f);
        // Frames of 0.1 s would mean a rate of 10, but while game time stands still the old value
        // is kept.
        Assert.Equal(50, rate.fps, 0.1f);
    }

    [Theory]
    [InlineData(10, true)]
    [InlineData(-10, false)]
    [InlineData(30, false)]
    public void A_text_stands_over_its_object_while_that_is_near_and_ahead(float distance, bool isShown)
    {
        new SceneObject("eye").Add<Camera>();
        var shark = new SceneObject("shark");
        shark.Transform.Position = new Vector3(0, 0, distance);
        shark.Add(new DG_WorldGUIText { text = "hungry", screenOffset = new Vector2(0, 20) });
        Frames(2);

        var label = Scenes.FindFirst<Label>();
        Assert.Equal(isShown ? "hungry" : null, label?.Text);
        if (!isShown) { return; }
        var ground = label!.Transform.Parent!.Rectangle!.ScreenRect;
        // What lies straight ahead is seen at 640, the middle of a screen 1280 wide. The 340
        // already includes the offset of 20.
        Assert.Equal(new Vector2(640, 340), new Vector2(ground.Center.X, ground.Top));
        shark.DestroyNow();
        Frames(1);
        // Inactive labels are searched too, as the text has to be removed and not just hidden.
        Assert.Null(Scenes.FindFirst<Label>(inactive: true));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_drawn_box_is_seen_for_one_frame(bool isWire)
    {
        GizmosUtils.DrawCube(new Vector3(5, 0, 0), Quaternion.Identity, new Vector3(2), Color.White, isWire);
        Assert.InRange(Scenes.FindFirst<Renderer>()!.WorldBounds.Size.X, 2, 2.1f);
        Frames(1);
        Assert.Null(Scenes.FindFirst<Renderer>());
    }

    [Fact]
    public void Tweens_of_an_object_play_in_a_row_over_and_over()
    {
        var steps = new List<string>();
        var fan = new SceneObject("fan");
        // The list holds functions that make tweens, so that each round can start new ones. A
        // round takes about 0.2 s, and 20 frames of 0.05 s leave time for more than the four steps
        // compared.
        fan.Add<TweenAnimation>().Tweens.AddRange([() => Tween.After(0.1f, () => steps.Add("left")), () => Tween.After(0.1f, () => steps.Add("right"))]);
        var player = fan.Add(new TweenAnimationPlayer { autoPlay = true });
        Frames(20, 0.05f);
        Assert.Equal(["left", "right", "left", "right"], steps[..4]);

        player.Stop();
        int count = steps.Count;
        // Half a second would be enough for several more steps if the player still ran.
        Frames(10, 0.05f);
        Assert.Equal(count, steps.Count);
    }

    private sealed class Crab
    {
        public string name = "Karl";
        public int[] sizes = [3];
        /// <summary>
        /// Has to stay the last field, as the tests reach it as the last child of the tree and at
        /// the end of the text.
        /// </summary>
        public Crab? friend;

        public int Claws => name.Length / 2;
    }
}
