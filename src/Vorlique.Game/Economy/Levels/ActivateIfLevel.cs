/*
 * Switches a target node on or off by comparing the player's level with a fixed number, once on
 * enabling and again at each level change.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>
/// With a compared level of 5, Above first holds at level 6 and AboveEqual at 5.
/// </summary>
public enum ComparisonState
{
    Above,
    Below,
    Equal,
    AboveEqual,
    BelowEqual,
}

/// <summary>Shows a node only while the player's level compares with a number as given.</summary>
public sealed class ActivateIfLevel(Node target, ComparisonState currentLevelShouldBe, int comparedLevel) : Component
{
    protected override void OnEnable()
    {
        this.Listen(EventManager.OnPlayerLevelChanged, Evaluate);
        // The event tells only of later changes, so the present level is applied by hand; without
        // this the node would keep its old state until the next level.
        Evaluate(PlayerLevelSystem.CurrentPlayerLevel);
    }

    private void Evaluate(PlayerLevel level) => target.Active = currentLevelShouldBe switch
    {
        ComparisonState.Above => level.LevelID > comparedLevel,
        ComparisonState.Below => level.LevelID < comparedLevel,
        ComparisonState.Equal => level.LevelID == comparedLevel,
        ComparisonState.AboveEqual => level.LevelID >= comparedLevel,
        ComparisonState.BelowEqual => level.LevelID <= comparedLevel,
        _ => false,
    };
}
