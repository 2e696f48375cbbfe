/*
 * Checks the widgets a player sees during a fight: health bars, floating numbers and rewards,
 * target rings, the stick, the ammunition display and the speech bubble. The tests act on the
 * characters, for example by damage, visibility or shots, and then read the named parts of the
 * widgets that answer. Numbers and rewards are looked up below the room container, so the room
 * must be there while they are read. Several widgets change at once and others over time, and the
 * tests keep these apart by reading before and after they simulate.
 */
#include "Core/ActionModeGameConstants.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Rewards/RewardController.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Missions/Room/CharacterUIMap.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/VFXPlayer.h"
#include "Game/Presentation/Widgets/ActionModeJoystickWidget.h"
#include "Game/Presentation/Widgets/AmmoWidget.h"
#include "Game/Presentation/Widgets/FloatingCombatText.h"
#include "Game/Presentation/Widgets/FloatingRewardText.h"
#include "Game/Presentation/Widgets/FloatingRewardTextPooler.h"
#include "Game/Presentation/Widgets/HealthBar.h"
#include "Game/Presentation/Widgets/SpeechBubble.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "engine/canvas/Rectangle.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "support/FightTest.h"

namespace Tessarin {
namespace {

class FightWidgetsTest : public FightTest {
 protected:
  FightWidgetsTest() { ShowWidgets(); }

  static HealthBar& BarOf(const CharacterBase& character) {
    return *Ref(character.GetTargetWidgets().OwnUnderfootWidget->object().findBelow<HealthBar>(Search::All));
  }
  // The widget's child is found by name, so renaming a part in a prefab breaks the tests that ask
  // for it.
  template <class T>
  static T& PartOf(const Component& widget, std::string_view name) {
    return *Ref(Ref(widget.object().findChild(name))->find<T>());
  }
  static float FillOf(const Component& widget, std::string_view name) {
    return PartOf<Picture>(widget, name).fillAmount();
  }

