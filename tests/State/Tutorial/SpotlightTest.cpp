/*
 * Tests the tutorial's spotlight, which lights chosen elements above a dark overlay, and the hand
 * that points at one of them. The fixture opens a popup with two answer buttons and remembers
 * their order. The tests then play JSON scripts or call the two controllers directly, let frames
 * pass, and look at places, parents, layers and what can be pressed. What was lit must be as
 * before when the light goes out, unless it has been destroyed meanwhile. A second fixture counts
 * the reports that a player is stuck.
 */
#include "Data/Popups/PlayerPopupData.h"
#include "State/Tutorial/GuidedScreenTest.h"
#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/rendering/ParticleEffect.h"
#include "engine/scene/Instantiate.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

// A row with the buttons "Negative" and "Positive", and "Close" below them.
class SpotlightTest : public GuidedScreenTest {
 protected:
  SpotlightTest() {
    popup.Open(Args(std::make_shared<RateAppPopupData>()));
    name(popup, "Negative", "No");
    finishAnimations();
  }

  std::vector<std::string> GetRow() const {
    std::vector<std::string> names;
    for (const SceneObject* each : popup.object().findChild("Answers")->children())
      names.push_back(each->name());
    return names;
  }

  View& popup = load("RateAppPopup");
  const SceneObject& yes = *popup.object().findChild("Positive");
  const SceneObject& no = *popup.object().findChild("Negative");
  // Read during construction, before anything is lit. It has to stay below popup, since members
  // are initialised in the order of their declaration.
  const std::vector<std::string> row = GetRow();
};

TEST_F(SpotlightTest, OnlyTheLitButtonCanBeTouched) {
  const Vec2 place = middleOf(yes);
  play(R"([{"ShowSpotlightOverlay": ["RateAppPositiveButton"]},
           {"SetUICallToAction": "RateAppPositiveButton"},
           {"WaitForUIElementClick": "RateAppPositiveButton"},
           {"SetUICallToAction": "RateAppPositiveButton", "_isEnabled": false},
           "CloseSpotlightOverlay", "SetSequenceCompleted"])");
  finishAnimations();
  savePictureIfAsked("Spotlight");
  EXPECT_LT((middleOf(yes) - place).length(), 0.1f);
  EXPECT_TRUE(callToAction->IsAnyCallToActionShowing());
  EXPECT_FALSE(canPress("btn_RateAppNegative"));
  tapBackground();
  EXPECT_FALSE(isOver());

  press("btn_RateAppPositive");
  EXPECT_TRUE(isOver());
  EXPECT_TRUE(canPress("btn_RateAppNegative"));
  // The order of the siblings counts as well as the place: a button put back as the last child
  // would change the row.
  EXPECT_EQ(GetRow(), row);
  EXPECT_LT((middleOf(yes) - place).length(), 0.1f);
  EXPECT_FALSE(callToAction->IsAnyCallToActionShowing());
}

TEST_F(SpotlightTest, ARowKeepsThePlacesOfItsLitButtons) {
  Device::facts().setScreenSize(960, 540);
  frames();
  const Vec2 places[] = {middleOf(no), middleOf(yes)};
  const auto haveKeptTheirPlaces = [&] {
    return (middleOf(no) - places[0]).length() < 0.1f && (middleOf(yes) - places[1]).length() < 0.1f;
  };
  // The three lightings follow one another without a deactivation between them: both buttons, then
  // each alone. Whichever is lit, neither button may shift.
  for (const char* lit :
       {R"(["No", "RateAppPositiveButton"])", R"(["No"])", R"(["RateAppPositiveButton"])"}) {
    play(R"([{"ShowSpotlightOverlay": )" + std::string(lit) + "}]");
    frames(2);
    EXPECT_TRUE(haveKeptTheirPlaces()) << lit;
  }
  spotlight->DeactivateSpotlight();
  frames();
  EXPECT_TRUE(haveKeptTheirPlaces());
  EXPECT_EQ(GetRow(), row);
}

