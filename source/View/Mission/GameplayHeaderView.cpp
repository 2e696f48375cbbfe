/*
 * Counts the currency collected since the view was opened and passes clicks on the pause button on
 * as an event. The view keeps the total itself and writes it to the label after each change.
 */
#include "View/Mission/GameplayHeaderView.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::GameplayHeaderView, Tessarin::TessarinView,
                               Tessarin::GameplayHeaderViewFields>;

namespace Tessarin {

void GameplayHeaderView::OnStartOpening() {
  TessarinView::OnStartOpening();
  _currentAmount = 0;
  ShowAmount();
  Listen(_pauseButton->onClicked, [this] { OnPauseRequested(); });
}

// Takes the increase, not the new total: after 5 and then 3, the label shows 8.
void GameplayHeaderView::AddCurrency(int amount) {
  _currentAmount += amount;
  ShowAmount();
}

void GameplayHeaderView::ShowAmount() {
  _currencyText->setText(GetLocalizationProvider()->GetText("int_number", {_currentAmount}));
}

}  // namespace Tessarin
