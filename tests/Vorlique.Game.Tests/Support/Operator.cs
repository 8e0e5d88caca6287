using System.Text.Json;
using Vorlique.Game.Online;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

/// <summary>Reads and writes a player's backend behind her back, past its access rules.</summary>
internal static class Operator
{
    extension(Player player)
    {
        public string Uid => player.Get(() => MultiplayerController.LocalUserUID);

        /// <summary>The node as JSON; "null" when it is missing.</summary>
        public string Stored(string path) => player.World.Backend.GetAsync(path).Result.ToString();

        public void Store(string path, string json) => player.World.Backend.SetAsync(path, json).Wait();

        public void StoreValue(string path, object value) => player.Store(path, JsonSerializer.Serialize(value));
    }
}
