/*
 * Takes requests through their states, from Modifiable through Pending and Ready to Sent, and on
 * to Succeeded or Failed. The service makes the session, the session makes the requests, and a
 * held transport lets the test decide when and how a sending ends. Pend, Send and Abort show their
 * effect at once where no lock is in the way, while an outcome of the transport needs a frame.
 * Locks decide who must wait, and the story records what listeners hear, in order.
 */
#include "framework/NetworkService/Request.h"

#include "engine/text/Format.h"
#include "framework/NetworkService/FinishedOperation.h"
#include "framework/NetworkService/IRequestOperationProvider.h"
#include "framework/NetworkService/NetworkConfig.h"
#include "framework/NetworkService/NetworkService.h"
#include "framework/NetworkService/Wrapper/FieldJsonSerializer.h"
#include "support/LoopTest.h"

namespace Aldoran::Network {

struct Price {
  std::int32_t amount = 0;
};
struct GetPrice {
  static constexpr Endpoint endpoint{HttpMethod::Get, "/price"};
  using Success = Price;
};
// Has the same path as GetPrice but is another type, which is what locks registered for a type go
// by.
struct SetPrice {
  static constexpr Endpoint endpoint{HttpMethod::Put, "/price"};
  Shared<Price> body;
};

namespace {

// The test decides how and when it ends.
class HeldOperation : public FinishedOperation {
 public:
  // What Send was given, kept for the test to look at.
  RawRequest request;
  RequestConfig config;
  std::stop_token stop;
  int sent = 0;

  // The data must be in place before the task completes, because the request reads it when it goes
  // on. The empty optional means that there is no failure.
  void Answer(std::string text) {
    data = std::move(text);
    _end.complete(std::nullopt);
  }
  // Fails the task itself, unlike a transport that ends properly and returns a reason for its
  // failure.
  void Break() { _end.fail(std::make_exception_ptr(IoError("the transport broke"))); }
  void Cancel() { _end.cancel(); }

  // Replaces the base's Send, which throws. The task stays open until the test ends it.
  Task<std::optional<FailureReason>> Send(RawRequest raw, RequestConfig with,
                                          std::stop_token stopping) override {
    ++sent;
    request = std::move(raw);
    config = with;
    stop = std::move(stopping);
    return _end.task();
  }

 private:
  TaskSource<std::optional<FailureReason>> _end;
};

class HeldTransport : public IRequestOperationProvider {
 public:
  // A new operation for each request, so that requests can be ended one by one.
  std::shared_ptr<IRequestOperation> CreateOperation() override { return std::make_shared<HeldOperation>(); }
};

// A request has its operation while it still waits for locks, so a test can check that nothing was
// sent yet.
HeldOperation& OperationOf(const Request& request) {
  return dynamic_cast<HeldOperation&>(*request.GetOperation());
}

class RequestTest : public LoopTest {
 protected:
  RequestTest() {
    service->SetJSONSerializer(std::make_shared<Wrapper::FieldJsonSerializer>());
    service->SetRequestOperationProvider(std::make_shared<HeldTransport>());
    config->SetEndPoint("https://backend");
  }

  std::shared_ptr<RequestOf<GetPrice>> Create() { return session->CreateRequest<GetPrice>(config); }
  // Locks are registered first, because pending fixes them.
  std::shared_ptr<RequestOf<GetPrice>> Pend(const LockRegistrations& locks) {
    auto request = Create();
    request->RegisterLocks(locks);
    request->Pend();
    return request;
  }
  void Follow(Request& request) {
    request.OnStateChanged.add(&request, [this](Request& changed, RequestState from, RequestState to) {
      Write("request", changed, from, to);
    });
  }
  // Makes lines such as "request 1 Ready-Failed": who told it, the request's number, and the old
  // and new state.
  void Write(const char* who, const Request& request, RequestState from, RequestState to) {
    story.push_back(format("{0} {1} {2}-{3}", who, request.GetId(), from, to));
  }

