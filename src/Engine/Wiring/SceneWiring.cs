/*
 * Builds a scene's containers and injects its components in a fixed order: installers bind,
 * waiting trees and then the scene's own components are injected, and only then do new containers
 * start. The scene's container has the project's as its parent; without a scene context the
 * project's serves the scene directly.
 */
namespace Shoalkin.Engine;

/// <summary>Wires up a scene between its construction and the first callback of anything in it.</summary>
internal static class SceneWiring
{
    public static void Wire(Scene scene)
    {
        var contexts = new List<ProjectContext>();
        var sceneContexts = new List<SceneContext>();
        scene.FindAll(contexts);
        scene.FindAll(sceneContexts);

        bool startsProject = ProjectContext.Container is null && contexts.Count > 0;
        if (startsProject)
        {
            ProjectContext.Container = new Container();
            Install(ProjectContext.Container, contexts[0]);
        }
        var project = ProjectContext.Container;
        var container = project;
        if (sceneContexts.Count > 0)
        {
            container = scene.Container = sceneContexts[0].Container = new Container(project);
            Install(container, sceneContexts[0]);
        }
        if (container is null) { return; }

        project?.InjectWaiting();
        container.InjectWaiting();
        var components = new List<Component>();
        scene.FindAll(components, inactive: true);
        foreach (var component in components)
        {
            container.Inject(component);
        }

        // The project starts first, as services of the scene may ask for its own. Where the scene
        // has no container of its own, the second check keeps the project's from starting again.
        if (startsProject) { project!.Start(); }
        if (container != project) { container.Start(); }
    }

    /// <summary>For whatever comes to life later, unless the one who made it has seen to that.</summary>
    public static void Wire(Component component) => (component.SceneObject.Scene.Container ?? ProjectContext.Container)?.Inject(component);

    private static void Install(Container container, Component context)
    {
        foreach (var component in context.SceneObject.Components)
        {
            if (component is not Installer installer) { continue; }
            try
            {
                // Set first, because InstallBindings takes no argument and the installer finds its
                // container here. If it throws, the bindings made so far stay and the next
                // installer still runs.
                installer.Container = container;
                installer.InstallBindings();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"Installing {installer}");
            }
        }
    }
}
