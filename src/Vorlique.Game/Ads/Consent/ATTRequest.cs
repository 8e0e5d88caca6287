/*
 * Stores the callbacks through which a host reports the tracking permission, and names the answers
 * it can give. OptInPersonalizedAds calls Request first and GetStatus only when no answer has come
 * in time.
 */
namespace Vorlique.Game.Ads;

public delegate void ATTRequestResponse(string? status);

public delegate void ATTStatusResponse(string? status);

/// <summary>The hand-over to an operating system's tracking prompt, whose host answers through the stored callbacks.</summary>
public static class ATTRequest
{
    /// <summary>
    /// The answers are compared as exact strings, so a host has to send these spellings.
    /// OptInPersonalizedAds records the first three as final; the others lead to the game's own
    /// question.
    /// </summary>
    public const string ATT_CALLBACK_AUTHORIZED = "ATTrackingManagerAuthorizationStatusAuthorized";
    public const string ATT_CALLBACK_DENIED = "ATTrackingManagerAuthorizationStatusDenied";
    public const string ATT_CALLBACK_RESTRICTED = "ATTrackingManagerAuthorizationStatusRestricted";
    public const string ATT_CALLBACK_NOT_DETERMINED = "ATTrackingManagerAuthorizationStatusNotDetermined";
    public const string ATT_CALLBACK_IOS_LOWER_THAN_14 = "iOSVersionLowerThan14";
    public const string ATT_CALLBACK_NOT_SUPPORTED = "ATTrackingManagerNotSupported";

    public const string ATT_MESSAGE = "By allowing tracking, we'll be able to continue developing the game and improving your in-game "
        + "experience, including better tailored-ads";

    /// <summary>Set by a host that has such a prompt. No desktop does.</summary>
    public static bool IsSupported { get; set; }

    /// <summary>
    /// Null until the first request; a host has to check before it calls.
    /// </summary>
    public static ATTRequestResponse? att_request_response { get; private set; }
    public static ATTStatusResponse? att_status_response { get; private set; }

    /// <summary>
    /// Only stores the callback and returns at once. A later request replaces the earlier callback.
    /// </summary>
    public static void Request(ATTRequestResponse response) => att_request_response = response;

    public static void GetStatus(ATTStatusResponse response) => att_status_response = response;
}
