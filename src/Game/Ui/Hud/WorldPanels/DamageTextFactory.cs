/// <summary>Makes the numbers that rise from hits.</summary>
public sealed class DamageTextFactory(Container container)
{
    public DamageText Create(Template template, Transform parent) => container.Create(template, parent).Get<DamageText>();
}
