namespace Vorlique.Game.Online;

public enum NewArrivalsBatchStatus { Disabled, New, Enabled }

/// <summary>Whether one batch of new arrivals is on sale.</summary>
public class BatchIDAndStatus
{
    public int batchID;
    public NewArrivalsBatchStatus status;
}
