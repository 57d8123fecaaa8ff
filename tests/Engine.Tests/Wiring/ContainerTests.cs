/*
 * Describes how Container finds, shares and builds services and injects components. Bind registers
 * a type, Resolve makes or returns its single instance, Create builds new objects, and a child
 * container falls back on its parent. The nested classes are the services and components under
 * test; several keep a record of what was done to them and in which order.
 */
namespace Shoalkin.Engine.Tests;

public class ContainerTests : WorldTest
{
    private interface ITide;

    private sealed class Moon;

    private sealed class Tide(Moon moon) : ITide, IInitializedService, ITickedService, IDisposable
    {
        public Moon Moon => moon;
        public string Diary = "";

        public void Initialize() => Diary += "initialise ";
        public void Tick() => Diary += "tick ";
        public void Dispose() => Diary += "dispose";
    }

    private sealed record Wave(string Name, Moon Moon, int Height);

    private class Fish : Component
    {
        public Moon? Moon;
        public bool WokeInjected;

        /// <summary>
        /// Called by the container, which supplies the parameter, and not by any code here.
        /// </summary>
        private void Construct(Moon moon) => Moon = moon;

        /// <summary>
        /// Notes whether injection came before waking.
        /// </summary>
        protected override void OnCreate() => WokeInjected = Moon is not null;
    }

    private sealed class Shark : Fish
    {
        public string? Diary;
        public Tide? Tide;

        /// <summary>
        /// Private in both classes, so this neither overrides nor hides the one in Fish: the
        /// container calls both, the base class first.
        /// </summary>
        private void Construct(Tide tide)
        {
            Tide = tide;
            // Appends rather than assigns, so a second injection would show.
            Diary += $"after base: {Moon is not null}";
        }
    }

    /// <summary>
    /// The Lazy puts off the request for the Hen until the property is read, when the Hen already
    /// exists. That is what breaks the circle.
    /// </summary>
    private sealed class Egg(Lazy<Hen> hen)
    {
        public Hen Hen => hen.Value;
    }

    private sealed class Hen(Egg egg)
    {
        public Egg Egg => egg;
    }

    private sealed class Snake(Snake tail)
    {
        public Snake Tail => tail;
    }

    [Fact]
    public void There_is_one_instance_of_each_service_also_behind_its_interfaces_and_a_child_asks_its_parent()
    {
        var project = new Container();
        project.Bind<Moon>();
        project.Bind<Tide>().WithInterfaces();
        var scene = new Container(project);
        // The factory throws to prove that binding alone does not run it.
        scene.Bind<Fish>().From(() => throw new InvalidOperationException("nobody asked"));

        var tide = scene.Resolve<Tide>();
        Assert.Same(tide, project.Resolve<ITide>());
        Assert.Same(tide.Moon, scene.Resolve<Moon>());
        // The lookup goes from child to parent and not back, so the project knows nothing of the
        // scene's Fish.
        Assert.Throws<InvalidOperationException>(() => project.Resolve<Fish>());
        Assert.Throws<InvalidOperationException>(() => project.Bind<Moon>());
    }

    [Fact]
    public void Services_with_interfaces_initialise_tick_every_frame_and_are_disposed_of_at_the_end()
    {
        var container = new Container();
        container.Bind<Moon>();
        container.Bind<Tide>().WithInterfaces();
        container.Start();
        var tide = container.Resolve<Tide>();
        Frames(2);
        Loop.Quit();
        Frames(1);
        // The frame after Quit disposes of the service without another tick.
        Assert.Equal("initialise tick tick dispose", tide.Diary);
    }

    [Fact]
    public void A_new_object_takes_the_given_arguments_by_type_and_the_rest_from_the_container()
    {
        var container = new Container();
        container.Bind<Moon>();
        // The arguments come in another order than the parameters: 3 can only be the Height and
        // "tall" the Name, while Moon comes from the container.
        var wave = container.Create<Wave>(3, "tall");
        Assert.Equal(new Wave("tall", container.Resolve<Moon>(), 3), wave);
        // A char fits no parameter, and an argument left over is an error.
        Assert.Throws<ArgumentException>(() => container.Create<Wave>(3, "tall", 'x'));
    }

    [Fact]
    public void A_missing_binding_is_told_with_the_type_and_who_asked()
    {
        var container = new Container();
        container.Bind<Tide>();
        // Bound, but no scene holds a Fish, so the request fails when it is made and not at the
        // binding.
        container.Bind<Fish>().FromScenes();
        var unbound = Assert.Throws<InvalidOperationException>(() => container.Resolve<Tide>());
        Assert.Contains("Tide needs Moon", unbound.Message);
        var absent = Assert.Throws<InvalidOperationException>(() => container.Resolve<Fish>());
        Assert.Contains("needs Fish", absent.Message);
    }

    [Fact]
    public void A_circle_is_an_error_unless_one_side_asks_lazily()
    {
        var container = new Container();
        container.Bind<Hen>();
        container.Bind<Egg>();
        container.Bind<Snake>();
        var hen = container.Resolve<Hen>();
        Assert.Same(hen, hen.Egg.Hen);
        Assert.Throws<InvalidOperationException>(() => container.Resolve<Snake>());
    }

    [Fact]
    public void A_copy_of_a_template_is_injected_before_it_wakes_each_class_of_a_component_in_turn()
    {
        var container = new Container();
        container.Bind<Moon>();
        container.Bind<Tide>();
        var template = new Template("reef", reef =>
        {
            reef.Add<Fish>();
            reef.AddChild("cave", active: false).Add<Shark>();
        });

        var copy = container.Create(template);
        Assert.True(copy.Get<Fish>().WokeInjected);
        // The cave is inactive, so the search has to include inactive objects.
        var shark = copy.FindInChildren<Shark>(inactive: true)!;
        Assert.Equal("after base: True", shark.Diary);

        // Injecting the copy again must not call Construct a second time.
        container.Inject(copy);
        Assert.Equal("after base: True", shark.Diary);
    }
}
