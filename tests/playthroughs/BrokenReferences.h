#pragma once
#include <set>

#include "engine/reflection/Json.h"

namespace Tessarin {

// Content in which records name others that don't exist, as a slip on the server would have it. The references that stand
// at the same place of the same kind of record are one group, "store/tiers/rewards/id", and lead nowhere together.
class BrokenReferences {
 public:
  using Documents = std::map<std::string, engine::Json, std::less<>>;  // by name, such as "gameContent"

  explicit BrokenReferences(Documents documents);

  std::vector<std::string> groups() const;  // sorted
  std::map<std::string, std::string, std::less<>> broken(const std::set<std::string>& groups) const;

 private:
  using Visitor = std::function<void(engine::Json& reference, const std::string& group)>;

  void collectIds(const engine::Json& value, bool isTable);
  void visit(engine::Json& value, const std::string& group, const Visitor& visitor) const;

  Documents documents_;
  std::set<std::string, std::less<>> ids_;
};

}  // namespace Tessarin
