/*
 * Keeps one view open for as long as the state lasts: entering shows it, its back signal leads
 * out, and leaving closes it. The view's type and the place are template parameters, so the two
 * screens at the end differ only in their arguments.
 */
#pragma once
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"
#include "View/Settings/CreditsView.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

// A screen with a text. The player can only go back.
template <std::derived_from<GameCreditsView> TView, ContextType place>
class TextScreenState : public TessarinStateBase, public IBackableState {
 public:
  StateContext GetBackStateData() const override { return {place}; }

 protected:
  void OnEnter() override {
    _view = GetServices().sessionUI->template ShowView<TView>();
    _view->OnBackRequested.add(this, &TextScreenState::GoBack);
  }
  void OnExit() override { GetServices().sessionUI->CloseView(_view.get()); }

 private:
  Ref<TView> _view;
};

class CreditsState final : public TextScreenState<CreditsView, ContextType::Credits> {};
class LegalState final : public TextScreenState<LegalView, ContextType::Legal> {};

}  // namespace Tessarin