  // What the room's widgets of this kind show, with a blank behind each.
  template <class Widget>
  std::string TextsOf() {
    // Blank labels are left out, so an empty result means either no widget or one that shows no
    // text.
    std::string texts;
    for (const Widget* each : GetRoomContainer().object().findAllBelow<Widget>())
      if (const Label& label = PartOf<Label>(*each, "Text"); !label.text().empty())
        texts += label.text() + " ";
    return texts;
  }
  // The result goes straight to the character's notification instead of through Apply(), so a test
  // can report amounts that no real hit would deal.
  static void Report(CharacterBase& character, EffectResult result) {
    character.NotifyHealthChanged(false, result);
  }
};

// Of 100 health 30 are lost. The fill drops to 0.7 at once, while the lost part still stands above
// 0.9 and has caught up after half a second.
TEST_F(FightWidgetsTest, ABarShowsANewValueAtOnceAndWhatWasLostForAMoment) {
  Hero& hero = AddHero({});
  const HealthBar& bar = BarOf(hero);
  EXPECT_TRUE(PartOf<Picture>(bar, "Fill").shown());
  Apply(Damage(30), hero);
  EXPECT_NEAR(FillOf(bar, "Fill"), 0.7f, 1e-4);
  EXPECT_GT(FillOf(bar, "Lost"), 0.9f);
  EXPECT_EQ(PartOf<Label>(bar, "Number").text(), "70");
  Simulate(0.5f);
  EXPECT_NEAR(FillOf(bar, "Lost"), 0.7f, 1e-4);

  // A critical result colours the lost part, and the next ordinary hit must take that colour away
  // again.
  Report(hero, {.Type = EffectResultType::Critical});
  EXPECT_NE(PartOf<Picture>(bar, "Lost").color(), Color::white);
  Apply(Damage(1), hero);
  EXPECT_EQ(PartOf<Picture>(bar, "Lost").color(), Color::white);
}

// Out of view either bar is hidden. When health bars are turned off or the character is inactive,
// only the mob's bar goes and the boss keeps his.
TEST_F(FightWidgetsTest, ABarShowsWhileItsCharacterFightsInViewAndABossesAlsoWhenHeRests) {
  const BossFight fight;
  for (CharacterBase* character :
       std::array<CharacterBase*, 2>{&AddMob({0, 0, 2}), &AddBoss({3, 0, 2}, fight)}) {
    const SceneObject& bar = BarOf(*character).object();
    EXPECT_TRUE(bar.activeSelf());
    character->SetVisibilityInCamera(false);
    EXPECT_FALSE(bar.activeSelf());
    character->SetVisibilityInCamera(true);
    const bool isBoss = dynamic_cast<BossCharacter*>(character);
    character->SetModelVisibility({.AreHealthBarsActive = false});
    EXPECT_EQ(bar.activeSelf(), isBoss);
    // The defaults are restored first, so that the next check depends on the activity alone.
    character->SetModelVisibility({});
    character->SetIsActive(false);
    EXPECT_EQ(bar.activeSelf(), isBoss);
  }
}

// Activating a character again must not add a listener. Others listen too, so the count is
// compared with its starting value, and binding the bar to the second mob must take away exactly
// one.
TEST_F(FightWidgetsTest, ABarThatIsBoundAnewLetsGoOfItsFirstCharacter) {
  AICharacter &first = AddMob({-2, 0, 2}), &second = AddMob({2, 0, 2});
  const std::size_t listeners = first.OnHealthChanged.size();
  first.SetIsActive(true);
  EXPECT_EQ(first.OnHealthChanged.size(), listeners);

  HealthBar& bar = BarOf(first);
  bar.Initialize(second, nullptr);
  second.SetIsActive(true);
  EXPECT_EQ(first.OnHealthChanged.size(), listeners - 1);
  // The first mob's death no longer reaches the bar, which stays visible and shows the full health
  // of the second.
  first.Kill();
  EXPECT_TRUE(bar.object().activeSelf());
  EXPECT_EQ(FillOf(bar, "Fill"), 1);
}

// Results reported before time passes are added up: 12.5 + 13.5 = 26, and excess damage counts,
// 100 + 1400 = 1,500. Healing is taken off, overhealing included: 10 - 4 - 6 = 0, which is shown
// in green. The last sum, 3.4e10, is beyond a 32-bit integer and leaves the label blank.
TEST_F(FightWidgetsTest, ChangesOfHealthThatComeTogetherShowAsOneNumber) {
  AICharacter& mob = AddMob({0, 0, 2});
  struct Case {
    std::vector<EffectResult> results;
    const char* shown;
    bool isGreen = false;
  };
  const auto damage = [](float amount, float excess = 0) {
    return EffectResult{.ExcessDamageDealt = excess, .DamageDealt = amount};
  };
  const EffectResult healing{.OverhealingDone = 6, .HealingDone = 4};
  for (const Case& each : std::initializer_list<Case>{{{damage(12.5f), damage(13.5f)}, "26 "},
                                                      {{damage(100, 1400)}, "1,500 "},
                                                      {{damage(10), healing}, "0 ", true},
                                                      {{damage(2e9f), damage(2e9f), damage(3e10f)}, ""}}) {
    for (const EffectResult& result : each.results) Report(mob, result);
    Simulate(0.1f);
    EXPECT_EQ(TextsOf<FloatingCombatText>(), each.shown);
    const Color color =
        GetRoomContainer().object().findBelow<FloatingCombatText>()->object().findBelow<Label>()->color();
    EXPECT_EQ(color.r < color.g, each.isGreen) << each.shown;
    // The number has to be gone before the next case, or the next results could be added to it.
    Simulate(0.9f);
    EXPECT_FALSE(GetRoomContainer().object().findBelow<FloatingCombatText>());
  }
}

// The critical result carries no amount, so it enlarges the 5 without changing it. The hit of 7
// comes 0.4 seconds after the first, when the 5 takes no more.
TEST_F(FightWidgetsTest, ALaterCriticalEnlargesTheSumAndAStillLaterHitGetsItsOwnNumber) {
  AICharacter& mob = AddMob({0, 0, 2});
  mob.ResetHealth();
  Apply(Damage(5), mob);
  Simulate(0.1f);
  const Label& label =
      *GetRoomContainer().object().findBelow<FloatingCombatText>()->object().findBelow<Label>();
  const float size = label.fontSize();
  Report(mob, {.Type = EffectResultType::Critical});
  Simulate(0.3f);
  EXPECT_GT(label.fontSize(), size);
  Apply(Damage(7), mob);
  Simulate(0.1f);
  EXPECT_EQ(TextsOf<FloatingCombatText>(), "5 7 ");
  // The 7 is still open to further results and disappears, while the 5 runs to its end.
  mob.SetModelVisibility({.AreFloatingCombatTextsActive = false});
  EXPECT_EQ(TextsOf<FloatingCombatText>(), "5 ") << "only a number that still sums is hidden";
}

// No frame passes between the destruction and the hit. The damage must still be applied, 100 - 5 =
// 95, although there is no place left for a number.
TEST_F(FightWidgetsTest, WhoIsHurtWhileTheRoomIsRemovedNeedsNoNumber) {
  AICharacter& mob = AddMob({0, 0, 2});
  GetRoomContainer().object().destroy();
  EXPECT_TRUE(Apply(Damage(5), mob));
  EXPECT_EQ(mob.GetHealth(), 95);
}

// Both rewards arrive together, but the second waits for its turn. At a rate of 25 the readings
// come after 12 frames, or 0.48 seconds, and after 25 frames, or one second; the other rates read
// at nearly the same times.
TEST_F(FightWidgetsTest, RewardsTakeTurnsAtEveryFrameRate) {
  Hero& hero = AddHero({});
  const auto sprites = std::make_shared<SpritesContainer>();
  const auto rewards = std::make_shared<RewardController>(nullptr, nullptr);
  GetRoomContainer().GetFloatingPickupTextPooler()->Initialize(
      &hero, *rewards, GetRoomContainer().GetGameUITransform(), localization.get(), sprites.get());
  for (const int rate : {25, 30, 60}) {
    for (const int amount : {1200, 7}) rewards->OnRewardPickedUp({{.id = "SC", .amount = amount}});
    frames(rate / 2, 1.0 / rate);
    EXPECT_EQ(TextsOf<FloatingRewardText>(), "+1,200 ") << rate;
    frames(rate / 2 + 1, 1.0 / rate);
    EXPECT_EQ(TextsOf<FloatingRewardText>(), "+7 ") << rate;
    // Another second lets the last text go, so that each rate starts with an empty screen.
    frames(10, 0.1);
  }
}

// The lower ring follows the mob's feet and the upper mark its overhead anchor.
TEST_F(FightWidgetsTest, TheHeroMarksHisTargetUntilItFalls) {
  Hero& hero = AddHero({});
  AICharacter& mob = AddMob({0, 0, 4});
  const CharacterTargetWidgets& widgets = hero.GetTargetWidgets();
  hero.GetTargetingBehaviour()->SetTarget(mob.GetOwnTarget().get());
  frames(2, 0.01);
  EXPECT_LT(
      distanceBetween(widgets.TargetUnderfootWidget->transform().position(), mob.transform().position()),
      0.01);
  EXPECT_LT(distanceBetween(widgets.TargetOverheadWidget->transform().position(),
                            mob.GetOverheadAnchor()->position()),
            0.01);
  // No frame follows the kill: the hero's mark and the mob's own ring must vanish within the call.
  mob.Kill();
  EXPECT_FALSE(widgets.TargetUnderfootWidget->object().active());
  EXPECT_FALSE(mob.GetTargetWidgets().OwnUnderfootWidget->object().active());
}

// The mob has no Navy tag, and the first Smuggler entry names no icon, so the search must go on to
// Skull. The class entry names a sprite that the atlas lacks, which hides that image instead of
// showing it blank.
TEST_F(FightWidgetsTest, AnEnemysRingShowsTheIconOfItsFirstTagThatHasOne) {
  AICharacter& mob = AddMob({0, 0, 4});
  mob.GetCharacterData()->Tags.Add("Smuggler");
  write("test/Icons.json", R"({"type": "Atlas", "tag": "UI", "sprites": {"Skull": {}, "Flag": {}}})");
  write("test/Map.json",
        R"({"CharacterUIMap": {"_mobWidgetPrefabs": {"OwnUnderfootWidget": "@ui/mission/widgets/MobRing"},
    "_factionSprites": [["Navy", "Flag"], ["Smuggler"], ["Smuggler", "Skull"]], "_classSprites": [["Smuggler", "Missing"]]}})");
  const AssetUse icons = AssetUse::of("test/Icons.json"), map = AssetUse::of("test/Map.json");
  const auto sprites = std::make_shared<SpritesContainer>();
  sprites->AddAtlas(*icons.get<Atlas>());
  const CharacterTargetWidgets widgets = map.get<CharacterUIMap>()->InstantiateTargetWidgets(
      &mob, sprites.get(), *GetRoomContainer().GetFloorUITransform());
  const auto& ring = dynamic_cast<const MobUnderfootWidget&>(*widgets.OwnUnderfootWidget);
  EXPECT_EQ(ring.GetFactionImage().sprite(), sprites->GetSprite("Skull"));
  // The map names no prefab for the overhead widget, so its field stays null.
  EXPECT_FALSE(ring.GetClassImage().object().activeSelf() || widgets.TargetOverheadWidget);
}

