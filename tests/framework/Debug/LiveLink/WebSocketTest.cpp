#include <netinet/in.h>
#include <sys/socket.h>

#include "framework/Debug/LiveLink/WebSocketServer.h"
#include "support/LocalServer.h"
#include "support/LoopTest.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {
namespace {

using Type = WebSocketMessageType;

class WebSocketTest : public LoopTest {
 protected:
  WebSocketTest() { server->Start(); }

  Socket Connect() const {
    Socket socket(::socket(AF_INET, SOCK_STREAM, 0));
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(static_cast<std::uint16_t>(server->GetPort())),
                              .sin_addr = {.s_addr = htonl(INADDR_LOOPBACK)}};
    EXPECT_EQ(connect(socket.handle(), reinterpret_cast<const sockaddr*>(&address), sizeof(address)), 0);
    return socket;
  }

  template <class T>
  static T ResultOf(Task<T> task) {
    EXPECT_TRUE(turnLoopUntil([&] { return task.done(); }));
    return task.result();
  }

  void Meet() {
    auto accepting = server->AcceptClientAsync();
    client = std::make_shared<WebSocketClient>(Connect());
    const Task<> handshake = client->ClientHandshakeAsync("localhost", server->GetPort());
    accepted = ResultOf(accepting);
    EXPECT_TRUE(turnLoopUntil([&] { return handshake.done(); }));
    handshake.result();
  }

  std::shared_ptr<WebSocketServer> server = std::make_shared<WebSocketServer>("127.0.0.1", 0);
  std::shared_ptr<WebSocketClient> client, accepted;
};

TEST_F(WebSocketTest, CarriesTextsBothWays) {
  Meet();
  const std::string large(3'000'000, 'x');  // more than the system takes at once
  forget(accepted->SendStringAsync(large));
  EXPECT_EQ(ResultOf(client->ReadStringAsync()), large);
  forget(accepted->SendMessageAsync("skipped", Type::Binary));
  forget(accepted->SendStringAsync("Grüße"));
  EXPECT_EQ(ResultOf(client->ReadStringAsync()), "Grüße");

  forget(client->SendMessageAsync("", Type::ConnectionClose));
  EXPECT_FALSE(ResultOf(accepted->ReadStringAsync()));
  EXPECT_FALSE(accepted->IsConnected());
}

TEST_F(WebSocketTest, StartsAgainAtItsPortWhileOldConnectionsLinger) {
  Meet();
  accepted->Close();
  client->Close();
  server->Stop();
  server->Start();
  Meet();
  EXPECT_TRUE(accepted->IsConnected());
  EXPECT_THROW(WebSocketServer("127.0.0.1", server->GetPort()).Start(), IoError) << "the port is taken";
}

TEST_F(WebSocketTest, AnswersPings) {
  Meet();
  forget(client->SendMessageAsync("abc", Type::Ping));
  const auto ping = ResultOf(accepted->ReadMessageAsync());
  EXPECT_EQ(ping->type, Type::Ping);
  const auto pong = ResultOf(client->ReadMessageAsync());
  EXPECT_EQ(pong->type, Type::Pong);
  EXPECT_EQ(pong->data, "abc");
}

TEST_F(WebSocketTest, DoesOneThingAtATime) {
  Meet();
  const auto reading = client->ReadMessageAsync(Duration::fromSeconds(1));
  EXPECT_FALSE(ResultOf(client->SendMessageAsync("late", Type::Text, Duration::fromSeconds(0.2))));
  const auto sending = client->SendMessageAsync("in time", Type::Text, Duration::fromSeconds(5));
  EXPECT_FALSE(ResultOf(reading));
  EXPECT_TRUE(ResultOf(sending));
  EXPECT_EQ(ResultOf(accepted->ReadStringAsync()), "in time");
}

TEST_F(WebSocketTest, TheHandshakeMayComeInParts) {
  const auto accepting = server->AcceptClientAsync();
  const Socket peer = Connect();
  for (const std::string_view part : {"GET /chat HTTP/1.1\r\nUpgrade: websocket\r\nSec-WebSocket-",
                                      "Key: dGhlIHNhbXBsZSBub25jZQ==\r\n\r", "\n"}) {
    EXPECT_EQ(send(peer.handle(), part.data(), part.size(), 0), part.size());
    frames(3);
  }
  EXPECT_TRUE(ResultOf(accepting)->IsConnected());
  std::string answer(500, '\0');
  answer.resize(static_cast<std::size_t>(recv(peer.handle(), answer.data(), answer.size(), 0)));
  EXPECT_NE(answer.find("Sec-WebSocket-Accept: s3pPLMBiTxaQ9kYGzzhZRbK+xOo=\r\n\r\n"), answer.npos);
}

TEST_F(WebSocketTest, WhoSpeaksAnotherProtocolIsLeft) {
  for (const std::string_view request :
       {"HELLO\r\n\r\n", "GET / HTTP/1.1\r\n\r\n",
        "GET / HTTP/1.1\r\nUpgrade: websocket\r\nSec-WebSocket-Key: short\r\n\r\n"}) {
    const auto accepting = server->AcceptClientAsync();
    const Socket peer = Connect();
    EXPECT_EQ(send(peer.handle(), request.data(), request.size(), 0), request.size());
    EXPECT_FALSE(ResultOf(accepting)->IsConnected());
  }
  EXPECT_TRUE(log.contains("Handshake failed: "));

  const auto accepting = server->AcceptClientAsync();
  const Socket silent = Connect();
  EXPECT_FALSE(ResultOf(accepting)->IsConnected());
}

TEST_F(WebSocketTest, ABrokenMessageEndsTheConnection) {
  const auto accepting = server->AcceptClientAsync();
  const Socket peer = Connect();
  const std::string_view bytes =
      "GET / HTTP/1.1\r\nUpgrade: websocket\r\nSec-WebSocket-Key: "
      "dGhlIHNhbXBsZSBub25jZQ==\r\n\r\n\x81\x05Hello";
  EXPECT_EQ(send(peer.handle(), bytes.data(), bytes.size(), 0), bytes.size());
  accepted = ResultOf(accepting);
  EXPECT_THROW(ResultOf(accepted->ReadStringAsync()), FormatError);
  EXPECT_FALSE(accepted->IsConnected());
  EXPECT_TRUE(log.contains("Closing connection because the message uses incorrect masking"));
}

}  // namespace
}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
