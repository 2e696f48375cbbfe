#pragma once
#include "View/Popups/Popup.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

struct DownloadPopupData;

struct DownloadPopupFields {
  Ref<Label> _downloadTitle;
  Ref<Label> _downloadDescription;
  Ref<Button> _downloadButton;
};

// Shows the size of a download and waits until the player agrees. The popup can't be closed in another way.
class DownloadPopup final : public Popup, DownloadPopupFields {
 public:
  using Parameters = std::shared_ptr<DownloadPopupData>;

  // Ignores the back key, and keeps it from the views behind.
  bool BackRequested(bool) override { return true; }

 protected:
  void PrepareOpening(const Args& args) override;

 private:
  void HandleDownloadButton();

  std::shared_ptr<DownloadPopupData> _data;
};

}  // namespace Tessarin
