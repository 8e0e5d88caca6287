/*
 * Names a screen side; NotchOffset returns an offset only for Top and Bottom.
 */
namespace Vorlique.Game.Ui;

public enum Side
{
    Top = 0,
    Bottom = 1,
    Left = 2,
    Right = 3,
    None = 4,
}
