/*
 * Checks what becomes of failing requests, expired logins, bans, a full device and a lost network:
 * which popup opens, how often a request is tried, and when the session reboots. Most tests
 * replace the server's answer for a path, send a request through BackendCore, wait for a popup
 * title and press its button. They then compare the request's state with the popup counters and
 * the list of requests that reached the server. Tests that need an answer to come late hold it
 * back with a promise and must release it before the request can end.
 */
#include "State/Errors/ErrorHandler.h"

#include <future>

#include "Data/Backend/BackendCore.h"
#include "Data/Requests/Player.h"
#include "Data/Requests/Store.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"
#include "State/Tutorial/FTUEController.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "backend/game/Player.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/StorageAlarm.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/API/GameDataAnalytics.h"
#include "framework/Vantor/API/Me.h"
#include "framework/Vantor/Core/VantorCore.h"
#include "framework/Vantor/Login/VantorLogin.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

namespace API = Aldoran::Vantor::API;
using Network::FailureReason;
using Network::RequestState;
using Request = std::shared_ptr<Network::Request>;

constexpr const char* kMe = "/me";
constexpr const char* kRelogin = "/auth/provider/vantor/login";
constexpr const char* kBatch = "/gameDataAnalytics/batch";
// Cuts the connection before the first byte, so there is no status to judge and the failure counts
// as one of the connection.
const ServerAnswer kNoAnswer{.cutAfter = 0};
// The text alone does not make a ban. It leads to a question about the ban status, and if the
// backend knows of none, the refusal is shown as a plain server error.
const ServerAnswer kBanned{.status = 403, .body = "Your account is banned"};

// Being an IMissionState is what counts: tests hand it to OnStateEnter and OnStateExit and so have
// a mission running without playing one.
struct RunningMission : TessarinStateBase, IMissionState {};

using ErrorHandlerTest = GameTest;

// With a player who is logged in, and nothing else going on.
class ErrorHandlerInGameTest : public SessionTest {
 protected:
  // The wait lets the requests of the start go out before their number is noted, as newRequests
  // takes everything after that number for the test's own.
  void SetUp() override {
    ASSERT_NO_FATAL_FAILURE(SessionTest::SetUp());
    wait(1);
    services().errorHandler->OnOpenErrorPopupRequested.add(this, [this] { ++opened; });
    // This delegate has to return a bool. The count is at least 1 after the increment, so the
    // answer is true each time.
    services().errorHandler->OnCloseErrorPopupRequested.add(this, [this] { return ++withdrawn > 0; });
    requestsOfTheStart_ = requests().size();
  }

  // The task is dropped, because the tests follow the request itself through its state, failure
  // reason and retries. Without a retryDelegate the default handling decides about retries and
  // popups.
  template <class TEndpoint = API::Me::Me>
  static Request send(RetryDelegate retryDelegate = {}, Network::RetryData retryData = {}) {
    const auto request = services().backendCore->CreateRequest<TEndpoint>();
    request->retryData = retryData;
    forget(BackendCore::Send(request, std::move(retryDelegate)));
    return request;
  }
  Result ends(const Request& request) {
    return waitUntil([&] { return request->IsDone(); }, 10);
  }
  Result comesUp(const std::string& title) {
    return waitUntil([&] { return shows(title); }, 60);
  }
  // The reference turns false when the handler it points to is destroyed, which happens when the
  // session ends. It must therefore be taken before that.
  Result reboots() {
    const Ref<ErrorHandler> handler = services().errorHandler.get();
    return waitUntil([&] { return !handler; }, 10);
  }
  static bool isWaiting() { return services().sessionUI->FindView<WaitingView>()->IsOpen(); }
  static std::shared_ptr<PopupData> popup() {
    const Popup* shown = services().popupController->GetCurrentPopup();
    return shown ? shown->Data : nullptr;
  }
  // Leaves out the requests that came before the end of SetUp. With 12 noted there and 14 on the
  // list now, the last two are returned. The list must not have become shorter since.
  std::vector<std::string> newRequests() const {
    std::vector<std::string> all = requests();
    all.erase(all.begin(), all.begin() + static_cast<std::ptrdiff_t>(requestsOfTheStart_));
    return all;
  }
  static void letTheLoginExpire() { HttpRequest::forgetCookies("http://127.0.0.1"); }

