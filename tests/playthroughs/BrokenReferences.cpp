/*
 * Finds the texts in JSON documents that name a record in one of them, and returns copies in which
 * chosen ones name nothing. The constructor gathers the ids of all documents first, since a
 * reference may lead from one document into another. visit then walks a copy with that set and
 * calls the visitor with each reference and its group. Both public methods use the same walk, so a
 * name from groups fits what broken looks for.
 */
#include "playthroughs/BrokenReferences.h"

namespace Tessarin {

// A record with an amount and a type doesn't name itself by its id, but what it gives or costs.
static bool isReference(const engine::Json& record, std::string_view key) {
  if (key == "identifier") return false;
  return key != "id" ||
         (!record["type"].isNull() &&
          (!record["amount"].isNull() || !record["value"].isNull() || !record["values"].isNull()));
}

// Here documents_ must be filled before the loop reads it, as the parameter has been moved from.
BrokenReferences::BrokenReferences(Documents documents) : documents_(std::move(documents)) {
  for (const auto& [name, document] : documents_) collectIds(document["result"], false);
}

void BrokenReferences::collectIds(const engine::Json& value, bool isTable) {
  if (value.isList())
    for (const engine::Json& each : value.list()) collectIds(each, false);
  if (!value.isObject()) return;
  for (const auto& [key, member] : value.object()) {
    // In a table the key itself is the id, so it counts even if the record has no "id" of its own.
    if (isTable && member.isObject()) ids_.emplace(key.view());
    if (member.isText() && (key == "identifier" || (key == "id" && !isReference(value, key))))
      ids_.emplace(member.text().view());
    // A table's records are objects, too; what names them is their own id or an upper-case key.
    const bool isTableOfRecords = member.isObject() && !member.object().empty() &&
                                  std::ranges::all_of(member.object(), [](const auto& entry) {
                                    return entry.value.isObject() && std::isupper(entry.key.view().front());
                                  });
    collectIds(member, isTableOfRecords);
  }
}

void BrokenReferences::visit(engine::Json& value, const std::string& group, const Visitor& visitor) const {
  if (value.isList())
    for (engine::Json& each : value.list()) visit(each, group, visitor);
  if (value.isText() && ids_.contains(value.text().view())) visitor(value, group);
  if (!value.isObject()) return;
  // The visitor may overwrite members during the loop, so isReference judges by a copy taken
  // before it.
  const engine::Json record = value;
  // Keys that are ids add nothing to the path, so all records of a table share a group. If T1 is
  // an id, "tiers", "T1", "rewards" and "id" in "store" give "store/tiers/rewards/id".
  for (auto& [key, member] : value.object())
    if (!member.isText() || isReference(record, key))
      visit(member, ids_.contains(key.view()) ? group : group + "/" + std::string(key.view()), visitor);
}

std::vector<std::string> BrokenReferences::groups() const {
  std::set<std::string> groups;
  Documents copy = documents_;
  for (auto& [name, document] : copy)
    visit(document, name, [&](engine::Json&, const std::string& group) { groups.insert(group); });
  return {groups.begin(), groups.end()};
}

std::map<std::string, std::string, std::less<>> BrokenReferences::broken(
    const std::set<std::string>& groups) const {
  std::map<std::string, std::string, std::less<>> texts;
  Documents copy = documents_;
  for (auto& [name, document] : copy) {
    visit(document, name, [&](engine::Json& reference, const std::string& group) {
      if (groups.contains(group)) reference = "Gone";
    });
    texts[name] = document.toText();
  }
  return texts;
}

}  // namespace Tessarin
