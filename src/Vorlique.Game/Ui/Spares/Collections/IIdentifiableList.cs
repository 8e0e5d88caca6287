using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>A list of catalogue objects of any kind.</summary>
public sealed class IIdentifiableList : ReferenceList<IIdentifiable>;
