namespace Vorlique.Game.Identity;

/// <summary>The sets of player icons. The first is free, and each of the others is bought once.</summary>
public enum PlayerIconType
{
    Avatar = 0,
    Art = 1,
    Photo = 2,
}
