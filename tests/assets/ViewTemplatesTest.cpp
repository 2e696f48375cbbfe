#include "View/ScreenTest.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Pointers.h"
#include "engine/scene/Instantiate.h"
#include "framework/Localization/LocalizationProvider.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"
#include "support/ScreenSamples.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

std::vector<std::string> GetNames() {
  std::vector<std::string> names;
  for (const auto& [name, file] : GetViewTemplates()) names.push_back(name);
  return names;
}

struct Audience {
  const char* name;
  int width, height;
  const char* culture;
};

// Every view's template with each of its samples. scripts/screens writes their pictures.
class ViewTemplatesTest : public SessionScreenTest, public testing::WithParamInterface<Audience> {
 protected:
  ViewTemplatesTest() {
    Device::facts().setScreenSize(GetParam().width, GetParam().height);
    speak(GetParam().culture);
  }

  static void Check(const SceneObject& top, const std::string& name) {
    for (const std::string& fault : layoutFaults(top)) ADD_FAILURE() << name << ", " << fault;
    savePictureIfAsked(GetParam().name + ('/' + name));
  }

  // These are the dialogs that a button of the view brings up.
  static void CheckInnerDialogs(const View& view, const std::string& name) {
    for (SceneObject* dialog : view.object().children()) {
      if (dialog->activeSelf() || !dialog->childAt("Background")) continue;
      dialog->setActive(true);
      frames();
      Check(*dialog, name + '-' + dialog->name());
      dialog->setActive(false);
    }
  }

  static void CheckThatABackgroundStopsAllTouches(const View& view) {
    if (!view.object().childAt("Background")) return;
    for (const Vec2 corner : {Vec2{1, 1}, Canvas::pixelSize() - Vec2{1, 1}})
      EXPECT_FALSE(Pointers::hitTest(corner).empty());
  }
};

TEST_P(ViewTemplatesTest, HaveNoLayoutFaults) {
  ASSERT_FALSE(GetNames().empty());
  for (const std::string& name : GetNames()) {
    SCOPED_TRACE(name);
    View& view = load(name);
    EXPECT_EQ(view.GetViewType().Name, name);
    EXPECT_FALSE(view.IsVisible());
    const std::vector<ScreenSample> samples = GetScreenSamples(name);
    for (const ScreenSample& sample : samples) {
      sample.open(view, *texts);
      frames(20);
      Check(view.object(), sample.name);
      if (&sample == &samples.back()) CheckInnerDialogs(view, name);
      CheckThatABackgroundStopsAllTouches(view);
      if (name == "ToastView")
        EXPECT_TRUE(Pointers::hitTest({1, 1}).empty()) << "a toast lets the player go on";
      view.CloseImmediate();
    }
  }
  for (const std::string& key :
       dynamic_cast<Aldoran::Localization::LocalizationProvider&>(*texts).GetUnusableKeys())
    ADD_FAILURE() << "there is no usable text for " << key;
}

INSTANTIATE_TEST_SUITE_P(, ViewTemplatesTest,
                         testing::Values(Audience{"English16to9", 1280, 720, "en-US"},
                                         Audience{"English20to9", 1600, 720, "en-US"},
                                         Audience{"English4to3", 1024, 768, "en-US"},
                                         Audience{"German16to9", 1280, 720, "de-DE"},
                                         Audience{"German20to9", 1600, 720, "de-DE"},
                                         Audience{"German4to3", 1024, 768, "de-DE"}),
                         [](const auto& each) { return each.param.name; });

using ViewTemplatesKitTest = ScreenTest;

TEST_F(ViewTemplatesKitTest, ItsPiecesHaveNoLayoutFaults) {
  const AssetUse file = AssetUse::of("ui/kit/Sheet.json");
  const SceneObject& sheet = instantiate(*file.get<SceneObject>());
  frames();
  EXPECT_EQ(layoutFaults(sheet), Words{});
  savePictureIfAsked("Kit");
}

using ViewTemplatesInTheGameTest = SessionTest;

TEST_F(ViewTemplatesInTheGameTest, EachHasItsProviderAndItsLayer) {
  for (const std::string& name : GetNames()) {
    const ViewType type{name};
    const View* view = services().persistentUI->GetViewController()->FindView(type);
    if (!view) {
      loadSessionViews({type});
      view = services().sessionUI->GetViewController()->FindView(type);
    }
    ASSERT_TRUE(view) << name;
    EXPECT_EQ(view->GetCanvas().sortingLayerId(), view->GetDefaultLayer()) << name;
  }
}

}  // namespace
}  // namespace Tessarin
