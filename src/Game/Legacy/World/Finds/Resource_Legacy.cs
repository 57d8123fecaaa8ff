/// <summary>A coin or another find of the older generation.</summary>
public class Resource_Legacy : Resource;
