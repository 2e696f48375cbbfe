#pragma once
#include "engine/scene/Component.h"

// Tasks that wait for something that takes frames. For the reverse, Steps can simply yield a task.
namespace Tessarin {

// Runs the steps in a component:
//
//   co_await StartYieldableTask(popup, popup.FadeOut());
//   co_await StartYieldableTask(popup, seconds(0.5f));
//
// The task fails with the error of the steps. It is cancelled when the component is destroyed or its object
// is switched off before they have ended.
Task<> StartYieldableTask(Component& starter, Steps steps);
Task<> StartYieldableTask(Component& starter, Wait wait);

// Runs steps that belong to no component; see SimpleRoutine.
Task<> ToTask(Steps steps);

namespace TaskUtils {
// Waits in game time, which stops while the game is paused. For real time use delay().
Task<> WaitForSeconds(float seconds, std::stop_token stop = {});
}  // namespace TaskUtils

}  // namespace Tessarin
