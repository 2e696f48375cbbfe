#pragma once

namespace Aldoran::MainThreadDispatcher {

// Lets any thread run an action on the main thread. It comes twice in a frame, before the update and before
// the late update, for actions that still count in this frame. What may wait for the next one takes
// Loop::post().
class Dispatcher {
 public:
  static void Dispatch(std::function<void()> action);
};

}  // namespace Aldoran::MainThreadDispatcher
