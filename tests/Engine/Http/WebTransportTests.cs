/*
 * Tests the web transport on a host told that there is no network, once for which addresses count
 * as reachable and once for an aborted request.
 */
using System.Net;
using System.Net.Sockets;

namespace Engine.Tests;

public sealed class WebTransportTests : HostTest
{
    protected override HostOptions Configure(HostOptions options) => options with { Transport = new WebTransport(() => false) };

    [Test]
    public void Without_a_network_only_this_machine_can_be_reached()
    {
        // The answer is checked after a frame, so this first one is ignored.
        HttpRequest.CanReach("https://game.example/");
        Step();
        Assert.That(HttpRequest.CanReach("https://game.example/"), Is.False);
        Assert.That(HttpRequest.CanReach("http://127.0.0.1:1/"));
    }

    [Test]
    public void An_aborted_request_lets_go_of_a_server_that_keeps_silent()
    {
        // Port 0 takes a free port; nobody accepts, so the request gets no reply.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        var request = HttpRequest.Get($"http://{silent.LocalEndpoint}/");
        request.Abort();
        Step();
        Assert.That((request.IsDone, request.IsAnswered, Host.Workers.IsBusy), Is.EqualTo((true, false, false)));
    }
}
