#pragma once
#include <functional>
#include <unordered_set>

namespace engine {

// A value that counts its instances, and that can fail wherever a value can: when it is created or copied.
class Probe {
 public:
  struct Fault {};

  // For the tested code: the number of places that can fail, the one that does (-1 for none), and the number
  // of mistakes.
  static inline int places = 0;
  static inline int faultAt = -1;
  static inline int mistakes = 0;  // Uses of a value that doesn't exist any more.
  static std::size_t living() { return all().size(); }

  explicit(false) Probe(int number) : number_(number) { begin(); }
  Probe(const Probe& other) : number_(other.get()) { begin(); }
  Probe(Probe&& other) noexcept : number_(other.get()) { all().insert(this); }
  Probe& operator=(const Probe& other) {
    mayFail();
    number_ = other.get();
    return *this;
  }
  Probe& operator=(Probe&& other) noexcept {
    number_ = other.get();
    return *this;
  }
  ~Probe() { mistakes += all().erase(this) == 0; }

  int get() const noexcept {
    mistakes += !all().contains(this);
    return number_;
  }

 private:
  static std::unordered_set<const Probe*>& all() {
    static std::unordered_set<const Probe*> living;
    return living;
  }
  static void mayFail() {
    if (places++ == faultAt) throw Fault();
  }
  void begin() {
    mayFail();
    mistakes += !all().insert(this).second;
  }

  int number_;
};

}  // namespace engine
