#pragma once
#include "framework/UI/View.h"

namespace Tessarin {

// Calls the function when the view has closed. For example, pictures must not be released before that, as the
// view still shows them while it closes.
//
//   sessionUI->CloseView(_view.get());
//   forget(RunWhenClosed(_view, [pictures = _pictures] { pictures->ReleaseAll(); }));
inline Task<> RunWhenClosed(Ref<const Aldoran::UI::View> view, std::function<void()> end) {
  while (view && view->GetState() == Aldoran::UI::ViewState::Closing) co_await nextFrame();
  end();
}

}  // namespace Tessarin
