#include "State/Loading/LoadingState.h"
#include "State/StateRoles.h"
#include "State/Update/AppUpdateState.h"
#include "State/Update/OptionalAppUpdateCheckState.h"
#include "framework/Vantor/Content/VantorContent.h"
#include "player/Screen.h"
#include "support/GameTest.h"

namespace Tessarin {
namespace {

// Stand in for the states that start the optional check.
class Elsewhere : public TessarinStateBase {
  Transition GetTransition() override { return Transition::InnerEntry<OptionalAppUpdateCheckState>(); }
};
class WorldMap final : public Elsewhere, public IWorldMapState {};

class AppUpdateCheckStatesTest : public GameTest {
 protected:
  static constexpr const char* kVersions = "/config/VER_ANDROID";
  static constexpr const char* kRoute = "/config/useDDNASegmentationRoute/raw";
  static constexpr const char* kTrigger = "/segmentation/triggers/contentModifiers";

  // From now on, in the backend's place.
  void Answer(const std::string& path, const std::string& response, int status = 200) {
    answers_[path] = responseOf(response, status);
    answerInstead(answers_);
  }
  // One modifier for each letter. A capital one is not for this player; "x" changes nothing.
  void GiveModifiers(std::string_view ids) {
    using namespace Aldoran::Vantor::API::Models;
    SegmentationContentModifiersResponse response{noItems};
    for (const char id : ids) {
      GetContentModifiersResult modifier{.authorizedToUseContentModifier = id >= 'a',
                                         .contentModifierId = std::string(1, id)};
      if (id != 'x') modifier.patch = {{"/gameContent/GameConstants/Default/aPCapValue", "replace", 5}};
      response.contentModifiers.push_back({.result = modifier});
    }
    Answer(kTrigger, reflect::toJson(response));
  }

  void PlayASecondLaunch() {  // the first one leaves the content without patches
    launch();
    ASSERT_TRUE(playToTheEnd());
    relaunch();
    ASSERT_TRUE(playToTheEnd());
  }
  // Enters the world map, and plays on to the end of the check or of the next session's start.
  bool CheckReboots() {
    enter<WorldMap>();
    const Ref<TessarinStateMachine> before = &machine();
    EXPECT_TRUE(playUntil([] { return isIn<OptionalAppUpdateCheckDoneState>() || isIn<LoadingState>(); }));
    return before != &machine();
  }

 private:
  std::map<std::string, ServerAnswer> answers_;
};

TEST_F(AppUpdateCheckStatesTest, AMandatoryUpdateEndsTheStart) {
  Answer(kVersions, R"({"M": "1.3", "C": "1.4"})");
  launch();
  ASSERT_TRUE(playUntil([] { return shows("appUpdate_Mandatory_title"); }));
  EXPECT_FALSE(playToTheEnd(10));
  EXPECT_EQ(enteredStates.back(), "AppUpdateState");
  EXPECT_FALSE(shows("btn_UpdateLater"));
}

TEST_F(AppUpdateCheckStatesTest, NothingElseHoldsTheStartUp) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  // An update that need not be is offered on the world map.
  const std::vector<std::string> nothing, later{player::Screen::wording("btn_UpdateLater")};
  for (const auto& [response, status, expected] : {std::tuple(R"({"C": "1.4"})", 200, later),
                                                   {R"({"M": "next"})", 200, nothing},
                                                   {"{}", 500, nothing}}) {
    Answer(kVersions, response, status);
    relaunch();
    EXPECT_TRUE(playToTheEnd()) << response;
    EXPECT_EQ(pressed, expected) << response;
  }
}

TEST_F(AppUpdateCheckStatesTest, TheWorldMapOffersAnUpdateOnce) {
  Answer(kVersions, R"({"C": "1.4"})");
  launch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(std::ranges::count(pressed, player::Screen::wording("btn_UpdateLater")), 1);
  enter<WorldMap>();
  ASSERT_TRUE(waitUntil(isIn<OptionalAppUpdateCheckDoneState>));

  Answer(kVersions, R"({"M": "1.4"})");
  enter<WorldMap>();
  EXPECT_TRUE(waitUntil([] { return isIn<AppUpdateState>() && shows("appUpdate_Mandatory_title"); }));
}

TEST_F(AppUpdateCheckStatesTest, OtherModifiersThanThoseInUseTakeAReboot) {
  GiveModifiers("ab");
  PlayASecondLaunch();
  for (const auto& [ids, reboots] :
       {std::pair("baC", false), {"a", true}, {"a", false}, {"ac", true}, {"", true}}) {
    GiveModifiers(ids);
    EXPECT_EQ(CheckReboots(), reboots) << ids;
  }
}

TEST_F(AppUpdateCheckStatesTest, AModifierThatNeverComesIntoUseTakesOneRebootEachRun) {
  GiveModifiers("x");
  for (int run = 0; run < 2; ++run) {
    relaunch();
    ASSERT_TRUE(playToTheEnd());
    // On the way to the world map. The first run begins without an account, which takes a loading of its own.
    EXPECT_EQ(timesEntered("LoadingState"), run == 0 ? 3 : 2);
    EXPECT_FALSE(CheckReboots());
  }
}

TEST_F(AppUpdateCheckStatesTest, ModifiersThatCantBeCheckedCountAsUpToDate) {
  GiveModifiers("a");
  PlayASecondLaunch();
  for (const char* response : {"{}", "no answer"}) {
    Answer(kTrigger, response);
    EXPECT_FALSE(CheckReboots()) << response;
  }
  GiveModifiers("b");
  Answer(kRoute, R"("perhaps")");
  EXPECT_FALSE(CheckReboots());

  Answer(kRoute, R"("true")");
  EXPECT_TRUE(CheckReboots());
  EXPECT_GT(timesAsked("POST /contentModifier/setAuthorizedContentModifier"), 0);
}

}  // namespace
}  // namespace Tessarin
