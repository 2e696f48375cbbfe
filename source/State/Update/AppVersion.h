#pragma once

namespace Tessarin {

// A version of the application: two to four numbers, such as "1.4.2". A missing number is lower than any
// other: 1.2 < 1.2.0 < 1.10.
class AppVersion {
 public:
  static std::optional<AppVersion> TryParse(std::string_view text);

  friend auto operator<=>(const AppVersion&, const AppVersion&) = default;

 private:
  AppVersion() = default;

  std::vector<std::int32_t> _numbers;
};

}  // namespace Tessarin
