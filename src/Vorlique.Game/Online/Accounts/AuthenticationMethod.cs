namespace Vorlique.Game.Online;

/// <summary>How the player is signed in. The numbers are stored in the device preferences.</summary>
public enum AuthenticationMethod { None, Anonymous, Facebook, Apple, Google }

public static class AuthenticationMethodExtensions
{
    /// <summary>Whether the method is a provider's account, whose progress is kept on the server.</summary>
    public static bool IsAccount(this AuthenticationMethod method) => method > AuthenticationMethod.Anonymous;

    /// <summary>Who keeps the account, as the player is told. On a desktop the other two providers are the game's own backend.</summary>
    public static string Keeper(this AuthenticationMethod method) => method == AuthenticationMethod.Apple ? "Apple" : "Vorlique";
}
