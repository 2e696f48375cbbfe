/*
 * Launches the whole game against planted answers and follows it through the two update states up
 * to the localization state or the end. Tests publish a version whose number of ability points
 * tells later which content was loaded, then spoil a request, a stored file or the disk and launch
 * again. They check that stored content steps in, that the player is asked only when nothing
 * usable is left, and that the network settings return to normal. Planted answers stay in force
 * across launches until intercept({}) takes them away.
 */
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "GameData/GameContent.h"
#include "State/Localization/SetupLocalizationState.h"
#include "State/Update/AnonymousUpdateDataState.h"
#include "State/Update/UpdateDataState.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/DependencyResolution/Resolver.h"
#include "support/GameTest.h"

namespace Tessarin {
namespace {

class UpdateDataStatesTest : public GameTest {
 protected:
  // Stands for a reply that arrives well but is no JSON, so the failure shows only when the
  // content is read.
  static constexpr const char* kSignInPage = "<html>Welcome to our hotel</html>";

  // For all requests whose path has this ending. None of these is an error to the network.
  void AnswerWith(const std::string& ending, const std::string& body) {
    answerInstead({{ending, {.body = body}}});
  }
  void PublishAbilityPoints(const std::string& version, int points) {
    publishConstant(version, "aPCapValue", points);
  }
  static auto GetAbilityPoints() {
    return services().gameDefinitionDataController->GetGameContent().GetGameConstants().aPCapValue;
  }

  // Counts since the test began. Compare with an earlier count if the game has been launched
  // before.
  std::ptrdiff_t timesDownloaded(std::string_view document) const {
    return std::ranges::count_if(
        documents.requests(), [&](const ServerRequest& request) { return request.path.ends_with(document); });
  }
  // The name of the file holds the id of the current version, so call this only after content has
  // been loaded, and keep the result if a later launch may change the version.
  static std::string GetStoredPath(const std::string& document) {
    return services().backendCore->GetVantorCore().GetPersistentDataPath() + "/Content/" + document + "#" +
           services().vantorContent->GetCurrentVersion()->fullId;
  }

