#include "framework/Vantor/Content/VantorContent.h"

#include "engine/reflection/Enumeration.h"
#include "framework/Vantor/API/Utils.h"
#include "support/BackendTest.h"
#include "support/DiskFailures.h"

namespace Aldoran::Vantor::Content {
namespace {

using namespace engine;

// A game that needs two documents: "store" and "currency".
struct TestController : Service, IContentUpdateController {
  Text GetBaseContentVersion() const override { return baseVersion; }
  std::optional<Version> SelectLatestContentVersion(const std::optional<Version>& current,
                                                    const Map<Version>& available) const override {
    return available.empty() ? current : available.end()[-1].value;
  }
  std::optional<bool> IsContentVersionValid(const Version& version) const override {
    if (version.id == "unexpected") throw StateError("an unexpected error");
    return version.id.starts_with("1.");
  }
  List<Text> GetRequiredContentTypes() const override { return {"store", "currency"}; }
  Task<SegmentationRouteType> FetchSegmentationRouteAsync(std::shared_ptr<Core::VantorCore>) override {
    co_return SegmentationRouteType::Vantor;
  }
  Text baseVersion;
};

struct FirstVersion {
  FirstVersion() {
    for (const std::string type : {"store", "currency"}) Files::write(source / (type + ".json"), Document(1));
  }
  static std::string Document(int price) {
    return R"({"result": [{"id": "a", "price": )" + std::to_string(price) + "}]}";
  }
  TemporaryFolder source;
};

class VantorContentTest : protected FirstVersion, public BackendTest {
 protected:
  VantorContentTest() : BackendTest({.documents = source.path}) {
    Resolver::RegisterInstance<IContentUpdateController>(controller);
    StartSession();
  }

  void StartSession() {
    if (session) session->Dispose();
    session = Resolver::CreateContainer("Session");
    content = session->GetInstance<VantorContent>();
  }
  UpdateResult Update() { return resultOf(content->Update({.useContentPatches = false})); }
  void Publish(const char* version, int price) {
    backend.documents().publish(version, {{"store", Document(price)}, {"currency", Document(price)}});
  }
  // 0: the document can't be read.
  int PriceIn(const char* contentType) {
    struct Record {
      Text id;
      std::int32_t price = 0;
    };
    const auto* records = content->TryGetContent<List<Record>>(contentType);
    return records ? (*records)[0].price : 0;
  }

