/*
 * Checks how versioned content documents are found, downloaded, patched, stored and read, against
 * local servers and a real folder. Most tests publish a version, call Update and read a price
 * back. Store and currency are published with the same price, so the sum of both tells whole
 * versions from mixed ones: 2 is the first, 4 the second, 3 would be a mixture and 0 means nothing
 * can be read. StartSession stands for the next start of the game, which finds only what the disk
 * holds. Failures of the disk, the network and the backend must each leave one whole version or
 * none.
 */
#include "framework/Vantor/Content/VantorContent.h"

#include "backend/BadNetwork.h"
#include "engine/reflection/Enumeration.h"
#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/API/Utils.h"
#include "support/ContentTest.h"
#include "support/DiskFailures.h"

namespace Aldoran::Vantor::Content {
namespace {

using namespace engine;
using namespace std::chrono_literals;

std::string PriceList(int price) { return R"([{"id": "a", "price": )" + std::to_string(price) + "}]"; }

// Touches the store alone, so the price in currency shows whether a patch reaches too far.
const API::Models::ActionResultGetContentModifiers saleInTheStore{
    .result = API::Models::GetContentModifiersResult{
        true, "sale", {{.path = "/store/a/price", .op = "replace", .value = 5}}}};

class VantorContentTest : public ContentTest {
 protected:
  VantorContentTest()
      : ContentTest({{"store", PriceList(1)}, {"currency", PriceList(1)}},
                    {.contentModifiers = {saleInTheStore}}) {}

  // Goes without patches, so that it works even when nobody is logged in.
  UpdateResult Update() { return resultOf(content->Update({.useContentPatches = false})); }
  void PublishPrice(const char* version, int price) {
    Publish(version, {{"store", PriceList(price)}, {"currency", PriceList(price)}});
  }
  // 0: the document can't be read.
  int PriceIn(const char* contentType) {
    struct Record {
      Text id;
      std::int32_t price = 0;
    };
    const auto* records = content->TryGetContent<List<Record>>(contentType);
    // Reads the first record, so the published lists must not be empty. A record without a price
    // would give 0 as well.
    return records ? (*records)[0].price : 0;
  }

