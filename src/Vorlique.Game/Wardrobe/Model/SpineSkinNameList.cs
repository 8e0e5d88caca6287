using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>The names of a skeleton's template skins, for tools that let a designer pick one.</summary>
public sealed class SpineSkinNameList(SkeletonData skeleton) : ReferenceList<string>(skeleton.TemplateNames.Order(StringComparer.Ordinal));
