/*
 * Asks the player a yes-or-no question in a popup and lets a coroutine wait for the answer.
 * AskAsync() shows the popup and checks it once a frame, while a pressed button or the closing of
 * the popup writes the answer into the popup's own data. If the wait ends without an answer, it
 * throws TaskCancelled instead of returning false.
 */
#include "State/Question.h"

#include "Data/Popups/InformationPopupData.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"

namespace Tessarin {
namespace {

// Each popup stores its own answer, so that several may wait at once.
struct QuestionPopupData final : InformationPopupData {
  QuestionPopupData(const Question& question, PopupController& popupController) {
    Priority = question.priority;
    TitleLocalizationKey = question.titleKey;
    DescriptionLocalizationKey = question.descriptionKey;
    DescriptionLocalizationArguments = question.descriptionArguments;
    // Without a cancel button the back key has to confirm, as no other button could react to it.
    const bool doesBackConfirm = question.doesBackConfirm || !question.cancelKey;
    if (question.cancelKey) AddButton(question.cancelKey, false, !doesBackConfirm);
    AddButton(question.confirmKey, true, doesBackConfirm);

    // Closed without a button, it is declined. A button closes it first, and then gives its own answer.
    popupController.OnPopupClosed.add(this, [this, &popupController](const std::shared_ptr<PopupData>& data) {
      // A popup that will come back has not been declined yet. An answer that is already stored is
      // kept.
      if (data.get() == this && !popupController.WillComeBack(*this))
        IsConfirmed = IsConfirmed.value_or(false);
    });
  }

  void AddButton(const Text& key, bool confirms, bool isForBackKey) {
    const auto button = Buttons.emplace_back(std::make_shared<PopupButtonData>());
    button->LocalizationKey = key;
    button->ShouldInvokeWhenBackIsPressed = isForBackKey;
    button->OnPressed.add(this, [this, confirms] { IsConfirmed = confirms; });
  }

  std::optional<bool> IsConfirmed;
};

}  // namespace

Task<bool> AskAsync(Ref<PopupController> popupController, Question question, std::stop_token stop) {
  if (!popupController || stop.stop_requested()) throw TaskCancelled();
  const auto popup = std::make_shared<QuestionPopupData>(question, *popupController);
  const auto isOpen = [&] { return popupController && popupController->IsShownOrWaiting(*popup); };
  const auto withdraw = [&] {
    if (isOpen()) popupController->TryToCancelPopup(popup);
  };

  popupController->ShowPopup<InformationPopup>(popup);
  // If the stop was requested since the first check, the callback runs right here, when the popup
  // can already be withdrawn.
  const std::stop_callback onStop(stop, withdraw);
  while (!popup->IsConfirmed.has_value() && isOpen()) co_await nextFrame();
  withdraw();
  // A stop outweighs an answer that was given before the coroutine resumed.
  if (!popup->IsConfirmed.has_value() || stop.stop_requested()) throw TaskCancelled();
  co_return *popup->IsConfirmed;
}

}  // namespace Tessarin