  const std::string folder = core->GetPersistentDataPath() + "/Content";
};

TEST_F(VantorContentTest, EachVersionTakesThePlaceOfTheOneBefore) {
  EXPECT_EQ(content->GetState(), ContentState::NeedsUpdateCheck);
  EXPECT_EQ(PriceIn("store"), 0);
  EXPECT_EQ(Update(), UpdateResult::Updated);
  EXPECT_EQ(content->GetState(), ContentState::ValidContent);
  EXPECT_EQ(PriceIn("store"), 1);

  PublishPrice("1.0.0.2-5", 2);
  StartSession();
  // The new version is published, but until an update the session goes on with the one on the
  // disk.
  EXPECT_EQ(PriceIn("store"), 1);
  EXPECT_EQ(Update(), UpdateResult::Updated);
  EXPECT_EQ(PriceIn("store"), 2);
  EXPECT_EQ(PriceIn("catalog"), 0);
  // Nothing of the first version is left, and "version" names the one in force.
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
  // Empties the record, so that each expectation sees the steps of one update.
  const auto take = [&] { return std::exchange(told, ""); };

  PublishPrice("1.0.0.2-5", 2);
  Update();
  // There was no content before, so the check ends in InvalidContent and the old version is
  // "none".
  EXPECT_EQ(take(), "CheckingForUpdate InvalidContent Major Updating ValidContent None none>1.0.0.2 ");
  PublishPrice("1.0.0.2-6", 2);
  Update();
  // Only the part after the dash differs, which makes the update minor and leaves the id the same
  // on both sides. The old content stays valid until the update starts.
  EXPECT_EQ(take(), "CheckingForUpdate ValidContent Minor Updating ValidContent None 1.0.0.2>1.0.0.2 ");
  Files::remove(folder + "/store#1.0.0.2-6");
  Update();
  // The version is the same, but one of its files is gone.
  EXPECT_EQ(take(), "CheckingForUpdate ValidContent Refresh Updating ValidContent None 1.0.0.2>1.0.0.2 ");
  // Two documents for each of the two versions and one for the removed file.
  EXPECT_EQ(documents.requests().size(), 2 + 2 + 1) << "only what is missing is downloaded";
}

TEST_F(VantorContentTest, RequestsTellTheVersion) {
  const auto toldVersion = [&] {
    ask<API::Utils::Now>();
    return server.lastHeader("X-VANTOR-CONTENT-VERSION");
  };
  EXPECT_EQ(toldVersion(), "none");
  Update();
  EXPECT_EQ(toldVersion(), "1.0.0.1");
  // While the documents were being downloaded, the version wasn't in use yet.
  EXPECT_EQ(documents.lastHeader("X-VANTOR-CONTENT-VERSION"), "none");
  session->Dispose();
  EXPECT_EQ(toldVersion(), "none");
}

TEST_F(VantorContentTest, DocumentsArePatchedForThePlayer) {
  const auto toldPatches = [&] {
    ask<API::Utils::Now>();
    return server.lastHeader("X-VANTOR-CONTENT-MODIFIER-IDS");
  };
  // Patches belong to a player, so a patched update needs a login, while the plain one below
  // doesn't.
  EXPECT_EQ(resultOf(content->Update()), UpdateResult::ErrorContentDownload) << "nobody is logged in";
  EXPECT_EQ(Update(), UpdateResult::Updated);
  EXPECT_EQ(PriceIn("store"), 1);

  ask<API::Auth::GuestLogin>();
  // The documents are current, but what the modifiers change for this player is still unknown.
  EXPECT_EQ(resultOf(content->CheckForUpdate()), UpdateCheckResult::PatchInfoMissing);
  EXPECT_EQ(resultOf(content->Update()), UpdateResult::Updated);
  // Documents in use stay as they are during a session; the header must therefore not claim the
  // patches yet.
  EXPECT_EQ(PriceIn("store"), 1) << "nothing changes under way";
  EXPECT_EQ(toldPatches(), "none");

  // The next session takes the patches into account: the price in the store becomes 5.
  StartSession();
  EXPECT_EQ(resultOf(content->Update()), UpdateResult::Updated);
  EXPECT_EQ(PriceIn("store"), 5);
  EXPECT_EQ(PriceIn("currency"), 1);
  EXPECT_EQ(content->GetModifiersInUse(), List<Text>{"sale"});
  EXPECT_EQ(toldPatches(), "sale");
  EXPECT_EQ(resultOf(content->Update()), UpdateResult::NoUpdateAvailable);
  session->Dispose();
  EXPECT_EQ(toldPatches(), "none");
}

TEST_F(VantorContentTest, ACrashOrAFullDiskLeavesOneWholeVersion) {
  PublishPrice("1.0.0.2-5", 2);
  const Version old = *Version::TryParse("1.0.0.1-1");
  // Each round starts again from a complete first version, written by hand, while the backend
  // already offers the second.
  for (DiskFailures disk; disk.next();) {
    Files::remove(folder);
    const ContentFolder device(folder, {"store", "currency"});
    for (const char* contentType : {"store", "currency"})
      device.Write(contentType, old, R"({"result": )" + PriceList(1) + "}");
    // Written after the documents, so that the version never names files that aren't there yet.
    device.WriteCurrentVersion(old);
    StartSession();
    disk.during([&] { Update(); });

    // Drops what the interrupted session had in memory, so only the disk counts.
    StartSession();
    const int price = PriceIn("store");
    // Either version will do, but both documents must come from the same one.
    EXPECT_TRUE(price == 1 || price == 2);
    EXPECT_EQ(PriceIn("currency"), price);
    EXPECT_EQ(Update(), UpdateResult::Updated);
    EXPECT_EQ(PriceIn("store") + PriceIn("currency"), 4);
    // Two documents and the version: what the interrupted update left behind has been cleared
    // away.
    EXPECT_EQ(Files::filesIn(folder).size(), 3);
  }
}

TEST_F(VantorContentTest, AFailedDownloadLeavesTheCurrentVersion) {
  Update();
  PublishPrice("1.0.0.2-5", 2);
  // The server refers to this variable, so each round can give another answer without a new
  // server.
  ServerAnswer answer;
  // Only currency goes wrong; the store is answered properly, which makes a mixture of versions
  // possible.
  LocalServer badServer([&](const ServerRequest& request) {
    return request.path.ends_with("currency") ? answer : backend.documents().answer(request);
  });
  const Text goodServer = core->GetContentConfig()->GetEndPoint();
  core->GetContentConfig()->SetEndPoint(badServer.url(""));
  // A missing document, an empty one, the login page of a public network and a text that breaks
  // off. All but the first come as successful answers, so the status alone can't tell.
  for (const ServerAnswer& each : std::initializer_list<ServerAnswer>{
           {.status = 404, .body = "{}"},
           {.body = ""},
           {.body = "<!DOCTYPE html><title>Sign in to go online</title>"},
           {.headers = {{"Content-Type", "application/octet-stream"}}, .body = R"({"result": [)"},
       }) {
    answer = each;
    EXPECT_EQ(Update(), UpdateResult::ErrorContentDownload) << each.body;
    EXPECT_EQ(content->GetState(), ContentState::ValidContent);
    // The new store has already been downloaded, yet both prices are still those of the first
    // version.
    EXPECT_EQ(PriceIn("store") + PriceIn("currency"), 2);
  }
  // The store is fetched once and kept through all rounds. Currency is asked for once with the 404
  // and twice with each of the other three answers: 1 + 1 + 6 = 8.
  EXPECT_EQ(badServer.requests().size(), 1 + 1 + 3 * 2)
      << "what has come stays, and nonsense is asked for twice";

  core->GetContentConfig()->SetEndPoint(goodServer);
  EXPECT_EQ(Update(), UpdateResult::Updated);
  EXPECT_EQ(PriceIn("store") + PriceIn("currency"), 4);
}

TEST_F(VantorContentTest, ABadNetworkBringsWholeVersionsOrNone) {
  // The seed is in the message, so a round that fails can be repeated.
  for (std::int64_t seed = 0; seed < 20; ++seed) {
    const backend::BadNetworkSettings settings{.seed = seed, .longestDelay = 5ms, .silence = 5ms};
    backend::BadNetwork way(settings, [&](const auto& request) { return backend.answer(request); });
    backend::BadNetwork documentsWay(
        settings, [&](const auto& request) { return backend.documents().answer(request); });
    // Declared after the networks they refer to, so the servers are gone before these are.
    const LocalServer far([&](const ServerRequest& request) { return way.carry(request); });
    const LocalServer farDocuments([&](const ServerRequest& request) { return documentsWay.carry(request); });
    core->GetConfig()->SetEndPoint(far.url(""));
    core->GetContentConfig()->SetEndPoint(farDocuments.url(""));

    // Without the files of the round before, a failed try has nothing to fall back on and must
    // read as 0.
    Files::remove(folder);
    StartSession();
    // Each failed update is simply tried again; the limit keeps a round that never succeeds from
    // hanging.
    for (int tries = 0; Update() != UpdateResult::Updated; ++tries) {
      ASSERT_LT(tries, 50) << "with seed " << seed;
      EXPECT_EQ(PriceIn("store") + PriceIn("currency"), 0);
    }
    EXPECT_EQ(PriceIn("store") + PriceIn("currency"), 2);
  }
}

TEST_F(VantorContentTest, BytesThatAreNoUtf8NeverReachATextAsTheyAre) {
  answerInstead({{"/store", {.body = "{\"result\": [{\"id\": \"a\xff\"}]}"}}});
  EXPECT_EQ(Update(), UpdateResult::Updated);
  // The stray byte becomes the replacement character, and the rest of the document stays usable.
  EXPECT_EQ(content->TryGetText("store"), "{\"result\": [{\"id\": \"a\uFFFD\"}]}");
}

TEST_F(VantorContentTest, AFailedCheckChangesNothing) {
  const auto check = [&] { return resultOf(content->CheckForUpdate(false)); };
  backend.refuseNext<API::Utils::GetAllAvailableVersions>(backend::Refusal::ofUnknown("nothing here"));
  EXPECT_EQ(check(), UpdateCheckResult::ErrorServiceFailure);
  // The state is as if nobody had asked, so a later check starts afresh.
  EXPECT_EQ(content->GetState(), ContentState::NeedsUpdateCheck);

  // A version that would lead out of the folder.
  controller->baseVersion = "1.";
  // It begins with the base version "1.", so that can't be the reason to refuse it. Versions
  // become part of file names, where "/../" would leave the folder.
  PublishPrice("1./../x-1", 2);
  EXPECT_EQ(check(), UpdateCheckResult::ErrorServiceFailure);
  PublishPrice("1.0.0.2-5", 2);
  EXPECT_EQ(check(), UpdateCheckResult::UpdateAvailable);

  controller->baseVersion = nullptr;
  controller->fails = true;
  log.expect("the controller fails");
  // An error thrown by the game's own controller ends the check with a result and is logged, and
  // the next update works again.
  EXPECT_EQ(check(), UpdateCheckResult::ErrorUnknown);
  controller->fails = false;
  EXPECT_EQ(Update(), UpdateResult::Updated);
  EXPECT_EQ(PriceIn("store"), 2);
}

TEST_F(VantorContentTest, WhoeverComesMeanwhileWaits) {
  // Nothing has been checked yet, and this call may not check on its own.
  EXPECT_EQ(resultOf(content->Update({.checkForUpdate = false})), UpdateResult::ErrorNotReady);
  // The second call joins the first, so both get their answer from a single request. The updates
  // wait for the check in the same way.
  const auto check = content->CheckForUpdate(false), sameCheck = content->CheckForUpdate(false);
  const auto update = content->Update({.useContentPatches = false}),
             sameUpdate = content->Update({.useContentPatches = false});
  EXPECT_EQ(resultOf(check), UpdateCheckResult::UpdateAvailable);
  EXPECT_EQ(resultOf(sameCheck), UpdateCheckResult::UpdateAvailable);
  EXPECT_EQ(server.requests().size(), 1);
  // Asked while the update is pending, so it has to wait and sees the updated content, where only
  // the patches are missing.
  const auto nextCheck = content->CheckForUpdate(false);
  EXPECT_EQ(resultOf(update), UpdateResult::Updated);
  EXPECT_EQ(resultOf(sameUpdate), UpdateResult::Updated);
  EXPECT_EQ(resultOf(nextCheck), UpdateCheckResult::PatchInfoMissing);
  // Two documents, each downloaded once for both updates.
  EXPECT_EQ(documents.requests().size(), 2);
}

TEST_F(VantorContentTest, EndsWhileSomethingGoesOn) {
  const auto check = content->CheckForUpdate(false), sameCheck = content->CheckForUpdate(false);
  content->Dispose();
  // Whoever waits gets an answer even when the content ends, including the call that had merely
  // joined.
  EXPECT_EQ(resultOf(check), UpdateCheckResult::Aborted);
  EXPECT_EQ(resultOf(sameCheck), UpdateCheckResult::Aborted);

  StartSession();
  const auto update = content->Update({.useContentPatches = false});
  // Makes sure that the update has got as far as the downloads; otherwise this would only end
  // another check.
  ASSERT_TRUE(turnLoopUntil([&] { return content->GetState() == ContentState::Updating; }));
  content->Dispose();
  // A second Dispose must do no harm.
  content->Dispose();
  EXPECT_EQ(resultOf(update), UpdateResult::Aborted);
  EXPECT_EQ(resultOf(content->CheckForUpdate()), UpdateCheckResult::Aborted);
  // After the end new calls are answered at once with a failure, and documents can no longer be
  // read.
  EXPECT_EQ(Update(), UpdateResult::ErrorNotReady);
  EXPECT_EQ(PriceIn("store"), 0);
}

TEST_F(VantorContentTest, ReadsOnlyTheDocumentsThatAreRequired) {
  ASSERT_EQ(Update(), UpdateResult::Updated);
  const std::string catalog =
      content->GetPersistentDataPath() + "/catalog#" + content->GetCurrentVersion()->fullId;
  // The name and the text are those of a proper document of the current version, so the file is
  // passed over only because the game doesn't require a catalog.
  Files::write(catalog, R"({"result": [{"id": "a", "price": 1}]})");
  EXPECT_FALSE(content->TryGetCatalog<Json>());
  EXPECT_TRUE(content->TryGetCurrencies<Json>());
}

}  // namespace
}  // namespace Aldoran::Vantor::Content
