namespace Vorlique.Game.Online;

/// <summary>The moments at which an interstitial advertisement may show. The numbers are those of the remote settings.</summary>
public enum AdLocation { AfterCompEntered, AfterCompCompleted, AfterVoting, MapSceneExit, AfterWheelOfFortune }
