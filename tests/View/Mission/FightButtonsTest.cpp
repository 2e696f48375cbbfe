/*
 * Plays fingers and points against the shoot, dash and summon buttons of a mission. Listeners
 * write each event as a word into `story`, so one comparison covers which events came, how often
 * and in what order. TakeStory() empties it, which lets each step of a test be judged by itself.
 * The summon button is mostly checked by its picture and by whether it can be pressed.
 */
#include "Core/ActionModeGameConstants.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Missions/MovementStateData.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/Mission/DashButton.h"
#include "View/Mission/ShootButton.h"
#include "View/Mission/SummonButton.h"
#include "engine/audio/Audio.h"
#include "engine/canvas/Picture.h"
#include "support/Touches.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class FightButtonsTest : public WidgetTest {
 protected:
  std::string TakeStory() { return std::exchange(story, {}); }
  std::string story;
};

TEST_F(FightButtonsTest, AShotIsCancelledByAFingerThatSlidesOff) {
  auto& button =
      Show<ShootButton>(R"({"Rectangle": {"size": [200, 200]}, "Picture": {}, "ShootButton": {}})");
  button.OnPressed.add(&button, [&] { story += "press "; });
  button.OnReleased.add(&button, [&] { story += "release "; });
  button.OnCancelled.add(&button, [&] { story += "cancel "; });
  const Vec2 middle = middleOf(button.object());

  tapAt(middle);
  EXPECT_EQ(TakeStory(), "press release ");
  Input::touchDown(0, middle);
  frames();
  EXPECT_EQ(button.colors().pressed, (Color{0, 1, 0}));
  // The button reaches 100 from its middle, so 300 puts the finger well outside. It still counts
  // as pressed, but its colour turns from green to red to show that letting go now will cancel.
  Input::touchMove(0, middle + Vec2{0, 300});
  frames();
  EXPECT_TRUE(button.pressed());
  EXPECT_EQ(button.colors().pressed, (Color{1, 0, 0}));
  Input::touchUp(0);
  frames();
  EXPECT_EQ(TakeStory(), "press cancel ");
  EXPECT_FALSE(button.pressed());
}

// The threshold is a quarter of a second, five frames here.
TEST_F(FightButtonsTest, ATapDashesAndAHeldButtonSprints) {
  GameConstants constants;
  constants.millisecondsThresholdForSprint = 250;
  ActionModeGameConstants::Initialize(constants);
  auto& button = Show<DashButton>("ui/mission/widgets/Dash");
  button.OnDashButtonEventSent.add(&button, [&](DashButton::DashButtonEvent event) {
    story += std::string(reflect::nameOf(event)) + ' ';
  });
  // Presses for the given time, lets go and returns the events of just this press.
  const auto hold = [&](double seconds) {
    Input::touchDown(0, middleOf(button.object()));
    Pass(seconds);
    Input::touchUp(0);
    frames();
    return TakeStory();
  };

  EXPECT_EQ(hold(0.1), "StartDash ");
  // A press longer than the threshold sends no dash at all: the sprint begins while the finger is
  // down and ends when it lifts.
  EXPECT_EQ(hold(0.5), "StartSprint StopSprint ");

  MovementStateData hero;
  hero.SetDashState(DashState::InUse);
  button.UpdateMovementStateData(hero);
  EXPECT_EQ(hold(0.5), "StartDash ") << "a sprint waits for the end of the dash";
  // This time the finger stays down. Half a second is beyond the threshold, but nothing is sent
  // while the dash is in use.
  Input::touchDown(0, middleOf(button.object()));
  Pass(0.5);
  // UpdateMovementStateData() isn't called again, so the button has to learn of the new state
  // through the object it was given before.
  hero.SetDashState(DashState::OnCooldown);
  frames(2);
  EXPECT_EQ(TakeStory(), "StartSprint ");
}

class SummonButtonTest : public FightButtonsTest {
 protected:
  SummonButtonTest() {
    button.Initialize(&sprites, localization.get());
    // The listener is added before SetCompanion(), so the story already holds the companion's id
    // when a test begins.
    button.OnUXIdSubstringUpdated.add(&button, [this](const Text& id) { story += "id " + id + ' '; });
    raptor->CompanionActiveAbilitySpriteId = "";
    button.SetCompanion(5, *raptor);
  }

  // The values are totals, not amounts to add: 5 followed by 1 means that points were spent. The
  // half second afterwards lets the display settle.
  void Gain(std::initializer_list<float> points) {
    for (const float each : points) button.HandleAPChanged(each);
    Pass(0.5);
  }
  // The picture covers the share that is still missing, so the progress is the rest of it.
  float Progress() const { return 1 - Part(button, "Waiting").find<Picture>()->fillAmount(); }
  bool CanPress() const { return button.object().find<Button>()->interactable(); }

  SpritesContainer sprites;
  SummonButton& button = Show<SummonButton>("ui/mission/widgets/Summon");
  const Ref<CompanionTemplate> raptor = Load<CompanionTemplate>("characters/Raptor/Raptor");
};

TEST_F(SummonButtonTest, ItFillsFromTheLastExpenseToTheCost) {
  EXPECT_EQ(TakeStory(), "id " + raptor->Id + ' ');
  // The cost is 5, so 3 points fill 0.6 of the button. When the total falls from 5 to 1, that 1
  // becomes the new starting point and the button looks empty, although a point is there.
  Gain({0, 3});
  EXPECT_FLOAT_EQ(Progress(), 0.6f);
  EXPECT_FALSE(CanPress());
  Gain({5});
  EXPECT_FLOAT_EQ(Progress(), 1);
  EXPECT_TRUE(CanPress());
  Gain({1});
  EXPECT_FLOAT_EQ(Progress(), 0);
  Gain({3});
  EXPECT_FLOAT_EQ(Progress(), 0.5f) << "(3 - 1) / (5 - 1)";
}

TEST_F(SummonButtonTest, ItTellsByASoundThatItIsReadyUnlessTheCompanionFights) {
  const auto countSounds = [] {
    return std::ranges::count_if(
        Audio::calls, [](const std::string& call) { return call.starts_with("postEvent Summon_Ready"); });
  };
  // The sound belongs to the moment the cost of 5 is reached. The step from 5 to 6 must not play
  // it again.
  Gain({4, 5, 6});
  EXPECT_EQ(countSounds(), 1);
  button.SetCompanionActive(true);
  // The points fall below the cost and reach it once more, which would be a reason for a second
  // sound if the companion weren't already fighting.
  Gain({1, 5});
  EXPECT_EQ(countSounds(), 1);
}

TEST_F(SummonButtonTest, TheFightCanForbidIt) {
  Gain({5});
  button.SetInteractable(false);
  EXPECT_FALSE(CanPress());
  // Further points must not lift the ban, even though they cover the cost.
  Gain({6});
  EXPECT_FALSE(CanPress());
  button.SetInteractable(true);
  Gain({6});
  EXPECT_TRUE(CanPress());
}

TEST_F(SummonButtonTest, ItNamesItsCompanionToTheTutorialUntilItIsCleared) {
  EXPECT_EQ(button.TryGetUXIdSubstring(), raptor->Id);
  button.Clear();
  EXPECT_EQ(button.TryGetUXIdSubstring(), std::nullopt);
}

}  // namespace
}  // namespace Tessarin
