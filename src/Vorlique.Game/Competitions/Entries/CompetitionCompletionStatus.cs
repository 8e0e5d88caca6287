/*
 * Tells how far an entry has come; None is the default and means that there is no entry.
 */
namespace Vorlique.Game.Competition;

public enum CompetitionCompletionStatus
{
    None = 0,
    Entered = 1,
    Completed = 2,
}
