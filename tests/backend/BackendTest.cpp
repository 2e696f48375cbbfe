/*
 * Checks how the backend refuses, keeps time, ends sessions and stores its players. Some requests
 * go through the game's API with ask, others are handed straight to a backend with answer. The
 * tests of storage build several backends over one file in a temporary folder, so that what a
 * later one knows has to come from that file. Simulated clocks and file failures replace waiting
 * and a full disk, and they have to be set before the step that is to feel them.
 */
#include "support/BackendTest.h"

#include "engine/device/Clock.h"
#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/API/Me.h"
#include "framework/Vantor/API/Utils.h"
#include "support/AskedOperations.h"

namespace backend {
namespace {

TEST_F(BackendTest, RefusesWhatItCanNotDo) {
  struct Case {
    const char *method, *path, *query, *body;
    int status;
    const char* code;
  };
  // Each row is a request with the status and code it has to bring. "Token" against "token" shows
  // that the case of a query's name counts; a token that is given but unknown brings 404 and not
  // 400.
  for (const auto& [method, path, query, body, status, code] : std::initializer_list<Case>{
           {"GET", "/me", "", "", 403, "invalidToken"},
           {"POST", "/auth/provider/vantor/login", "", "", 400, "invalidInput"},  // the token is missing
           {"POST", "/auth/provider/vantor/login", "Token=a", "", 400, "invalidInput"},
           {"POST", "/auth/provider/vantor/login", "token=a", "", 404, "userNotFound"},
           {"GET", "/utils/time/utc/now", "formatted=perhaps", "", 400, "invalidInput"},
           {"POST", "/auth/login/guest", "", "{", 400, "invalidInput"},
           {"POST", "/auth/login/guest", "", R"({"expectedId": "a"})", 400, "invalidInput"},
           {"GET", "/auth/login/guest", "", "", 501, "notImplemented"},
           {"GET", "/config/..%2Fme", "", "", 404, "notFound"}}) {
    const ServerAnswer answer =
        backend.answer({.method = method, .path = path, .query = query, .body = body});
    EXPECT_EQ(answer.status, status) << path;
    EXPECT_EQ(reflect::fromJson<Models::Error>(answer.body).localizationCode, code) << path;
  }
  frames();
  EXPECT_TRUE(log.contains("can't do this yet: GET /auth/login/guest"));
}

TEST_F(BackendTest, CanDoAllThatTheGameAsks) {
  for (const std::string& operation : Tessarin::askedOperations()) {
    // "GET /me" is split at its first space into the method "GET" and the path "/me".
    const std::size_t space = operation.find(' ');
    const ServerAnswer answer =
        backend.answer({.method = operation.substr(0, space), .path = operation.substr(space + 1)});
    // The requests carry neither login nor input, so other refusals are fine; only 501 tells that
    // an operation isn't implemented.
    EXPECT_NE(answer.status, 501) << operation;
  }
  EXPECT_GT(Tessarin::askedOperations().size(), 50);
}

TEST_F(BackendTest, ATestCanLetItRefuse) {
  backend.refuseNext<API::Auth::GuestLogin>({500, {"InternalServerError"}});
  // The refusal waits for its own operation. This other one gets 403, as nobody is logged in, and
  // doesn't use it up; the first login below does, and the second succeeds.
  EXPECT_EQ(ask<API::Auth::GuestToken>()->GetOperation()->GetResponseCode(), 403);
  EXPECT_EQ(ask<API::Auth::GuestLogin>()->GetOperation()->GetResponseCode(), 500);
  EXPECT_TRUE(ask<API::Auth::GuestLogin>()->GetSuccess());
}

TEST_F(BackendTest, HasATimeOfItsOwn) {
  Clock::simulate({DateTime::utc(2026, 3, 1, 12), Clock::sinceBoot(), "boot"});
  // Made while the clock shows 2026, it goes on from that date. The second simulate sets the
  // device to 2020 but leaves the time since boot as it was, so only the 5 seconds of the advance
  // are added.
  Backend other;
  const auto header = [&](const char* name, Headers asked = {}) {
    const ServerAnswer answer =
        other.answer({.method = "GET", .path = "/version", .headers = std::move(asked)});
    const std::string* value = answer.headers.find(name);
    return value ? *value : "";
  };
  Clock::simulate({DateTime::utc(2020, 1, 1), Clock::sinceBoot(), "boot"});  // by the player
  Clock::advance(Duration::fromSeconds(5));
  EXPECT_EQ(header("Date"), "Sun, 01 Mar 2026 12:00:05 GMT");
  EXPECT_EQ(header("Date-Travel"), "");
  // 86400 seconds are one day, which makes 1 March the second.
  EXPECT_EQ(header("Date-Travel", {{"DEVICE-TIME-OFFSET", "86400"}}), "Mon, 02 Mar 2026 12:00:05 GMT");
}

TEST_F(BackendTest, SessionsEnd) {
  Clock::simulate();
  ask<API::Auth::GuestLogin>();
  EXPECT_TRUE(ask<API::Me::Me>()->GetSuccess());
  // The full length is already too long: a session is over at that moment, not after it.
  Clock::advance(Sessions::length);
  EXPECT_FALSE(ask<API::Me::Me>()->GetSuccess());
}

TEST_F(BackendTest, RemembersItsPlayers) {
  const TemporaryFolder folder;
  const BackendSettings settings{.memory = folder / "memory.json"};
  // Each call builds a new backend, which can know the token only from the file.
  const auto logIn = [&](const Text& token) {
    return Backend(settings).answer(
        {.method = "POST", .path = "/auth/provider/vantor/login", .query = "token=" + std::string(token)});
  };
  const ServerAnswer login = Backend(settings).answer({.method = "POST", .path = "/auth/login/guest"});
  const Text token = Json::parse(login.body)["response"]["guestToken"].text();
  EXPECT_EQ(logIn(token).status, 200);

  // A lone brace can't be parsed, so the next backend has to turn to the other copy.
  Files::write(settings.memory, "{");
  EXPECT_EQ(logIn(token).status, 200);
  EXPECT_TRUE(log.contains("is restored from its other copy"));
}

TEST_F(BackendTest, RefusesWhatItCantStore) {
  const TemporaryFolder folder;
  const BackendSettings settings{.memory = folder / "memory.json"};
  Text token;
  {
    Backend first(settings);
    EXPECT_EQ(first.answer({.method = "GET", .path = "/version"}).status, 200);
    // A request that changes nothing must not write the file.
    EXPECT_FALSE(Files::exists(settings.memory));

    EXPECT_EQ(first.answer({.method = "POST", .path = "/auth/login/guest"}).status, 200);
    log.expect("can't store the saved game");
    Files::failAfter(0, Files::Failure::FullDisk);
    // Sent twice with the same id, as by a client that tries again. The 507 must not be kept as
    // the answer to this id, or the second try would get it, too.
    const ServerRequest guestLogin{
        .method = "POST", .path = "/auth/login/guest", .headers = {{"x-tessarin-request-id", "once"}}};
    EXPECT_EQ(first.answer(guestLogin).status, 507);
    EXPECT_EQ(first.answer({.method = "GET", .path = "/version"}).status, 200) << "nothing is left to store";
    Files::failAfter(0, Files::Failure::None);
    const ServerAnswer login = first.answer(guestLogin);
    ASSERT_EQ(login.status, 200);
    // Only the token leaves the block. The first backend ends here, before another one opens the
    // same file.
    token = Json::parse(login.body)["response"]["guestToken"].text();
  }

  Backend later(settings);
  // From now on the first write would fail and show in hasFailed, so this proves that reading
  // alone writes nothing.
  Files::failAfter(0, Files::Failure::FullDisk);
  later.answer({.method = "GET", .path = "/version"});
  EXPECT_FALSE(Files::hasFailed()) << "nothing has changed";
  Files::failAfter(0, Files::Failure::None);
  EXPECT_EQ(later.answer({.method = "POST", .path = "/auth/provider/vantor/login", .query = "token=" + token})
                .status,
            200);
}

}  // namespace
}  // namespace backend
