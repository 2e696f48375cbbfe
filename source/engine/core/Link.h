#pragma once

namespace engine {

// An element of a linked list. It is in one list at most, and leaves it when it is destroyed. The head of a
// list is a Link, too.
class Link {
 public:
  constexpr Link() noexcept : previous_(this), next_(this) {}
  Link(const Link&) = delete;
  Link& operator=(const Link&) = delete;
  ~Link() { unlink(); }

  void unlink() noexcept {
    previous_->next_ = next_;
    next_->previous_ = previous_;
    previous_ = next_ = this;
  }

  // Only for the head of a list.
  bool empty() const noexcept { return next_ == this; }
  Link& first() const noexcept { return *next_; }
  Link& last() const noexcept { return *previous_; }

  void append(Link& element) noexcept {
    element.unlink();
    element.previous_ = previous_;
    element.next_ = this;
    previous_->next_ = &element;
    previous_ = &element;
  }
  void appendAll(Link& other) noexcept {  // Leaves the other list empty.
    if (other.empty()) return;
    other.next_->previous_ = previous_;
    previous_->next_ = other.next_;
    other.previous_->next_ = this;
    previous_ = other.previous_;
    other.previous_ = other.next_ = &other;
  }

 private:
  Link* previous_;
  Link* next_;
};

}  // namespace engine
