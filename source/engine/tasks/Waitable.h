#pragma once

namespace engine {

// Base of other things for which Steps can wait: `co_yield operation;` with a std::shared_ptr.
class Waitable {
 public:
  virtual ~Waitable() = default;
  virtual bool isOver() = 0;  // Called at once, and then once per frame. An error is thrown in the Steps.
};

}  // namespace engine