TEST_F(FightWidgetsTest, AStickStandsUnderTheFingerAndItsKnobStopsAtTheRim) {
  // The size of the screen is fixed because the expected positions are in pixels.
  Device::facts().screenWidth = 960;
  Device::facts().screenHeight = 540;
  frames();
  ActionModeJoystickWidget& stick = *Ref(GetRoomContainer().object().findBelow<ActionModeJoystickWidget>());
  Input::touchDown(0, {160, 200});
  frames();
  EXPECT_TRUE(stick._activeVisuals->active() && !stick._inactiveVisuals->active());
  EXPECT_EQ(stick._activeVisuals->transform().position(), (Vec3{160, 200, 0}));
  // The finger has not moved yet, so there is no direction to point out.
  EXPECT_FALSE(stick._indicator->object().active());

  // The finger moves 200 upwards, but the knob stops 100 from the start, at y = 300. The indicator
  // turns its right axis that way.
  stick.HandleMoveUpdated({.StartPosition = {160, 200}, .MovePosition = {160, 400}});
  EXPECT_EQ(stick._handle->position(), (Vec3{160, 300, 0}));
  EXPECT_LT(angleBetween(stick._indicator->right(), Vec3::up), 0.1);
  Input::touchUp(0);
  frames(2);
  EXPECT_FALSE(stick._activeVisuals->active());
  Input::keyDown(Key::A);
  frames(2);
  // With a key there is no finger to stand under, so the knob moves the full 100 to the left of
  // the resting place.
  const Vec3 left = stick._inactiveVisuals->transform().position() - Vec3{100, 0, 0};
  EXPECT_EQ(stick._handle->position(), left);

  stick.setEnabled(false);
  // The knob is put back by hand, so the last check passes only if enabling reads the held key
  // anew.
  stick._handle->setLocalPosition({});
  stick.setEnabled(true);
  EXPECT_TRUE(stick._activeVisuals->active()) << "the key is held since before the stick was shown";
  EXPECT_EQ(stick._handle->position(), left);
}