  // The server answers nobody until the promise is kept, and then answers this one so.
  std::promise<void> holdBack(std::optional<ServerAnswer> lateAnswer) {
    // The future is shared because several requests may block on it at once, and setting the
    // promise lets all of them go. Only /me then gets lateAnswer; other paths, and /me with
    // nullopt, are answered by the backend as usual. The caller keeps the promise and hands it to
    // release.
    std::promise<void> release;
    patience = {};
    intercept([released = release.get_future().share(), lateAnswer](const ServerRequest& request) {
      released.wait();
      return request.path == kMe ? lateAnswer : std::nullopt;
    });
    return release;
  }
  void release(std::promise<void>& held) {
    held.set_value();
    patience = std::chrono::seconds(20);
  }

  int opened = 0, withdrawn = 0;

 private:
  std::size_t requestsOfTheStart_ = 0;
};

using Names = std::vector<std::string>;

TEST_F(ErrorHandlerInGameTest, EachFailureHasItsPopupAndItsWayOn) {
  const struct {
    ServerAnswer answer;
    const char *title, *button;
    int triesBeforeThePopup;
    RequestState end;
  } cases[] = {
      {{.status = 408}, "timeout_title", "btn_Retry", 3, RequestState::Succeeded},
      {{.status = 502}, "timeout_title", "btn_Retry", 3, RequestState::Succeeded},
      {kNoAnswer, "connectionError_title", "btn_Retry", 1, RequestState::Succeeded},
      {{.status = 500}, "serverError_title", "btn_Close", 1, RequestState::Failed},
      {{.status = 503, .body = "busy"}, "serverError_title", "btn_Close", 6, RequestState::Failed},
      {{.status = 403, .body = "not yours"}, "serverError_title", "btn_Close", 1, RequestState::Failed},
      {kBanned, "serverError_title", "btn_Close", 1,
       RequestState::Failed},  // but the backend knows of no ban
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(std::to_string(each.answer.status) + " " + each.answer.body);
    answerInstead({{kMe, each.answer}});
    const Request request = send();
    ASSERT_TRUE(comesUp(each.title));
    // GetRetries leaves out the first try, hence the added one: the 503 is sent 6 times, which is
    // 5 retries, before the player hears of it.
    EXPECT_EQ(request->GetOperation()->GetRetries() + 1, each.triesBeforeThePopup);
    EXPECT_FALSE(request->IsDone());
    // The normal answers have to be back before the button is pressed. Retry then sends the
    // request again and it succeeds, while Close ends it as failed although the server would now
    // answer.
    answerInstead({});
    ASSERT_TRUE(press(each.button));
    ASSERT_TRUE(ends(request));
    EXPECT_EQ(request->GetState(), each.end);
    EXPECT_FALSE(popup());
  }
  // Each case opened exactly one popup, so the repeated tries before it stayed silent.
  EXPECT_EQ(opened, std::ssize(cases));
}

TEST_F(ErrorHandlerInGameTest, AlsoRequestsThatThePlayerDidNotAskForTellOfAFailure) {
  answerInstead({{"/feature/status", {.status = 500}}});
  const Task<> refresh = services().vantorFeaturesStatusMonitor->UpdateVantorFeaturesStatus();
  ASSERT_TRUE(comesUp("serverError_title"));
  ASSERT_TRUE(press("btn_Close"));
  EXPECT_TRUE(waitFor(refresh));
}

