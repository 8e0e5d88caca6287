using Vorlique.Game.Core;
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Publisher;

/// <summary>Logs how the social network stands at launch. Starting it is the online session's job.</summary>
public sealed class FacebookWrapper(string appId) : MonoSingleton<FacebookWrapper>
{
    public bool init_on_awake { get; init; } = true;

    public void Init()
    {
        if (SocialNetwork.IsInitialized)
        {
            Log.Warning("Facebook is already initialized!");
        }
        else
        {
            Log.Info($"Initializing facebook with id: {appId}");
        }
    }

    protected override void OnFirstWake()
    {
        if (init_on_awake)
        {
            Init();
        }
    }
}
