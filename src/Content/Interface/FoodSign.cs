using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Stands in for the panels over things in the world: the key to eat with, over the food that is in reach, and around it
/// how much of the meal has been eaten.
/// </summary>
public sealed class FoodSign : Component
{
    private static readonly Sprite ring = new("meal ring", new Vector2(100), new SpriteLayer(Shape.Circle(50, 50, 49).Rim(9), Color.White));

    private PlayerModel player = null!;
    private FoodRegistry foodRegistry = null!;
    private CanvasGroup group = null!;
    private Image progress = null!;

    public static void AddTo(SceneObject screen)
    {
        var sign = screen.AddImage("Food sign", Theme.RoundButtonGround, size: 76);
        var key = sign.SceneObject.AddText("Key", 38, "F", Theme.OverWater);
        key.Font = Fonts.Bold;
        key.Rectangle.Fill();
        var progress = sign.SceneObject.AddImage("Progress", ring, Theme.Sun);
        progress.Rectangle.Fill(new Edges(-7));
        (progress.Fill, progress.FillAmount) = (ImageFill.Clockwise, 0);
        sign.SceneObject.Add(new FoodSign { progress = progress, group = sign.SceneObject.Add(new CanvasGroup { Alpha = 0, BlocksPointers = false }) });
    }

    public void Construct(PlayerModel playerModel, FoodRegistry foodRegistry)
    {
        player = playerModel;
        this.foodRegistry = foodRegistry;
    }

    protected override void OnLateUpdate()
    {
        var satiety = player.satiety;
        progress.FillAmount = satiety.normalizedEatTime;
        bool isInReach = Place(satiety.isEating ? satiety.consumedFood : satiety.CanEat ? satiety.NearestFoodToEat : null);
        group.Alpha = MathUtils.LerpByExpDecay(group.Alpha, isInReach ? 1 : 0, 12, Time.UnscaledDelta);
    }

    /// <returns>False when there is nothing to see, and the sign stays where it is.</returns>
    private bool Place(FoodModel? food)
    {
        if (food is null || Camera.Main is not { } camera || !foodRegistry.FoodModelToController.TryGetValue(food, out var view)) { return false; }
        var place = camera.WorldToScreen(view.Transform.Position + view.panelOffset);
        if (place.Z < 0) { return false; }
        Transform.Position = place with { Z = 0 };
        return true;
    }
}
