#pragma once

namespace engine {

// What else Steps can wait for: `co_yield operation;` with a std::shared_ptr.
class Waitable {
 public:
  virtual ~Waitable() = default;
  virtual bool isOver() = 0;  // Asked at once, then once per frame; an error reaches the Steps.
};

}  // namespace engine
