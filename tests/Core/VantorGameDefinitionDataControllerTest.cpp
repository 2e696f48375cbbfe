/*
 * Follows published game content from a test backend into the game's constants. The fixture
 * publishes a document and builds the content service on it; the controller under test listens to
 * that service and passes on what an update has loaded. The tests change the number of ability
 * points with each version, so that the value tells which version is in use.
 */
#include "Core/VantorGameDefinitionDataController.h"

#include "Core/ActionModeGameConstants.h"
#include "GameData/GameContent.h"
#include "framework/Vantor/Content/IContentUpdateController.h"
#include "support/BackendTest.h"

namespace Tessarin {
namespace {

using namespace Aldoran::Vantor::Content;

// Stands in for the game's rules about content: it accepts any version and requires just the one
// document.
struct NeedsGameContent : Service, IContentUpdateController {
  Text GetBaseContentVersion() const override { return {}; }
  std::optional<Version> SelectLatestContentVersion(const std::optional<Version>& current,
                                                    const Map<Version>& available) const override {
    // Takes the last entry of the map; an empty map has none, so the current version stays.
    return available.empty() ? current : available.end()[-1].value;
  }
  std::optional<bool> IsContentVersionValid(const Version&) const override { return true; }
  List<Text> GetRequiredContentTypes() const override { return {"gameContent"}; }
  Task<SegmentationRouteType> FetchSegmentationRouteAsync(
      std::shared_ptr<Aldoran::Vantor::Core::VantorCore>) override {
    co_return SegmentationRouteType::Vantor;
  }
};

struct PublishedContent {
  PublishedContent() { Files::write(source / "gameContent.json", Document(10)); }
  static std::string Document(int abilityPoints) {
    // "a" and "c" share a currency but differ in rarity, and the currency of "b" is blank.
    return R"({"result": {"GameConstants": {"Default": {"aPCapValue": )" + std::to_string(abilityPoints) +
           R"(}}, "Characters": {"a": {"dnaCurrencyId": "DNA_A", "rarity": "Rare"}, "b": {"dnaCurrencyId": " "},
             "c": {"dnaCurrencyId": "DNA_A", "rarity": "Epic"}}}})";
  }
  TemporaryFolder source;
};

// The content is the first base because bases are constructed in order: the folder and its
// document must exist before BackendTest gets the path.
class VantorGameDefinitionDataControllerTest : protected PublishedContent, public BackendTest {
 protected:
  VantorGameDefinitionDataControllerTest() : BackendTest({.documents = source.path}) {
    // Registered before the container creates the content service.
    Resolver::RegisterInstance<IContentUpdateController>(std::make_shared<NeedsGameContent>());
    content = Resolver::CreateContainer("Session")->GetInstance<VantorContent>();
    controller = std::make_shared<VantorGameDefinitionDataController>(content);
  }
  void Publish(const char* version, int abilityPoints) {
    backend.documents().publish(version, {{"gameContent", Document(abilityPoints)}});
  }
  void Update() { (void)resultOf(content->Update({.useContentPatches = false})); }

  std::shared_ptr<VantorContent> content;
  std::shared_ptr<VantorGameDefinitionDataController> controller;
};

TEST_F(VantorGameDefinitionDataControllerTest, FollowsTheContentOnceNothingNewerIsThere) {
  EXPECT_EQ(ActionModeGameConstants::GetMaxAbilityPoints(), 0);
  Update();
  EXPECT_EQ(controller->GetGameContent().GetGameConstants().aPCapValue, 10);
  EXPECT_EQ(ActionModeGameConstants::GetMaxAbilityPoints(), 10);

  // Checking finds the newer version but doesn't load it, so the value stays 10 until the update
  // makes it 20.
  Publish("1.0.0.2-5", 20);
  (void)resultOf(content->CheckForUpdate(false));
  EXPECT_EQ(ActionModeGameConstants::GetMaxAbilityPoints(), 10);
  Update();
  EXPECT_EQ(ActionModeGameConstants::GetMaxAbilityPoints(), 20);

  // After Dispose() the controller no longer follows the content: version 3 is loaded, but it
  // keeps the 20 of version 2.
  controller->Dispose();
  Publish("1.0.0.3-5", 30);
  Update();
  EXPECT_EQ(controller->GetGameContent().GetGameConstants().aPCapValue, 20);
}

TEST_F(VantorGameDefinitionDataControllerTest, DnaHasTheFrameOfItsFirstCharacter) {
  Update();
  // The currency takes "Rare" from "a", and the later "Epic" doesn't replace it. The blank
  // currency adds no entry.
  EXPECT_EQ(controller->GetDnaCurrencyBackgroundSource(),
            (Map<Text>{{"UI_Icon_DNA_A", "UI_DNA_Frame_Rare"}}));
}

}  // namespace
}  // namespace Tessarin
