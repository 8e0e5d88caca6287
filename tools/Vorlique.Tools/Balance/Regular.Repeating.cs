using Vorlique.Game.Competition;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

// Another kind of player, who has found out where coins come fastest and sees no reason to dress for anything else.
internal sealed partial class Regular
{
    /// <summary>
    /// Plays one sitting in the competition that pays best by the minute, always in the same winning look. She has copied it from a rival,
    /// and is the only player who is given anything: its clothes.
    /// </summary>
    public DayReport RepeatOneLook()
    {
        SitDown(1);
        var look = FindWinningLook(LookAround());
        while (TimePlayed < Sitting)
        {
            var favourite = Favourite(LookAround());
            if (favourite.HasEnded)
            {
                CollectResults(favourite);
            }
            else if (favourite.TimeLeft is not null)
            {
                Idle();
            }
            else if (favourite.HasFee)
            {
                Enter(favourite, look);
            }
            else
            {
                Vote("#Vote");
            }
        }

        today.Income = player.Get(() => Takings.Coins);
        return today;
    }

    private static Prospect Favourite(Outlook outlook) => outlook.Prospects.MaxBy(prospect => prospect.CoinsAMinute)!;

    private int[] FindWinningLook(Outlook outlook)
    {
        var name = Favourite(outlook).Name;
        var competition = player.Get(() => CompetitionObjectList.All.Named(name).ServerID);
        var look = eye.PickWinner(competition, player.World.PoolOf(competition));
        player.Do(() => Array.ForEach(look, id => Catalogue.FindClothing(id)!.Reward()));
        return look;
    }
}
