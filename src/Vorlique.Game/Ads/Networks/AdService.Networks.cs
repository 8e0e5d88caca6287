/*
 * Numbers the ad networks: the ids run from 1 to 23, with the test ads apart at 100. A service
 * hands its id to the AdService constructor, as IronSourceWrapper does with 7, and error log
 * entries carry it as service_id. Renumbering an entry would break the match with configuration
 * and logs that already use the old number.
 */
namespace Vorlique.Game.Ads;

// The ids by which the configuration and the remote event log name ad networks.
public abstract partial class AdService
{
    public const int SERVICE_CHARTBOOST = 1;
    public const int SERVICE_INMOBI = 2;
    public const int SERVICE_SUPER_AWESOME = 3;
    public const int SERVICE_KIDOZ = 4;
    public const int SERVICE_AD_MOB = 5;
    public const int SERVICE_APP_LOVIN = 6;
    public const int SERVICE_IRONSOURCE = 7;
    public const int SERVICE_FYBER = 8;
    public const int SERVICE_AERSERV = 9;
    public const int SERVICE_AD_COLONY = 10;
    public const int SERVICE_HEYZAP = 11;
    public const int SERVICE_OGURY = 12;
    public const int SERVICE_FLYMOB = 13;
    public const int SERVICE_REVMOB = 14;
    public const int SERVICE_VUNGLE = 15;
    public const int SERVICE_ENGINE = 16;
    public const int SERVICE_KORVADS = 17;
    public const int SERVICE_POPJAM = 18;
    public const int SERVICE_PLAYABLE = 19;
    public const int SERVICE_STARTAPP = 20;
    public const int SERVICE_HUAWEI = 21;
    public const int SERVICE_ADDAPPTR = 22;
    public const int SERVICE_MINTEGRAL = 23;
    public const int SERVICE_TEST_ADS = 100;
}