TEST_F(SpotlightTest, ALessonNeedNotWaitForWhoHasLeftItsScreen) {
  const char* lesson =
      R"([{"If": {"Combined": {"IsViewOpen": "RateAppPopup"}, "_logicalOperation": "AND", "_condition2": {"IsElementActive": "No"}},
           "then": [{"WaitForUIElementClick": "No"}]}])";
  play(lesson);
  EXPECT_FALSE(isOver());
  // With the popup closed, IsViewOpen is false, so the "If" skips its "then" and the same script
  // ends instead of waiting for a click nobody can make.
  popup.Close();
  play(lesson);
  EXPECT_TRUE(isOver());
}

TEST_F(SpotlightTest, WhatIsGoneMeanwhileIsNotPutBack) {
  play(R"([{"ShowSpotlightOverlay": ["No", "RateAppPositiveButton"]}])");
  frames(2);
  popup.object().findChild("Answers")->destroy();
  frames();
  spotlight->DeactivateSpotlight();
  frames(2);
  // Positive went with its row while it was lit, and putting out the light must not bring it back.
  // The Later button is outside that row and can be pressed again.
  EXPECT_FALSE(canPress("btn_RateAppPositive"));
  EXPECT_TRUE(canPress("btn_RateAppLater"));
}

// Whoever taps into the dark is stuck when nothing has been lit for five seconds.
class DarkScreenTest : public SpotlightTest, public testing::WithParamInterface<const char*> {
 protected:
  DarkScreenTest() {
    spotlight->Setup();  // Once more, as in a new player's first session.
    spotlight->Teardown();
    spotlight->Setup();
    spotlight->OnPlayerStuck.add(this, [this] { ++timesStuck; });
  }
  int takeTimesStuck() {
    tapBackground();
    return std::exchange(timesStuck, 0);
  }

  int timesStuck = 0;
};

TEST_P(DarkScreenTest, BeginsWhenTheLitElementHasGone) {
  const Ref button = popup.object().findChild("Positive");
  // The keys must match the values of the suite below, as at() throws on an unknown one. The
  // chosen way runs after the button has been lit.
  const std::map<std::string, std::function<void()>> ways{
      {"Hidden", [&] { button->setActive(false); }},
      {"ScreenClosed", [&] { popup.CloseImmediate(); }},
      {"ListDestroyed", [&] { popup.object().findChild("Answers")->destroy(); }},
      {"Replaced", [&] { spotlight->ActivateSpotlight({}); }}};
  play(R"([{"ShowSpotlightOverlay": ["RateAppPositiveButton"]}])");
  frames(200);
  EXPECT_EQ(takeTimesStuck(), 0);
  ways.at(GetParam())();
  frames(50);
  EXPECT_EQ(takeTimesStuck(), 0);
  // Lighting nothing once more must not start the count anew. 50 frames after the loss were too
  // few for a report; here just 40 follow this call, and yet the tap must give one, because the
  // time since the loss counts.
  spotlight->ActivateSpotlight({});
  frames(40);
  EXPECT_EQ(takeTimesStuck(), 1);
}
INSTANTIATE_TEST_SUITE_P(Ways, DarkScreenTest,
                         testing::Values("Hidden", "ScreenClosed", "ListDestroyed", "Replaced"),
                         [](const auto& each) { return std::string(each.param); });

TEST_F(DarkScreenTest, ATapBringsBackWhatANarrowerWindowHasCutOff) {
  popup.CloseImmediate();
  Device::facts().setScreenSize(1600, 600);
  SceneObject& screen = SceneObject::create("Screen").add<Canvas>().object();
  SceneObject& button = instantiate(*AssetUse::of("ui/kit/IconButton.json").get<SceneObject>(), &screen);
  button.transform().setLocalPosition({1300, 440, 0});
  frames();
  auto* rectangle = button.find<Rectangle>();
  spotlight->ActivateSpotlight({rectangle});
  frames(200);
  Device::facts().setScreenSize(800, 600);
  frames();
  const auto isOnTheScreen = [&] {
    const Rect place = rectangle->screenRect();
    return place.min().x >= -0.1f && place.min().y >= -0.1f && place.max().x <= 800.1f &&
           place.max().y <= 600.1f;
  };
  EXPECT_FALSE(isOnTheScreen());
  // The tap inside takeTimesStuck is what moves the button, so this line has to come between the
  // two checks of its place. The button is still lit, hence no report.
  EXPECT_EQ(takeTimesStuck(), 0);
  EXPECT_TRUE(isOnTheScreen());
}

