/*
 * Adds up the status of the given operations and shows the sum on one bar. UpdateData() takes the
 * operations, onLateUpdate() polls them while the view is open, and closing drops them.
 */
#include "View/StartUp/DownloadView.h"

#include "Utilities/Device/MemorySizeUtils.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"

template struct reflect::Class<Tessarin::DownloadView, Tessarin::TessarinView, Tessarin::DownloadViewFields>;

namespace Tessarin {

void DownloadView::UpdateData(const Args& args) {
  TessarinView::UpdateData(args);
  // Without a parameter the list is empty, so the bar stays hidden.
  _downloadOperations = args.TryGet<Parameters>(0).value_or(Parameters()).Operations;
}

void DownloadView::OnStartClosing() {
  TessarinView::OnStartClosing();
  _downloadOperations.clear();
}

void DownloadView::onLateUpdate() {
  if (!IsOpen()) return;
  DownloadStatus all;
  for (const auto& operation : _downloadOperations) {
    const DownloadStatus status = operation->GetDownloadStatus();
    all.totalBytes += status.totalBytes;
    all.downloadedBytes += status.downloadedBytes;
  }
  _progressBarCanvasGroup->alpha = all.totalBytes > 0 ? 1.0f : 0.0f;
  // Leaves before the division below, which would otherwise be by zero.
  if (all.totalBytes < 1) return;

  const double ratio = static_cast<double>(all.downloadedBytes) / static_cast<double>(all.totalBytes);
  _progressionFill->setFillAmount(static_cast<float>(ratio));
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  const auto write = [&](std::int64_t bytes, bool includeUnit) {
    return MemorySizeUtils::GetLocalizedMemorySize(texts, bytes, includeUnit);
  };
  // The percentage is cut, not rounded: 199 of 200 bytes give a ratio of 0.995 and show 99.
  _downloadProgression->setText(texts.GetText(
      _loadingLocalizationKey, {texts.GetInt(static_cast<int>(ratio * 100)),
                                write(all.downloadedBytes, false), write(all.totalBytes, true)}));
}

}  // namespace Tessarin