  // "timeout retries load"
  static std::string GetNetworkSettings() {
    // A value that isn't set shows as 0. Ten seconds, two retries and no heavy operation read "10s
    // 2 light".
    const auto retries =
        Resolver::GetInstance<Aldoran::Vantor::Core::VantorCore>()->GetConfig()->GetRetryData();
    const NetworkLoad& load = Resolver::GetInstance<TessarinWebRequestOperationProvider>()->GetNetworkLoad();
    return std::to_string(std::lround(retries.timeoutDelay.value_or(0))) + "s " +
           std::to_string(retries.retryCount.value_or(0)) +
           (load.isHeavyNetworkOperationInProgress ? " heavy" : " light");
  }
};

TEST_F(UpdateDataStatesTest, TheUpdateIsTriedOnceWithTheTimeOfAllTries) {
  launch();
  ASSERT_TRUE(waitUntil(isIn<AnonymousUpdateDataState>));
  // Normally there are 3 tries of 10 seconds each, the first and 2 retries. The update gets the
  // same 30 seconds in a single try. This has to be read while the state is still running, as the
  // next one already sees the usual values.
  EXPECT_EQ(GetNetworkSettings(), "30s 0 heavy");
  ASSERT_TRUE(waitUntil(isIn<SetupLocalizationState>));
  EXPECT_EQ(GetNetworkSettings(), "10s 2 light");
}

TEST_F(UpdateDataStatesTest, ARebootInTheMiddleLeavesTheNetworkAsItWas) {
  launch();
  ASSERT_TRUE(playUntil(isIn<UpdateDataState>));
  // The reboot cuts the state off before it has finished, so the settings must be given back on
  // that way out too. Its result is dropped because only the settings matter here.
  forget(forceReboot());
  EXPECT_EQ(GetNetworkSettings(), "10s 2 light");
  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(GetNetworkSettings(), "10s 2 light");
}

TEST_F(UpdateDataStatesTest, WithoutAnyContentThePlayerTriesAgain) {
  AnswerWith("/store", kSignInPage);
  launch();
  ASSERT_TRUE(waitUntil(&asksToRetry));
  EXPECT_FALSE(isIn<SetupLocalizationState>());
  // The settings are back while the question is still open, not only after a successful retry.
  EXPECT_EQ(GetNetworkSettings(), "10s 2 light");

  intercept({});
  EXPECT_TRUE(playToTheEnd());
}

TEST_F(UpdateDataStatesTest, ABusyServerIsToldWithOneQuestionForEachTry) {
  log.allow("Failed to get versions");
  // The first try fails at the versions, the second at the documents. Either must end in the same
  // question.
  answerInstead({{"/config/VER_", {.status = 503}}, {"/utils/contentVersion/version", {.status = 503}}});
  launch();
  ASSERT_TRUE(waitUntil(&asksToRetry));
  answerInstead({{"/store", {.status = 503}}, {"/gameContent", {.status = 503}}});
  ASSERT_TRUE(press("btn_Retry"));
  // Gives the answered question time to go. Otherwise the next check could take it for a new one.
  wait(2);
  ASSERT_TRUE(waitUntil(&asksToRetry));
  intercept({});
  ASSERT_TRUE(press("btn_Retry"));
  wait(2);
  EXPECT_FALSE(asksToRetry() || shows("serverError_title"));
  EXPECT_TRUE(playToTheEnd());
}

TEST_F(UpdateDataStatesTest, StoredContentServesWhenANewerOneDoesntCome) {
  PublishAbilityPoints("1.0.0.2-1", 21);
  launch();
  ASSERT_TRUE(playToTheEnd());

  PublishAbilityPoints("1.0.0.3-1", 31);
  AnswerWith("/store", kSignInPage);
  relaunch();
  // Nothing is pressed here: the stored content has to carry the game to the end without asking
  // the player.
  ASSERT_TRUE(waitUntil(player::RunningGame::hasReachedTheEnd));
  EXPECT_EQ(GetAbilityPoints(), 21);
  // The backend must hear of the version that is really in use. The header carries it without the
  // "-1" of the published id.
  EXPECT_EQ(
      *services().backendCore->GetVantorCore().GetConfig()->GetHeaders().find("X-VANTOR-CONTENT-VERSION"),
      "1.0.0.2");

  intercept({});
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(GetAbilityPoints(), 31);
}

TEST_F(UpdateDataStatesTest, StoredContentServesWhenTheServerOfTheDocumentsIsDown) {
  PublishAbilityPoints("1.0.0.2-1", 21);
  launch();
  ASSERT_TRUE(playToTheEnd());

  PublishAbilityPoints("1.0.0.3-1", 31);
  // Here the connection breaks at once, while a sign-in page would arrive whole.
  answerInstead({{"/store", {.cutAfter = 0}}});
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(GetAbilityPoints(), 21);
}

TEST_F(UpdateDataStatesTest, StoredContentServesWhenNobodyTellsTheVersion) {
  PublishAbilityPoints("1.0.0.2-1", 21);
  launch();
  // The content is already stored when this state begins, so the first launch need not go on to
  // the end.
  ASSERT_TRUE(waitUntil(isIn<SetupLocalizationState>));

  AnswerWith("/contentVersion/version", kSignInPage);
  relaunch();
  ASSERT_TRUE(waitUntil([this] { return timesEntered("LoadingState") > 0; }));
  EXPECT_EQ(GetAbilityPoints(), 21);
}

TEST_F(UpdateDataStatesTest, TheOlderVersionStaysWhileTheNewerOneCantBeRead) {
  PublishAbilityPoints("1.0.0.2-1", 21);
  launch();
  ASSERT_TRUE(playToTheEnd());
  Files::write(GetStoredPath("store"), "{");  // Even then.
  log.allow("'gameContent' is left out");

  // The new version can be fetched but lacks its constants. The second launch shows that the
  // failed attempt has not replaced the older version as the one to fall back on.
  backend.documents().publish("1.0.0.3-1", {{"gameContent", R"({"result": {"GameConstants": {}}})"}});
  for (int launches = 0; launches < 2; ++launches) {
    relaunch();
    ASSERT_TRUE(waitUntil(player::RunningGame::hasReachedTheEnd));
    EXPECT_EQ(GetAbilityPoints(), 21);
  }
}

TEST_F(UpdateDataStatesTest, ADamagedDocumentAloneIsFetchedAgainWithoutAQuestion) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  const std::string path = GetStoredPath("store"), whole = Files::read(path);
  // Three kinds of damage: half a file, a well-formed document of the wrong kind, and a folder
  // where the file should be.
  const std::function<void()> damages[] = {[&] { Files::write(path, whole.substr(0, whole.size() / 2)); },
                                           [&] { Files::write(path, *backend.documents().find("consent")); },
                                           [&] {
                                             // The file has to go first, since its path becomes a
                                             // folder when something is written below it.
                                             Files::remove(path);
                                             Files::write(path + "/inside", "");
                                           }};
  for (const auto& damage : damages) {
    // Taken before each damage, so that exactly one new download is proved for each.
    const auto downloads = timesDownloaded("/store");
    damage();
    relaunch();
    ASSERT_TRUE(waitUntil(player::RunningGame::hasReachedTheEnd));
    EXPECT_EQ(Files::read(path), whole);
    EXPECT_EQ(timesDownloaded("/store"), downloads + 1);
  }
}

TEST_F(UpdateDataStatesTest, AFullDeviceIsCalledByItsName) {
  log.allow("can't store");
  // Every write fails from the first one on, so no content can be stored however well the
  // downloads go.
  Files::failAfter(0, Files::Failure::FullDisk);
  launch();
  EXPECT_TRUE(waitUntil([] { return shows("storage_error_desc"); }));
  EXPECT_FALSE(asksToRetry());
  ASSERT_TRUE(press("btn_LeaveGame"));
  // Leaving only sends the game to the background. It keeps running, and so the message can come
  // again.
  EXPECT_EQ(Device::timesSentToBackground, 1);
  EXPECT_TRUE(waitUntil([] { return shows("storage_error_desc"); }))
      << "he is back, and there is still no room";
  Files::failAfter(0, Files::Failure::None);
  EXPECT_TRUE(playToTheEnd());
}

TEST_F(UpdateDataStatesTest, APatchThatBreaksTheContentIsForgottenByTheRetry) {
  launch();
  ASSERT_TRUE(playToTheEnd());

  log.expect("'Default' is missing");
  // The documents themselves are good, and only the patch takes the constants away. A retry that
  // kept the patch would fail for ever.
  answerInstead({{"/contentModifiers", responseOf(R"({"contentModifiers": [{"result": {
      "authorizedToUseContentModifier": true, "contentModifierId": "a",
      "patch": [{"op": "remove", "path": "/gameContent/GameConstants/Default"}]}}]})")}});
  relaunch();
  ASSERT_TRUE(waitUntil(&asksToRetry));
  intercept({});
  EXPECT_TRUE(playToTheEnd());
}

