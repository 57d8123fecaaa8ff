/*
 * Checks whom a trigger zone reports as entering and leaving. The constructor lets two spheres
 * into the zone and writes both events into a diary, which the tests then compare whole, order
 * included.
 */
namespace Shoalkin.Game.Tests.Foundation;

public class TriggerEventsTests : WorldTest
{
    private readonly List<string> diary = [];
    private readonly TriggerEvents events;

    public TriggerEventsTests()
    {
        events = Sphere("Zone", 5).SceneObject.Add(new TriggerEvents());
        events.TriggerEntered += (_, args) => diary.Add($"+{args.OtherCollider.Name}");
        events.TriggerExited += (_, args) => diary.Add($"-{args.OtherCollider.Name}");
        Sphere("Crab", 1);
        Frames(1);
        // Comes a frame after the crab, which fixes the order of the entries.
        Sphere("Eel", 1);
        Frames(1);
    }

    [Fact]
    public void Switched_off_it_parts_once_from_all_that_is_inside()
    {
        events.Enabled = false;
        // Destroying it after it was switched off must not write the partings again.
        events.SceneObject.Destroy();
        Frames(1);
        Assert.Equal(["+Crab", "+Eel", "-Crab", "-Eel"], diary);
    }

    [Fact]
    public void When_the_program_ends_nobody_is_told()
    {
        Loop.Quit();
        events.Enabled = false;
        Assert.Equal(["+Crab", "+Eel"], diary);
    }

    private static SphereCollider Sphere(string name, float radius) =>
        new SceneObject(name).Add(new SphereCollider { Radius = radius, IsTrigger = true });
}
