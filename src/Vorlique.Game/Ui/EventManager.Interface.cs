/*
 * Connects parts of the interface that hold no reference to each other: components listen to the
 * events, and senders raise them through the methods. For the menu, RequestToggleContextualMenu
 * asks for a change, and ContextualMenu reports the outcome through ContextualMenuOpenClose.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<ScreenOrientation> OnScreenOrientationChanged = new();
    /// <summary>
    /// Carries true as the menu starts to open and false as it starts to close. False can come
    /// twice in a row, because Close raises it on a closed menu too.
    /// </summary>
    public static readonly GameEvent<bool> OnContextualMenuOpenClose = new();
    public static readonly GameEvent OnToggleContextualMenuRequested = new();
    public static readonly GameEvent<string> OnActionableNotificationClicked = new();
    public static readonly GameEvent OnNotificationShowHideClicked = new();
    public static readonly GameEvent<bool> OnVotingTriedOutValueChanged = new();

    /// <summary>
    /// The top bar answers by sliding to its notch offset again.
    /// </summary>
    public static void ScreenOrientationChanged(ScreenOrientation newOrientation) => OnScreenOrientationChanged.Raise(newOrientation);

    public static void ContextualMenuOpenClose(bool opening) => OnContextualMenuOpenClose.Raise(opening);

    public static void RequestToggleContextualMenu() => OnToggleContextualMenuRequested.Raise();

    public static void ActionableNotificationClicked(string name) => OnActionableNotificationClicked.Raise(name);

    public static void NotificationShowHideClicked() => OnNotificationShowHideClicked.Raise();

    public static void VotingTriedOutValueChanged(bool newValue) => OnVotingTriedOutValueChanged.Raise(newValue);
}
