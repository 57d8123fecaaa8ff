namespace Tovik;

public static class NavMeshUtils
{
    /// <summary>Finds a point of the navigation mesh near another one. The search begins close by and widens in even steps.</summary>
    /// <param name="sourcePosition">Where to search.</param>
    /// <param name="navMeshHit">Empty when nothing was found.</param>
    /// <param name="minDistance">The first radius.</param>
    /// <param name="maxDistance">The last radius.</param>
    /// <param name="maxIterations">How many radii are tried.</param>
    /// <param name="areaMask">The areas that count.</param>
    public static bool SamplePositionIterative(
        Vector3 sourcePosition, out NavHit navMeshHit, float minDistance = 1, float maxDistance = 20, int maxIterations = 5, int areaMask = NavAreas.All)
    {
        navMeshHit = default;
        if (areaMask == 0 || minDistance < 0 || maxDistance < 0 || maxIterations == 0)
        {
            Log.Error("SamplePositionIterative(). Invalid args");
            return false;
        }

        float step = maxIterations > 1 ? (maxDistance - minDistance) / (maxIterations - 1) : 0;
        for (int i = 0; i < maxIterations; i++)
        {
            if (Navigation.FindNearest(sourcePosition, minDistance + (step * i), out navMeshHit, areaMask)) { return true; }
        }
        return false;
    }

    public static bool SamplePositionIterative(
        Vector3 sourcePosition, out NavHit navMeshHit, float minDistance, float maxDistance, int maxIterations, NavFilter filter) =>
        SamplePositionIterative(sourcePosition, out navMeshHit, minDistance, maxDistance, maxIterations, filter.AreaMask);
}
