#pragma once
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"
#include "engine/canvas/Label.h"

namespace engine {
class Button;
}

namespace Tessarin {

struct AppUpdateViewFields {
  Ref<Button> _updateButton;
  Ref<Button> _continueButton;
  Ref<Label> _titleText;
  Ref<Label> _descriptionText;
  Ref<Label> _updateButtonText;
  Ref<Label> _continueButtonText;
  Text _storeAddress;  // The address of an application in the store, with {0} for the application's id.
};

// Tells the player about a newer version, with a button to the store. It never closes by itself.
//
//   ui.ShowView<AppUpdateView>({.IsMandatory = true});
class AppUpdateView final : public TessarinView, public ILocalizedView, AppUpdateViewFields {
 public:
  struct Parameters {
    bool IsMandatory = false;
    std::function<void()> ContinueHandler;  // Called when the player postpones the update. May be empty.
  };

  void SetIsMandatory(bool isMandatory);  // A mandatory update can't be postponed.
  static void OpenURL(const std::string& url);

  const Text& GetTitleLocalizedText() const { return _titleText->text(); }
  void SetTitleLocalizedText(Text text) { _titleText->setText(std::move(text)); }
  const Text& GetDescriptionLocalizedText() const { return _descriptionText->text(); }
  void SetDescriptionLocalizedText(Text text) { _descriptionText->setText(std::move(text)); }
  const Text& GetUpdateButtonLocalizedText() const { return _updateButtonText->text(); }
  void SetUpdateButtonLocalizedText(Text text) { _updateButtonText->setText(std::move(text)); }
  const Text& GetContinueButtonLocalizedText() const { return _continueButtonText->text(); }
  void SetContinueButtonLocalizedText(Text text) { _continueButtonText->setText(std::move(text)); }

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnStartClosing() override;

 private:
  void ProcessUpdateButtonClicked();
  void ProcessContinueButtonClicked();

  std::function<void()> _continueHandler;
};

}  // namespace Tessarin
