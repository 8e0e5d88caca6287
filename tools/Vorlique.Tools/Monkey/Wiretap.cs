using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>A request that the backend turned down.</summary>
/// <param name="UserId">Who the connection was last signed in as.</param>
/// <param name="SignedOutAt">When, in played time, the connection was last signed out, or its account deleted.</param>
internal sealed record RefusedCall(string? UserId, Request Request, Refusal Refusal, TimeSpan? SignedOutAt);

/// <summary>Tells of each refusal on a connection to the embedded backend, before anything else can change its data.</summary>
/// <param name="sent">Hears every request, and whose it is.</param>
/// <param name="owners">Whose each sign-in token is, shared by all connections.</param>
internal sealed class Wiretap(
    ITransport line, World world, Dictionary<string, string> owners, Action<RefusedCall> refused, Action<string?, Request> sent)
    : ITransport, ITransportListener, IConnection
{
    private ITransportListener listener = null!;
    private IConnection connection = null!;
    private Refusal? lastRefusal;
    private string? userId;
    private TimeSpan? signedOutAt;

    public void Start(ITransportListener listener)
    {
        this.listener = listener;
        line.Start(this);
    }

    public void Connected(IConnection opened)
    {
        (connection, userId) = (opened, null);
        listener.Connected(this);
    }

    public void Send(Request request)
    {
        userId = request is Request.Resume resume ? owners.GetValueOrDefault(resume.Token) : userId;
        sent(userId, request);
        connection.Send(request);
        if (lastRefusal?.Id == request.Id)
        {
            refused(new RefusedCall(userId, request, lastRefusal, signedOutAt));
        }
        else if (request is Request.DeleteAccount or Request.SignOut)
        {
            signedOutAt = world.Played;
        }
    }

    public void Received(Message message)
    {
        lastRefusal = message as Refusal ?? lastRefusal;
        signedOutAt = message is SignInRevoked ? world.Played : signedOutAt;
        if (message is Answer { User: { } user, Token: { } token })
        {
            userId = owners[token] = user.UserId;
        }

        listener.Received(message);
    }

    public void Close() => connection.Close();

    public void Disconnected() => listener.Disconnected();

    public void Dispose() => line.Dispose();
}
