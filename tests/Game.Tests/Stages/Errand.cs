using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>A quest to be somewhere, for tests of how the card leads there.</summary>
internal sealed class Errand : Quest
{
    public Vector3 Goal { get; set; }

    protected override int MaxTargetValueAvailable => 1;

    /// <summary>Opens the card of whatever quest there is, for as long as nobody closes it. Returns its line that tells the way.</summary>
    public static Label OpenCard()
    {
        var line = Scenes.FindAll<QuestRegion>().Single(static region => region.Card is not null);
        QuestPanel.Required.closeByMoveTime = float.MaxValue;
        if (line.Card!.TargetState != FoldingPanel.State.Opened) { QuestPanel.Required.SwitchPanelState(); }
        return line.SceneObject.Get<Label>();
    }

    public override Vector3? FindNearest(Vector3 place) => Goal;

    protected override void BeforeStart() { }

    protected override void OnEnd() { }
}
