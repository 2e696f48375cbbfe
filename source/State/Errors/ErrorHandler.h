#pragma once
#include "Data/TessarinWebRequestOperation.h"
#include "engine/scene/Component.h"

namespace Tessarin {

class TessarinStateMachine;

// Decides what happens when a request fails: another try, a new login, or a popup. On the session's object.
class ErrorHandler final : public Component {
 public:
  using Operation = std::shared_ptr<TessarinWebRequestOperation>;

  void Initialize(TessarinStateMachine& stateMachine);

  // DefaultRetryHandler() as a delegate, which may outlive this handler: it gives up then.
  RetryDelegate GetDefaultRetryDelegate();

  // Each of them is a RetryDelegate.
  static Task<bool> SilentRetryHandler(bool timedOut, int currentTry, int maxRetries, Operation operation);
  static Task<bool> DoNothingRetryHandler(bool timedOut, int currentTry, int maxRetries, Operation operation);
};

}  // namespace Tessarin
