using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>Short cuts into the chats, and messages from people who are not playing.</summary>
public static class StagedChat
{
    /// <summary>Does what the city's button does, without the entries that it asks for.</summary>
    public static void AskForCityChat(this Player player) => player.Do(() => CityChat.InitiateChat(CityObject.CurrentlyAt!));

    public static Player InCityChat(this Player player)
    {
        player.AskForCityChat();
        player.Sees("In the room");
        player.Wait(0.5);
        return player;
    }

    /// <summary>Opens her private room with another player.</summary>
    public static Player InChatWith(this Player player, Player other)
    {
        var uid = other.Get(() => MultiplayerController.LocalUserUID);
        player.Do(() => PlayerChat.InitiateChat(uid));
        player.Wait(0.5);
        return player;
    }

    /// <summary>Gives her the account that a role needs, and has the operator make her a chat moderator.</summary>
    public static Player AsModerator(this Player player)
    {
        var uid = player.Get(() => MultiplayerController.LocalUserUID);
        player.Do(() => MultiplayerController.LogIn(AuthenticationMethod.Google).Forget());
        player.Wait(0.5);
        player.Say(uid);
        player.Type("a long secret");
        player.Tap("Register");
        player.Until(() => MultiplayerController.AuthenticatedWith.IsAccount() && !MultiplayerController.LoadingContent);
        player.World.Backend.SetAsync($"Default/Roles/{uid}/role", "1").GetAwaiter().GetResult();
        player.Until(() => MultiplayerModerator.MayRemoveMessages);
        return player;
    }

    /// <summary>Types each line into the field that has the focus, and presses Enter after it.</summary>
    public static void Say(this Player player, params string[] lines)
    {
        foreach (var line in lines)
        {
            player.Type(line);
            player.Press(Key.Enter);
        }
    }

    /// <summary>The path of the room of the city where she is.</summary>
    public static string CityRoom(this Player player) =>
        player.Get(() => CityChat.RoomOf(CityObject.CurrentlyAt!).GetChatDatabaseReferenceToListen().Path.Parent.ToString());

    /// <summary>Puts messages into a room as the backend does, all at once, after those that it has.</summary>
    public static void Post(this World world, string room, params IEnumerable<StagedMessage> messages) => world.Backend.OperateAsync(
        database =>
        {
            var list = NodePath.Parse(room).Child("Messages");
            var last = database.Read(list, new Selection("ts", Limit: 1, FromEnd: true)).Children.Values.FirstOrDefault();
            var ts = Math.Max(database.Now, (last?["ts"].Integer ?? 0) + 1);
            foreach (var message in messages)
            {
                database.Write(list.Child(NodeKey.Of(ts)), message.At(ts++));
            }
        }).GetAwaiter().GetResult();
}

/// <param name="IconId">0 for the face of a player who has chosen none.</param>
public sealed record StagedMessage(string Name, string Text, int IconId = 0, ModeratorRole Role = ModeratorRole.None)
{
    public string UserId => Name.Replace(' ', '0').PadRight(Limits.UserIdLength, '0');

    internal DataValue At(long ts) => DataValue.Record(
        ("message", Text),
        ("ts", ts),
        ("sender", DataValue.Record(("UID", UserId), ("username", Name), ("role", (int)Role), ("iconID", IconId))));
}
