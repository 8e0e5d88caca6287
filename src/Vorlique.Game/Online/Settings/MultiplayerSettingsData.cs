namespace Vorlique.Game.Online;

/// <summary>The remote settings node. Field names are its keys; a key that the node lacks takes the value given here.</summary>
public class MultiplayerSettingsData
{
    public const string settings = "settings";

    public long vcd;
    public int vd;
    public int av;
    public bool dsc;
    public int initC;
    public int initD;
    public int initT;
    public int tutCoinsTr = 5000;
    public int initCherries;
    public bool sndEnd = true;
    public int maxChat;
    public int maxFriends;
    public int adsForBuck = 4;
    public int maxBlocked;
    public List<BatchIDAndStatus> NABatchInfo = [];
    public List<AdLocation> enabledAdLocations = [];
    public bool intAdsForP;
    public bool clubsEnabled = true;
}
