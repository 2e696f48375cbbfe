/*
 * Opens one of two consent views, fills it with texts and forwards its continue button to the
 * caller's callback. Show stores the view and its subsystem, which SetLoading and Close use later.
 */
#include "State/Consent/ConsentScreen.h"

#include "State/SessionServices.h"
#include "Utilities/Constants/StoredValues.h"
#include "View/StartUp/MandatoryConsentView.h"
#include "View/StartUp/OptionalConsentView.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {

void ConsentScreen::Show(const SessionServices& services, const Text& consentId,
                         std::function<void()> onContinue) {
  ILocalizationProvider& texts = *services.localizationProvider;
  _ui = services.persistentUI.get();
  if (consentId == Constants::ConsentIds::kMandatoryGDPR) {
    _view = _ui->ShowView<MandatoryConsentView>();
  } else {
    const Ref<OptionalConsentView> view = _ui->ShowView<OptionalConsentView>();
    view->SetConsentRefusedLocalizedText(texts.GetText(consentId + "_consent_refused"));
    _view = view;
  }
  // The keys are built from the id: "ads" would give ads_consent_title, ads_consent_description
  // and btn_ads_consent_continue.
  _view->SetTitleLocalizedText(texts.GetText(consentId + "_consent_title"));
  _view->SetDescriptionLocalizedText(texts.GetText(consentId + "_consent_description"));
  _view->SetContinueButtonLocalizedText(texts.GetText("btn_" + consentId + "_consent_continue"));
  _view->SetLoadingWidgetActive(false);
  _view->OnContinueRequested.add(this, std::move(onContinue));
}

void ConsentScreen::SetLoading(bool isLoading) {
  if (_view) _view->SetLoadingWidgetActive(isLoading);
}

void ConsentScreen::Close() {
  // Emptying _view first turns a second call into a no-op, as when a state closes the screen on
  // the answer and again at its exit.
  ConsentView* view = std::exchange(_view, nullptr).get();
  if (!view) return;
  view->OnContinueRequested.remove(this);
  _ui->CloseView(view);
}

}  // namespace Tessarin
