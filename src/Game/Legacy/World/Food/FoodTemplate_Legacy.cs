/// <summary>One kind of food of the older generation.</summary>
public sealed class FoodTemplate_Legacy : Component;
