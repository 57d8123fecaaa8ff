/*
 * Checks how a ManagerSingleton finds and initialises its one instance, using Sample, which counts
 * its initialisations. Reading Instance can come before activation, so the tests read it while
 * both objects are still inactive.
 */
namespace Shoalkin.Game.Tests.Foundation;

public class ManagerSingletonTests : WorldTest
{
    [Fact]
    public void Whoever_asks_first_initialises_the_manager_even_on_an_inactive_object()
    {
        var first = new SceneObject("First", active: false).Add(new Sample());
        var second = new SceneObject("Second", active: false).Add(new Sample());
        Assert.Equal(0, first.Initialisations);

        Assert.Same(first, Sample.Instance);
        // Activation must not initialise the first again, and the second finds the place taken and
        // stays uninitialised.
        first.SceneObject.SetActive(true);
        second.SceneObject.SetActive(true);

        Assert.Equal((1, 0), (first.Initialisations, second.Initialisations));
        Assert.False(second.IsInitialized);
    }

    [Fact]
    public void A_missing_manager_is_reported()
    {
        var errors = new List<string>();
        Log.Written += entry => errors.Add(entry.Message);

        Assert.Null(Sample.Instance);

        // Instance returns null instead of throwing, and one read writes one message.
        Assert.Equal(["Менеджер Sample не найден"], errors);
    }

    private sealed class Sample : ManagerSingleton<Sample>
    {
        public int Initialisations { get; private set; }

        protected override void OnManagerInitialize() => Initialisations++;

        protected override void OnManagerDestroy() { }
    }
}
