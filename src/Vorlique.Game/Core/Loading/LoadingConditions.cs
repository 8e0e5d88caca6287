namespace Vorlique.Game.Core;

/// <summary>The order in which the loading screen waits for things.</summary>
public enum LoadingStep
{
    PrivacyPolicy,
    AdsConsent,
    ABTest,
    Internet,
    Server,
    Authentication,
    SaveData,

    /// <summary>Last, because the signed-out dialog only comes up after a sign-in.</summary>
    LoggedOut,
}

/// <summary>Where features add what the loading screen waits for.</summary>
public static class LoadingConditions
{
    private static readonly SortedList<LoadingStep, (Func<LoadingCondition> Create, string Caption)> Steps = [];

    internal static IEnumerable<(Func<LoadingCondition> Create, string Caption)> InOrder => Steps.Values;

    /// <summary>The caption, such as "Signing in", is shown with running dots while the condition is waited for.</summary>
    public static void Add<T>(LoadingStep step, string caption)
        where T : LoadingCondition, new() => Steps.Add(step, (() => new T(), caption));
}
