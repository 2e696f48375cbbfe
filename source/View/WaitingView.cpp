/*
 * Counts the WaitingScreens in the view itself, so that the first one opens it and the last one
 * closes it.
 */
#include "View/WaitingView.h"

#include "View/BaseUISubsystem.h"

template struct reflect::Class<Tessarin::WaitingView, Tessarin::TessarinView>;

namespace Tessarin {

WaitingScreen::WaitingScreen(BaseUISubsystem& ui) : _ui(&ui), _view(ui.FindView<WaitingView>()) {
  if (!_view) return;
  // The count rises only after this succeeds. If it throws, no destructor runs to lower the count
  // again.
  if (_view->_users == 0) ui.ShowView<WaitingView>();
  ++_view->_users;
}

WaitingScreen::~WaitingScreen() {
  // An exception that left a destructor would end the program.
  try {
    if (_view && --_view->_users == 0 && _ui) _ui->CloseView(_view.get());
  } catch (...) { logError(std::current_exception(), "the waiting view could not be closed"); }
}

}  // namespace Tessarin