  const std::shared_ptr<TestController> controller = std::make_shared<TestController>();
  const std::string folder = core->GetPersistentDataPath() + "/Content";
  std::shared_ptr<Container> session;
  std::shared_ptr<VantorContent> content;
};

TEST_F(VantorContentTest, EachVersionTakesThePlaceOfTheOneBefore) {
  EXPECT_EQ(content->GetState(), ContentState::NeedsUpdateCheck);
  EXPECT_EQ(PriceIn("store"), 0);
  EXPECT_EQ(Update(), UpdateResult::Updated);
  EXPECT_EQ(content->GetState(), ContentState::ValidContent);
  EXPECT_EQ(PriceIn("store"), 1);

  Publish("1.0.0.2-5", 2);
  StartSession();
  EXPECT_EQ(PriceIn("store"), 1);
  EXPECT_EQ(Update(), UpdateResult::Updated);
  EXPECT_EQ(PriceIn("store"), 2);
  EXPECT_EQ(PriceIn("catalog"), 0);
  EXPECT_EQ(Files::filesIn(folder),
            (std::vector<std::string>{"currency#1.0.0.2-5", "store#1.0.0.2-5", "version"}));
}

TEST_F(VantorContentTest, TellsWhatChanges) {
  std::string told;
  content->OnStateChanged.add(controller.get(), [&](ContentState, ContentState state) {
    told.append(reflect::nameOf(state)).append(" ");
  });
  content->OnUpdateAvailableChanged.add(controller.get(),
                                        [&](const AvailableUpdate&, const AvailableUpdate& update) {
                                          told.append(reflect::nameOf(update.type)).append(" ");
                                        });
  content->OnUpdated.add(controller.get(), [&](UpdateType, const std::optional<Version>& old,
                                               const std::optional<Version>& now) {
    told += (old ? old->id : "none") + ">" + now->id + ' ';
  });
  const auto take = [&] { return std::exchange(told, ""); };

  Publish("1.0.0.2-5", 2);
  Update();
  EXPECT_EQ(take(), "CheckingForUpdate InvalidContent Major Updating ValidContent None none>1.0.0.2 ");
  Publish("1.0.0.2-6", 2);
  Update();
  EXPECT_EQ(take(), "CheckingForUpdate ValidContent Minor Updating ValidContent None 1.0.0.2>1.0.0.2 ");
  Files::remove(folder + "/store#1.0.0.2-6");
  Update();
  EXPECT_EQ(take(), "CheckingForUpdate ValidContent Refresh Updating ValidContent None 1.0.0.2>1.0.0.2 ");
  EXPECT_EQ(documents.requests().size(), 2 + 2 + 1) << "only what is missing is downloaded";
}

TEST_F(VantorContentTest, RequestsTellTheVersion) {
  const auto toldVersion = [&] {
    ask<API::Utils::Now>();
    const ServerRequest request = server.requests().back();
    const std::string* version = request.headers.find("X-VANTOR-CONTENT-VERSION");
    return version ? *version : "none";
  };
  EXPECT_EQ(toldVersion(), "none");
  Update();
  EXPECT_EQ(toldVersion(), "1.0.0.1");
  EXPECT_FALSE(documents.requests().back().headers.find("X-VANTOR-CONTENT-VERSION"));
  session->Dispose();
  EXPECT_EQ(toldVersion(), "none");
}

TEST_F(VantorContentTest, ACrashOrAFullDiskLeavesOneWholeVersion) {
  Publish("1.0.0.2-5", 2);
  const Version old = *Version::TryParse("1.0.0.1-1");
  for (DiskFailures disk; disk.next();) {
    Files::remove(folder);
    const ContentFolder device(folder, {"store", "currency"});
    for (const char* contentType : {"store", "currency"}) device.Write(contentType, old, Document(1));
    device.WriteCurrentVersion(old);
    StartSession();
    disk.during([&] { Update(); });

    StartSession();
    const int price = PriceIn("store");
    EXPECT_TRUE(price == 1 || price == 2);
    EXPECT_EQ(PriceIn("currency"), price);
    EXPECT_EQ(Update(), UpdateResult::Updated);
    EXPECT_EQ(PriceIn("store") + PriceIn("currency"), 4);
    EXPECT_EQ(Files::filesIn(folder).size(), 3);
  }
}

TEST_F(VantorContentTest, AFailedDownloadLeavesTheCurrentVersion) {
  Update();
  Publish("1.0.0.2-5", 2);
  ServerAnswer answer;
  LocalServer badServer([&](const ServerRequest& request) {
    return request.path.ends_with("currency") ? answer : backend.documents().answer(request);
  });
  const Text goodServer = core->GetContentConfig()->GetEndPoint();
  core->GetContentConfig()->SetEndPoint(badServer.url(""));
  for (const ServerAnswer& each : std::initializer_list<ServerAnswer>{
           {.status = 404, .body = "{}"},
           {.body = ""},
           {.body = "<!DOCTYPE html><title>Sign in to go online</title>"},
           {.headers = {{"Content-Type", "application/octet-stream"}}, .body = R"({"result": [)"},
       }) {
    answer = each;
    EXPECT_EQ(Update(), UpdateResult::ErrorContentDownload) << each.body;
    EXPECT_EQ(content->GetState(), ContentState::ValidContent);
    EXPECT_EQ(PriceIn("store") + PriceIn("currency"), 2);
  }
  EXPECT_EQ(badServer.requests().size(), 5) << "what has come stays";

  core->GetContentConfig()->SetEndPoint(goodServer);
  EXPECT_EQ(Update(), UpdateResult::Updated);
  EXPECT_EQ(PriceIn("store") + PriceIn("currency"), 4);
}

TEST_F(VantorContentTest, AFailedCheckChangesNothing) {
  const auto check = [&] { return resultOf(content->CheckForUpdate(false)); };
  backend.refuseNext<API::Utils::GetAllAvailableVersions>(backend::Refusal::ofUnknown("nothing here"));
  EXPECT_EQ(check(), UpdateCheckResult::ErrorServiceFailure);
  EXPECT_EQ(content->GetState(), ContentState::NeedsUpdateCheck);

  // A version that would lead out of the folder.
  controller->baseVersion = "1.";
  Publish("1./../x-1", 2);
  EXPECT_EQ(check(), UpdateCheckResult::ErrorServiceFailure);
  Publish("1.0.0.2-5", 2);
  EXPECT_EQ(check(), UpdateCheckResult::UpdateAvailable);

  controller->baseVersion = nullptr;
  Publish("unexpected-1", 3);
  log.expect("an unexpected error");
  EXPECT_EQ(check(), UpdateCheckResult::ErrorUnknown);
  Publish("1.0.0.4-5", 4);
  EXPECT_EQ(Update(), UpdateResult::Updated);
  EXPECT_EQ(PriceIn("store"), 4);
}

TEST_F(VantorContentTest, WhoeverComesMeanwhileWaits) {
  EXPECT_EQ(resultOf(content->Update({.checkForUpdate = false})), UpdateResult::ErrorNotReady);
  const auto check = content->CheckForUpdate(false), sameCheck = content->CheckForUpdate(false);
  const auto update = content->Update({.useContentPatches = false}),
             sameUpdate = content->Update({.useContentPatches = false});
  EXPECT_EQ(resultOf(check), UpdateCheckResult::UpdateAvailable);
  EXPECT_EQ(resultOf(sameCheck), UpdateCheckResult::UpdateAvailable);
  EXPECT_EQ(server.requests().size(), 1);
  const auto nextCheck = content->CheckForUpdate(false);
  EXPECT_EQ(resultOf(update), UpdateResult::Updated);
  EXPECT_EQ(resultOf(sameUpdate), UpdateResult::Updated);
  EXPECT_EQ(resultOf(nextCheck), UpdateCheckResult::PatchInfoMissing);
  EXPECT_EQ(documents.requests().size(), 2);
}

TEST_F(VantorContentTest, EndsWhileSomethingGoesOn) {
  const auto check = content->CheckForUpdate(false), sameCheck = content->CheckForUpdate(false);
  content->Dispose();
  EXPECT_EQ(resultOf(check), UpdateCheckResult::Aborted);
  EXPECT_EQ(resultOf(sameCheck), UpdateCheckResult::Aborted);

  StartSession();
  const auto update = content->Update({.useContentPatches = false});
  ASSERT_TRUE(turnLoopUntil([&] { return content->GetState() == ContentState::Updating; }));
  content->Dispose();
  content->Dispose();
  EXPECT_EQ(resultOf(update), UpdateResult::Aborted);
  EXPECT_EQ(resultOf(content->CheckForUpdate()), UpdateCheckResult::Aborted);
  EXPECT_EQ(Update(), UpdateResult::ErrorNotReady);
  EXPECT_EQ(PriceIn("store"), 0);
}

}  // namespace
}  // namespace Aldoran::Vantor::Content