TEST_F(ErrorHandlerInGameTest, ASignInPageOfTheNetworkTurnsNoFeatureOff) {
  VantorFeaturesStatusMonitor& features = *services().vantorFeaturesStatusMonitor;
  const auto areOn = [&] {  // The club and amber for money, and adverts.
    return features.IsVantorFeatureEnabled("premiumPurchases") && features.IsVantorFeatureEnabled("ads");
  };
  ASSERT_TRUE(waitFor(features.UpdateVantorFeaturesStatus()));
  ASSERT_TRUE(areOn());
  // The body is not JSON, as when a network puts its own page in place of the server's answer.
  // That is treated as a connection error with a retry, and not as a list without features.
  answerInstead({{"/feature/status", {.body = "<html>Welcome to our hotel</html>"}}});
  const Task<> refresh = features.UpdateVantorFeaturesStatus();
  ASSERT_TRUE(comesUp("connectionError_title"));
  // Checked while the popup is still open: the features read before must stay in force until a
  // proper answer has come.
  EXPECT_TRUE(areOn());
  intercept({});
  ASSERT_TRUE(press("btn_Retry"));
  ASSERT_TRUE(waitFor(refresh));
  EXPECT_TRUE(areOn());
}

TEST_F(ErrorHandlerInGameTest, TheTutorialIsSavedWithoutAWordAfterAnotherDeviceHasSavedIt) {
  // Its own container gives this controller a player state of its own, while the shared core and
  // login make it save for the same account.
  const auto otherDevice = FTUEController::Create(
      *Resolver::CreateContainer("OtherDevice"), Resolver::GetInstance<Aldoran::Vantor::Core::VantorCore>(),
      Resolver::GetInstance<Aldoran::Vantor::Login::VantorLogin>());
  otherDevice->SetSaveEnabled(true);
  ASSERT_TRUE(waitFor(otherDevice->GetPlayerStateAsync()));
  ASSERT_TRUE(waitFor(otherDevice->SetSequenceCompleted("There", true, {})));

  // The other controller has saved since this one last read the state, so this save starts from
  // outdated data. It must succeed without a popup.
  ASSERT_TRUE(waitFor(services().ftueController->SetSequenceCompleted("Here", true, {})));
  EXPECT_EQ(opened, 0);
  // Reading the state again is needed, as the other controller knows only its own copy. It then
  // finds "Here", so the later save did arrive.
  ASSERT_TRUE(waitFor(otherDevice->GetPlayerStateAsync()));
  EXPECT_TRUE(otherDevice->IsSequenceCompleted("Here"));
}

TEST_F(ErrorHandlerInGameTest, SomeFailuresAreNotForThePlayer) {
  answerInstead(
      {{"/auth/provider/google/unlink", kNoAnswer}, {kBatch, {.status = 500}}, {kMe, {.status = 408}}});
  // The numbers are retries after the first try. Unlinking and the analytics batch end quietly at
  // once by default. SilentRetryHandler keeps two retries but opens no popup, and
  // DoNothingRetryHandler gives up directly. The last row shows that a handler passed in takes
  // precedence: the same unlinking goes from 0 retries to 2.
  const std::pair<Request, int> retries[] = {
      {send<API::Auth::UnlinkGoogle>(), 0},
      {send<API::GameDataAnalytics::GameDataAnalyticsBatchSend>(), 0},
      {send(ErrorHandler::SilentRetryHandler), 2},
      {send(ErrorHandler::DoNothingRetryHandler), 0},
      {send<API::Auth::UnlinkGoogle>(ErrorHandler::SilentRetryHandler), 2},
  };
  for (const auto& [request, expected] : retries) {
    ASSERT_TRUE(ends(request));
    ASSERT_TRUE(request->GetOperation());
    EXPECT_TRUE(request->GetOperation()->HasError());
    EXPECT_EQ(request->GetOperation()->GetRetries(), expected);
  }
  EXPECT_EQ(opened, 0);
}

TEST_F(ErrorHandlerInGameTest, APopupDoesNotTellTheAccountsToken) {
  answerInstead({{kRelogin, {.status = 408}}});
  forget(services().vantorLoginHelper->GetVantorLogin().RefreshLoginToken());
  ASSERT_TRUE(comesUp("timeout_title"));
  const auto& error = dynamic_cast<const ErrorPopupData&>(*popup());
  // The address must equal the plain one to the last character, so nothing that the login sends
  // along can appear in it.
  EXPECT_EQ(error.Url, server.url(kRelogin));
  EXPECT_EQ(error.ErrorCode, "408");
}

