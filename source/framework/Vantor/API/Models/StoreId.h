#pragma once

namespace Aldoran::Vantor::API::Models {

// The stores that sell for real money, as the backend names them.
struct StoreId {
  static constexpr std::string_view Apple = "apple";
  static constexpr std::string_view GooglePlay = "android";
  static constexpr std::string_view Amazon = "amazon";
  static constexpr std::string_view EpicGames = "egs";
  static constexpr std::string_view Microsoft = "microsoft";
  static constexpr std::string_view Playstation = "psn";
  static constexpr std::string_view Facebook = "facebook";
  static constexpr std::string_view Nintendo = "nintendo";
  static constexpr std::string_view Stadia = "stadia";
  static constexpr std::string_view PlaystationV3 = "psnV3";
  static constexpr std::string_view AppGallery = "appGallery";
  static constexpr std::string_view Fake = "fakeStore";

  // Returns the backend's name of a store. Content may name the two big stores differently:
  // "GooglePlayStore", "iOS". Any other text is returned unchanged.
  static std::string_view From(std::string_view unstandardizedStoreId);
};

}  // namespace Aldoran::Vantor::API::Models