// The gun holds three bursts of three shots, so the first shot leaves the gauge at two thirds. A
// clip this small shows no number.
TEST_F(FightWidgetsTest, AmmunitionCountsDownShotByShotAndTheGaugeRunsAlsoAfterItWasHidden) {
  Hero& hero = AddHero({});
  const AmmoWidget& ammo = *GetRoomContainer().object().findBelow<AmmoWidget>();
  EXPECT_EQ(PartOf<Picture>(ammo, "Bursts").tiles(), 3);
  EXPECT_FALSE(PartOf<Label>(ammo, "Count").shown());
  hero.GetShootingBehaviour()->PressShooting();
  EXPECT_TRUE(SimulateUntil([&] { return nearlyEqual(FillOf(ammo, "Shots"), 2.0f / 3); }));
  ASSERT_TRUE(SimulateUntil([&] { return FillOf(ammo, "Reload") > 0.1f; }));
  hero.GetShootingBehaviour()->CancelShooting();

  // The widget is hidden during the reload while time goes on. The hit brings it back, and the
  // gauge must run on from there, 0.2 in 0.1 seconds, until the shots are full again.
  ammo.object().setActive(false);
  Simulate(0.1f);
  Apply(Damage(1), hero);
  const float shownAgain = FillOf(ammo, "Reload");
  Simulate(0.1f);
  EXPECT_NEAR(FillOf(ammo, "Reload"), shownAgain + 0.2f, 0.01);
  EXPECT_TRUE(SimulateUntil([&] { return FillOf(ammo, "Shots") == 1; }));
  hero.Kill();
  EXPECT_FALSE(ammo.object().active());
}

