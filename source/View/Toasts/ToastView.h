#pragma once
#include "Data/Popups/ToastData.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
class CanvasGroup;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class ProgressBarWidget;
struct ToastConfiguration;

struct ToastViewFields {
  Ref<ToastConfiguration> _config;
  Ref<Label> _titleText;
  Ref<Label> _descriptionText;
  Ref<Label> _progressText;
  Ref<Picture> _iconImage;
  Ref<Button> _backgroundButton;  // Covers the whole banner.
  Ref<CanvasGroup> _touchableGroup;
  Ref<ProgressBarWidget> _progressBarWidget;
  Text _progressBarFillSoundEvent;
  Text _progressBarFilledSoundEvent;
};

// The banner of a toast. It asks the ToastController to close it when its time is over or when it is tapped.
// While it opens, touches reach what lies below it.
class ToastView final : public TessarinView,
                        public ILocalizedView,
                        public ISessionSpriteView,
                        ToastViewFields {
 public:
  using Parameters = std::shared_ptr<ToastData>;

  Event<ToastView&> OnClosingEnded;
  Event<ToastView&> OnCloseRequested;
  Event<const GoToData&> OnRequestedGoTo;

  void RequestClose() { OnCloseRequested(*this); }

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnEndClosing() override;

 private:
  bool ShouldDisplayProgress() const;
  void ShowProgress();
  void ShowIcon();
  void EmptyProgressBar();
  Steps CloseAutomatically();
  void HandleTapped();

  std::shared_ptr<ToastData> _data;
  std::shared_ptr<Routine> _automaticClose;
};

}  // namespace Tessarin
