namespace Vorlique.Services;

public enum PhoneMakerCredentialState { Revoked, Authorized, NotFound, Transferred }

public sealed record PhoneMakerCredential(string UserId, string IdentityToken, string? FullName, string? Email)
{
    public override string ToString() => nameof(PhoneMakerCredential);
}

/// <summary>The phone-maker sign-in failed or was cancelled; the message is its reason.</summary>
public sealed class PhoneMakerException(string reason) : Exception(reason);

/// <summary>The sign-in built into a phone. A desktop has none. Every failure is a <see cref="PhoneMakerException"/>.</summary>
public interface IPhoneMakerSignIn
{
    /// <summary>Set by the host of a platform that has this sign-in.</summary>
    static IPhoneMakerSignIn? Current { get; set; }

    Task<PhoneMakerCredentialState> GetCredentialStateAsync(string userId);

    /// <summary>Signs a returning user in without asking for anything.</summary>
    Task<PhoneMakerCredential> QuickSignInAsync(string nonceHash);

    /// <summary>Signs in with the system's dialog, asking for the full name and e-mail address.</summary>
    Task<PhoneMakerCredential> SignInAsync(string nonceHash);
}
