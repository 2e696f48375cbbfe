#include "engine/http/HttpServer.h"

#include "support/LocalServer.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

using HttpServerTest = LoopTest;

TEST_F(HttpServerTest, AnswersWhatItRefusesAndWhatFails) {
  LocalServer server([](const ServerRequest&) -> ServerAnswer { throw StateError("no state"); }, 1000);
  HttpRequest failing, large;
  failing.url = large.url = server.url();
  large.body.resize(3'000'000);
  EXPECT_EQ(complete(failing), HttpResult::ProtocolError);
  EXPECT_EQ(failing.status(), 500);
  EXPECT_EQ(failing.data(), "no state");
  EXPECT_EQ(complete(large), HttpResult::ProtocolError);
  EXPECT_EQ(large.status(), 413);
  EXPECT_EQ(server.requests().size(), 1);
}

}  // namespace
}  // namespace engine
