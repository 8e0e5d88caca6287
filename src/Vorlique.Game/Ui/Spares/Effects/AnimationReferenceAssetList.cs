/*
 * Fixes ReferenceList's element type to SkeletalAnimation and adds nothing of its own.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

public sealed class AnimationReferenceAssetList : ReferenceList<SkeletalAnimation>;
