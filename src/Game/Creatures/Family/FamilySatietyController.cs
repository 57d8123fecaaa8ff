/// <summary>Makes the family hungry, all members together.</summary>
public sealed class FamilySatietyController(FamilyModel familyModel, FamilyManager familyManager) : IInitializedService, ITickedService, IDisposable
{
    public void Initialize() { }

    public void Dispose() { }

    public void Tick()
    {
        // A full stomach lasts for familySatietyTime: with a maximum of 100 and a time of 50, a
        // step of 0.5 takes 1.
        if (Time.Delta > 0) { familyModel.CurSatiety -= Time.Delta / familyManager.familySatietyTime * familyModel.MaxSatiety; }
    }
}
