/*
 * Tells the player that an update is available and leads to the store. UpdateData() chooses
 * between the mandatory texts, where the button to continue is hidden, and the optional ones. The
 * handler that it stores is called when the player continues, and is released on closing.
 */
#include "View/StartUp/AppUpdateView.h"

#include "engine/canvas/Button.h"
#include "engine/device/Device.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::AppUpdateView, Tessarin::TessarinView,
                               Tessarin::AppUpdateViewFields>;

namespace Tessarin {

void AppUpdateView::SetIsMandatory(bool isMandatory) { _continueButton->object().setActive(!isMandatory); }

void AppUpdateView::OpenURL(const std::string& url) { Device::openAddress(url); }

void AppUpdateView::UpdateData(const Args& args) {
  TessarinView::UpdateData(args);
  const std::optional<Parameters> parameters = args.TryGet<Parameters>(0);
  // Without parameters the texts, the button and the handler stay as they were.
  if (!parameters) return;
  const bool isMandatory = parameters->IsMandatory;
  SetIsMandatory(isMandatory);
  _continueHandler = parameters->ContinueHandler;

  const ILocalizationProvider& texts = *GetLocalizationProvider();
  SetUpdateButtonLocalizedText(texts.GetText("btn_UpdateNow"));
  SetTitleLocalizedText(texts.GetText(isMandatory ? "appUpdate_Mandatory_title" : "appUpdate_title"));
  SetDescriptionLocalizedText(texts.GetText(isMandatory ? "appUpdate_Mandatory_desc" : "appUpdate_desc"));
  // The button is hidden for a mandatory update, so its text is needed only here.
  if (!isMandatory) SetContinueButtonLocalizedText(texts.GetText("btn_UpdateLater"));
}

void AppUpdateView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_updateButton->onClicked, &AppUpdateView::ProcessUpdateButtonClicked);
  Listen(_continueButton->onClicked, &AppUpdateView::ProcessContinueButtonClicked);
}

void AppUpdateView::OnStartClosing() {
  TessarinView::OnStartClosing();
  _continueHandler = nullptr;
}

void AppUpdateView::ProcessUpdateButtonClicked() {
  // The application id is inserted into the address pattern, so the pattern needs a placeholder
  // for it.
  OpenURL(format(_storeAddress, Device::facts().applicationId));
}

void AppUpdateView::ProcessContinueButtonClicked() {
  // A copy: the handler may close this view, which clears it.
  if (const auto handler = _continueHandler) handler();
}

}  // namespace Tessarin
