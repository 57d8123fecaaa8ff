/// <summary>Makes the views of food.</summary>
public sealed class FoodFactory
{
    public Food Create(Template template) => throw new NotImplementedException();
}
