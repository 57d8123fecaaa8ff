using Newtonsoft.Json;

/// <summary>The whole state of the game. What is saved of it is marked in the models.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class RootModel
{
    [JsonProperty] public NpcSystemModel npcSystem = new();
    [JsonProperty] public FoodSystemModel foodSystem = new();
    [JsonProperty] public CurrencySystemModel currencySystem = new();
    [JsonProperty] public PlayerModel player = null!;
}
