/*
 * Runs the core against backend settings written as asset files and, for one test, a local HTTP
 * server. The core is resolved from the container, builds requests from endpoint types such as
 * SpendGems, and passes the data in their answers to the registered handlers before state
 * listeners hear of success. The remaining tests cover the ends of its life: no backend
 * configured, disposal with a request open, and several containers with a core each.
 */
#include "framework/Vantor/Core/VantorCore.h"

#include "engine/assets/AssetTest.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/Vantor/API/Models/Error.h"
#include "support/FrameworkTest.h"
#include "support/LocalServer.h"

namespace Aldoran::Vantor::Core {

struct Balance {
  std::int32_t gems = 0;
};
// A request type is just a description: its endpoint, and the type that a successful answer is
// read into.
struct SpendGems {
  static constexpr Network::Endpoint endpoint{Network::HttpMethod::Post, "/spend"};
  using Success = Balance;
};

namespace {

using Network::RequestState;

class WalletMirror : public Tracked, public IVantorDataHandler {
 public:
  std::vector<std::string> received;
  bool fails = false;

 private:
  // The error is thrown into the distributor that makes this call, so a test can see what becomes
  // of it.
  void ReceiveUpdatedData(const Json& data) override {
    if (fails) throw NotFoundError("no such currency");
    received.push_back(data.toText());
  }
  void ReceiveDeletedData(const Json&) override {}
};

class VantorCoreTest : public AssetTest {
 protected:
  // The constructor writes the files and boots, but leaves the core to Create(). A test can
  // therefore still change the device facts or overwrite the settings before the core exists.
  VantorCoreTest() {
    write("resources/Aldoran.Vantor.Core.Settings.json",
          R"({"type": "Aldoran::Vantor::Core::Settings", "_projectConfig": "@backends/Live"})");
    write("backends/Live.json", R"({
      "type": "ProjectConfig",
      "_server": {"endPoint": "https://live", "retryData": {"timeoutDelay": 10}},
      "_headers": {"X-VANTOR-CLIENT-OS": "authored", "X-Key": "authored"},
      "_content": {"endPoint": "https://documents"}
    })");
    Boot::Booter::Run(BootStep::PreBoot);
  }

