#pragma once

namespace Aldoran::MainThreadDispatcher {

// Lets any thread run an action on the main thread. It runs twice in a frame, before the update and before
// the late update, for actions that still have to take effect in this frame. For everything that can wait
// until the next frame, use Loop::post().
class Dispatcher {
 public:
  static void Dispatch(std::function<void()> action);
};

}  // namespace Aldoran::MainThreadDispatcher
