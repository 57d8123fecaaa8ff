using Newtonsoft.Json.Linq;

namespace Game.Application;

/// <summary>Fills objects that exist already from saved text.</summary>
public interface IJsonPopulateService
{
    void Populate(JToken token, object instance);

    /// <param name="create">Makes the element for an item that the list has none for yet.</param>
    /// <param name="autoAdd">The made element is appended here, and not by its maker.</param>
    void MergeByIndex<T>(JArray? incoming, List<T> target, Func<int, JToken, T> create, bool autoAdd) where T : class;
}
