#include <filesystem>

#include "Data/Popups/PlayerPopupData.h"
#include "Data/Popups/ToastData.h"
#include "View/Popups/InformationPopup.h"
#include "View/ScreenTest.h"
#include "View/StartUp/AppUpdateView.h"
#include "View/StartUp/ConsentView.h"
#include "engine/assets/AssetFolder.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Slider.h"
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

// Every view's template, as full as it can get.
class ViewTemplatesTest : public ScreenTest, public testing::WithParamInterface<Audience> {
 protected:
  ViewTemplatesTest() {
    Device::facts().screenWidth = GetParam().width;
    Device::facts().screenHeight = GetParam().height;
    speak(GetParam().culture);
  }

  // It will do for each of the message popups.
  static std::shared_ptr<BannedErrorPopupData> MakeLongMessage() {
    auto data = std::make_shared<BannedErrorPopupData>();
    data->TitleLocalizationKey = "server_generic_error_title";
    data->DescriptionLocalizationKey = "server_generic_error_desc";
    for (const char* key : {"btn_Cancel", "btn_Retry", "btn_ChangeAccount"})
      data->Buttons.emplace_back(std::make_shared<PopupButtonData>())->LocalizationKey = key;
    data->ShouldDisplayCustomerSupportButton = data->ShouldDisplayEulaButton = true;
    data->ErrorCode = "500";
    data->ErrorDescription = data->Url = std::string(5'000, 'x');  // the backend's words push nothing aside
    data->BanInfo = {.banPeriod = 100'000, .banReason = data->Url};
    return data;
  }

  void Open(View& view) const {
    const std::map<std::string, Args> arguments = {
        {"AppUpdateView", Args(AppUpdateView::Parameters{})},
        {"RateAppPopup", Args(std::make_shared<RateAppPopupData>())},
        {"ToastView", Args(std::make_shared<ToastData>(ToastData{.TitleLocKey = "timeout_title"}))},
    };
    const auto own = arguments.find(view.GetViewType().Name);
    view.Open(own != arguments.end() ? own->second : Args(MakeLongMessage()));
    if (auto* consent = dynamic_cast<ConsentView*>(&view)) {
      consent->SetTitleLocalizedText(texts->GetText("mandatory_gdpr_consent_title"));
      consent->SetDescriptionLocalizedText(texts->GetText("mandatory_gdpr_consent_description"));
      consent->SetContinueButtonLocalizedText(texts->GetText("btn_mandatory_gdpr_consent_continue"));
    }
    finishAnimations();
  }

  static Rect GetScreen() {
    return {0, 0, static_cast<float>(GetParam().width), static_cast<float>(GetParam().height)};
  }
  static std::array<Vec2, 2> GetCornersInside(Rect rect) {
    return {rect.min() + Vec2{1, 1}, rect.max() - Vec2{1, 1}};
  }
  static bool Reaches(Vec2 point, const Control& control) {
    const auto hits = Pointers::hitTest(point);
    return GetScreen().contains(point) && !hits.empty() && hits.front()->findAbove<Control>() == &control;
  }

  static void CheckControls(const SceneObject& top) {
    for (const Control* control : top.findAllBelow<Control>()) {
      const SceneObject& object = control->object();
      SCOPED_TRACE(object.name());
      for (const Vec2 corner : GetCornersInside(object.find<Rectangle>()->screenRect()))
        EXPECT_TRUE(Reaches(corner, *control));
      if (object.name() == "Background" || object.find<Slider>()) continue;

      const auto* label = object.findBelow<Label>();
      ASSERT_TRUE(label && label->shown() && !label->text().empty());
      EXPECT_TRUE(Reaches(middleOf(label->object()), *control));
      const Vec2 room = label->rectangle().size();
      EXPECT_LE(label->preferredHeight(room.x), room.y) << label->visibleText();
    }
  }
};

TEST_P(ViewTemplatesTest, EveryControlCanBeTouchedAndNothingBelowTheView) {
  ASSERT_FALSE(GetNames().empty());
  for (const std::string& name : GetNames()) {
    SCOPED_TRACE(name);
    View& view = load(name);
    EXPECT_EQ(view.GetViewType().Name, name);
    EXPECT_FALSE(view.IsVisible());
    Open(view);
    for (const Vec2 corner : GetCornersInside(GetScreen()))
      EXPECT_EQ(Pointers::hitTest(corner).empty(), name == "ToastView")
          << "only a toast lets the player go on";
    CheckControls(view.object());

    for (SceneObject* panel : view.object().children()) {  // those that a button brings up
      if (panel->activeSelf() || !panel->childAt("Background")) continue;
      panel->setActive(true);
      frames();
      CheckControls(*panel);
      panel->setActive(false);
    }
    view.CloseImmediate();
  }
}

INSTANTIATE_TEST_SUITE_P(, ViewTemplatesTest,
                         testing::Values(Audience{"WidePhone", 2400, 1080, "de-DE"},
                                         Audience{"SmallPhone", 1280, 720, "en-US"},
                                         Audience{"Tablet", 2048, 1536, "de-DE"}),
                         [](const auto& each) { return each.param.name; });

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
