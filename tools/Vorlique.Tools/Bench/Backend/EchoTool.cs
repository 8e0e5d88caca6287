/*
 * Serves a bare SignalR hub over the same route and heartbeat as HubWire names, with no storage or
 * rules behind it. ChildServer.Echo starts it through its command name and waits for it to print
 * its address. Clients then call Echo for a round trip, or Join and Say for a broadcast.
 */
using System.CommandLine;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>A SignalR server that does nothing but answer and broadcast: the floor for the backend's benchmark, which starts it.</summary>
internal sealed class EchoTool : ITool
{
    public const string Name = "echo-server";

    public Command CreateCommand()
    {
        var command = new Command(Name) { Hidden = true };
        command.SetAction(_ => ServeAsync());
        return command;
    }

    private static Task ServeAsync()
    {
        var builder = WebApplication.CreateSlimBuilder(["--hostBuilder:reloadConfigOnChange=false"]);
        // Quiets the framework's own categories only. The line with the address comes from
        // Microsoft.Hosting.Lifetime and must still be printed, or ChildServer would wait on.
        builder.Logging.AddFilter("Microsoft.AspNetCore", LogLevel.Warning);
        builder.Services.AddSignalR(hub => hub.KeepAliveInterval = HubWire.Heartbeat);
        var server = builder.Build();
        server.MapHub<EchoHub>(HubWire.Route);
        return server.RunAsync();
    }

    public sealed class EchoHub : Hub
    {
        public string Echo(string text) => text;

        public Task Join(string room) => Groups.AddToGroupAsync(Context.ConnectionId, room);

        /// <summary>
        /// The sender hears the text too if she has joined the room.
        /// </summary>
        public Task Say(string room, string text) => Clients.Group(room).SendAsync(HubWire.Messages, text);
    }
}
