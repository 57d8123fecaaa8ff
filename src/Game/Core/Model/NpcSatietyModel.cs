/*
 * Keeps a creature's satiety and its meal, and tells listeners about both. Writing CurSatiety
 * announces itself, but the course of a meal is announced by the caller through the Notify
 * methods, which change neither consumedFood nor CurSatiety. No member is marked for Json.NET, so
 * with opt-in serialization none of this is written to a save.
 */
using Newtonsoft.Json;

/// <summary>The hunger of a creature. A family member shares it with its creature.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class NpcSatietyModel
{
    /// <summary>What is being eaten, or is meant to be.</summary>
    public FoodModel? consumedFood;

    /// <summary>
    /// NpcModelFactory sets this to 0, so code that divides by it has to expect zero.
    /// </summary>
    public float maxSatiety = 100;

    private float _curSatiety = 100;

    public event EventHandler? SatietyChanged;

    public event EventHandler<EatingStartedArgs>? EatingStarted;

    public event EventHandler<EatingFinishedArgs>? EatingFinished;

    public event EventHandler<EatingCanceledArgs>? EatingCanceled;

    public float CurSatiety
    {
        get => _curSatiety;
        set
        {
            // Equal values raise nothing. Nothing is clamped here, so the writer has to respect
            // maxSatiety.
            if (_curSatiety == value) { return; }
            _curSatiety = value;
            SatietyChanged?.Invoke(this, EventArgs.Empty);
        }
    }

    public bool HasFood => consumedFood is not null;

    public void NotifyEatingStarted(FoodModel food) => EatingStarted?.Invoke(this, new EatingStartedArgs(food));

    public void NotifyEatingFinished(FoodModel food, float satietyDelta) =>
        EatingFinished?.Invoke(this, new EatingFinishedArgs(food, satietyDelta));

    public void NotifyEatingCanceled(FoodModel food) => EatingCanceled?.Invoke(this, new EatingCanceledArgs(food));

    public readonly record struct EatingStartedArgs(FoodModel food);

    public readonly record struct EatingFinishedArgs(FoodModel food, float satietyDelta);

    public readonly record struct EatingCanceledArgs(FoodModel food);
}
