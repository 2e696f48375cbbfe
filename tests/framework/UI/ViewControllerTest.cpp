/*
 * Checks how the view controller loads, places, opens and disposes of views. The fixture authors
 * three views and hands them to a view provider, with one of them also listed as persistent. Tests
 * then load by type, run routines to their end and inspect the views, their layers and their state
 * changes. A separate test resolves a controller from a container to check which analytics
 * dispatcher it receives.
 */
#include "framework/UI/ViewController.h"

#include "framework/Analytics/IAnalyticsDispatcher.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/UI/ViewControllerBehaviour.h"
#include "support/FrameworkTest.h"
#include "support/UITest.h"

namespace Tessarin {
namespace {

using Layers = std::vector<std::int32_t>;

class ViewControllerTest : public UITest {
 protected:
  ViewControllerTest() {
    Author("DiaryView", R"("_defaultLayer": 20)");
    Author("FirstScreen", R"("_defaultActive": true)");
    Author("SecondScreen", R"("_defaultLayer": 99)");
    const UISubsystemDependencies root = MakeRoot(R"(
      {"type": "UIViewProvider", "_views": ["@views/FirstScreen", "@views/DiaryView", "@views/SecondScreen"]},
      {"type": "PersistentViewProvider", "_views": ["@views/FirstScreen"]})");
    controller = root.viewController;
    controller->SetViewBehaviour(root.viewControllerBehaviour);
  }

  // NoSuchView is authored nowhere, so each load of this list also shows that an unknown type is
  // passed over without stopping the rest.
  const std::vector<ViewType> all = {{"DiaryView"}, {"NoSuchView"}, {"FirstScreen"}, {"SecondScreen"}};
  std::shared_ptr<ViewController> controller;
};

TEST_F(ViewControllerTest, CreatesAndInitialisesOneViewAfterTheOtherAndEachOnce) {
  const auto loading = Routine::start(controller->LoadViewsAsync(all));
  // Loading is spread out: just one view exists until a frame has run.
  EXPECT_EQ(controller->GetViews().size(), 1);
  frames();
  EXPECT_TRUE(loading->ended());
  // Loading again must neither add views nor initialise them a second time, which the diary below
  // would show.
  Finish(controller->LoadViewsAsync(all));

  auto* diary = controller->FindView<DiaryView>();
  EXPECT_EQ(diary->Story(), "startClosing+ endClosing initialize ");
  // The views come in the order of the request, not in that of the provider, which names
  // FirstScreen first.
  EXPECT_EQ(controller->GetViews(), (std::vector<View*>{diary, controller->FindView<FirstScreen>(),
                                                        controller->FindView<SecondScreen>()}));
  EXPECT_EQ(controller->FindView<FirstScreen>()->GetState(), ViewState::Opened);
  EXPECT_EQ(controller->FindView<TessarinView>(), nullptr);
}

TEST_F(ViewControllerTest, AViewStandsUnderItsLayerOrElseAtTheRoot) {
  Finish(controller->LoadViewsAsync(all));
  const SceneObject& object = controller->FindView<DiaryView>()->object();
  EXPECT_EQ(object.name(), "DiaryView");
  // Layer 20 has an object named High to stand under. No object exists for 99, so that view stays
  // at the root, though its layer is still listed.
  EXPECT_EQ(object.parent()->name(), "High");
  EXPECT_EQ(object.parent()->find<Canvas>()->camera()->eventMask(), 0);
  EXPECT_EQ(controller->FindView<SecondScreen>()->object().parent(), nullptr);
  EXPECT_EQ(controller->GetViewLayers(), (Layers{10, 20, 99}));
}

TEST_F(ViewControllerTest, DisposesAllButThePersistentOnes) {
  // This must come before the general load, so that FirstScreen is held as persistent when
  // everything is disposed.
  Finish(controller->InitializePersistentViewsAsync());
  Finish(controller->LoadViewsAsync(all));
  const Ref<View> diary = controller->FindView<DiaryView>();
  controller->DisposeViews(all);
  // The controller refuses the view at once, although its object lives on until the frame has run.
  EXPECT_EQ(controller->Open(diary.get()), nullptr);
  EXPECT_EQ(controller->GetViewLayers(), Layers{10});
  frames();
  EXPECT_FALSE(diary);
  EXPECT_TRUE(controller->FindView<FirstScreen>());
}

TEST_F(ViewControllerTest, TogglesAndTellsWhoListenedAtTheRegistration) {
  std::vector<ViewState> early, late;
  controller->OnViewStateChanged.add(&log, [&](View&, auto info) { early.push_back(info.NewState); });
  Finish(controller->LoadViewsAsync({{"DiaryView"}}));
  // This listener is added after DiaryView was registered, so it hears nothing of that view.
  controller->OnViewStateChanged.add(&log, [&](View&, auto info) { late.push_back(info.NewState); });
  for (int i = 0; i < 3; ++i) controller->Toggle<DiaryView>();
  // FirstScreen was not loaded here, so toggling it changes no state and adds no entry.
  controller->Toggle<FirstScreen>();
  using enum ViewState;
  // Closed comes from loading, and the three toggles give the rest.
  EXPECT_EQ(early, (std::vector{Closed, Opening, Closing, Opening}));
  EXPECT_TRUE(late.empty());
}

using ViewControllerResolutionTest = FrameworkTest;

TEST_F(ViewControllerResolutionTest, OneOfAContainerHasTheDispatcherOfItsTag) {
  const auto container = Resolver::CreateContainer("Session");
  const auto dispatcher = container->GetInstance<Aldoran::Analytics::IAnalyticsDispatcher>("SessionUI");
  const auto controller = container->GetInstance<ViewController>("SessionUI");
  // Both are asked for with the same tag, and the controller must hold the very dispatcher the
  // container gives out for it.
  EXPECT_EQ(controller->GetAnalyticsDispatcher(), dispatcher.get());
  EXPECT_FALSE(controller->IsAnalyticsEnabled());
}

}  // namespace
}  // namespace Tessarin
