/*
 * Covers three things: which content version is picked for the running application, which
 * segmentation route the backend's configuration leads to, and whether a downloaded document is
 * recognised as the type it is checked against. Version selection runs purely on made-up lists
 * through Select(), while the other tests go through a server or the documents of the test
 * backend. They share one controller and the application version that the fixture sets, which a
 * test may replace.
 */
#include "Data/Backend/ContentUpdateController.h"

#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/Content/VantorContent.h"
#include "support/BackendTest.h"

namespace Tessarin {
namespace {

class ContentUpdateControllerTest : public BackendTest {
 protected:
  // The controller member is constructed before this body runs, so it has to look up the version
  // later than its own construction.
  ContentUpdateControllerTest() { Device::facts().version = "1.4.2"; }

  std::string Select(std::initializer_list<const char*> ids,
                     const std::optional<ContentUpdateController::Version>& current = {}) {
    Map<ContentUpdateController::Version> available;
    for (const std::string id : ids) available[id] = {id, 7, id + "-7"};
    const auto selected = controller->SelectLatestContentVersion(current, available);
    // "none" stands for an empty result, so that the expectations can compare plain strings.
    return selected ? selected->id : "none";
  }

  const std::shared_ptr<ContentUpdateController> controller = std::make_shared<ContentUpdateController>();
};

TEST_F(ContentUpdateControllerTest, SelectsTheLatestVersionForThisApplication) {
  EXPECT_EQ(Select({"1.4.2.10", "1.4.2.9", "1.4.20.1", "1.5.0.1"}), "1.4.2.10");
  EXPECT_EQ(Select({"1.4.2.3.0", "1.4.2.3", "1.4.2.2b"}), "1.4.2.3.0");
  // A last part that is no number, or one too large for 64 bits, loses to 7b.
  EXPECT_EQ(Select({"1.4.2.7b", "1.4.2.x", "1.4.2.99999999999999999999999"}), "1.4.2.7b");
  EXPECT_EQ(Select({"1.4.2", "1.5.0.1"}), "none");
  // When nothing available suits the application, the current version stays selected.
  EXPECT_EQ(Select({"1.5.0.1"}, {{"1.4.2.1"}}), "1.4.2.1");
  EXPECT_TRUE(*controller->IsContentVersionValid({"1.4.2.1"}));
  EXPECT_FALSE(*controller->IsContentVersionValid({"1.4.3.1"}));
}

TEST_F(ContentUpdateControllerTest, ABuildCanHaveItsOwnVersions) {
  write("resources/ContentVersionOverrideSettings.json",
        R"({"type": "ContentVersionOverrideSettings", "ContentVersionSuffix": "qa"})");
  EXPECT_EQ(Select({"1.4.2.10", "1.4.2qa.3"}), "1.4.2qa.3");
}

TEST_F(ContentUpdateControllerTest, TheBackendSaysWhereThePlayersPatchesComeFrom) {
  using enum ContentUpdateController::SegmentationRouteType;
  const auto route = [&](const Json& configured) {
    // Declared before the server, whose handler refers to it, so that it is destroyed after the
    // server.
    backend::Backend configuredBackend({.configuration = {{"useDDNASegmentationRoute", configured}}});
    LocalServer configuredServer(
        [&](const ServerRequest& request) { return configuredBackend.answer(request); });
    core->GetConfig()->SetEndPoint(configuredServer.url(""));
    return resultOf(controller->FetchSegmentationRouteAsync(core));
  };
  EXPECT_EQ(route("false"), Vantor);
  // Surrounding white space and upper case do not matter, but a word other than true or false
  // gives Undefined.
  EXPECT_EQ(route(" True\n"), DDNA);
  EXPECT_EQ(route("yes"), Undefined);
  // The end point still holds the address of the last server, which ended with the lambda. A
  // failed request therefore gives Undefined rather than an error.
  EXPECT_EQ(resultOf(controller->FetchSegmentationRouteAsync(core)), Undefined) << "the server is gone";
}

TEST_F(ContentUpdateControllerTest, TheGameReadsItsDefinitions) {
  Device::facts().version = "1.0.0";
  const auto content = Resolver::GetInstance<Aldoran::Vantor::Content::VantorContent>();
  ask<Aldoran::Vantor::API::Auth::GuestLogin>();
  EXPECT_EQ(resultOf(content->Update()), Aldoran::Vantor::Content::UpdateResult::Updated);
  GameDefinitions definitions;
  // The definitions fetch their documents through this callback, so the update has to be finished
  // first.
  definitions.Read([&](std::string_view document) { return content->TryGetText(document); });
  EXPECT_FALSE(definitions.GetGameContent().Characters.empty());
  EXPECT_FALSE(definitions.GetLootTables().empty());
}

TEST_F(ContentUpdateControllerTest, NoDocumentPassesForAnother) {
  for (const Text& type : controller->GetRequiredContentTypes()) {
    // Pairs every required type with every required document: of n × n checks only the n matching
    // ones may pass.
    for (const Text& actual : controller->GetRequiredContentTypes()) {
      const std::string& text = *backend.documents().find(actual);
      if (actual == type)
        EXPECT_NO_THROW(controller->CheckDocument(type, text)) << type.view();
      else
        EXPECT_THROW(controller->CheckDocument(type, text), FormatError)
            << actual.view() << " as " << type.view();
    }
  }
  // An empty result list is still a valid store document.
  EXPECT_NO_THROW(controller->CheckDocument("store", R"({"result": []})"));
}

}  // namespace
}  // namespace Tessarin