TEST_F(ErrorHandlerInGameTest, ALateAnswerWithdrawsTheTimeoutPopup) {
  auto held = holdBack(std::nullopt);
  // With no retries and a delay of 0.1 the popup opens after the first timeout, while the request
  // itself is still on its way.
  const Request request = send({}, {.timeoutDelay = 0.1f, .retryCount = 0});
  ASSERT_TRUE(comesUp("timeout_title"));
  release(held);
  ASSERT_TRUE(ends(request));
  EXPECT_EQ(request->GetState(), RequestState::Succeeded);
  EXPECT_FALSE(popup());
  // One request on the list means that the late answer itself was used, without a press and
  // without sending again.
  EXPECT_EQ(newRequests(), Names{"GET /me"});
}

TEST_F(ErrorHandlerInGameTest, ALateRefusalIsJudgedAfterTheTimeoutPopup) {
  auto held = holdBack(ServerAnswer{.status = 500});
  send({}, {.timeoutDelay = 0.1f, .retryCount = 0});
  ASSERT_TRUE(comesUp("timeout_title"));
  release(held);
  // The refusal has arrived under the timeout popup. Retry finds that answer and judges it, so a
  // server error follows although /me was asked only once.
  ASSERT_TRUE(press("btn_Retry"));
  EXPECT_TRUE(comesUp("serverError_title"));
  EXPECT_EQ(newRequests(), Names{"GET /me"});
}

TEST_F(ErrorHandlerInGameTest, TheWaitingViewIsOpenWhileARequestIsTriedAgain) {
  // isWaiting uses the view that FindView returns without checking it, so the view has to be
  // loaded first.
  loadSessionViews({ViewType::Of<WaitingView>()});
  answerInstead({{kMe, kNoAnswer}});
  const Request request = send();
  ASSERT_TRUE(comesUp("connectionError_title"));

  // Holding the answer back keeps the repeated request under way long enough to see that the view
  // opens and is still open a second later.
  auto held = holdBack(std::nullopt);
  ASSERT_TRUE(press("btn_Retry"));
  EXPECT_TRUE(waitUntil(&isWaiting, 1));
  wait(1);
  EXPECT_TRUE(isWaiting());
  release(held);
  ASSERT_TRUE(ends(request));
  EXPECT_FALSE(isWaiting());
}

TEST_F(ErrorHandlerInGameTest, NobodyWaitsForARequestThatIsAborted) {
  loadSessionViews({ViewType::Of<WaitingView>()});
  // In the first round the request is aborted before Retry is pressed, in the second while the
  // retry waits for its answer. The later Abort runs in both, so in the first it meets a request
  // that is already aborted.
  for (const bool isAbortedUnderThePopup : {true, false}) {
    SCOPED_TRACE(isAbortedUnderThePopup);
    answerInstead({{kMe, kNoAnswer}});
    const Request request = send();
    ASSERT_TRUE(comesUp("connectionError_title"));

    auto held = holdBack(std::nullopt);
    if (isAbortedUnderThePopup) request->Abort();
    ASSERT_TRUE(press("btn_Retry"));
    wait(1);
    request->Abort();
    wait(1);
    // The server is still holding its answer back here, so only the abort can have closed the view
    // or kept it from opening.
    ASSERT_FALSE(isWaiting());
    release(held);
  }
}

// ---- Several popups

TEST_F(ErrorHandlerInGameTest, OnePopupIsEnoughForAllRequestsThatFailAtOnce) {
  const struct {
    ServerAnswer answer;
    const char *title, *button;
    RequestState end;
  } cases[] = {{{.status = 503}, "serverError_title", "btn_Close", RequestState::Failed},
               {kNoAnswer, "connectionError_title", "btn_Retry", RequestState::Succeeded}};
  for (const auto& [answer, title, button, end] : cases) {
    opened = 0;
    answerInstead({{kMe, answer}});
    const Request sent[] = {send(), send(), send()};
    ASSERT_TRUE(comesUp(title));
    // Gives a second popup time to open, which the count at the end of the round would show.
    wait(1);
    answerInstead({});
    ASSERT_TRUE(press(button));
    // One press answers for all three: Close fails them together, and Retry sends all of them
    // again.
    for (const Request& request : sent) {
      ASSERT_TRUE(ends(request));
      EXPECT_EQ(request->GetState(), end);
    }
    EXPECT_EQ(opened, 1);
    EXPECT_FALSE(popup());
  }
}

