#pragma once
#include "engine/scene/Component.h"

// Steps yield a task to wait for it. These are for tasks that wait for something that takes frames.
namespace Tessarin {

// A component runs the steps:
//
//   co_await StartYieldableTask(popup, popup.FadeOut());
//   co_await StartYieldableTask(popup, seconds(0.5f));
//
// The task fails with their error. It is cancelled when the component goes or its object is switched off before
// they end.
Task<> StartYieldableTask(Component& starter, Steps steps);
Task<> StartYieldableTask(Component& starter, Wait wait);

// Nobody's steps; see SimpleRoutine.
Task<> ToTask(Steps steps);

namespace TaskUtils {
// Game time, which stands still while the game is paused. delay() is for real time.
Task<> WaitForSeconds(float seconds, std::stop_token stop = {});
}  // namespace TaskUtils

}  // namespace Tessarin
