/*
 * Drives a DownloadController through its question, its progress view and its retry, and measures
 * the outcome by the bytes still missing. DownloadController and AssetController share one
 * AddressablesController, so a download that is asked for directly there waits for the same
 * answer. Tests keep the task, advance frames or press buttons, and look at the task at the end.
 * All content makes 8 MB, of which 3 MB remain once the remote keys are loaded.
 */
#include "State/Loading/DownloadController.h"

#include "Core/AssetLoader/AssetController.h"
#include "View/Popups/InformationPopup.h"
#include "View/ScreenTest.h"
#include "View/StartUp/DownloadPopup.h"
#include "View/StartUp/DownloadView.h"
#include "support/DownloadableAssets.h"

namespace Tessarin {
namespace {

class DownloadControllerTest : DownloadableAssets, public ScreenTest {
 protected:
  using Downloads = DownloadController;

  DownloadControllerTest() {
    load<DownloadPopup>();
    load<InformationPopup>();
    forget(assets->InitializeAsync());
    frames(5);
  }
  ~DownloadControllerTest() override {
    controller->Dispose();
    assets->Dispose();
  }

  std::int64_t missingBytes() const {
    const auto size = controller->GetDownloadSizeAsync(Downloads::AllContentKeys);
    frames(2);
    return size.result();
  }

  DownloadView& progress = load<DownloadView>();
  const std::shared_ptr<AddressablesController> addressables = std::make_shared<AddressablesController>();
  const std::shared_ptr<DownloadController> controller =
      std::make_shared<DownloadController>(addressables, popups, ui);
  // Gets a raw pointer to the controller and must therefore be declared after it, as members are
  // built in this order.
  const std::shared_ptr<AssetController> assets =
      std::make_shared<AssetController>(addressables, controller.get());
};

TEST_F(DownloadControllerTest, OneAnswerAllowsAllThatWaitsForIt) {
  const auto first = controller->DownloadDependenciesAsync(Downloads::LocalContentKeys,
                                                           {.AuthorizationPopup = true, .ProgressBar = true});
  const auto later =
      addressables->CreateContext()->DownloadDependencies(Downloads::RemoteContentKeys, MergeMode::Union);
  finishAnimations();
  EXPECT_TRUE(showsText("The game needs to download 8.00MB. We recommend Wi-Fi."));
  // The back button is no answer: the question stays and all 8 MB are still missing.
  pressBack();
  EXPECT_EQ(missingBytes(), 8 << 20);

  press("btn_Download");
  EXPECT_EQ(missingBytes(), 0);
  EXPECT_TRUE(CompletedSuccessfully(first) && later->GetResult());
  EXPECT_FALSE(popups->GetCurrentPopup());
  EXPECT_FALSE(progress.IsOpen());
}

TEST_F(DownloadControllerTest, AFailureIsToldAndTheNextTryWaitsForTheNetwork) {
  Device::facts().network = Network::None;
  const auto download = controller->DownloadDependenciesAsync(Downloads::AllContentKeys,
                                                              {.ProgressBar = true, .RetryPopup = true});
  frames(5);
  // Without a network the retry closes the popup and then waits; the download goes on by itself
  // once the network is back, with no second press.
  press("btn_Retry");
  EXPECT_FALSE(popups->GetCurrentPopup());
  EXPECT_EQ(missingBytes(), 8 << 20);

  Device::facts().network = Network::Local;
  finishAnimations();
  EXPECT_TRUE(CompletedSuccessfully(download));
  EXPECT_FALSE(progress.IsOpen());
}

TEST_F(DownloadControllerTest, InTheBackgroundNothingIsAskedOrShown) {
  progress.OnStateChanged.add(this, [this](auto&, auto) { heard.emplace_back("progress"); });
  popups->OnPopupOpened.add(this, [this](const auto&) { heard.emplace_back("popup"); });
  Device::facts().network = Network::None;
  // Empty options ask for neither popup nor bar, so even the lack of a network stays silent. The
  // listeners are added first, or an early opening would be missed.
  const auto download = controller->DownloadDependenciesAsync(Downloads::RemoteContentKeys, {});
  frames(100);
  EXPECT_EQ(missingBytes(), 8 << 20);
  Device::facts().network = Network::Local;
  frames(100);
  EXPECT_TRUE(CompletedSuccessfully(download));
  EXPECT_EQ(missingBytes(), 3 << 20);
  EXPECT_EQ(heard, Words{});
}

}  // namespace
}  // namespace Tessarin
