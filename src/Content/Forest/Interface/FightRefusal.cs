using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Says that something has to wait for the end of the fight, to whoever presses its key. Others have no use for the sign.</summary>
internal sealed class FightRefusal : Component
{
    private readonly Timer reading = new(2, Timer.StartState.Expired);
    private CanvasGroup group = null!;

    protected override void OnCreate() => group = SceneObject.Add(new CanvasGroup { Alpha = 0, BlocksPointers = false });

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.E)) { reading.Restart(); }
        reading.Tick(Time.Delta);
        group.Alpha = reading.Expired ? 0 : 1;
    }
}
