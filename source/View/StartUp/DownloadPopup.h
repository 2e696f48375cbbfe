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

// Tells how much has to be downloaded, and waits for the player to agree. There is no other way out of it.
class DownloadPopup final : public Popup, DownloadPopupFields {
 public:
  using Parameters = std::shared_ptr<DownloadPopupData>;

  bool BackRequested(bool) override { return true; }  // The key does nothing, here and behind the popup.

 protected:
  void PrepareOpening(const Args& args) override;

 private:
  void HandleDownloadButton();

  std::shared_ptr<DownloadPopupData> _data;
};

}  // namespace Tessarin
