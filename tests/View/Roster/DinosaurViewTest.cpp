#include "View/Roster/DinosaurView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UnlockablesDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "View/Roster/CompanionSelectionWidget.h"
#include "View/Roster/DinoInfoPanel.h"
#include "View/ScreenTest.h"
#include "View/WorldMap/WorldMapCharacterVisualsContainer.h"
#include "engine/audio/Audio.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "player/Screen.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

Task<Ref<SceneObject>> LoadNoFigure() { co_return nullptr; }
Task<Ref<Material>> LoadNoMaterial() { co_return nullptr; }

// The player has a raptor.
class DinosaurViewTest : public SessionScreenTest {
 protected:
  DinosaurViewTest() {
    Own("Dino_Raptor", 5, 1);
    view.OnLevelUpRequested.add(this, [this](const Character& character, const CostList&) {
      heard.push_back("level " + character.id);
    });
    view.OnBuyCharacterRequested.add(
        this, [this](const Character& character) { heard.push_back("buy " + character.id); });
    view.OnFindPopupRequested.add(this, [this](const Character&, const std::optional<Cost>& goal) {
      heard.push_back("find " + (goal ? std::to_string(goal->amount) : "no more"));
    });
  }
  void Own(const char* id, int level, int rank) const {
    CharacterSplinteredState state{.objectId = std::string("own") + id, .version = ++_version};
    state.data = {.rank = rank, .definitionId = id, .level = level};
    session.userData->GetUnlockablesDataController().UpdateData(state);
  }
  void Show(const char* focus = "", const char* tutorialCreature = "") {
    DinosaurView::Parameters parameters;
    parameters.Characters = _characters.get<CharacterDatabase>();
    parameters.CharacterVisuals = _visuals.get();
    parameters.CharacterIdToFocus = focus;
    parameters.RankUpFTUEDinosaurId = tutorialCreature;
    view.Open(Args(parameters));
    frames(20);
  }
  const SceneObject& Part(std::string_view path) const { return *Ref(view.object().childAt(path)); }
  bool CanPress(std::string_view path) const { return Ref(Part(path).find<Button>())->interactable(); }
  std::string FirstCard() const {
    return view.object().findBelow<CompanionSelectionWidget>()->GetCharacterId();
  }

  DinosaurView& view = load<DinosaurView>();

 private:
  const AssetUse _characters = AssetUse::of("application/databases/Characters.json");
  const std::shared_ptr<WorldMapCharacterVisualsContainer> _visuals =
      std::make_shared<WorldMapCharacterVisualsContainer>(WorldMapCharacterVisualsContainer::Operations{
          .LoadVisualAsync = [](const auto&) { return LoadNoFigure(); },
          .ReleaseVisual = [](const auto&) {},
          .LoadLockedMaterialAsync = [](const auto&) { return LoadNoMaterial(); },
          .ReleaseLockedMaterial = [](const auto&) {}});
  mutable int _version = 0;
};

TEST_F(DinosaurViewTest, ItsOpeningIsHeardOnceAndANoticeIsSilent) {
  Audio::calls.clear();
  Show();
  view.DisplayFloatingText("not_enough_DinoXP");
  frames(60);
  EXPECT_EQ(Audio::calls, Words{"postEvent Screen_Open on DinosaurView"});
}

TEST_F(DinosaurViewTest, WhatFadesBehindTheAbilitiesOpensNothing) {
  Show();
  tap(Part("Safe/Side/ShowInfo"));
  const SceneObject& levelUp = Part("Safe/Owned/Level/Unaffordable").active()
                                   ? Part("Safe/Owned/Level/Unaffordable")
                                   : Part("Safe/Owned/Level/Affordable");
  for (const int passed : {2, 60}) {
    frames(passed);
    tap(levelUp);
    EXPECT_FALSE(Part("Safe/Popup").activeSelf()) << passed;
  }
  tap(Part("Safe/Bio/CloseInfo"));
  frames(60);
  tap(levelUp);
  EXPECT_TRUE(Part("Safe/Popup").activeSelf());
}