TEST_F(ErrorHandlerInGameTest, AHigherCloseBehaviourTakesThePlaceOfLowerOnes) {
  answerInstead({{kMe, {.status = 500}}});
  const Request refused[] = {send(), send()};
  ASSERT_TRUE(waitUntil([&] { return opened == 1; }));

  answerInstead({{kMe, kNoAnswer}});
  const Request cutOff = send();
  // The connection error replaces the popup of the two refusals. That popup is withdrawn once, and
  // its requests end as if it had been closed.
  ASSERT_TRUE(comesUp("connectionError_title"));
  EXPECT_EQ(withdrawn, 1);
  EXPECT_TRUE(ends(refused[0]) && ends(refused[1]));

  // While the connection popup is open, a new refusal ends its request at once and a lost network
  // opens nothing. The count therefore stays at 2, and the cut-off request goes on waiting for its
  // own answer.
  answerInstead({{kMe, {.status = 500}}});
  ASSERT_TRUE(ends(send()));
  Device::facts().network = engine::Network::None;
  wait(1);
  EXPECT_EQ(opened, 2) << "neither the refusal nor the lost connection has a popup";
  EXPECT_FALSE(cutOff->IsDone());
}

TEST_F(ErrorHandlerInGameTest, APopupThatMakesWayIsNoAnswer) {
  answerInstead({{kMe, kNoAnswer}});
  const Request request = send();
  ASSERT_TRUE(comesUp("connectionError_title"));
  // The server would answer properly from here on. If being pushed aside counted as pressing
  // Retry, the request would be done when it is checked below.
  answerInstead({});

  const auto urgent = std::make_shared<InformationPopupData>();
  urgent->Priority = 1000;
  urgent->TitleLocalizationKey = urgent->DescriptionLocalizationKey = "maintenance_title";
  services().popupController->ShowPopup<InformationPopup>(urgent);
  wait(1);
  EXPECT_FALSE(request->IsDone());

  // Once the urgent popup is gone, the error popup has to return with a working button.
  services().popupController->TryToCancelPopup(urgent);
  wait(1);
  ASSERT_TRUE(press("btn_Retry"));
  ASSERT_TRUE(ends(request));
  EXPECT_EQ(request->GetState(), RequestState::Succeeded);
}

TEST_F(ErrorHandlerInGameTest, MaintenanceIsToldOnceAndNothingWaitsForIt) {
  backend.setMaintenance(true);
  const Request first = send(), second = send();
  // The requests end before any button is pressed, unlike those that wait for an answer to an
  // error popup.
  ASSERT_TRUE(ends(first) && ends(second));
  ASSERT_TRUE(comesUp("maintenance_title"));
  ASSERT_TRUE(press("btn_OK"));
  wait(1);
  EXPECT_FALSE(popup());
}

// ---- A login that has expired

TEST_F(ErrorHandlerInGameTest, RequestsShareOneRefresh) {
  letTheLoginExpire();
  std::vector<Request> sent{send(), send()};
  // The third request is sent while the login is being renewed, and it has to join that renewal
  // instead of starting one. The check of the size keeps a further login event from adding a
  // fourth, and the lambda of the wait below sees the longer list.
  services().vantorLoginHelper->GetVantorLogin().OnLoggingIn.add(this, [&](const Text&) {
    if (sent.size() == 2) sent.push_back(send());  // goes out with the login's empty cookie
  });
  ASSERT_TRUE(waitUntil([&] { return std::ranges::all_of(sent, &Network::Request::IsDone); }, 10));
  ASSERT_EQ(sent.size(), 3);
  for (const Request& request : sent) EXPECT_EQ(request->GetState(), RequestState::Succeeded);
  EXPECT_EQ(timesAsked(std::string("POST ") + kRelogin), 1);
  EXPECT_EQ(opened, 0);
}

