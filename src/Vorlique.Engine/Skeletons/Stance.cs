namespace Vorlique.Engine;

/// <summary>How a state of the worn skin changes one bone: it keeps a share of its motion, and a pose is added to that.</summary>
internal sealed record Stance(string State, int BoneIndex, float Share, BonePose Added);