TEST_F(SpotlightTest, AnElementOfTheWorldShowsAtItsPlace) {
  auto& camera = SceneObject::create("Camera").add<Camera>();
  camera.transform().setPosition({0, 0, -10});
  auto& map = SceneObject::create("Map");
  map.addChild("Node").transform().setPosition({2, 1, 0});
  auto& node = map.child(0);
  auto& rectangle = node.add<Rectangle>();
  rectangle.setSize({1, 1});
  // A scale other than 1 shows whether the spotlight restores it or merely resets it. The child
  // added next shows that the layer reaches down the tree: it is 5 while lit and 0 again
  // afterwards.
  node.transform().setLocalScale({2, 2, 2});
  auto& glow = node.addChild("Glow");
  glow.add<ParticleEffect>();

  spotlight->ActivateSpotlight({}, {&rectangle}, &camera);
  const Vec3 shown = camera.worldToScreen({2, 1, 0});
  EXPECT_LT((rectangle.screenRect().center() - Vec2{shown.x, shown.y}).length(), 1);
  EXPECT_EQ(glow.layer(), 5);
  spotlight->DeactivateSpotlight();
  EXPECT_EQ(node.parent(), &map);
  EXPECT_EQ(glow.layer(), 0);
  EXPECT_LT((node.transform().position() - Vec3{2, 1, 0}).length(), 1e-3f);
  EXPECT_EQ(node.transform().localScale(), (Vec3{2, 2, 2}));
}

TEST_F(SpotlightTest, AHandWaitsForItsDelay) {
  const auto hasHand = [&] { return yes.findChild("Hand(Clone)") != nullptr; };
  const char* const show =
      R"([{"SetUICallToAction": "RateAppPositiveButton", "_hasDelayBeforeAnimating": true, "_delayBeforeAnimating": 1}])";
  play(show);
  frames(19);
  EXPECT_FALSE(hasHand());
  frames(3);
  EXPECT_TRUE(hasHand());

  // Playing it again removes the first hand and starts a new delay. That hand came between frames
  // 19 and 22. Here the removal at frame 10 and 20 more frames make 30, so a delay still running
  // would have shown itself.
  play(show);
  frames(10);
  EXPECT_FALSE(hasHand());
  callToAction->RemoveCallToActions();
  frames(20);
  EXPECT_FALSE(hasHand());
}

TEST_F(SpotlightTest, WhoTakesBackHisHandLeavesThoseOfOthers) {
  callToAction->SetCallToAction(*popup.object().findChild("Positive"), "Hand", 0, "first");
  callToAction->SetCallToAction(*popup.object().findChild("Negative"), "Hand", 0, "second");
  callToAction->RemoveCallToActionsOf("first");
  frames();
  EXPECT_FALSE(yes.findChild("Hand(Clone)"));
  EXPECT_TRUE(no.findChild("Hand(Clone)"));
}

TEST_F(SpotlightTest, AHandStaysOnTheScreen) {
  popup.CloseImmediate();
  const AssetUse button = AssetUse::of("ui/kit/IconButton.json");
  SceneObject& screen = SceneObject::create("Screen").add<Canvas>().object();
  for (const Vec3 place : {Vec3{-860, 440, 0}, {0, 0, 0}, {860, -440, 0}}) {
    SceneObject& pointedAt = instantiate(*button.get<SceneObject>(), &screen);
    pointedAt.transform().setLocalPosition(place);
    callToAction->SetCallToAction(pointedAt, "Hand", 0);
    frames(10);
    const Rect finger = pointedAt.findChild("Finger")->find<Rectangle>()->screenRect();
    // The check is of the height: wherever the button is, the finger must lie between 0 and the
    // canvas's height in pixels.
    EXPECT_GE(finger.y, 0);
    EXPECT_LE(finger.y + finger.height, Canvas::pixelSize().y);
  }
  savePictureIfAsked("Hands");
}

}  // namespace
}  // namespace Tessarin