TEST_F(ErrorHandlerInGameTest, ARequestGetsOneRefreshOnly) {
  // A 403 with a blank body and one with the invalidToken code are both taken for an expired
  // login.
  for (const char* body : {" \n", R"({"localizationCode": "invalidToken"})"}) {
    SCOPED_TRACE(body);
    answerInstead({{kMe, {.status = 403, .body = body}}});
    const std::size_t before = newRequests().size();
    const Request request = send();
    ASSERT_TRUE(comesUp("serverError_title"));
    Names asked = newRequests();
    // Leaves only this round's requests: refused, login renewed, refused again. The second refusal
    // goes to the popup, as another renewal would go round in circles while /me keeps answering
    // 403.
    asked.erase(asked.begin(), asked.begin() + static_cast<std::ptrdiff_t>(before));
    EXPECT_EQ(asked, (Names{"GET /me", std::string("POST ") + kRelogin, "GET /me"}));
    ASSERT_TRUE(press("btn_Close"));
    ASSERT_TRUE(ends(request));
  }
}

TEST_F(ErrorHandlerInGameTest, ARefreshThatFailsEndsTheSession) {
  letTheLoginExpire();
  answerInstead({{kRelogin, {.status = 403}}});
  const Request first = send(), second = send();
  ASSERT_TRUE(reboots());
  // Both requests met the expired login, but they share the one attempt to renew it and end with
  // their own failure when it is refused.
  EXPECT_EQ(timesAsked(std::string("POST ") + kRelogin), 1);
  ASSERT_TRUE(ends(first) && ends(second));
  EXPECT_EQ(first->GetFailureReason(), FailureReason::HttpError);
  EXPECT_EQ(second->GetFailureReason(), FailureReason::HttpError);
}

TEST_F(ErrorHandlerInGameTest, ARefreshThatFailsEndsTheSessionAlsoWhileAnExitTaskWaitsForItsRequest) {
  letTheLoginExpire();
  answerInstead({{kRelogin, {.status = 403}}});
  const auto request = services().backendCore->CreateRequest<API::Me::Me>();
  // The machine gets the request as an exit task, and the failure of that same request calls for
  // the reboot. If each waited for the other, reboots would run out of time.
  machine().RunExitTask(request->Send());
  EXPECT_TRUE(reboots());
}

TEST_F(ErrorHandlerInGameTest, ALoginThatCannotBeRenewedDoesNotEndAFight) {
  const auto mission = std::make_shared<RunningMission>();
  machine().OnStateEnter(*mission);
  // Taken before anything fails, so that the end of the session can be seen in it later.
  const Ref<ErrorHandler> handler = services().errorHandler.get();
  letTheLoginExpire();
  answerInstead({{kRelogin, {.status = 403}}});
  // Analytics do not even try to renew the login during a mission. An ordinary request does try,
  // but its failure leaves the session alive.
  ASSERT_TRUE(ends(send<API::GameDataAnalytics::GameDataAnalyticsBatchSend>()));
  EXPECT_EQ(timesAsked(std::string("POST ") + kRelogin), 0) << "the events can wait";
  ASSERT_TRUE(ends(send()));
  wait(2);
  ASSERT_TRUE(handler) << "the fight goes on";

  // An earlier refused renewal must not block later ones: as soon as the server accepts logins
  // again, the next request renews and succeeds.
  answerInstead({});
  const Request report = send();
  ASSERT_TRUE(ends(report));
  EXPECT_EQ(report->GetState(), RequestState::Succeeded) << "its end asks for a new login once more";

  letTheLoginExpire();
  answerInstead({{kRelogin, {.status = 403}}});
  ASSERT_TRUE(ends(send()));
  wait(2);
  ASSERT_TRUE(handler);
  // The renewal failed again during the mission, and the reboot was put off. Leaving the mission
  // makes it happen.
  machine().OnStateExit(*mission);
  EXPECT_TRUE(reboots());
}

