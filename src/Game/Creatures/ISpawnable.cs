/// <summary>
/// A part that begins anew with each stay in the world. <see cref="Npc"/> tells the parts of its own object, after it got
/// its model and before the model's end; <see cref="Squad"/> tells those that stand on the squad's object.
/// </summary>
public interface ISpawnable
{
    void Spawn();

    void Despawn();
}
