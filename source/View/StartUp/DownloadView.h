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
  Text _loadingLocalizationKey;  // Its text takes the percentage, the bytes that are there, and all bytes.
};

// Shows how far some downloads are, all together. It hides its bar while there is nothing to download.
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
