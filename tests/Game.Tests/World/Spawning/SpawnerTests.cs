/*
 * Checks that two kinds of spawner give a view to what lies within range of the camera and take it
 * away again. StoneSpawner is handed models and answers for their places and visibility itself;
 * DriftwoodSpawner keeps its records in a pool, and these say for themselves where they are and
 * whether they can be seen. The tests move the camera or the thing, run some frames and look at
 * which views exist. A new spawner gets one frame before anything is registered with it.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

public class SpawnerTests : WorldTest
{
    private const float Range = 20;

    /// <summary>The views must be exactly those in sight, wherever the camera goes, however far it sees, and whatever comes, moves and ends.</summary>
    [Theory]
    [InlineData(210)]
    [InlineData(50)]
    [InlineData(15)]
    public void Shows_what_is_in_sight_and_nothing_else(float side)
    {
        var sea = new Sea(side);
        var spawner = new SceneObject("Spawner").Add<StoneSpawner>();
        Frames(1);
        for (int i = 0; i < 300; i++)
        {
            spawner.RegisterSpawnObjectModel(new Stone(sea.AnyPlace() * 1.2f));
        }

        for (int i = 0; i < 400; i++)
        {
            var step = new Vector3(Dice.Float(-9, 9), 0, Dice.Float(-9, 9));
            sea.Camera.Transform.Position = Vector3.Clamp(sea.Camera.Transform.Position + step, new Vector3(-side), new Vector3(side));
            var stone = spawner.Stones[Dice.Int(0, spawner.Stones.Count)];
            // One goes and one comes in each round, which keeps the number at 300, the most this
            // spawner allows for.
            spawner.Remove(stone);
            spawner.RegisterSpawnObjectModel(new Stone(sea.AnyPlace()));
            if (i % 50 == 49)
            {
                spawner.SightRange = Dice.Float(10, 60);
                // The grid is rebuilt along with each change of range, which happens in every
                // fiftieth round, eight times in all.
                spawner.RecalculateMapGrid();
            }
            Frames(8, 1 / 50f);

            var inSight = spawner.Stones.Where(other => Vector3.Distance(other.Place, sea.Camera.Transform.Position) < spawner.SightRange);
            // Compares both ways: a missing view and one too many fail alike. The expected set
            // comes from measuring the distance to all 300 stones, without the grid.
            Assert.Equal(inSight.ToHashSet(), spawner.SpawnObjectToData.Values.Select(record => record.model).ToHashSet());
        }
        Assert.Equal(300, spawner.SpawnDatas.Count);
    }

    [Fact]
    public void Finds_again_what_moved_while_it_was_shown()
    {
        var sea = new Sea(210);
        var spawner = new SceneObject("Spawner").Add<StoneSpawner>();
        Frames(1);
        var stone = new Stone(Vector3.Zero);
        spawner.RegisterSpawnObjectModel(stone);
        Frames(10);
        Assert.Single(spawner.SpawnObjectToData);

        // About 127 metres away while its view is shown. The spawner must take the view away and
        // file the stone under its new place, or the camera would find nothing there.
        stone.Place = new Vector3(90, 0, 90);
        Frames(10);
        Assert.Empty(spawner.SpawnObjectToData);
        sea.Camera.Transform.Position = stone.Place;
        Frames(10);
        Assert.Single(spawner.SpawnObjectToData);
    }

    [Fact]
    public void A_thing_may_end_by_going_out_of_sight()
    {
        var sea = new Sea(210);
        var spawner = new SceneObject("Spawner").Add<StoneSpawner>();
        Frames(1);
        spawner.RegisterSpawnObjectModel(new Stone(Vector3.Zero) { IsFleeting = true });
        spawner.RegisterSpawnObjectModel(new Stone(Vector3.One));
        Frames(10);
        sea.Camera.Transform.Position = new Vector3(90, 0, 0);
        Frames(10);
        // The fleeting stone's record went with its view; the other stone lost only its view and
        // gets it back on return.
        Assert.Single(spawner.SpawnDatas);
        sea.Camera.Transform.Position = Vector3.Zero;
        Frames(10);
        Assert.Single(spawner.SpawnObjectToData);
    }

    [Fact]
    public void Without_a_camera_everything_stands_still()
    {
        var sea = new Sea(210);
        var spawner = new SceneObject("Spawner").Add<StoneSpawner>();
        Frames(1);
        sea.Camera.Enabled = false;
        spawner.RegisterSpawnObjectModel(new Stone(Vector3.Zero));
        // Read after the camera is off, so equal numbers mean that no update ran in the ten
        // frames.
        int updates = spawner.Updates;
        Frames(10);
        Assert.Empty(spawner.SpawnObjectToData);
        Assert.Equal(updates, spawner.Updates);
    }

    [Fact]
    public void Records_show_at_once_when_asked_to_and_are_used_again()
    {
        _ = new Sea(210);
        var spawner = new SceneObject("Spawner").Add<DriftwoodSpawner>();
        Frames(1);
        var near = spawner.Drop(new Vector3(105, 0, 105));
        Assert.False(near.IsObjectSpawned);
        spawner.Retire(near);
        Frames(10);
        Assert.Empty(spawner.SpawnedObjects);

        near = spawner.Drop(new Vector3(3, 0, 3));
        var view = near.spawnedObject;
        Assert.NotNull(view);
        Frames(10);
        Assert.Same(view, near.spawnedObject);

        spawner.Retire(near);
        Assert.Empty(spawner.SpawnedObjects);
        // Retiring takes the view out of the list without going through UnspawnObject.
        Assert.Equal(0, spawner.Unspawned);
        // The record comes back from the pool with a new place 50 metres off, and must not count
        // as shown because it was before.
        Assert.Same(near, spawner.Drop(new Vector3(50, 0, 0)));
        Frames(10);
        Assert.False(near.IsObjectSpawned);
    }

    private sealed class Stone(Vector3 place)
    {
        public Vector3 Place { get; set; } = place;

        /// <summary>Ends when it goes out of sight.</summary>
        public bool IsFleeting { get; init; }
    }

    private sealed class View : Component;

    private sealed class StoneSpawner : Spawner<Stone, View>
    {
        public List<Stone> Stones => [.. SpawnDatas.Select(record => record.model)];

        public int Updates { get; private set; }

        public float SightRange { get; set; } = Range;

        public void Remove(Stone stone)
        {
            // Looked up first, as unregistering removes the record that leads to the view. A stone
            // out of sight has no entry, so the key is null and there is nothing to destroy.
            var view = SpawnObjectToData.FirstOrDefault(pair => pair.Value.model == stone).Key;
            UnregisterSpawnObjectModel(stone);
            view?.SceneObject.Destroy();
        }

        protected override void OnInitializeSpawner() { }

        protected override void OnDestroySpawner() { }

        protected override int GetMaxObjectsCount() => 300;

        protected override float GetGraphicRangeMaximum() => SightRange;

        protected override bool IsVisible(Stone model) => Vector3.Distance(model.Place, CameraPosition) < SightRange;

        protected override void FillPositions(Stone model, List<Vector3> positions) => positions.Add(model.Place);

        protected override void OnSpawnerUpdate() => Updates++;

        protected override View SpawnObject(Stone model) => new SceneObject("Stone").Add<View>();

        protected override void DespawnObject(View view)
        {
            var stone = SpawnObjectToData[view].model;
            // Unregisters from within the spawner's own call, so the spawner must bear losing a
            // record while it takes views away. The model is read first, while the view still
            // leads to it.
            if (stone.IsFleeting) { UnregisterSpawnObjectModel(stone); }
            view.SceneObject.Destroy();
        }
    }

    private sealed class Driftwood : SpawnObjectData<View>
    {
        public Vector3 Place { get; set; }

        public override bool CheckVisibility() => Vector3.Distance(Place, Engine.Graphics.Camera.Main!.Transform.Position) < Range;

        public override void FillPositions(List<Vector3> positions) => positions.Add(Place);
    }

    private sealed class DriftwoodSpawner : Spawner_Legacy<DriftwoodSpawner, Driftwood, View>
    {
        public int Unspawned { get; private set; }

        public Driftwood Drop(Vector3 place)
        {
            var record = PullFromPool();
            // The place must be set before visibility is asked, because a record from the pool
            // still holds its former one.
            record.Place = place;
            SpawnObjectIfVisible(record);
            return record;
        }

        public void Retire(Driftwood record) => PushToPool(record);

        protected override void InitialzeSpawner() { }

        protected override void OnSpawnerDestroy() { }

        protected override void OnInitialized() { }

        protected override void FillPool() { }

        protected override int GetMaxObjectsCount() => 10;

        protected override float GetGraphicRangeMaximum() => Range;

        protected override void OnSpawnerUpdate() { }

        protected override View SpawnObject(Driftwood record) => new SceneObject("Driftwood").Add<View>();

        protected override void UnspawnObject(View view) => Unspawned++;
    }
}
