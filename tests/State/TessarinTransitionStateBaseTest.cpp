/*
 * Checks that a transition state covers loading with its view and gives loading more room while it
 * is active. Entering opens the view, raises the loading priority to High and the upload time to
 * 16 milliseconds. Leaving closes the view and puts the upload time back. The view may belong to
 * the persistent or the session interface, and a reboot has to clean up even though its state
 * never exits.
 */
#include "State/TessarinTransitionStateBase.h"

#include "View/StartUp/BootView.h"
#include "View/WaitingView.h"
#include "engine/assets/AssetSystem.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

// Makes a state that can be entered out of the base, with T as the view that covers the load.
template <class T>
class Covered : public TessarinTransitionStateBase<T> {};

class TessarinTransitionStateBaseTest : public SessionTest {
 protected:
  template <class T>
  void expectCover(const T& view) {
    // Neither value is one that the state sets on entry. The upload time of 5 must come back on
    // exit, while the priority goes to Normal and not back to Low.
    AssetSystem::background = {LoadingPriority::Low, 5};
    enter<Covered<T>>();
    EXPECT_TRUE(view.IsOpen());
    EXPECT_EQ(AssetSystem::background.priority, LoadingPriority::High);
    EXPECT_EQ(AssetSystem::background.uploadMilliseconds, 16);

    // Entering a plain state makes the covering one exit.
    enter<State>();
    EXPECT_FALSE(view.IsOpen());
    EXPECT_EQ(AssetSystem::background.priority, LoadingPriority::Normal);
    EXPECT_EQ(AssetSystem::background.uploadMilliseconds, 5);
  }
};

TEST_F(TessarinTransitionStateBaseTest, APersistentViewCoversTheLoad) {
  expectCover(*services().persistentUI->FindView<BootView>());
}

TEST_F(TessarinTransitionStateBaseTest, AViewOfTheSessionCoversTheLoad) {
  // Views of the session have to be loaded before they can be found.
  loadSessionViews({ViewType::Of<WaitingView>()});
  expectCover(*Ref(services().sessionUI->FindView<WaitingView>()));
}

TEST_F(TessarinTransitionStateBaseTest, TheRebootStateNeverExitsAndStillLeavesLoadingAsItWas) {
  AssetSystem::background.uploadMilliseconds = 5;
  const Task<> reboot = forceReboot();
  EXPECT_EQ(AssetSystem::background.uploadMilliseconds, 16);
  const Ref view = services().persistentUI->FindView<BootView>();
  // The view is checked at each poll, so a gap in the cover during the reboot would fail the test
  // as well as a wrong state at its end.
  ASSERT_TRUE(waitUntil([&] {
    EXPECT_TRUE(view->IsOpen());
    return reboot.done();
  }));
  EXPECT_EQ(AssetSystem::background.uploadMilliseconds, 5);
}

}  // namespace
}  // namespace Tessarin
