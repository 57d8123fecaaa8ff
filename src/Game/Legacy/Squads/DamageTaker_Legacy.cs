/// <summary>The health of a fighter of the older generation.</summary>
public class DamageTaker_Legacy : Component;
