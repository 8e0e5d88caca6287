/*
 * Fetches text over HTTP and turns the outcome into a WebAnswer. A refused address or a failed
 * transfer becomes ConnectionError, a status outside the 200s ProtocolError, and a body decoded as
 * UTF-8 Success. Requests share one client, made on first use.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Vorlique.Services.Web;

/// <summary>Plain HTTP GETs that never throw. Anything but an http or https address fails at once and sends nothing.</summary>
public static class WebRequests
{
    private const int MaxAnswerBytes = 4 * 1024 * 1024;

    /// <summary>
    /// A body above the limit of 4,194,304 bytes makes GetAsync throw HttpRequestException, which
    /// ends as a ConnectionError.
    /// </summary>
    private static readonly Lazy<HttpClient> Client = new(() => new HttpClient { MaxResponseContentBufferSize = MaxAnswerBytes });

    /// <summary>
    /// Uri lowers the scheme's case, so "HTTPS" passes too; null and relative addresses fail to
    /// parse.
    /// </summary>
    public static bool IsWebAddress([NotNullWhen(true)] string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https";

    public static async Task<WebAnswer> GetAsync(string url)
    {
        if (!IsWebAddress(url))
        {
            return new WebAnswer(WebResult.ConnectionError, Error: "No web address is set");
        }

        try
        {
            using var response = await Client.Value.GetAsync(url).ConfigureAwait(false);
            if (!response.IsSuccessStatusCode)
            {
                return new WebAnswer(WebResult.ProtocolError, Error: $"HTTP {(int)response.StatusCode} {response.ReasonPhrase}");
            }

            var body = await response.Content.ReadAsByteArrayAsync().ConfigureAwait(false);
            return new WebAnswer(WebResult.Success, Encoding.UTF8.GetString(body));
        }
        catch (Exception error) when (error is HttpRequestException or IOException or TaskCanceledException)
        {
            // HttpClient reports a timeout as TaskCanceledException, which is why that type is
            // caught here.
            return new WebAnswer(WebResult.ConnectionError, Error: error.Message);
        }
    }
}
