using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Social;

/// <summary>What the player has said in a room. She sees it there from the start, also while it waits for a connection.</summary>
public sealed class SentMessage : Outgoing
{
    /// <summary>The room's list of messages to send, in the chat database.</summary>
    public string list = "";
    public string key = "";
    public ChatMessage message = new();

    public override string Lane => list;

    /// <summary>It bears the time of its arrival, which the game does not know just after a sleep. And she is to see a refusal.</summary>
    public override bool IsReady =>
        MultiplayerController.ServerTimeIsFresh && !SceneNames.IsCurrentScene(SceneNames.LOADING_SCENE_NAME);

    public override bool NeedsUpload => false;

    public override Task Send()
    {
        message.ts = MultiplayerController.ServerTime;
        return MultiplayerController.GetDatabaseShard(DatabaseShard.Chat).Child($"{list}/{key}").Once(id).SetRecordAsync(message);
    }

    public override void OnRefused()
    {
        if (BaseScene.Instance?.GetActivePopupOfType<ChatPopup>()?.ShowAsLost(this) != true)
        {
            Announcements.Post("OOPS!", $"Not sent: {PlayerText.Inline(message.message)}");
        }
    }
}
