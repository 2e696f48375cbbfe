#include "View/Toasts/ToastPlace.h"

#include "View/Toasts/ToastController.h"
#include "View/Toasts/ToastView.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Pointers.h"
#include "engine/device/Device.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

struct Screen {
  const char* name;
  int width, height;
  const char* language;
};

class ToastPlaceTest : public SessionTest, public testing::WithParamInterface<Screen> {
 protected:
  ToastPlaceTest() {
    Device::facts().setScreenSize(GetParam().width, GetParam().height);
    Device::facts().language = GetParam().language;
  }

  void ExpectToastBesideTheButtons(const std::string& place) {
    services().toastController->AddToastToQueue(std::make_shared<ToastData>(ToastData{
        .TitleLocKey = "Achievement_Creatures_title",
        .DescriptionLocKey = "Achievement_Creatures_desc",
        .Progress = {{1, 2}},
    }));
    wait(0.5);
    const auto* toast = services().sessionUI->FindView<ToastView>();
    ASSERT_TRUE(toast && toast->IsVisible());
    savePictureIfAsked("toasts/" + std::string(GetParam().name) + "-" + place);
    const Rect banner = Rectangle::of(*toast->object().findChild("Banner")).screenRect();
    for (const float x : {0.02f, 0.2f, 0.4f, 0.6f, 0.8f, 0.98f})
      for (const float y : {0.1f, 0.5f, 0.9f})
        for (const SceneObject* touched : Pointers::hitTest(banner.pointAt({x, y})))
          EXPECT_FALSE(touched->find<Button>() && !touched->findAbove<ToastView>())
              << place << ": it lies over " << touched->name();
    ASSERT_TRUE(waitUntil([&] { return !toast->IsVisible(); }));
  }
};

TEST_P(ToastPlaceTest, CoversNoButton) {
  wait(2);
  ExpectToastBesideTheButtons("Map");
  for (const char* menu : {"hub_heroes", "hub_creatures", "hub_challenges", "hub_shop", "hub_events"}) {
    ASSERT_TRUE(press(menu));
    wait(2);
    ExpectToastBesideTheButtons(menu);
    pressBackKey();
    wait(2);
  }
}

INSTANTIATE_TEST_SUITE_P(, ToastPlaceTest,
                         testing::Values(Screen{"EnglishLong", 1600, 720, "en-US"},
                                         Screen{"GermanTablet", 1024, 768, "de-DE"}),
                         [](const auto& each) { return each.param.name; });

}  // namespace
}  // namespace Tessarin