TEST_F(ErrorHandlerInGameTest, ARetryAfterABrokenConnectionDoesNotPayTwice) {
  const auto getAmber = [this] {
    int amber = -1;
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      amber = player.GetSynchedBalance("HC").value_or(-1);
    });
    return amber;
  };
  const int before = getAmber();
  // The backend carries out the purchase and the connection is cut before the answer. The amber is
  // gone, but the game sees only a failure.
  intercept([this](const ServerRequest& request) {
    backend.answer(request);
    return kNoAnswer;
  });
  const auto payment = services().backendCore->CreateRequest<PurchaseStoreOfferRequest>();
  payment->data.path.offerId = "Offer_Coins";
  payment->data.body = API::Models::PurchasePost{.wantedQuantity = 1, .currencyType = "HC"};
  forget(payment->Send());
  ASSERT_TRUE(waitUntil([] { return popup() != nullptr; }));
  // From here the repeated purchase gets an answer. It must be recognised as the same one: a
  // balance of 100 has to end at 80, not at 60.
  intercept({});
  ASSERT_TRUE(playUntil([&] { return payment->IsDone(); }));
  EXPECT_TRUE(payment->GetSuccess());
  EXPECT_EQ(getAmber(), before - 20);
}

TEST_F(ErrorHandlerTest, NoRefreshWithoutALoginOrFromInsideOne) {
  // The first path is asked before there is a login, and the second is the login itself. A 403
  // there has nothing to renew, so it must show an error without a reboot.
  for (const char* path : {"/utils/contentVersion/version", "/auth/login/guest"}) {
    SCOPED_TRACE(path);
    answerInstead({{path, {.status = 403}}});
    relaunch();
    ASSERT_TRUE(playUntil([] { return shows("serverError_title") || asksToRetry(); }));
    EXPECT_EQ(timesEntered("RebootState"), 0);
  }
  answerInstead({});
  EXPECT_TRUE(playToTheEnd());
}

// ---- Bans

TEST_F(ErrorHandlerInGameTest, ABanIsToldAndConfirmedOnceAndLeadsToAReboot) {
  log.allow("Failed to get versions");
  backend.ban(userId(), "cheating", Duration::fromHours(1));
  // Two refused requests lead to one popup and, as counted below, to one confirmation.
  send();
  send();
  ASSERT_TRUE(comesUp("banned_title"));
  EXPECT_EQ(dynamic_cast<const BannedErrorPopupData&>(*popup()).BanInfo.banReason, "cheating");
  answerInstead({{kMe, kNoAnswer}});
  ASSERT_TRUE(ends(send())) << "no popup comes over one that reboots";
  EXPECT_EQ(opened, 1);

  answerInstead({});
  ASSERT_TRUE(press("btn_OK"));
  ASSERT_TRUE(waitUntil([&] { return timesEntered("RebootState") > 0; }));
  // The ban still holds after the reboot, so it is told again, but that does not confirm it a
  // second time.
  ASSERT_TRUE(comesUp("banned_title"));
  wait(1);
  EXPECT_EQ(timesAsked("PUT /players/ban/confirmbanmessage"), 1);

  // The ban was given for one hour. Moving the clock on by as much ends it, so this press leads
  // into the game.
  Clock::advance(Duration::fromHours(1));
  ASSERT_TRUE(press("btn_OK"));
  EXPECT_TRUE(playToTheEnd());
}

TEST_F(ErrorHandlerInGameTest, RequestsAboutABanMayBeRefusedWithItsText) {
  backend.ban(userId(), "cheating");
  // Even the question about the ban is refused with the text of a ban. It must not lead to the
  // same question again, so it is asked once and the popup shows a server error.
  answerInstead({{"/players/ban/status", kBanned}});
  send();
  ASSERT_TRUE(comesUp("serverError_title"));
  EXPECT_EQ(newRequests(), (Names{"GET /me", "GET /players/ban/status"}));

  // Takes the place of the earlier replacement, so the status is answered properly again and only
  // the confirmation is refused. The popup tells of the ban all the same, and the confirmation is
  // not repeated.
  answerInstead({{"/players/ban/confirmbanmessage", kBanned}});
  send();
  ASSERT_TRUE(comesUp("banned_title"));
  wait(1);
  EXPECT_EQ(timesAsked("GET /players/ban/status"), 2);
  EXPECT_EQ(timesAsked("PUT /players/ban/confirmbanmessage"), 1);
}

// ---- The device's storage and network

