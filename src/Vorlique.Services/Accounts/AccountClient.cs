namespace Vorlique.Services;

/// <summary>Signs the player in and out. Every failure is an <see cref="AccountException"/>.</summary>
public sealed class AccountClient
{
    private readonly RequestChannel channel;
    private readonly SignInStore store;

    /// <summary>The token of a sign-out that the backend has not confirmed yet.</summary>
    private string? abandonedToken;

    internal AccountClient(RequestChannel channel, SignInStore store)
    {
        this.channel = channel;
        this.store = store;
        channel.Opened += Restore;
        channel.Pushed += message =>
        {
            if (message is SignInRevoked)
            {
                Lose();
            }
        };
    }

    /// <summary>The backend no longer accepts this device's sign-in, and <see cref="CurrentUser"/> has become null.</summary>
    public event Action? SignInLost;

    /// <summary>The signed-in account, remembered from the last run without asking the backend.</summary>
    public User? CurrentUser => store.Current?.User;

    /// <summary>Writes the sign-in to the disk if there was no room for it before.</summary>
    public void KeepSignIn() => store.Write();

    /// <summary>Registers a new name and password, or fails with <see cref="BackendError.NameTaken"/>.</summary>
    public Task<Credential> RegisterCredentialAsync(CredentialKind kind, string name, string password) =>
        IssueAsync(new(kind, name, password, Register: true));

    /// <summary>Gets a credential for a registered name, or fails with <see cref="BackendError.WrongNameOrPassword"/>.</summary>
    public Task<Credential> RequestCredentialAsync(CredentialKind kind, string name, string password) =>
        IssueAsync(new(kind, name, password, Register: false));

    /// <summary>Trades a kept credential for a short-lived one that works only with the nonce whose SHA-256 (hex) is given.</summary>
    public Task<Credential> BindCredentialAsync(Credential credential, string nonceHash) =>
        SendAsync(new Request.BindCredential(credential, nonceHash), answer => new Credential(credential.Kind, answer.Token!));

    /// <summary>Whether a credential kept on the device still works.</summary>
    public Task<bool> IsCredentialValidAsync(Credential credential) =>
        SendAsync(new Request.CheckCredential(credential), answer => answer.Json == "true");

    public Task RevokeCredentialAsync(Credential credential) => SendAsync(new Request.RevokeCredential(credential), answer => answer);

    /// <summary>Creates an anonymous account and signs in to it.</summary>
    public Task<User> SignInAnonymouslyAsync() => SendAsync(new Request.SignIn(null), Remember);

    /// <summary>Signs in to the credential's account, creating one when the credential has none yet.</summary>
    public Task<User> SignInAsync(Credential credential) => SendAsync(new Request.SignIn(credential), Remember);

    /// <summary>Gives the current account a credential, or fails with <see cref="BackendError.CredentialAlreadyInUse"/>.</summary>
    public Task<User> LinkAsync(Credential credential) => SendAsync(new Request.Link(credential), Remember);

    /// <summary>
    /// Signs in to the credential's account on trial. When <paramref name="takeOver"/> then yields true, the anonymous account that
    /// was left is deleted; after any other outcome the device is back in it.
    /// </summary>
    public async Task SwitchAsync(Credential credential, Func<Task<bool>> takeOver)
    {
        var left = store.Current;
        var switched = false;
        store.IsOnTrial = true;
        try
        {
            await SignInAsync(credential);
            switched = await takeOver();
        }
        finally
        {
            EndTrial(left, switched);
        }
    }

    /// <summary>Shows one of the account's credentials, which lets this connection link another or delete it for a while.</summary>
    public Task ReauthenticateAsync(Credential credential) => SendAsync(new Request.Reauthenticate(credential), answer => answer);

    /// <summary>Deletes the current account with its credentials, player record and server save, and signs out.</summary>
    public Task DeleteAsync() => SendAsync(new Request.DeleteAccount(), answer =>
    {
        store.Set(null);
        return answer;
    });

    /// <summary>Forgets the sign-in at once, and has the backend revoke it as soon as it can be reached.</summary>
    public void SignOut()
    {
        if (store.Current is not { } signIn)
        {
            return;
        }

        store.Set(null);
        abandonedToken = signIn.Token;
        if (channel.IsConnected)
        {
            SendSignOut();
        }
    }

    private Task<Credential> IssueAsync(Request.IssueCredential request) =>
        SendAsync(request, answer => new Credential(request.Kind, answer.Token!));

    private Task<T> SendAsync<T>(Request request, Func<Answer, T> read) =>
        channel.SendAsync(request, read, refusal => new AccountException(refusal.Error, refusal.Reason));

    private User Remember(Answer answer)
    {
        if ((answer.Token ?? store.Current?.Token) is { } token)
        {
            store.Set(new(answer.User!, token));
        }

        return answer.User!;
    }

    private void EndTrial(SignInStore.SignIn? left, bool switched)
    {
        var goesBack = !switched && store.Current != left;
        if (goesBack)
        {
            SignOut();
        }

        store.IsOnTrial = false;
        store.Set(switched ? store.Current : left);
        if (left is not null && switched)
        {
            channel.Send(new Request.DiscardAccount(left.Token));
        }
        else if (left is not null && goesBack && channel.IsConnected)
        {
            channel.Send(new Request.Resume(left.Token));
        }
    }

    private void SendSignOut()
    {
        var token = abandonedToken;
        channel.Send(new Request.SignOut(), message =>
        {
            if (message is Answer && abandonedToken == token)
            {
                abandonedToken = null;
            }
        });
    }

    private void Restore()
    {
        if (abandonedToken is not null)
        {
            channel.Send(new Request.Resume(abandonedToken));
            SendSignOut();
        }

        if (store.Current is { } signIn)
        {
            channel.Send(new Request.Resume(signIn.Token), message =>
            {
                if (store.Current != signIn)
                {
                    return;
                }

                if (message is Refusal { Error: BackendError.InvalidCredential })
                {
                    Lose();
                }
                else if (message is Answer { User: { } user })
                {
                    // The answer to a link may have been lost.
                    store.Set(signIn with { User = user });
                }
            });
        }
    }

    private void Lose()
    {
        if (store.Current is not null)
        {
            store.Set(null);
            SignInLost?.Invoke();
        }
    }
}
