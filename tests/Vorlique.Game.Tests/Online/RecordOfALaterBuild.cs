using Vorlique.Game.Core;

namespace Vorlique.Game.Tests.Online;

/// <summary>Can be written, but no game allows it.</summary>
internal sealed class RecordOfALaterBuild : SaveData;
