/*
 * Names four directions and None, which is 4, so default(Direction) is Up.
 */
namespace Vorlique.Game.Ui;

public enum Direction
{
    Up = 0,
    Down = 1,
    Left = 2,
    Right = 3,
    None = 4,
}
