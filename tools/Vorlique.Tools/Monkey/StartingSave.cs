namespace Vorlique.Tools;

/// <summary>Where the monkey begins.</summary>
internal enum StartingSave
{
    /// <summary>An empty data folder.</summary>
    New,

    /// <summary>Past the tutorial, with cities, levels, clothes and money by the dice.</summary>
    Advanced,
}
