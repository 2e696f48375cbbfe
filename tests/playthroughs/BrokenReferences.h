#pragma once
#include <set>

#include "engine/reflection/Json.h"

namespace Tessarin {

// Content in which records refer to others that don't exist, as after a mistake on the server. References at
// the same place in the same kind of record form a group, for example "store/tiers/rewards/id", and are
// broken together.
class BrokenReferences {
 public:
  // By their names, such as "gameContent".
  using Documents = std::map<std::string, engine::Json, std::less<>>;

  explicit BrokenReferences(Documents documents);

  std::vector<std::string> groups() const;  // Returns them sorted.
  std::map<std::string, std::string, std::less<>> broken(const std::set<std::string>& groups) const;

 private:
  using Visitor = std::function<void(engine::Json& reference, const std::string& group)>;

  void collectIds(const engine::Json& value, bool isTable);
  void visit(engine::Json& value, const std::string& group, const Visitor& visitor) const;

  Documents documents_;
  std::set<std::string, std::less<>> ids_;
};

}  // namespace Tessarin
