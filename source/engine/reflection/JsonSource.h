/*
 * Walks a Json tree for a reader that is written against Scanner's interface. json_ is the current
 * value and place the path to it; list() and object() move both to each part while the callback
 * runs, so the callback reads the part from this same source. Failures report that path and the
 * value's line.
 */
#pragma once
#include "engine/reflection/Number.h"
#include "engine/reflection/Place.h"

namespace reflect {

// Gives access to a Json in the way in which Scanner gives access to a text, so that one reader serves both.
class JsonSource {
 public:
  // Keeps only pointers, so the document and the place must outlive the source.
  explicit JsonSource(const engine::Json& json, const Place* at = nullptr) : place(at), json_(&json) {}

  bool isText() const { return json_->isText(); }
  bool isNumber() const { return json_->isNumber(); }
  bool isFlag() const { return json_->kind() == engine::Json::Kind::Bool; }
  bool takeNull() const { return json_->isNull(); }
  bool boolean() const {
    if (!isFlag()) failExpected("a flag");
    return json_->boolean();
  }
  std::string_view text() const {
    if (!isText()) failExpected("a text");
    return json_->text();
  }
  // The view points into digits_ and holds until the next call.
  std::string_view number() {
    if (!isNumber()) failExpected("a number");
    return digits_ = json_->toText();
  }
  const engine::Json& value() const { return *json_; }
  // Nothing to consume: the loops in list() and object() move on by themselves.
  void skip() const {}

  template <class Each>
  void list(Each each) {
    if (!json_->isList()) failExpected("a list");
    Place here{place};
    for (auto& element : json_->list()) {
      inside(here, element, each);
      here.index++;
    }
  }
  template <class Each>
  void object(Each each) {
    if (!json_->isObject()) failExpected("an object");
    Place here{place};
    for (auto& [key, member] : json_->object()) {
      here.key = key;
      inside(here, member, [&] { each(here.key); });
    }
  }

  [[noreturn]] void fail(const std::string& what) const { failAt(place, what, json_->line()); }

  const Place* place;

 private:
  template <class Each>
  void inside(const Place& here, const engine::Json& part, Each each) {
    // Checked before json_ and place move, so the error names the enclosing value.
    if (++depth_ > deepest) fail("nested too deeply");
    auto* outer = std::exchange(json_, &part);
    // here lives on the stack of list() or object(), so place must not be kept after the callback.
    place = &here;
    each();
    place = here.parent;
    json_ = outer;
    depth_--;
  }
  [[noreturn]] void failExpected(const char* expected) const {
    fail(std::string("expected ") + expected + ", found " + nameOf(json_->kind()));
  }

  const engine::Json* json_;
  std::string digits_;
  int depth_ = 0;
};

}  // namespace reflect