struct Fault {
  const char *name, *document, *text, *logged;
  // The name of the test is made from this output, so a fault's name may hold only letters, digits
  // and underscores.
  friend std::ostream& operator<<(std::ostream& out, const Fault& fault) { return out << fault.name; }
};
class UpdateDataStatesFaultTest : public UpdateDataStatesTest, public testing::WithParamInterface<Fault> {};

// The version stays the same, so only a new download can help.
TEST_P(UpdateDataStatesFaultTest, ARetrySucceedsOnceTheDocumentIsMended) {
  // The planted text is well-formed JSON in all faults. It is refused for what it holds, not
  // because it can't be parsed.
  AnswerWith(std::string("/") + GetParam().document, GetParam().text);
  launch();
  ASSERT_TRUE(playUntil(&asksToRetry));
  EXPECT_FALSE(isIn<SetupLocalizationState>());
  EXPECT_TRUE(log.contains(GetParam().logged));

  intercept({});
  EXPECT_TRUE(playToTheEnd());
  EXPECT_EQ(timesDownloaded(std::string("/") + GetParam().document), 3);
  EXPECT_EQ(timesDownloaded("/store"), 1) << "only that document is fetched again";
  // Points above zero show that the mended content is in use, not just fetched.
  EXPECT_GT(GetAbilityPoints(), 0);
}

INSTANTIATE_TEST_SUITE_P(
    , UpdateDataStatesFaultTest,
    testing::Values(Fault{"NoConstants", "gameContent", R"({"result": {"GameConstants": {}}})",
                          "'Default' is missing"},
                    Fault{"NoCatalog", "catalog", R"({"result": 5})", "'catalog' is refused"},
                    Fault{"NoConsent", "consent", R"({"result": []})", "no consent 'mandatory_gdpr'"}),
    testing::PrintToStringParamName());

}  // namespace
}  // namespace Tessarin
