/*
 * Tests how the UI subsystems show, hide, load and unload views. The first fixture mostly works
 * with views that are added directly and looks at counting, nested deactivation and groups.
 * SessionViewsTest loads its views by key through a provider and an asset loader, so that it can
 * also see what stays in memory. Both work on sessionUI, which some tests replace with a subsystem
 * that has its own root and list of views.
 */
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Utilities/Logging/Loggers.h"
#include "View/AddressableViewProvider.h"
#include "View/IWorldMapHeaderConfigurer.h"
#include "View/PersistentViewProvider.h"
#include "View/Popups/BlurredScreenshotter.h"
#include "View/WorldMap/WorldMapHeaderView.h"
#include "engine/assets/AssetMemory.h"
#include "engine/canvas/Pointers.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/UI/ViewControllerBehaviour.h"
#include "support/UITest.h"

namespace Tessarin {
namespace {

class UISubsystemTest : public UITest {
 protected:
  // Puts a new subsystem in place of the fixture's one, so tests call it before they add or
  // register a view. The argument is the inside of a JSON list; an entry may leave out its group.
  void ListInGroups(const std::string& views) {
    sessionUI = std::make_shared<TessarinSessionUISubsystem>(
        MakeRoot(R"({"type": "AddressableViewProvider", "_serializedViewReferences": [)" + views + "]}"),
        SessionViewServices{});
  }
};

TEST_F(UISubsystemTest, MultiTouchIsOnWhileShowsOutnumberCloses) {
  const auto isOn = [] { return Pointers::mode() == Pointers::Mode::OnePerTouch; };
  Add<FirstScreen>(R"("_isRequiringMultitouch": true)");
  Add<SecondScreen>();
  // This close must not count. If it took the number to -1, the first show would only bring it
  // back to 0 and multi-touch would stay off.
  sessionUI->CloseView<FirstScreen>();  // never shown
  sessionUI->ShowView<SecondScreen>();
  EXPECT_FALSE(isOn());
  sessionUI->ShowView<FirstScreen>();
  EXPECT_TRUE(isOn());
  // The second show of the same view counts too: the number goes to 2, the first close takes it to
  // 1 and only the second one to 0.
  sessionUI->ShowView<FirstScreen>();
  sessionUI->CloseView<FirstScreen>();
  EXPECT_TRUE(isOn());
  sessionUI->CloseView<FirstScreen>();
  EXPECT_FALSE(isOn());
}

TEST_F(UISubsystemTest, PersistentViewsGetTheTexts) {
  Author("FirstScreen");
  Author("DiaryView");
  const auto root =
      MakeRoot(R"({"type": "PersistentViewProvider", "_views": ["@views/FirstScreen", "@views/DiaryView"]})");
  const auto ui = std::make_shared<TessarinPersistentUISubsystem>(
      root, root.viewControllerBehaviour->object().find<PersistentViewProvider>());
  Finish(ui->Load());
  // The pointers are compared, so the view must have been given the root's own provider.
  EXPECT_EQ(ui->FindView<FirstScreen>()->GetLocalizationProvider().get(), root.localizationProvider.get());
  // The diary's story ends with its initialising, so it noted nothing after that.
  EXPECT_TRUE(ui->FindView<DiaryView>()->Story().ends_with("initialize "));
}

TEST_F(UISubsystemTest, AViewComesBackWhenTheDeactivationThatHidItEnds) {
  const View* views[] = {&Add<FirstScreen>(), &Add<SecondScreen>(), &Add<DiaryView>(), &Add<FirstPopup>()};
  // One letter for each view in the order of the list above: "-x--" means that only SecondScreen
  // can be seen.
  const auto visible = [&] {
    std::string text;
    for (const View* view : views) text += view->IsVisible() ? 'x' : '-';
    return text;
  };
  const Canvas& extra = *views[0]->object().findChild("Extra")->find<Canvas>();
  // Ending a deactivation that never began must not be held against the later ones.
  sessionUI->ActivateDeactivatedViews();  // one too many
  sessionUI->ShowView<FirstScreen>();
  sessionUI->ShowView<DiaryView>();

  // The first round hides FirstScreen and DiaryView. SecondScreen is excepted and can still be
  // shown. The canvas inside FirstScreen is switched off along with it.
  sessionUI->DeactivateCurrentlyActiveViews({{"SecondScreen"}});
  sessionUI->ShowView<SecondScreen>();
  EXPECT_EQ(visible(), "-x--");
  EXPECT_FALSE(extra.enabled());
  // The second round has no exceptions and hides SecondScreen as well. What is shown while it
  // lasts stays hidden until it ends.
  sessionUI->DeactivateCurrentlyActiveViews();
  sessionUI->ShowView<FirstPopup>(std::make_shared<PopupData>());
  sessionUI->ShowView<FirstScreen>();
  EXPECT_EQ(visible(), "----");

  // This ends the second round only, so SecondScreen and FirstPopup appear. FirstScreen was asked
  // for again in the meantime, but the first round still holds it, and it returns with DiaryView
  // at the next call.
  sessionUI->ActivateDeactivatedViews();
  EXPECT_EQ(visible(), "-x-x");
  sessionUI->ActivateDeactivatedViews();
  EXPECT_EQ(visible(), "xxxx");
  EXPECT_TRUE(extra.enabled());
}

TEST_F(UISubsystemTest, AHiddenViewThatIsClosedAndShownAgainStaysHidden) {
  const View& view = Add<FirstScreen>();
  sessionUI->ShowView<FirstScreen>();
  sessionUI->DeactivateCurrentlyActiveViews();
  // Closing and showing a view in hiding must neither bring it out early nor make the subsystem
  // forget to bring it back.
  sessionUI->CloseView<FirstScreen>();
  sessionUI->ShowView<FirstScreen>();
  EXPECT_FALSE(view.IsVisible());
  sessionUI->ActivateDeactivatedViews();
  EXPECT_TRUE(view.IsVisible());
}

// Only keeps the header it is handed, so that the test can compare it.
struct HeaderConfigurer : Component, IWorldMapHeaderConfigurer {
  void SetWorldMapHeaderView(Ref<View> given) override { header = std::move(given); }
  Ref<View> header;
};

TEST_F(UISubsystemTest, TheHeaderIsLinkedAndGoesWithItsGroup) {
  ListInGroups(R"({"_group": "WorldMap", "_viewTypeName": "WorldMapHeaderView"})");
  const Ref<View> header = &SceneObject::create("Header").add<WorldMapHeaderView>();
  // The header is made by hand and registered, so it belongs to the WorldMap group only through
  // its type name in the list.
  sessionUI->GetViewController()->RegisterViewInstance(header.get());
  const auto& configurer = Add<FirstScreen>().object().add<HeaderConfigurer>();
  Finish(sessionUI->LinkLoadedWorldMapHeaderConfiguringViews());
  sessionUI->UnloadMissionViews();
  frames();
  // Unloading the mission views must leave the header alone, as it is in another group. The
  // reference turns empty only after the world map's views are unloaded.
  EXPECT_TRUE(configurer.header && configurer.header == header);
  sessionUI->UnloadWorldmapViews();
  frames();
  EXPECT_FALSE(header);
}

// A session's views as the game has them: loaded by key.
class SessionViewsTest : public UITest {
 protected:
  SessionViewsTest() {
    screenshotter.Deactivate();
    Hear(Loggers::ApplicationCore);
    Author("FirstPopup");
    Author("DiaryView");
    files.clear();  // only the provider keeps them in memory
    forget(addressables->InitializeAsync(&downloads, &scenes, {}));
    // The initialising was started without waiting for it, so it gets a few frames before anything
    // is loaded.
    frames(5);
    // FirstPopup is listed twice, first with the diary's asset, and can be shown as a popup only
    // if the later entry counts. Nothing was authored for views/Lost.
    const auto root = MakeRoot(R"({"type": "AddressableViewProvider", "_serializedViewReferences": [
      {"_viewTypeName": "FirstPopup", "_assetReference": "views/DiaryView"},
      {"_viewTypeName": "FirstPopup", "_assetReference": "views/FirstPopup"},
      {"_viewTypeName": "DiaryView", "_assetReference": "views/DiaryView"},
      {"_viewTypeName": "SecondPopup", "_assetReference": "views/Lost"}]})");
    provider = root.viewControllerBehaviour->object().find<AddressableViewProvider>();
    provider->SetAssetLoader(loader.get());
    sessionUI = std::make_shared<TessarinSessionUISubsystem>(
        root, SessionViewServices{.blurredScreenshotter = &screenshotter});
  }
  // The provider holds a plain pointer to the loader, so it is disposed of here, before the
  // members are destroyed.
  ~SessionViewsTest() override { provider->Dispose(); }

