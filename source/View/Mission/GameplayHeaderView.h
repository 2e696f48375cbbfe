#pragma once
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

struct GameplayHeaderViewFields {
  Ref<Button> _pauseButton;
  Ref<Label> _currencyText;
};

// The pause button of a running mission, and the amount of currency collected in it.
class GameplayHeaderView final : public TessarinView,
                                 public ILocalizedView,
                                 public IUserDataView,
                                 GameplayHeaderViewFields {
 public:
  Event<> OnPauseRequested;

  void AddCurrency(int amount);  // Each opening starts at 0 again.

 protected:
  void OnStartOpening() override;

 private:
  void ShowAmount();

  int _currentAmount = 0;
};

}  // namespace Tessarin
