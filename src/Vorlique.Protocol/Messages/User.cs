namespace Vorlique.Protocol;

/// <summary>A signed-in account. It is anonymous until a credential is linked to it.</summary>
public sealed record User(string UserId, bool IsAnonymous);
