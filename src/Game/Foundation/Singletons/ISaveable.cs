/// <summary>Marks components whose <see cref="SaveAttribute"/> members are saved.</summary>
public interface ISaveable;
