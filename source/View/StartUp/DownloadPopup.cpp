/*
 * Fills the popup's texts from the data given at opening and, on a click, runs the data's callback
 * and then asks to close.
 */
#include "View/StartUp/DownloadPopup.h"

#include "Data/Popups/PlayerPopupData.h"
#include "Utilities/Device/MemorySizeUtils.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"

template struct reflect::Class<Tessarin::DownloadPopup, Tessarin::Popup, Tessarin::DownloadPopupFields>;

namespace Tessarin {

void DownloadPopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  // Stored first, because the description reads DownloadBytes from it and the click handler uses
  // it later. It must not be null.
  _data = args.Read<Parameters>();
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  _downloadTitle->setText(texts.GetText("download_warning_title"));
  _downloadDescription->setText(texts.GetText(
      "download_warning_desc",
      {MemorySizeUtils::GetLocalizedMemorySize(texts, _data->DownloadBytes, /*includeUnit=*/true)}));
  Listen(_downloadButton->onClicked, &DownloadPopup::HandleDownloadButton);
}

void DownloadPopup::HandleDownloadButton() {
  _data->OnDownloadRequested();
  RequestClose();
}

}  // namespace Tessarin
