using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using static System.FormattableString;

namespace Vorlique.Game.Competition;

/// <summary>One stop of the voting bar: a dot, or a medal where there is more to win than coins.</summary>
public sealed class VoteLevelsVisualsWrapper(IReadOnlyList<CurrencyReward> rewards) : Component
{
    private Node? checkMark;

    public Node Build(bool reached)
    {
        if (rewards.FirstOrDefault(reward => reward.Type != RewardType.Coins) is not { } bonus)
        {
            return new Node("Stop").Square(16).Filled(Theme.White, Box.Round).With(this);
        }

        var check = Kit.Emblem(Icons.Check, 44, Theme.White, Theme.Mint).With(new PopIn());
        return Kit.Layers(
                Kit.Icon(bonus.Visual, 64),
                Kit.Badge(Invariant($"+{bonus.Amount}")).CenteredOn(Anchor.Bottom, 0, -4),
                check.CenteredOn(Anchor.TopRight, -8, -8).Set(node => node.Active = reached).As(out checkMark))
            .Named("Stop")
            .Square(Theme.TapSize)
            .Filled(Theme.White, Box.Round)
            .Bordered(Theme.Gold, 6)
            .With(this);
    }

    /// <summary>Sends the stop's currencies flying to their counters. They are paid already.</summary>
    public void DoEffect()
    {
        foreach (var reward in rewards)
        {
            CurrencyEffect.CreateEffect(reward.Type, Node);
        }

        if (checkMark is not null)
        {
            checkMark.Active = true;
            SoundManager.Instance.Play(Sound.Reward);
        }
    }
}