  static bool IsInMemory(const std::string& type) {
    // A frame passes first, so that what was just let go has time to leave the memory.
    frames();
    return AssetMemory::find("views/" + type + ".json") != nullptr;
  }

  // On an inactive object it only notes whether it is to show.
  SceneObject blur{"Blur"};
  BlurredScreenshotter& screenshotter = blur.add<BlurredScreenshotter>();
  std::shared_ptr<AddressablesController> addressables = std::make_shared<AddressablesController>();
  std::shared_ptr<AssetLoaderController> loader = std::make_shared<AssetLoaderController>(addressables);
  Ref<AddressableViewProvider> provider;
};

TEST_F(SessionViewsTest, WhatCanBeLoadedComesWithItsServices) {
  log.expect("Cannot find AssetReference in AddressableViewProvider for view type Unlisted.");
  // One type is not listed and another has no asset. Neither may keep FirstPopup from loading, so
  // one view of three is there.
  Finish(sessionUI->LoadViews({{"Unlisted"}, {"SecondPopup"}, {"FirstPopup"}}));
  EXPECT_EQ(sessionUI->GetViewController()->GetViews().size(), 1);
  const auto* popup = sessionUI->ShowView<FirstPopup>(std::make_shared<PopupData>());
  ASSERT_TRUE(popup);
  EXPECT_TRUE(popup->GetLocalizationProvider());
  EXPECT_TRUE(screenshotter.enabled());
  sessionUI->Unload();
  EXPECT_FALSE(screenshotter.enabled());
}