TEST_F(DinosaurViewTest, BeginsWithTheWantedCreatureElseWithTheFirstOne) {
  Show("Dino_Dimetrodon");
  EXPECT_EQ(view.GetCurrentCharacterId(), "Dino_Dimetrodon");
  view.Close();
  frames(20);
  Show("Nobody");
  EXPECT_EQ(view.GetCurrentCharacterId(), "Dino_Raptor");
}

// Its card would be out of view otherwise.
TEST_F(DinosaurViewTest, SaysWhomACreatureFits) {
  for (const char* culture : {"en-US", "de-DE"}) {
    speak(culture);
    Show("Dino_Raptor");
    tapAt(*player::Screen::findTouchPoint(
        *Ref(view.object().findBelow<DinoInfoPanel>())->object().findChild("Faction")));
    frames(20);
    EXPECT_TRUE(shows("dinoRoster_Tag_FangForce_desc"));
    savePictureIfAsked(std::string("FittingCreature-") + culture);
    tapBackground();  // Hides the explanation.
    view.Close();
    frames(20);
  }
}

TEST_F(DinosaurViewTest, TheTutorialsCreatureComesFirstIfItIsFarDown) {
  Show("", "Dino_Triceratops");
  EXPECT_EQ(FirstCard(), "Dino_Raptor");
  view.Close();
  frames(20);
  Show("", "Dino_Dimetrodon");
  EXPECT_EQ(FirstCard(), "Dino_Dimetrodon");
}

TEST_F(DinosaurViewTest, TheButtonsTellWhatIsStillPossible) {
  struct Case {
    int level, rank;
    bool canAskForLevel, canAskForRank;
    const char* goal;
  };
  for (const Case& each : {Case{5, 1, true, true, "find 30"}, Case{10, 1, true, true, "find 30"},
                           Case{30, 3, false, false, "find no more"}}) {
    Own("Dino_Raptor", each.level, each.rank);
    Show("Dino_Raptor");
    EXPECT_EQ(CanPress("Safe/Owned/Level/Unaffordable"), each.canAskForLevel) << each.level;
    EXPECT_EQ(CanPress("Safe/Owned/Rank/Unaffordable"), each.canAskForRank) << each.level;
    tap(Part("Safe/About/Find"));
    EXPECT_EQ(takeHeard(), Words{each.goal});
    view.Close();
    frames(20);
  }
}

TEST_F(DinosaurViewTest, AtTheHighestLevelTheAbilitiesPromiseNoMore) {
  for (const int rank : {1, 3}) {
    Own("Dino_Ankylosaur", rank * 10, rank);
    Show("Dino_Ankylosaur");
    tap(Part("Safe/Side/ShowInfo"));
    frames(60);
    std::string texts;
    for (const std::string& text : player::Screen::textsOf(Part("Safe/Bio"))) texts += text + " ";
    EXPECT_NE(texts.find("health"), std::string::npos) << texts;
    EXPECT_EQ(texts.find("(+") == std::string::npos, rank == 3) << texts;
    view.Close();
    frames(20);
  }
}

TEST_F(DinosaurViewTest, ARaisedCreatureHasTheAttackThatThePopupPromised) {
  Own("Dino_Dimetrodon", 5, 1);
  Show("Dino_Dimetrodon");
  press("btn_LevelUp");
  frames(30);
  const SceneObject& promise = *Ref(Part("Safe/Popup/Area/LevelUp/Attack").findChild("Value"));
  std::istringstream numbers(Ref(promise.find<Label>())->visibleText());
  int attack = 0, increase = 0;
  numbers >> attack >> increase;  // "131 +19"
  EXPECT_GT(increase, 0);
  pressBack();
  frames(60);

  Own("Dino_Dimetrodon", 6, 1);
  view.StartCompanionLevelUp(session.GetContent().Characters.at("Dino_Dimetrodon"));
  tap(Part("Safe/Side/ShowInfo"));
  frames(60);
  savePictureIfAsked("RaisedCreaturesAbility");
  const std::vector<std::string> texts = player::Screen::textsOf(Part("Safe/Bio"));
  EXPECT_EQ(std::ranges::count(texts, std::to_string(attack + increase) + " attack"), 1)
      << attack << " +" << increase << ": " << testing::PrintToString(texts);
}

