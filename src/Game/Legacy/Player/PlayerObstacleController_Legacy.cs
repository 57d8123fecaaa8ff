/// <summary>Makes creatures walk around the older generation's player.</summary>
public sealed class PlayerObstacleController_Legacy : Component;
