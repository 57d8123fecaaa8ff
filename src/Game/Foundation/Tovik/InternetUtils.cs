using System.Diagnostics;
using System.IO;
using System.Net;
using System.Net.Http;
using System.Threading.Tasks;

namespace Tovik;

/// <summary>Finds out whether the internet can be reached, by asking two well-known sites. Without their addresses it cannot.</summary>
public static class InternetUtils
{
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(4);

    /// <summary>Raised after every check, whatever came of it.</summary>
    public static event EventHandler? InternetConnectionChecked;

    /// <summary>Addresses of the two sites; the settings name them. A file can take the place of a site: it answers by being there.</summary>
    public static (Uri? Primary, Uri? Secondary) Sites { get; set; }

    /// <summary>Seconds that the last check spent on the first site; after a failure, on the one that failed.</summary>
    public static float LastPrimarySitePingTime { get; private set; }

    public static float LastSecondarySitePingTime { get; private set; }

    /// <summary>Holds the game up for as long as the sites take to answer.</summary>
    public static bool CheckConnection() => Report(Probe(Sites));

    /// <summary>The same while the game goes on.</summary>
    public static async Task<bool> CheckConnectionAsync()
    {
        var sites = Sites;
        bool isFarAway = sites.Primary is { IsAbsoluteUri: true, IsFile: false } || sites.Secondary is { IsAbsoluteUri: true, IsFile: false };
        return Report(isFarAway ? await Task.Run(() => Probe(sites)) : Probe(sites));
    }

    /// <summary>Asks the first site alone while the game goes on. Any answer counts, be it an error.</summary>
    /// <param name="endCallback">Told whether there was an answer.</param>
    /// <param name="timeout">Seconds.</param>
    public static async Task CheckInternetConnectionAsync(Action<bool>? endCallback, int timeout)
    {
        var site = Sites.Primary;
        var answer = await Task.Run(() => Ask(site, HttpMethod.Head, TimeSpan.FromSeconds(timeout)));
        endCallback?.Invoke(answer is not null);
    }

    private static bool Report((float Primary, float Secondary, bool IsConnected) probe)
    {
        LastPrimarySitePingTime = probe.Primary;
        LastSecondarySitePingTime = probe.Secondary;
        InternetConnectionChecked?.Invoke(null, EventArgs.Empty);
        return probe.IsConnected;
    }

    private static (float Primary, float Secondary, bool IsConnected) Probe((Uri? Primary, Uri? Secondary) sites)
    {
        if (!Answers(sites.Primary, out float primary)) { return (primary, primary, false); }
        return Answers(sites.Secondary, out float secondary) ? (primary, secondary, true) : (secondary, secondary, false);
    }

    private static bool Answers(Uri? site, out float seconds)
    {
        long start = Stopwatch.GetTimestamp();
        var answer = Ask(site, HttpMethod.Get, timeout);
        seconds = (float)Stopwatch.GetElapsedTime(start).TotalSeconds;
        return answer is >= HttpStatusCode.OK and < HttpStatusCode.Ambiguous;
    }

    private static HttpStatusCode? Ask(Uri? site, HttpMethod method, TimeSpan timeout)
    {
        try
        {
            if (site is null) { return null; }
            if (site.IsFile) { return File.Exists(site.LocalPath) ? HttpStatusCode.OK : null; }
            using var client = new HttpClient { Timeout = timeout };
            using var request = new HttpRequestMessage(method, site);
            using var response = client.Send(request, HttpCompletionOption.ResponseHeadersRead);
            return response.StatusCode;
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException or InvalidOperationException or NotSupportedException)
        {
            return null;
        }
    }
}
