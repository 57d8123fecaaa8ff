/// <summary>Lets creatures look less far ahead when they avoid each other: more makes a crowd hesitate.</summary>
public sealed class AvoidancePredictionController : Component
{
    protected override void OnStart() => Navigation.AvoidancePrediction = 0.4f;
}
