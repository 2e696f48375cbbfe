#pragma once
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"

namespace Tessarin {

struct ConsentViewFields {
  Ref<Button> _continueButton;
  Ref<SceneObject> _loadingWidget;
  Ref<Label> _titleText;
  Ref<Label> _descriptionText;
  Ref<Label> _continueButtonText;
};

// Base of the screens that ask for consent. Its owner sets the texts and closes it.
class ConsentView : public TessarinView, public ILocalizedView, ConsentViewFields {
 public:
  Event<> OnContinueRequested;

  const Text& GetTitleLocalizedText() const { return _titleText->text(); }
  void SetTitleLocalizedText(Text text) { _titleText->setText(std::move(text)); }
  const Text& GetDescriptionLocalizedText() const { return _descriptionText->text(); }
  void SetDescriptionLocalizedText(Text text) { _descriptionText->setText(std::move(text)); }
  const Text& GetContinueButtonLocalizedText() const { return _continueButtonText->text(); }
  void SetContinueButtonLocalizedText(Text text) { _continueButtonText->setText(std::move(text)); }

  // The loading widget replaces the continue button while the consent is being sent.
  bool IsLoadingWidgetActive() const;
  void SetLoadingWidgetActive(bool isActive);

 protected:
  void OnStartOpening() override;

  Button& GetContinueButton() const { return *_continueButton; }
};

}  // namespace Tessarin
