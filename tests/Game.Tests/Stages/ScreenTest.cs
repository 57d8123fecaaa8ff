using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>The screen of the game over an empty seabed, with a player in the middle of it who looks north.</summary>
public abstract class ScreenTest : WorldTest
{
    protected ScreenTest() => Begin();

    protected static RootModel Model => ProjectContext.Container!.Resolve<RootModel>();

    protected static PlayerModel Player => Model.player;

    /// <summary>Once more after the end of the program.</summary>
    protected static void Begin()
    {
        Field.Start(400, () =>
        {
            PlayerBody.AddSpawner();
            FoodKinds.AddMeatSpawner();
        });
        GameWindow.Required.Open();
        Frames(2);
    }

    protected static T Find<T>() where T : Component => Scenes.FindFirst<T>(inactive: true)!;

    protected static Vector2 CenterOf(Component part) => part.Transform.Rectangle!.ScreenRect.Center;

    protected static SceneObject Named(string name) =>
        Scenes.FindAll<RectangleTransform>(inactive: true).Find(rectangle => rectangle.Name == name)!.SceneObject;
}