TEST_F(ErrorHandlerInGameTest, AFullDeviceIsToldOnlyAfterTheFight) {
  const auto mission = std::make_shared<RunningMission>();
  machine().OnStateEnter(*mission);
  StorageAlarm::raise();
  wait(1);
  EXPECT_EQ(opened, 0);
  EXPECT_FALSE(popup());

  machine().OnStateExit(*mission);
  // The alarm is raised anew, as the test does not rely on the one from the mission being
  // remembered.
  StorageAlarm::raise();
  EXPECT_TRUE(comesUp("storage_error_title"));
}

TEST_F(ErrorHandlerInGameTest, ALostConnectionIsShownWhileItLasts) {
  Device::facts().network = engine::Network::None;
  ASSERT_TRUE(comesUp("connectionLost_title"));
  // No button is pressed: the return of the network alone withdraws the popup.
  Device::facts().network = engine::Network::Carrier;
  wait(1);
  EXPECT_FALSE(popup());
  EXPECT_EQ(opened, 1);
  EXPECT_EQ(withdrawn, 1);
}

TEST_F(ErrorHandlerInGameTest, AMissionIsNotDisturbedByTheNetworkOrByAnalytics) {
  const auto mission = std::make_shared<RunningMission>();
  machine().OnStateEnter(*mission);
  setOnline(false);
  ASSERT_TRUE(ends(send<API::GameDataAnalytics::GameDataAnalyticsBatchSend>()));
  EXPECT_EQ(opened, 0);

  // The network is still gone, so its popup opens as soon as the mission is left.
  machine().OnStateExit(*mission);
  EXPECT_TRUE(comesUp("connectionLost_title"));
  // Outside a mission a batch that cannot reach the server is told to the player, while one that
  // the server refuses with a 500 stays silent.
  send<API::GameDataAnalytics::GameDataAnalyticsBatchSend>();
  EXPECT_TRUE(comesUp("connectionError_title"));
}

TEST_F(ErrorHandlerInGameTest, EveryRequestGetsThroughWhenTheNetworkIsBack) {
  setOnline(false);
  const std::vector<Request> sent{send(), send(), send()};
  // Waiting for eight popups makes sure that requests have failed again after being retried, so
  // that going online has to help requests with several failures behind them.
  ASSERT_TRUE(playUntil([&] { return opened >= 8; }));
  setOnline(true);
  ASSERT_TRUE(playUntil([&] { return !popup() && std::ranges::all_of(sent, &Network::Request::IsDone); }));
  for (const Request& request : sent) EXPECT_EQ(request->GetState(), RequestState::Succeeded);
}

TEST_F(ErrorHandlerTest, AStartWithoutANetworkGoesOnWhenItIsBack) {
  for (const char* start : {"the first launch", "a later one"}) {
    SCOPED_TRACE(start);
    quit();
    setOnline(false);
    launch();
    ASSERT_TRUE(playUntil([&] { return pressed.size() == 3; }));
    setOnline(true);
    ASSERT_TRUE(playToTheEnd());
  }
}

// ---- The end of the session

TEST_F(ErrorHandlerInGameTest, RequestsThatOutliveTheSessionEndWithTheirOwnFailure) {
  answerInstead({{"/leaderboard/getScores", kNoAnswer}});
  const Request waiting = send<GetLeaderboardScoresRequest>();
  ASSERT_TRUE(comesUp("connectionError_title"));
  const auto later = services().backendCore->CreateRequest<GetLeaderboardScoresRequest>();
  // This request is already pending when the session ends but is sent only afterwards. The other
  // one is waiting under its popup.
  later->Pend();

  forget(forceReboot());
  ASSERT_TRUE(reboots());
  forget(later->Send());
  ASSERT_TRUE(ends(waiting) && ends(later));
  // The end of the session gives both the reason System, also the one that first failed on its
  // connection.
  EXPECT_EQ(waiting->GetFailureReason(), FailureReason::System);
  EXPECT_EQ(later->GetFailureReason(), FailureReason::System);
  EXPECT_TRUE(waitUntil(player::RunningGame::hasReachedTheEnd));
  EXPECT_FALSE(popup());
}

}  // namespace
}  // namespace Tessarin