TEST_F(DinosaurViewTest, AnUnlockIsShownOnlyByTheCreatureThatItIsAbout) {
  Show("Dino_Ankylosaur");
  const auto isShownAsOwned = [&] { return Part("Safe/Owned").active(); };
  EXPECT_FALSE(isShownAsOwned());
  EXPECT_FALSE(CanPress("Safe/Stranger/Plate/Unlock"));
  Own("Dino_Triceratops", 1, 1);
  view.UpdateUnlockedCharacters();
  frames(30);
  EXPECT_FALSE(isShownAsOwned());
  Own("Dino_Ankylosaur", 1, 1);
  view.UpdateUnlockedCharacters();
  frames(30);
  EXPECT_TRUE(isShownAsOwned());
  EXPECT_EQ(view.GetCurrentCharacterId(), "Dino_Ankylosaur");
}

// The popup hides the cards, and is still open when the screen closes.
TEST_F(DinosaurViewTest, ShowsTheCardsAgainAfterItWasLeftWithAPopup) {
  Show("Dino_Raptor");
  press("btn_LevelUp");
  frames(30);
  EXPECT_FALSE(Part("Safe/Cards").active());
  view.Close();
  frames(20);
  Show("Dino_Ankylosaur");
  EXPECT_TRUE(Part("Safe/Cards").active());
}

TEST_F(DinosaurViewTest, TheReasonForARefusalStandsBesideThePopup) {
  for (const char* culture : {"en-US", "de-DE"}) {
    speak(culture);
    Show("Dino_Raptor");
    press("btn_LevelUp");
    frames(30);
    view.DisplayFloatingText("dinoRoster_NotEnough_Level_desc");  // The longest one.
    frames(10);
    savePictureIfAsked(std::string("CreatureRefusal-") + culture);
    const auto areaOf = [&](std::string_view path) {
      return Ref(Part(path).find<Rectangle>())->screenRect();
    };
    const Rect notice = areaOf("Safe/Error/Plate");
    EXPECT_GE(notice.min().x, 0);
    EXPECT_LE(notice.max().x, areaOf("Safe/Popup/Area").min().x);
    view.Close();
    frames(20);
  }
}

TEST_F(DinosaurViewTest, ARefusalBringsTheOldLevelBackIntoThePopupToo) {
  session.Receive(
      R"("walletAccounts": [{"currencyId": "SC", "balance": 900}, {"currencyId": "DinoXP", "balance": 900}])");
  Show("Dino_Raptor");
  press("btn_LevelUp");
  press("btn_LevelUp");
  EXPECT_EQ(takeHeard(), Words{"level Dino_Raptor"});
  const Character& raptor = session.GetContent().Characters.at("Dino_Raptor");
  const auto shownLevel = [&] {
    return Ref(Part("Safe/Popup/Area/LevelUp/Steps/Current/Number").find<Label>())->visibleText();
  };
  CharacterSplinteredState predicted = session.userData->GetOwnedCharacters().at("Dino_Raptor");
  ++predicted.data.level;
  ++predicted.version;
  session.userData->GetUnlockablesDataController().PredictData(predicted);
  view.StartCompanionLevelUp(raptor);
  EXPECT_EQ(shownLevel(), "6");
  session.userData->GetUnlockablesDataController().RevertPredictedData(predicted);
  view.CompleteCompanionLevelUp(raptor, false);
  EXPECT_EQ(shownLevel(), "5");
  pressBack();  // The key closes the popup, not the screen.
  EXPECT_TRUE(view.IsOpen());
  EXPECT_TRUE(view.CanRequestBackAction);
}

}  // namespace
}  // namespace Tessarin
