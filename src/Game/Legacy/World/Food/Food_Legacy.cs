/// <summary>A piece of food of the older generation.</summary>
public sealed class Food_Legacy : Component;
