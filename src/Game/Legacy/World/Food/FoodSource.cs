/// <summary>Something with several portions of food.</summary>
public abstract class FoodSource : Component;
