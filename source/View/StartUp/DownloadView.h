#pragma once
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"
#include "framework/AddressableAssets/IDownloadController.h"

namespace engine {
class CanvasGroup;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

struct DownloadViewFields {
  Ref<CanvasGroup> _progressBarCanvasGroup;
  Ref<Label> _downloadProgression;
  Ref<Picture> _progressionFill;
  // Its text has placeholders for the percentage, the loaded bytes and the total bytes.
  Text _loadingLocalizationKey;
};

// Shows the common progress of several downloads. The bar is hidden while there is nothing to download.
class DownloadView final : public TessarinView, public ILocalizedView, DownloadViewFields {
 public:
  struct Parameters {
    std::vector<std::shared_ptr<IDownloadOperation>> Operations;
  };

 protected:
  void UpdateData(const Args& args) override;
  void OnStartClosing() override;
  void onLateUpdate() override;

 private:
  std::vector<std::shared_ptr<IDownloadOperation>> _downloadOperations;
};

}  // namespace Tessarin
