#pragma once
#include <compare>
#include <string>
#include <string_view>

namespace engine {

// Characters, or nothing at all ("absent"), because documents distinguish an absent text from an empty one.
// Records use it for all their texts. It costs one pointer, and converts to std::string_view and std::string.
//
//   if (reward.id == "gems") …       compares characters; an absent text equals only another absent one
//   if (reward.id) …                 present, though it may be empty
//   if (reward.id.empty()) …         absent or empty
class Text {
 public:
  Text() noexcept = default;
  Text(std::nullptr_t) noexcept {}
  Text(const char* text) {
    if (text) assign(text);
  }
  Text(std::string_view text) { assign(text); }
  Text(const std::string& text) : Text(std::string_view(text)) {}
  Text(const Text& other) {
    if (other.at_) assign(other.view());
  }
  Text(Text&& other) noexcept : at_(other.at_) { other.at_ = nullptr; }
  Text& operator=(Text other) noexcept {
    std::swap(at_, other.at_);
    return *this;
  }
  ~Text() {
    if (at_) free();
  }

  explicit operator bool() const { return at_ != nullptr; }
  bool empty() const { return size() == 0; }
  std::size_t size() const { return at_ ? *at_ : 0; }
  const char* c_str() const { return at_ ? reinterpret_cast<const char*>(at_ + 1) : ""; }
  std::string_view view() const { return {c_str(), size()}; }
  operator std::string_view() const { return view(); }
  operator std::string() const { return std::string(view()); }

  void assign(std::string_view text);

  friend bool operator==(const Text& a, const Text& b) { return !a.at_ == !b.at_ && a.view() == b.view(); }
  friend bool operator==(const Text& a, std::string_view b) { return a.at_ && a.view() == b; }
  friend bool operator==(const Text& a, const std::string& b) { return a == std::string_view(b); }
  friend bool operator==(const Text& a, const char* b) { return a == std::string_view(b); }
  friend bool operator==(const Text& a, std::nullptr_t) { return !a.at_; }
  // Compares bytes; an absent text comes first.
  friend std::strong_ordering operator<=>(const Text& a, const Text& b) {
    auto present = !!a.at_ <=> !!b.at_;
    return present != 0 ? present : a.view() <=> b.view();
  }

  friend std::string operator+(const Text& a, const Text& b) { return join(a, b); }
  friend std::string operator+(const Text& a, const std::string& b) { return join(a, b); }
  friend std::string operator+(const std::string& a, const Text& b) { return join(a, b); }
  friend std::string operator+(const Text& a, const char* b) { return join(a, b); }
  friend std::string operator+(const char* a, const Text& b) { return join(a, b); }

 private:
  static std::string join(std::string_view a, std::string_view b);
  void free();

  std::size_t* at_ = nullptr;  // The length, then the characters and a closing zero.
};

}  // namespace engine

template <>
struct std::hash<engine::Text> {
  std::size_t operator()(const engine::Text& text) const {
    return std::hash<std::string_view>()(text.view());
  }
};
