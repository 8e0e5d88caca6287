namespace Vorlique.Game.Core;

/// <summary>A list of catalogue objects of any kind.</summary>
public sealed class IIdentifiableList : ReferenceList<IIdentifiable>;
