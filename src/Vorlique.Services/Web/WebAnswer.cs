namespace Vorlique.Services.Web;

public enum WebResult
{
    Success,
    ConnectionError,
    ProtocolError,
}

/// <summary>How a web request ended: the body of a successful answer, or what went wrong.</summary>
public sealed record WebAnswer(WebResult Result, string Text = "", string Error = "")
{
    public bool Succeeded => Result == WebResult.Success;
}
