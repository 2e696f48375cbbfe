/*
 * Presents new creatures through the queue of popups and moves on with the buttons a player has.
 * The fixture's data object is shared with the popup, so options such as ShowDinosaurButton have
 * to be set before present, which fills in the creatures, shows the popup and waits for the first
 * presentation to end. Afterwards the tests read which buttons can be pressed, and the use count
 * of modelInUse tells whether the models are still held.
 */
#include "View/Roster/UnlockDinoPopup.h"

#include "Data/Popups/InformationPopupData.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "View/Popups/InformationPopup.h"
#include "View/ScreenTest.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

class UnlockDinoPopupTest : public ScreenTest {
 protected:
  // The last one has no model, because that could not be loaded.
  void present(int count) {
    load<UnlockDinoPopup>();
    data->Priority = 50;
    data->SpritesContainer = sprites;
    data->Masteries = &masteries;
    data->OnDinosaursRequested.add(this, [this](const Text& creature) { heard.push_back("to " + creature); });
    for (int i = 0; i < count; ++i) {
      UnlockDino& creature = data->UnlockableCharacters.emplace_back();
      // Points into the fixture's constant array, whose elements never move.
      creature.Character = &characters.at(i);
      creature.CharacterTemplate = templates.get<CharacterDatabase>()->GetTemplateById(characters.at(i).id);
      // Each entry shares modelInUse: with three creatures its count is 4 here, and it has to be
      // back at 1 when the popup has closed.
      creature.PrefabUse = modelInUse;
      if (i < count - 1) creature.CharacterPrefab = model.get<SceneObject>();
    }
    popups->ShowPopup<UnlockDinoPopup>(data);
    EXPECT_EQ(buttons(), "") << "a presentation has begun";
    waitForTheEnd();
  }
  static void waitForTheEnd() { frames(60); }
  static std::string buttons() {
    std::string shown;
    // The result follows this order, whatever the layout, and has a blank after each key.
    for (const char* key : {"btn_SkipAll", "btn_SeeCreature", "btn_Continue"})
      if (canPress(key)) shown += std::string(key) + ' ';
    return shown;
  }
  bool isOpen() const { return popups->GetCurrentPopup() != nullptr; }

  const std::array<DataModels::Character, 3> characters{
      {{.id = "Dino_Raptor", .rarity = "Common", .master = "M1"},
       {.id = "Dino_Triceratops", .rarity = "Rare", .master = "M2"},
       {.id = "Dino_Parasaur", .rarity = "Epic", .master = "M3"}}};
  // Only M2 has a level, so the creature of M1 shows what happens without an entry.
  const Map<LevelableWithXp> masteries{{"M2", {.level = 3}}};
  const AssetUse templates = AssetUse::of("application/databases/Characters.json");
  const AssetUse model = AssetUse::of("characters/Raptor/Figure.json");
  const std::shared_ptr<const int> modelInUse = std::make_shared<int>();
  const std::shared_ptr<UnlockDinoPopupData> data = std::make_shared<UnlockDinoPopupData>();
};

TEST_F(UnlockDinoPopupTest, PresentsOneCreatureAfterTheOther) {
  present(3);
  EXPECT_EQ(buttons(), "btn_SkipAll btn_Continue ");
  EXPECT_TRUE(showsText("1")) << "a mastery that the player doesn't have yet";
  press("btn_Continue");
  EXPECT_EQ(buttons(), "");
  // Either of these may cut the running presentation short, but neither may close the popup or
  // pass over the creature.
  pressBack();
  tapBackground();
  frames(10);
  EXPECT_EQ(buttons(), "btn_Continue ") << "the player has skipped to its end, and one is left";
  // Shown levels are one above the stored ones: M2 is stored as 3 and appears as 4, while the
  // missing M1 appeared as 1.
  EXPECT_TRUE(showsText("4"));
  savePictureIfAsked("screens/NewCreature");
  press("btn_Continue");
  waitForTheEnd();
  EXPECT_EQ(buttons(), "btn_Continue ") << "also without a model";
  press("btn_Continue");
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(modelInUse.use_count(), 1) << "the models may go";
}

TEST_F(UnlockDinoPopupTest, LeadsToTheCreatureOrSkipsTheRest) {
  data->ShowDinosaurButton = true;
  present(2);
  press("btn_SeeCreature");
  // The popup closes although a second creature is still waiting.
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(takeHeard(), Words{"to Dino_Raptor"});
}

TEST_F(UnlockDinoPopupTest, BeginsAnewAfterAMoreUrgentPopup) {
  load<InformationPopup>();
  present(2);
  press("btn_Continue");
  const auto urgent = std::make_shared<InformationPopupData>();
  // Higher than the 50 that present sets, so this popup interrupts the presentation of the second
  // creature.
  urgent->Priority = 99;
  urgent->Buttons.push_back(
      std::make_shared<PopupButtonData>(PopupButtonFields{.LocalizationKey = "btn_OK"}));
  popups->ShowPopup<InformationPopup>(urgent);
  press("btn_OK");
  waitForTheEnd();
  EXPECT_EQ(buttons(), "btn_Continue ");
  // Creatures leave the list as they are presented, and the interrupted one was still shown again.
  EXPECT_EQ(data->UnlockableCharacters.size(), 0u);
}

}  // namespace
}  // namespace Tessarin