TEST_F(SessionViewsTest, AnOpenPopupThatIsUnloadedTakesItsBackgroundAlong) {
  Finish(sessionUI->LoadViews({{"FirstPopup"}}));
  sessionUI->ShowView<FirstPopup>(std::make_shared<PopupData>());
  EXPECT_TRUE(screenshotter.enabled());
  // The popup is disposed of without being closed, and the blur behind it must still go.
  sessionUI->GetViewController()->DisposeViews({{"FirstPopup"}});
  frames();
  EXPECT_FALSE(screenshotter.enabled());
}

TEST_F(SessionViewsTest, ATemplateIsKeptUntilItsViewIsDisposed) {
  Finish(sessionUI->LoadViews({{"DiaryView"}}));
  const Ref<DiaryView> first = sessionUI->FindView<DiaryView>();
  // A second request only logs that the view is there. After Unload the template is out of memory,
  // the old reference is empty and the same type loads anew.
  Finish(sessionUI->LoadViews({{"DiaryView"}}));
  EXPECT_TRUE(log.contains("DiaryView is already loaded."));
  EXPECT_TRUE(IsInMemory("DiaryView"));

  sessionUI->Unload();
  EXPECT_FALSE(IsInMemory("DiaryView"));
  EXPECT_FALSE(first);
  Finish(sessionUI->LoadViews({{"DiaryView"}}));
  EXPECT_TRUE(sessionUI->FindView<DiaryView>());
}

TEST_F(SessionViewsTest, ReleasedTypesGoOnCountingAsLoaded) {
  Finish(sessionUI->LoadViews({{"DiaryView"}}));
  // Releasing frees the templates but not the record of what was loaded. After this, LoadViews
  // brings no new view, unlike after Unload alone.
  provider->ReleaseAllAssets();
  sessionUI->Unload();
  EXPECT_FALSE(IsInMemory("DiaryView"));
  Finish(sessionUI->LoadViews({{"DiaryView"}}));
  EXPECT_FALSE(sessionUI->FindView<DiaryView>());
}

TEST_F(UISubsystemTest, TheSessionGroupIsAskedForOnceAndTheOthersEachTime) {
  struct : Tracked, Aldoran::UI::IViewProvider {
    std::string requests;
    // The names are written down during the call itself. The returned steps then last one frame,
    // so a load can be caught while it is still under way.
    Steps LoadViewsAsync(std::vector<ViewType> types, std::shared_ptr<Aldoran::UI::ViewTemplates>) override {
      for (const ViewType& type : types) requests += type.Name + " ";
      return []() -> Steps { co_yield frame; }();
    }
    void UnloadViews(const std::vector<ViewType>&) override {}
  } counting;
  ListInGroups(
      R"({"_group": "WorldMap", "_viewTypeName": "Map"}, {"_group": "Session", "_viewTypeName": "Toast"},
    {"_group": "Mission", "_viewTypeName": "Game"}, {"_group": "WorldMap", "_viewTypeName": "Inbox"}, {"_viewTypeName": "Rare"})");
  sessionUI->GetViewController()->SetViewProvider(&counting);
  Routine::start(sessionUI->LoadSessionViews());
  // The first load is still running, yet the second one ends at once and asks for nothing.
  EXPECT_TRUE(Routine::start(sessionUI->LoadSessionViews())->ended());
  for (int i = 0; i < 2; ++i) {
    Finish(sessionUI->LoadWorldmapViews());
    Finish(sessionUI->LoadMissionViews());
  }
  // Toast is there once, the other two groups once for each round, and Rare not at all because it
  // has no group.
  EXPECT_EQ(counting.requests, "Toast Map Inbox Game Map Inbox Game ");
}

}  // namespace
}  // namespace Tessarin
