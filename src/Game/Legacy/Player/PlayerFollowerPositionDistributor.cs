/// <summary>Gives everybody who goes with the player a fixed place around it.</summary>
public sealed class PlayerFollowerPositionDistributor : Component;
