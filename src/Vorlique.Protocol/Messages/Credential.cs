namespace Vorlique.Protocol;

/// <summary>The three kinds of account that a player can sign in with.</summary>
public enum CredentialKind
{
    SocialNetwork,
    PhoneMaker,
    WebAccount,
}

/// <summary>Proof that the player knew a name and its password. The token may be kept on the device for a silent sign-in.</summary>
/// <param name="RawNonce">Needed when the token was bound to a nonce: the text whose SHA-256 was given then.</param>
public sealed record Credential(CredentialKind Kind, string Token, string? RawNonce = null)
{
    public override string ToString() => $"{Kind} credential";
}
