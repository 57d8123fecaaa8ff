/// <summary>Somebody whose swimming can be seen.</summary>
public interface ISwimmer;
