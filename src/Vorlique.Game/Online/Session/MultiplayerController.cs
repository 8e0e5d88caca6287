using Vorlique.Game.Ads;
using Vorlique.Game.Core;
using Vorlique.Game.Publisher;
using Vorlique.Game.Ui;
using Vorlique.Services;
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Online;

public enum NetworkReachability { NotReachable, ReachableViaCarrierDataNetwork, ReachableViaLocalAreaNetwork }

/// <summary>The online session: starts the backend services, signs the player in and tells whether the backend can be used.</summary>
public sealed partial class MultiplayerController : Component
{
    private const int LongestClockProbeMilliseconds = 20_000;

    private static readonly string[] PushTopics = ["allUsers", "newClothes", "newUpdate", "club"];

    private bool backendReady;
    private bool announcedAvailable;
    private bool loadingContent;
    private int operationsBehindOverlay;

    public static MultiplayerController? Instance { get; private set; }

    public static NetworkReachability NetworkStatus { get; private set; }

    public static string FCMRegistrationToken { get; private set; } = "";

    /// <summary>Whether the blocking loading overlay is wanted. Whoever raises it lowers it on every way out.</summary>
    public static bool LoadingContent
    {
        get => Instance?.loadingContent ?? true;
        set
        {
            if (Instance is null || Instance.loadingContent == value)
            {
                return;
            }
            Instance.loadingContent = value;
            if (value)
            {
                BaseScene.OpenOnce<LoadingPopup>(PopupNames.LOADING_POPUP_NAME, closeOnBackgroundClick: false);
            }
        }
    }

    /// <summary>Whether a database call can be made: the backend is ready and reachable, and the server time is known.</summary>
    public static bool FirebaseAvailable() =>
        Instance is { backendReady: true } && NetworkStatus != NetworkReachability.NotReachable && ServerTimeAvailable;

    /// <summary>For an online action that the player starts: true when it can go ahead, otherwise the player is told why not.</summary>
    public static bool RequireOnline(bool closeOnBackgroundClick = true)
    {
        if (!FirebaseAvailable())
        {
            NoInternetPopup.Show(closeOnBackgroundClick);
        }
        return FirebaseAvailable();
    }

    /// <summary>Whether competitions can be read and voted on, which the database refuses to an outdated build.</summary>
    public static bool IsServed => FirebaseAvailable() && !MultiplayerSettings.BuildOutdated;

    /// <summary>Like <see cref="RequireOnline"/>, and asks the player of an outdated build to update it.</summary>
    public static bool RequireServed(bool closeOnBackgroundClick = true)
    {
        if (RequireOnline(closeOnBackgroundClick) && MultiplayerSettings.BuildOutdated)
        {
            UpdateGamePopup.Show();
        }

        return IsServed;
    }

    /// <summary>
    /// For a tap that depends on how much time has passed. Just after a pause it counts as soon as the clock has been measured, behind the
    /// loading overlay; without a connection the player is told. False also when she is in another scene by then.
    /// </summary>
    public static async Task<bool> RequireFreshTime(bool closeOnBackgroundClick = true)
    {
        var scene = BaseScene.Instance;
        if (!ServerTimeIsFresh && FirebaseAvailable())
        {
            await WithOverlay(() => Polling.Until(() => ServerTimeIsFresh || !FirebaseAvailable(), LongestClockProbeMilliseconds));
        }
        if (!ServerTimeIsFresh && scene.Exists())
        {
            NoInternetPopup.Show(closeOnBackgroundClick);
        }
        return ServerTimeIsFresh && scene.Exists();
    }

    /// <summary>Runs an operation behind the loading overlay. Operations overlap, so the last one to end lowers it.</summary>
    public static async Task<T> WithOverlay<T>(Func<Task<T>> operation)
    {
        // An operation may outlive its session, and must not count in the next.
        var session = Instance;
        session?.operationsBehindOverlay += 1;
        LoadingContent = true;
        try
        {
            return await operation();
        }
        finally
        {
            session?.operationsBehindOverlay -= 1;
            LoadingContent = Instance is { operationsBehindOverlay: > 0 };
        }
    }

    public void CheckNetworkStatus()
    {
        NetworkStatus = BackendClient.Current.IsReachable
            ? NetworkReachability.ReachableViaLocalAreaNetwork
            : NetworkReachability.NotReachable;
        ProbeIfDue();
        if (FirebaseAvailable() != announcedAvailable)
        {
            announcedAvailable = !announcedAvailable;
            EventManager.MultiplayerStatusChanged(announcedAvailable);
            if (!SceneNames.IsCurrentScene(SceneNames.LOADING_SCENE_NAME))
            {
                ToastSystem.Show(announcedAvailable ? "Back online!" : "Connection lost. Reconnecting...");
            }
        }
    }

    protected override void OnWake()
    {
        if (Instance is not null)
        {
            Remove();
            return;
        }
        Instance = this;
        ServerTimeAvailable = false;
        Accounts.SignInLost += OnSignInLost;
    }

    protected override void OnFirstFrame() => StartUp().Forget();

    protected override void OnFrame()
    {
        AdvanceServerTime();
        AnnounceServerTime();
        CheckNetworkStatus();
        CatchUpWithLink();
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            probeDueAt = double.PositiveInfinity;
        }
        else
        {
            UpdateServerTime();
            PlayerProfiles.PerformManualCheckForOtherLogins();
        }
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
            Accounts.SignInLost -= OnSignInLost;
        }
    }

    private static async Task InitializeSocialNetwork()
    {
        if (!SocialNetwork.IsInitialized)
        {
            var initialized = new TaskCompletionSource();
            SocialNetwork.Init(PublisherSettings.SocialNetworkAppId, initialized.SetResult);
            await initialized.Task;
        }
        if (AdsConsentPopup.AdsConsentCollected())
        {
            SocialNetwork.ApplyConsent(Settings.GetSettingState(Setting.PersonalizeAds));
        }
        SocialNetwork.ActivateApp();
        AdServices.UnlockPrivacyInit();
    }

    private static void InitializePushNotifications()
    {
        FCMRegistrationToken = PushMessaging.GetToken();
        PlayerProfiles.UpdateLocalPlayerFCMTokenAsync(FCMRegistrationToken).Forget();
        PushMessaging.Subscribe(PushTopics);
    }

    private async Task StartUp()
    {
        await InitializeSocialNetwork();
        await Clock.Until(() => FirebaseWrapper.is_initialized);
        backendReady = true;
        await RemoteSettings.Load();
        SessionSteps.StartModules();
        if (LocalUser is null && Preferences.Has(DeletionKey))
        {
            // The answer was lost, or the game was closed before it came.
            await ForgetDeletedPlayer();
            return;
        }
        if (!await Authenticate())
        {
            await FinalizeSignOut();
            return;
        }
        InitializePushNotifications();
        await Clock.Until(FirebaseAvailable);

        // The backend accepts her sign-in, so no deletion has got through.
        Preferences.Delete(DeletionKey);
    }
}
