/*
 * Loads the view templates and puts them through what a player can bring about: other screen
 * shapes, another language and a second visit. The parameterised test opens each view with its
 * samples and looks for layout faults, touches that slip past a background, and missing texts. The
 * test of repeated visits compares what a screen offers before and after random touches. The last
 * two look at the sheet of the kit and at the layer on which a view stands in a session. A sample
 * opens a view, which has to be closed again before the next one.
 */
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "View/ScreenTest.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Control.h"
#include "engine/canvas/Pointers.h"
#include "engine/canvas/ScrollView.h"
#include "engine/maths/Random.h"
#include "engine/scene/Instantiate.h"
#include "framework/Localization/LocalizationProvider.h"
#include "framework/QualitySettings/QualitySettingsConfiguration.h"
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

// One run of the parameterised test. The name ends up in the test's name and in front of those of
// its pictures.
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
    // The parentheses join '/' to the string first; added to the name, which is a char pointer, it
    // would only move the pointer. The result is "English4to3/ToastView", for instance.
    savePictureIfAsked(GetParam().name + ('/' + name));
  }

  // These are the dialogs that a button of the view brings up.
  static void CheckInnerDialogs(const View& view, const std::string& name) {
    for (SceneObject* dialog : view.object().children()) {
      // An inner dialog is known by being an inactive child that has a "Background" of its own.
      if (dialog->activeSelf() || !dialog->childAt("Background")) continue;
      dialog->setActive(true);
      frames();
      Check(*dialog, name + '-' + dialog->name());
      // Hidden again, so that the next dialog is checked without this one.
      dialog->setActive(false);
    }
  }

  static void CheckThatABackgroundStopsAllTouches(const View& view) {
    if (!view.object().childAt("Background")) return;
    // Tries one pixel inside two opposite corners, where something has to take the touch.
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
    // Loading alone must not show a view; that is left to the sample.
    EXPECT_FALSE(view.IsVisible());
    const std::vector<ScreenSample> samples = GetScreenSamples(name);
    for (const ScreenSample& sample : samples) {
      sample.open(view, *texts);
      frames(20);
      Check(view.object(), sample.name);
      // Comparing addresses finds the last sample, so the inner dialogs are checked once for a
      // view and not with each sample. It works because the loop takes references into the vector.
      if (&sample == &samples.back()) CheckInnerDialogs(view, name);
      CheckThatABackgroundStopsAllTouches(view);
      if (name == "ToastView")
        EXPECT_TRUE(Pointers::hitTest({1, 1}).empty()) << "a toast lets the player go on";
      view.CloseImmediate();
    }
  }
  // Asked for after all the samples, so that the keys of every view are covered. A cast to a
  // reference throws if the texts are of another type.
  for (const std::string& key :
       dynamic_cast<Aldoran::Localization::LocalizationProvider&>(*texts).GetUnusableKeys())
    ADD_FAILURE() << "there is no usable text for " << key;
}

// Three screen shapes in two languages make six runs. GoogleTest allows only letters, digits and
// underscores in these names, so a shape is written "16to9".
INSTANTIATE_TEST_SUITE_P(, ViewTemplatesTest,
                         testing::Values(Audience{"English16to9", 1280, 720, "en-US"},
                                         Audience{"English20to9", 1600, 720, "en-US"},
                                         Audience{"English4to3", 1024, 768, "en-US"},
                                         Audience{"German16to9", 1280, 720, "de-DE"},
                                         Audience{"German20to9", 1600, 720, "de-DE"},
                                         Audience{"German4to3", 1024, 768, "de-DE"}),
                         [](const auto& each) { return each.param.name; });

// Nothing that the player does on a screen takes anything from him at his next visit.
class ViewTemplatesAgainTest : public SessionScreenTest {
 protected:
  ViewTemplatesAgainTest() {
    TessarinQualitySettingsManager::Instance().Setup(
        _quality.get<Aldoran::QualitySettings::QualitySettingsConfiguration>());
  }

  // What he can press, and where he can scroll.
  using Offers = std::multiset<std::string>;

  // An entry is the widget's path with the kind of offer. Two widgets with the same path count as
  // two, since the set allows repeats.
  static Offers GetOffers(const View& view) {
    Offers offers;
    // It isn't enough that a widget is switched on: the canvas groups that act on it have to let
    // it take touches, too.
    const auto add = [&](const Component& widget, bool isOffered, const char* offer) {
      if (isOffered && CanvasGroup::effectOn(widget.object()).blocksTouches)
        offers.insert(GameObjectExtensions::GetPath(widget.object()) + offer);
    };
    for (const Control* control : view.object().findAllBelow<Control>())
      add(*control, control->interactable(), " can be pressed");
    for (const ScrollView* list : view.object().findAllBelow<ScrollView>()) {
      add(*list, list->horizontal(), " scrolls sideways");
      add(*list, list->vertical(), " scrolls up and down");
    }
    return offers;
  }

  // Returns what the screen offers before he touches it.
  Offers Visit(View& view, const ScreenSample& sample, int touches = 0) {
    sample.open(view, *texts);
    frames(20);
    Offers offers = GetOffers(view);
    // The controls are looked up anew for each touch, since the one before may have changed the
    // view. If there are none, the touch is left out.
    for (; touches > 0; --touches) {
      const std::vector<Control*> controls = view.object().findAllBelow<Control>();
      if (!controls.empty()) tap(controls[_random.intIn(0, static_cast<int>(controls.size()))]->object());
    }
    // Goes back as the player would, then closes the view in any case, so that the next visit can
    // open it.
    pressBack();
    view.CloseImmediate();
    return offers;
  }

 private:
  const AssetUse _quality = AssetUse::of("application/quality/Devices.json");
  // The fixed seed gives the same touches in each run, so a failure can be repeated.
  Random _random{1};
};

TEST_F(ViewTemplatesAgainTest, OfferTheSameAsBefore) {
  for (const std::string& name : GetNames()) {
    if (name == "InboxView") continue;  // It remembers which messages were read.
    View& view = load(name);
    const std::vector<ScreenSample> samples = GetScreenSamples(name);
    for (std::size_t i = 0; i < samples.size(); ++i) {
      Visit(view, samples[i]);  // An event explains itself only once.
      const Offers before = Visit(view, samples[i]);
      // The touches go to the next sample, and from the last to the first: of three, the sample 2
      // is followed by 0. A single sample is touched itself.
      Visit(view, samples[(i + 1) % samples.size()], /*touches=*/12);
      const Offers now = Visit(view, samples[i]);
      Words changes;
      // The algorithm needs sorted ranges, which multisets are. It leaves what only one of the two
      // visits offered.
      std::ranges::set_symmetric_difference(before, now, std::back_inserter(changes));
      for (const std::string& change : changes)
        ADD_FAILURE() << samples[i].name << ": " << change << (now.contains(change) ? " now" : " no more");
    }
  }
}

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
    // The persistent views are searched first; only a view that isn't among them is loaded into
    // the session and looked for there.
    const View* view = services().persistentUI->GetViewController()->FindView(type);
    if (!view) {
      loadSessionViews({type});
      view = services().sessionUI->GetViewController()->FindView(type);
    }
    // Stops at a missing view, because the next line follows the pointer.
    ASSERT_TRUE(view) << name;
    EXPECT_EQ(view->GetCanvas().sortingLayerId(), view->GetDefaultLayer()) << name;
  }
}

}  // namespace
}  // namespace Tessarin
