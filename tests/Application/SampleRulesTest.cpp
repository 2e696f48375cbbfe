#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/AbilityDescriptions.h"
#include "GameData/GameContent.h"
#include "State/Session/FindDefinitionController.h"
#include "State/Store/StoreController.h"
#include "framework/Localization/LocalizationProvider.h"
#include "support/GameTest.h"

namespace Tessarin {
namespace {

// What the rules make of the game's own content and texts, which the tests of each rule replace with small ones.
class SampleRulesTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    launch();
    ASSERT_TRUE(playToTheEnd());
  }

  static const GameDefinitions& definitions() { return *services().gameDefinitionDataController; }
  static const GameContent& content() { return definitions().GetGameContent(); }
  static const auto& texts() {
    return dynamic_cast<Aldoran::Localization::LocalizationProvider&>(*services().localizationProvider);
  }

  static void expectToBeFilled(const List<AbilityDisplay>& displays, const Character* character,
                               std::string_view masteryId) {
    const AbilityDisplayContext context{texts(), *services().userDataController, content(), character,
                                        masteryId};
    for (const AbilityDisplay& display : displays) {
      SCOPED_TRACE(display.id.view());
      for (const DisplaySource& source : display.displaySources)
        EXPECT_NE(RosterUtils::GetSingleDisplayLocalization(source, display, context), "");
      const std::string text = RosterUtils::GetAbilityDisplayLocalization(display, context);
      EXPECT_EQ(text.find('{'), std::string::npos) << text;
    }
  }

  static void expectNoTextToBeMissing() {
    EXPECT_EQ(texts().GetUnusableKeys(), (std::set<std::string, std::less<>>()));
  }
};

TEST_F(SampleRulesTest, EveryAbilityIsDescribedWithItsValues) {
  for (const auto& [id, character] : content().Characters) {
    for (const MetaAbility& ability : character.metaAbilities)
      expectToBeFilled(ability.abilityDisplays, &character, character.master);
    if (const EquipmentList* list = FindNamed(content().Equipments, character.equipmentArrayId))
      for (const Equipment& piece : list->equipments)
        expectToBeFilled(piece.abilityDisplays, &character, character.master);
  }
  for (const auto& [id, mastery] : content().Masteries)
    for (const MetaAbility& ability : mastery.metaAbilities)
      expectToBeFilled(ability.abilityDisplays, nullptr, id);
  expectNoTextToBeMissing();
}

TEST_F(SampleRulesTest, EveryPlaceToFindACurrencyHasItsTexts) {
  const Task<bool> openingTheStore = services().storeController->InitializeAsync();
  ASSERT_TRUE(playUntil([&] { return openingTheStore.done(); }, 60));
  std::vector<std::shared_ptr<IStoreOffer>> offers;
  for (const auto& [id, offer] : services().storeController->GetStoreOffers()) offers.push_back(offer);
  FindDefinitionController& places = *services().findDefinitionController;
  places.CreateFindDefinitions();
  places.AddStoreOfferFindDefinitions(offers);

  for (const auto& [id, findData] : content().FindData)
    for (const auto& currencyId : findData.currencyIds) {
      const auto* found = places.TryGetFindDefinitions(currencyId);
      ASSERT_TRUE(found) << "nothing is marked with " << id.view();
      for (const auto& place : *found) {
        EXPECT_NE(place->GetLocalizedTitle(), "");
        EXPECT_EQ(place->GetLocalizedSubtitle().Text.find('{'), std::string::npos);
      }
    }
  expectNoTextToBeMissing();
}

}  // namespace
}  // namespace Tessarin