  std::shared_ptr<VantorCore> core = nullptr;
  void Create() { core = Resolver::GetInstance<VantorCore>(); }
};

TEST_F(VantorCoreTest, IsSetUpFromTheSettings) {
  Device::facts().operatingSystem = "Android 12";
  Create();
  ASSERT_TRUE(core->IsValid());
  // The last folder is named after the backend's asset, backends/Live, so the data path depends on
  // which backend the settings name.
  EXPECT_EQ(core->GetPersistentDataPath(), Device::facts().persistentFolder + "/Aldoran/Vantor/Live");
  EXPECT_EQ(core->GetConfig()->GetEndPoint(), "https://live");
  EXPECT_EQ(core->GetConfig()->GetRetryData().timeoutDelay, 10);
  EXPECT_EQ(core->GetConfig()->GetRetryData().retryCount, 0);

  const Headers& headers = core->GetConfig()->GetHeaders();
  // Authored headers are kept unless the core sets the same name itself: X-Key survives, while the
  // authored client OS gives way to that of the device.
  EXPECT_EQ(*headers.find("X-Key"), "authored");
  EXPECT_EQ(*headers.find("X-VANTOR-PROJECT-NAME"), "Tessarin");
  EXPECT_EQ(*headers.find("X-VANTOR-CLIENT-PLATFORM"), "linux");
  EXPECT_EQ(*headers.find("X-VANTOR-CLIENT-OS"), "Android 12");

  Network::INetworkConfig& content = *core->GetContentConfig();
  EXPECT_EQ(content.GetEndPoint(), "https://documents");
  // A header set here does not stick, as the next call gives an empty set again. Keys meant for
  // the backend therefore don't reach the host of the documents.
  content.GetHeaders().set("X-Key", "for the backend only");
  EXPECT_TRUE(content.GetHeaders().empty());
}

TEST_F(VantorCoreTest, HandsOutWhatARequestHasChangedBeforeAnybodyHearsOfIt) {
  // The answer depends on the session header alone, so the same request type is refused first and
  // succeeds once SetSessionHeader has been called on the same core.
  LocalServer server([](const ServerRequest& request) {
    const std::string* session = request.headers.find("X-Session");
    if (!session) return ServerAnswer{.status = 403, .body = R"({"type": "Forbidden"})"};
    return ServerAnswer{.body = R"({"response": {"gems": 5}, "dataUpdated": {"wallet": {"gems": 5}}})"};
  });
  Create();
  core->GetConfig()->SetEndPoint(server.url(""));
  WalletMirror mirror;
  core->GetResponseDataDistributor().RegisterVantorDataHandler("wallet", mirror);
  std::size_t receivedBefore = 0;
  // Notes how much the mirror had received at the moment of success. A count of 1 proves that the
  // data was distributed first; with the order reversed it would be 0.
  core->OnRequestStateChanged.add(&mirror, [&](Network::Request&, RequestState, RequestState state) {
    if (state == RequestState::Succeeded) receivedBefore = mirror.received.size();
  });

  const auto refused = core->CreateRequest<SpendGems>();
  const Task<> refusal = refused->Send();
  ASSERT_TRUE(turnLoopUntil([&] { return refusal.done(); }));
  EXPECT_EQ(refused->GetFailureReason(), Network::FailureReason::HttpError);
  // The body of a refusal is read as an Error, not as the Balance that the request type names.
  EXPECT_EQ(refused->response.Get<API::Models::Error>()->type, "Forbidden");
  EXPECT_TRUE(mirror.received.empty());

  core->SetSessionHeader("X-Session", "1");
  const auto request = core->CreateRequest<SpendGems>();
  const Task<> sending = request->Send();
  ASSERT_TRUE(turnLoopUntil([&] { return sending.done(); }));
  EXPECT_EQ(request->GetSuccess()->gems, 5);
  // The mirror gets just the part under its own key "wallet", not the whole of dataUpdated.
  EXPECT_EQ(mirror.received, std::vector<std::string>{R"({"gems":5})"});
  EXPECT_EQ(receivedBefore, 1);
}

TEST_F(VantorCoreTest, AnErrorOfAMirrorIsLoggedWhetherItsChannelIsOnOrOff) {
  Create();
  WalletMirror mirror;
  mirror.fails = true;
  core->GetResponseDataDistributor().RegisterVantorDataHandler("wallet", mirror);
  const auto distribute = [&] {
    core->GetResponseDataDistributor().Distribute({{"wallet", 1}}, {}, nullptr);
  };
  log.allow("no such currency");
  // The number of lines has to grow in both rounds, so switching the channel off must not swallow
  // the error.
  for (const bool isOn : {true, false}) {
    GetLoggerInstance("Vantor")->SetLogEnabled(isOn);
    const std::size_t before = log.lines.size();
    distribute();
    EXPECT_GT(log.lines.size(), before) << isOn;
  }
}

using GameSettingsTest = FrameworkTest;

TEST_F(GameSettingsTest, NameABackend) { EXPECT_TRUE(Resolver::GetInstance<VantorCore>()->IsValid()); }

TEST_F(VantorCoreTest, WithoutABackendItDoesNothing) {
  // Replaces the file that the fixture wrote. It has to happen before Create(), which sets the
  // core up without a project config.
  write("resources/Aldoran.Vantor.Core.Settings.json", R"({"type": "Aldoran::Vantor::Core::Settings"})");
  Create();
  EXPECT_FALSE(core->IsValid());
  // Without a backend there is no request to return, so callers must be ready for null. The calls
  // below have to pass without throwing.
  EXPECT_EQ(core->CreateRequest<SpendGems>(), nullptr);
  core->SetSessionHeader("X", "1");
  core->RegisterLocks<SpendGems>({{{"wallet"}}});
  core->AbortAllRequests();
  core->Dispose();
}

TEST_F(VantorCoreTest, ItsEndAbortsItsRequests) {
  Create();
  const auto request = core->CreateRequest<SpendGems>();
  core->Dispose();
  // A second Dispose must do no harm. The request was not even sent, yet it ends as Aborted.
  core->Dispose();
  EXPECT_EQ(request->GetFailureReason(), Network::FailureReason::Aborted);
  EXPECT_EQ(core->CreateRequest<SpendGems>(), nullptr);
}

TEST_F(VantorCoreTest, EachSessionOfTheGameHasItsOwn) {
  const auto first = Resolver::CreateContainer("first"), second = Resolver::CreateContainer("second");
  const auto request = first->GetInstance<VantorCore>()->CreateRequest<SpendGems>();
  second->GetInstance<VantorCore>();
  // Disposing a container ends its own core. The request belongs to the core of the first
  // container and must stay open.
  second->Dispose();
  EXPECT_FALSE(request->IsDone());
}

}  // namespace
}  // namespace Aldoran::Vantor::Core
