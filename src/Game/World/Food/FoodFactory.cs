/// <summary>Makes the views of food.</summary>
public sealed class FoodFactory(Container container)
{
    public Food Create(Template template) => container.Create(template).Get<Food>();
}
