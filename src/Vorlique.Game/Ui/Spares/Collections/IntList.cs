using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

public class IntList : ReferenceList<int>;

/// <summary>A list of the ids of catalogue objects.</summary>
public sealed class IdentifiablesIntList : IntList;
