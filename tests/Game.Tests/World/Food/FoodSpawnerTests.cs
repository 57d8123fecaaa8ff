/*
 * Checks how plankton is spread over spawn points, shown near the camera, eaten and grown again.
 * Start builds a field with a camera, random points and the game's own spawner, and fills the
 * fields that the tests read. The food model holds all food, while only what is near the camera
 * has a view. AssertNothingIsLeftOver compares the model, the registry, the spawner and the
 * points, which must agree after food is lost or eaten.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

/// <summary>The game's own plankton on a flat seabed, from the game's start on.</summary>
public class FoodSpawnerTests : WorldTest
{
    private const float Side = 500;

    private Transform camera = null!;
    private FoodSpawner spawner = null!;
    private FoodSystemModel food = null!;

    [Fact]
    public void The_sea_stays_filled_around_a_camera_and_empties_behind_it()
    {
        Start(points: 250);
        Assert.Equal(spawner.maximum, food.Food.Count);

        int mostViews = 0;
        float range = FoodManager.Required.GraphicRange;
        // Not of length one: the camera covers about 12.5 a second, 12 along x and 3.6 along z.
        var way = new Vector3(1, 0, 0.3f);
        for (int second = 0; second < 600; second++)
        {
            // Somebody is hungry.
            if (second % 4 == 0) { food.Food.MinBy(DistanceToCamera)!.Eat(); }
            for (int frame = 0; frame < 20; frame++)
            {
                var next = camera.Position + (way * (12 / 20f));
                // The next place is tested before the step is taken, so the camera turns back at
                // 250 from the middle and stays over the field.
                if (Math.Abs(next.X) > Side / 2) { way.X = -way.X; }
                if (Math.Abs(next.Z) > Side / 2) { way.Z = -way.Z; }
                camera.Position += way * (12 / 20f);
                Frames(1, 1 / 20f);
            }

            Assert.InRange(food.Food.Count, spawner.minimum, spawner.maximum);
            Assert.All(food.Food, one =>
            {
                // The views follow ten times a second.
                if (DistanceToCamera(one) < range - 2) { Assert.Contains(one, food.SpawnedFood); }
                if (DistanceToCamera(one) > range + 2) { Assert.DoesNotContain(one, food.SpawnedFood); }
            });
            mostViews = Math.Max(mostViews, food.SpawnedFood.Count);
        }

        Assert.InRange(mostViews, 5, 60);
        var lost = food.SpawnedFood.First();
        // The loss of a view from outside has to take its food along.
        ProjectContext.Container!.Resolve<FoodRegistry>().FoodModelToController[lost].SceneObject.DestroyNow();
        Assert.DoesNotContain(lost, food.Food);
        AssertNothingIsLeftOver(mostViews);
        // Goes through a copy, because eating removes the food from the set.
        foreach (var one in food.Food.ToList())
        {
            one.Eat();
        }
        Assert.Empty(food.Food);
        AssertNothingIsLeftOver(mostViews);
    }

    [Fact]
    public void Kinds_grow_in_their_shares_where_they_may()
    {
        Start(points: 250);
        Assert.Equal(126, food.Food.Count(one => one.foodType == FoodType.Phytoplankton));

        // The first game has to end before the second Start, which brings a new container and new
        // points.
        EndProgram();
        Start(points: 60, point => point.FoodMask = point.Position.X > 0 ? FoodType.Zooplankton : FoodType.Phytoplankton);
        Assert.Equal(60, food.Food.Count);
        Assert.All(FoodSpawnPoint.Instances, point => Assert.Equal(point.FoodMask, point.Owner!.foodType));
    }

    [Fact]
    public void An_eaten_point_rests_before_anything_grows_there_again()
    {
        Start(points: 3);
        Assert.Equal(3, food.Food.Count);
        var eaten = food.Food.First();
        eaten.Eat();
        // The second bite must change nothing: one point is empty afterwards, not two.
        eaten.Eat();
        // 20 * 295 frames of 1/20 second are 295 seconds. Ten more make 305, so the rest has to
        // end between the two.
        Frames(20 * 295, 1 / 20f);
        Assert.Equal(2, food.Food.Count);
        Frames(20 * 10, 1 / 20f);
        Assert.Equal(3, food.Food.Count);
    }

    [Fact]
    public void Food_lies_on_open_ground_only()
    {
        // One point lies under a rock, one has no ground below it, one is exactly where its maker put it.
        var places = new Vector3[] { new(10, 0, 10), new(50, 0, 50), new(90, 40, 90), new(130, 7, 130) };
        Start(points: 4, (point, i) =>
        {
            point.Transform.Position = places[i];
            // Without a size the point has no room to scatter its food, which then stays at height
            // 7 exactly. The first point keeps its size of 6, so its food may lie up to 3 away.
            if (i == 3) { point.Transform.LocalScale = Vector3.Zero; }
            if (i != 1) { return; }
            new SceneObject("Rock") { Layer = Layers.Obstacle, Transform = { Position = places[1] } }.Add(new BoxCollider { Size = new Vector3(20) });
        });
        Assert.Equal(2, food.Food.Count);
        Assert.Contains(food.Food, one => Vector3.Distance(one.Position, places[0]) < 3.1f);
        Assert.Contains(food.Food, one => one.Position == places[3]);
    }

    private void Start(int points, Action<FoodSpawnPoint> prepare) => Start(points, (point, _) => prepare(point));

    private void Start(int points, Action<FoodSpawnPoint, int>? prepare = null)
    {
        Field.Start(Side, () =>
        {
            camera = new SceneObject("Camera").Add<Camera>().Transform;
            for (int i = 0; i < points; i++)
            {
                var place = new Vector3(Dice.Float(-Side / 2, Side / 2), 0, Dice.Float(-Side / 2, Side / 2));
                var point = new SceneObject("Point") { Transform = { Position = place, LocalScale = new Vector3(6) } }.Add<FoodSpawnPoint>();
                // Runs before the spawner is added, so changes to a point already hold when the
                // first food grows.
                prepare?.Invoke(point, i);
            }
            spawner = FoodKinds.AddSpawner();
        });
        food = ProjectContext.Container!.Resolve<FoodSystemModel>();
    }

    private void AssertNothingIsLeftOver(int mostViews)
    {
        var registry = ProjectContext.Container!.Resolve<FoodRegistry>();
        Assert.Equal(food.SpawnedFood.Count, registry.FoodModelToController.Count);
        Assert.Equal(food.SpawnedFood.Count, spawner.SpawnObjectToData.Count);
        Assert.Equal(food.Food.Count, spawner.SpawnDatas.Count);
        Assert.Equal(food.Food, FoodSpawnPoint.Instances.Select(point => point.Owner).OfType<FoodModel>().ToHashSet());
        // Each look keeps as many views as were needed at once.
        Assert.InRange(Scenes.FindAll<global::Food>(inactive: true).Count, food.SpawnedFood.Count, mostViews * 2);
    }

    private float DistanceToCamera(FoodModel one) => Vector3.Distance(one.Position, camera.Position);
}