  std::shared_ptr<NetworkService> service = std::make_shared<NetworkService>();
  // Must stay below the service, since members are initialised in this order and the session comes
  // from it.
  std::shared_ptr<NetworkSession> session = service->GetOrCreateSession("test");
  std::shared_ptr<NetworkConfig> config = std::make_shared<NetworkConfig>("test");
  std::vector<std::string> story;
};

using enum RequestState;
using enum LockRegistrationFlag;

TEST_F(RequestTest, GivesTheAnswerToWhoeverWaits) {
  const auto request = Create();
  // The first task lasts until the answer. The second finds the request already sent and is done
  // at once, so a finished Send does not prove that there is an answer.
  const Task<> first = request->Send(), second = request->Send();
  EXPECT_EQ(request->GetState(), Sent);
  EXPECT_TRUE(second.done());
  EXPECT_EQ(OperationOf(*request).request.url, "https://backend/price");

  OperationOf(*request).Answer(R"({"amount": 5})");
  frames();
  EXPECT_TRUE(first.done());
  EXPECT_EQ(request->GetState(), Succeeded);
  EXPECT_EQ(request->GetSuccess()->amount, 5);
  // Sending after the end has no effect either; the count stays at 1.
  EXPECT_TRUE(request->Send().done());
  EXPECT_EQ(OperationOf(*request).sent, 1);
}

TEST_F(RequestTest, AnAnswerThatCannotBeReadIsASuccessWithoutAValue) {
  const auto request = Create();
  forget(request->Send());
  OperationOf(*request).Answer("<html>");
  frames();
  // The state tells how the transport ended, not whether the answer could be read. Callers must
  // therefore check the value for null even after a success.
  EXPECT_EQ(request->GetState(), Succeeded);
  EXPECT_EQ(request->GetSuccess(), nullptr);
}

TEST_F(RequestTest, GoesOnWhenNobodyHoldsIt) {
  auto request = Create();
  // Watches the request without keeping it alive, and turns null when it is gone.
  const Ref<Request> watched = request.get();
  forget(request->Send());
  auto& operation = OperationOf(*request);
  // Nobody holds the request now, but the running Send keeps it, and with it the operation, until
  // the answer is handled.
  request = nullptr;
  ASSERT_TRUE(watched);
  operation.Answer("{}");
  frames();
  EXPECT_FALSE(watched);
}

TEST_F(RequestTest, WhatCannotBeSentFailsAtOnce) {
  config->SetEndPoint(nullptr);
  const auto unaddressed = Create();
  Follow(*unaddressed);
  EXPECT_TRUE(unaddressed->Send().done());
  // It goes straight to Failed, without passing through Pending or Sent.
  EXPECT_EQ(story, std::vector<std::string>{"request 1 Modifiable-Failed"});
  EXPECT_EQ(unaddressed->GetFailureReason(), FailureReason::System);

  config->SetEndPoint("https://backend");
  // The address is good again, so the missing transport alone makes this one fail, and already
  // when it is pended.
  service->SetRequestOperationProvider(nullptr);
  const auto untransported = Create();
  untransported->Pend();
  EXPECT_EQ(untransported->GetFailureReason(), FailureReason::System);
}

TEST_F(RequestTest, ABrokenTransportEndsTheRequestAndFreesItsLocks) {
  // Both want the same lock, so the second waits until the first has ended.
  const auto request = Pend({{{"wallet"}}}), next = Pend({{{"wallet"}}});
  const Task<> sending = request->Send();
  log.expect("the transport broke");
  OperationOf(*request).Break();
  frames();
  EXPECT_TRUE(sending.done());
  EXPECT_EQ(request->GetFailureReason(), FailureReason::System);
  // A failure gives the locks back just as a success does.
  EXPECT_EQ(next->GetState(), Ready);
}

TEST_F(RequestTest, ACancelledTransportIsAnAbort) {
  const auto request = Create();
  forget(request->Send());
  OperationOf(*request).Cancel();
  frames();
  // A cancelled task counts as an abort, whereas one that fails with an exception is a system
  // failure.
  EXPECT_EQ(request->GetFailureReason(), FailureReason::Aborted);
}

TEST_F(RequestTest, ItsOwnValuesWinOverTheConfiguration) {
  config->SetRetryData({.timeoutDelay = 10, .retryCount = 2});
  config->SetDebugData({.minimumLatency = 1});
  const auto request = Create();
  // Zero is a value that was set, so it beats the configured 2. Values are merged one by one, and
  // the timeout of 10 is kept.
  request->retryData.retryCount = 0;
  forget(request->Send());
  const RequestConfig& used = OperationOf(*request).config;
  EXPECT_EQ(used.retryData.timeoutDelay, 10);
  EXPECT_EQ(used.retryData.retryCount, 0);
  EXPECT_EQ(used.debugData.minimumLatency, 1);
}

TEST_F(RequestTest, LocksHoldBackWhoConflictsWithThem) {
  const Lock wallet{"wallet"};
  // Activate takes a lock and BlockedBy waits for whoever has taken it. Two of the same kind get
  // along, but one of each conflict, whichever comes first. Exclusive conflicts with both and with
  // itself.
  const struct {
    LockRegistrationFlag first, second;
    RequestState state;
  } cases[] = {
      {Activate, Activate, Ready},     {BlockedBy, BlockedBy, Ready},  {Activate, BlockedBy, Pending},
      {BlockedBy, Activate, Pending},  {Exclusive, Activate, Pending}, {Exclusive, BlockedBy, Pending},
      {Exclusive, Exclusive, Pending},
  };
  for (const auto& each : cases) {
    const auto first = Pend({{wallet, each.first}}), second = Pend({{wallet, each.second}});
    EXPECT_EQ(first->GetState(), Ready);
    EXPECT_EQ(second->GetState(), each.state);
    // Another lock is not affected by the two requests.
    EXPECT_EQ(Pend({{{"shop"}}})->GetState(), Ready);
    // The requests would otherwise hold the wallet into the next case.
    session->AbortAllRequests();
  }
}

TEST_F(RequestTest, WhoeverWaitsIsNotOvertakenByWhoConflictsWithIt) {
  const Lock wallet{"wallet"};
  // The first two conflict, so the second waits. The third gets along with the first but conflicts
  // with the second, and must queue behind it, or a stream of such requests could keep the second
  // waiting for ever. The fourth has no locks and is free to go.
  const auto running = Pend({{wallet, BlockedBy}}), waiting = Pend({{wallet, Activate}}),
             later = Pend({{wallet, BlockedBy}}), free = Pend({});
  EXPECT_EQ(waiting->GetState(), Pending);
  EXPECT_EQ(later->GetState(), Pending);
  EXPECT_EQ(free->GetState(), Ready);

  // With the conflict gone, the third may run beside the first, which is still Ready.
  waiting->Abort();
  EXPECT_EQ(later->GetState(), Ready);
}

TEST_F(RequestTest, TwoWhoWaitForTheLocksSendItOnce) {
  const auto running = Pend({{{"wallet"}}}), request = Pend({{{"wallet"}}});
  const Task<> first = request->Send(), second = request->Send();
  // Frames pass, but both sendings are waiting for the lock and nothing goes out.
  frames(2);
  EXPECT_EQ(OperationOf(*request).sent, 0);
  running->Abort();
  frames(2);
  EXPECT_EQ(OperationOf(*request).sent, 1);
  // Both waited for the same turn, so both last until the answer, although just one of them has
  // sent the request.
  EXPECT_FALSE(first.done() || second.done());
  OperationOf(*request).Answer("{}");
  frames(2);
  EXPECT_TRUE(first.done() && second.done());
}

TEST_F(RequestTest, LocksAreFixedWhenItIsPended) {
  // Applies to requests of this type that the session creates afterwards.
  session->RegisterLocks<GetPrice>({{{"wallet"}}, {{"shop"}, BlockedBy}});
  // A registration without flags stands for both Activate and BlockedBy. Taking Activate away
  // therefore leaves "wallet" with BlockedBy.
  session->UnregisterLocks<GetPrice>({{{"wallet"}, Activate}});
  const auto request = Create();
  EXPECT_TRUE(request->GetLocks().Has({{"wallet"}, BlockedBy}));
  EXPECT_FALSE(request->GetLocks().Has({{"wallet"}}));
  EXPECT_TRUE(request->GetLocks().Has({{"shop"}, BlockedBy}));
  EXPECT_FALSE(session->CreateRequest<SetPrice>(config)->GetLocks().Has({{"wallet"}, BlockedBy}));

  // From here on the locks decide who waits for whom, so a change is refused with an error.
  request->Pend();
  try {
    request->RegisterLock({"late"});
    FAIL();
  } catch (const StateError& error) {
    EXPECT_STREQ(error.what(), "Can't modify request locks : request is already sent or pending.");
  }
}

TEST_F(RequestTest, TellsTheEndInOrder) {
  session->OnRequestStateChanged.add(
      session.get(),
      [this](Request& request, RequestState from, RequestState to) { Write("session", request, from, to); });
  service->OnRequestStateChanged.add(
      service.get(),
      [this](Request& request, RequestState from, RequestState to) { Write("service", request, from, to); });
  const auto first = Pend({{{"wallet"}}}), second = Pend({{{"wallet"}}});
  Follow(*first);
  Follow(*second);
  // The service and the session have already reported the two pendings; what counts is what
  // follows.
  story.clear();
  first->Abort();
  // The freed lock is passed on before the end is told, so a listener that hears of the failure
  // finds the next request Ready. Each change goes to the service, then to the session, then to
  // the request.
  EXPECT_EQ(story, (std::vector<std::string>{"service 2 Pending-Ready", "session 2 Pending-Ready",
                                             "request 2 Pending-Ready", "service 1 Ready-Failed",
                                             "session 1 Ready-Failed", "request 1 Ready-Failed"}));
}

TEST_F(RequestTest, AListenersErrorKeepsNobodyFromTheAnswer) {
  // The session's listeners are called before the request's own, so this error comes while one is
  // still to be told.
  session->OnRequestStateChanged.add(session.get(), [](Request&, RequestState, RequestState to) {
    if (to == Succeeded) throw StateError("no wallet yet");
  });
  const auto request = Create();
  Follow(*request);
  const Task<> sending = request->Send();
  log.expect("no wallet yet");
  OperationOf(*request).Answer("{}");
  frames();
  // The listener's error is logged and does not become an error of the sending.
  EXPECT_EQ(sending.status(), TaskStatus::Completed);
  EXPECT_EQ(story.back(), "request 1 Sent-Succeeded");
}

TEST_F(RequestTest, AbortStopsTheTransport) {
  const auto request = Create();
  const Task<> sending = request->Send();
  request->Abort();
  // The transport is asked to stop but may still answer, as it does in the next line. Such a late
  // answer no longer changes the request.
  EXPECT_TRUE(OperationOf(*request).stop.stop_requested());
  OperationOf(*request).Answer(R"({"amount": 5})");
  frames();
  EXPECT_TRUE(sending.done());
  EXPECT_EQ(request->GetFailureReason(), FailureReason::Aborted);
  EXPECT_EQ(request->GetSuccess(), nullptr);
}

TEST_F(RequestTest, ADisposedSessionAbortsAllAndCreatesNothing) {
  // One for each state before sending; the session also aborts the request that was not pended
  // yet.
  const auto modifiable = Create(), ready = Pend({{{"wallet"}}}), pending = Pend({{{"wallet"}}});
  service->DisposeSession("test");
  for (const auto& request : {modifiable, ready, pending})
    EXPECT_EQ(request->GetFailureReason(), FailureReason::Aborted);
  // The test still holds the old session, which gives null from now on. The service makes a new
  // one under the same name.
  EXPECT_EQ(Create(), nullptr);
  EXPECT_NE(service->GetOrCreateSession("test"), session);
  // An unknown name is ignored.
  service->DisposeSession("nobody");
}

TEST_F(RequestTest, ListenersMayAbortAndSendOthers) {
  std::shared_ptr<Request> follower;
  session->OnRequestStateChanged.add(session.get(), [&](Request& request, RequestState, RequestState to) {
    // The follower is assigned before it is pended, so this branch is not entered again when the
    // follower becomes Ready in turn.
    if (to == Ready && !follower) {
      follower = Create();
      follower->RegisterLock({"wallet"});
      follower->Pend();
      // Aborts the request while its own change is being told. That frees the wallet for the
      // follower, which has been waiting and is then aborted with the session.
      request.Abort();
      service->DisposeSession("test");
    }
  });
  // Everything in the listener happens inside this call, so the request comes back already failed.
  const auto request = Pend({{{"wallet"}}});
  EXPECT_EQ(request->GetFailureReason(), FailureReason::Aborted);
  EXPECT_EQ(follower->GetFailureReason(), FailureReason::Aborted);
}

}  // namespace
}  // namespace Aldoran::Network
