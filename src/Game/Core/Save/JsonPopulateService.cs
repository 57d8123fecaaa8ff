/*
 * Implements the populate interface with two methods that throw NotImplementedException at every
 * call, whatever they are given.
 */
using Newtonsoft.Json.Linq;

namespace Game.Application;

public sealed class JsonPopulateService : IJsonPopulateService
{
    public void Populate(JToken token, object instance) => throw new NotImplementedException();

    public void MergeByIndex<T>(JArray? incoming, List<T> target, Func<int, JToken, T> create, bool autoAdd) where T : class =>
        throw new NotImplementedException();
}
