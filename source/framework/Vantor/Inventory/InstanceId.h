#pragma once

namespace Aldoran::Vantor::Inventory {

// The backend names one instance of an item "item:instance".
struct InstanceId {
  std::string instanciableId;
  std::string instanceId;

  // None when it is the id of an item as a whole. Only the last part may not contain a colon.
  static std::optional<InstanceId> TryParse(std::string_view fullId) {
    const std::size_t colon = fullId.size() < 3 ? 0 : fullId.rfind(':', fullId.size() - 2);
    if (colon == 0 || colon == std::string_view::npos) return std::nullopt;
    return InstanceId{std::string(fullId.substr(0, colon)), std::string(fullId.substr(colon + 1))};
  }
  std::string GetFullId() const { return instanciableId + ':' + instanceId; }
};

}  // namespace Aldoran::Vantor::Inventory