TEST_F(FightWidgetsTest, ALargeClipShowsItsNumberAndMisfiresMakeOneFlash) {
  // The larger clip has to be in place before the hero is added with his weapon.
  content.Projectiles["Gun"].projectiles["Gun"].ammoCount = 10;
  ActionModeGameConstants::Initialize(
      reflect::fromJson<GameConstants>(R"({"missFireDurationInSeconds": 0.12})"));
  const ShootingBehaviour& weapon = *AddHero({}).GetShootingBehaviour();
  const AmmoWidget& ammo = *GetRoomContainer().object().findBelow<AmmoWidget>();
  weapon.GetProjectileData()->SetBurstIndex(1);
  weapon.GetProjectileData()->SetAmmoIndex(4);
  // Four of the ten shots of the second burst are gone: 6 are left, and with the 10 of the third
  // burst that makes 16. The row of bursts counts only the untouched one.
  EXPECT_EQ(PartOf<Label>(ammo, "Count").text(), "16");
  EXPECT_EQ(PartOf<Picture>(ammo, "Bursts").tiles(), 1);

  // The misfires follow each other every 0.1 seconds, less than the 0.12 of a flash. Each must
  // renew the time, or the flash would be gone at the second check. After the last one 0.1 + 0.05
  // seconds pass, and it is over.
  for (int misfire = 0; misfire < 3; ++misfire) {
    weapon.OnMissFire();
    frames(2, 0.05);
    EXPECT_TRUE(PartOf<Picture>(ammo, "MissFire").shown());
  }
  frames(1, 0.05);
  EXPECT_FALSE(PartOf<Picture>(ammo, "MissFire").shown());
}

// A touch that starts on the interface moves no stick for as long as it lasts.
TEST_F(FightWidgetsTest, NoWidgetOfTheFightCatchesATouch) {
  Hero& hero = AddHero({});
  // The bubble and the mob bring their own widgets into the scene, so these are checked as well.
  hero.ActivateSpeechBubble("btn_OK", -1);
  AddMob({0, 0, 3});
  // Hidden graphics are searched too, since one that appears later in the fight could catch a
  // touch just as well.
  for (const SceneObject* root : Scenes::active().roots())
    for (const Graphic* graphic : root->findAllBelow<Graphic>(Search::All))
      EXPECT_FALSE(graphic->catchesTouches()) << root->name() << ": " << graphic->object().name();
}

TEST_F(FightWidgetsTest, AnEffectOnAPartOfACharacterEndsItsLineAndOneWithoutAPlayerIsLogged) {
  Hero& hero = AddHero({});
  hero.ActivateSpeechBubble("btn_OK", -1);
  const Ref bubble = hero.object().findBelow<SpeechBubble>();
  EXPECT_TRUE(PartOf<Label>(*bubble, "Text").shown());
  // The effect is aimed at the overhead anchor, not at the hero himself, so the character has to
  // be found from his part. The bubble must close within the call.
  FxHelper::TriggerFX({.BarkMode = FXBarkMode::StopBark}, hero.GetOverheadAnchor(), {});
  EXPECT_FALSE(bubble->object().active());

  hero.GetVFXPlayer()->destroy();
  // The player has to be really gone before the effect is triggered. The missing component is then
  // reported in the log, and the call returns normally.
  frames();
  log.expect("no VFXPlayer");
  FxHelper::TriggerFX({}, hero);
}

}  // namespace
}  // namespace Tessarin
