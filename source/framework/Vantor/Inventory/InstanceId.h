#pragma once

namespace Aldoran::Vantor::Inventory {

// The backend's id for one instance of an item, "item:instance".
struct InstanceId {
  std::string instanciableId;
  std::string instanceId;

  // Returns nullopt for the id of a whole item. Only the first part may contain colons.
  static std::optional<InstanceId> TryParse(std::string_view fullId) {
    const std::size_t colon = fullId.size() < 3 ? 0 : fullId.rfind(':', fullId.size() - 2);
    if (colon == 0 || colon == std::string_view::npos) return std::nullopt;
    return InstanceId{std::string(fullId.substr(0, colon)), std::string(fullId.substr(colon + 1))};
  }
  std::string GetFullId() const { return instanciableId + ':' + instanceId; }
};

}  // namespace Aldoran::Vantor::Inventory
