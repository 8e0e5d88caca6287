namespace Vorlique.Game.Ui;

/// <summary>Keeps its node where another is on the stage.</summary>
public sealed class FollowPosition(Node target) : FollowOriginRectTransformPosition(target, x: true, y: true);
