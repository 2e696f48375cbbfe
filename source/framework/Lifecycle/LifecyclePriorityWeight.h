#pragma once
#include <limits>

namespace Aldoran::Application::Lifecycle {

// Named weights. Listeners with a higher one are called earlier.
class LifecyclePriorityWeight {
  struct Common {
    static constexpr float Highest = std::numeric_limits<float>::max();
    static constexpr float Default = 0;
    static constexpr float Lowest = -Highest;
  };

 public:
  struct Update : Common {
    static constexpr float UserInputs = Highest;
  };
  struct LateUpdate : Common {};
  struct FixedUpdate : Common {};
  struct Focus : Common {};
  struct Unfocus : Common {};
  // The clock and analytics are paused last and resumed first.
  struct Pause : Common {
    static constexpr float Analytics = Lowest;
    static constexpr float MonotonicTimeProvider = Lowest;
  };
  struct Unpause : Common {
    static constexpr float MonotonicTimeProvider = Highest;
    static constexpr float Analytics = Highest;
  };
  struct Quit : Common {
    static constexpr float Analytics = Lowest;
  };
};

}  // namespace Aldoran::Application::Lifecycle
