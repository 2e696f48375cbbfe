#pragma once
#include "engine/assets/AuthoredObject.h"

namespace engine {

// An authored object with the templates that it uses laid over each other. Its "$names" are not replaced yet.
struct ObjectDraft {
  struct Member {
    Json value;
    std::string writtenIn;  // The used template that it comes from; empty for the file that is being read.
  };

  AuthoredPlace place;
  std::string name;
  std::map<std::string, Member, std::less<>> properties, parameters;
  std::vector<AuthoredComponent> components;
  std::vector<ObjectDraft> children;
};

// Makes drafts from documents. It reads each used template once.
class DraftMaker {
 public:
  ObjectDraft make(const Json& document);

 private:
  void layOver(ObjectDraft& draft, const Json& object);
  void layMemberOver(ObjectDraft& draft, std::string_view key, const Json& value);
  void use(ObjectDraft& draft, const Json& key);
  void layChildOver(ObjectDraft& parent, std::string_view name, const Json& child);
  void layComponentOver(ObjectDraft& draft, std::string_view type, const Json& fields);
  void appendLongForm(ObjectDraft& draft, std::string_view key, const Json& list);
  void setFields(AuthoredComponent& component, const Json& fields) const;
  [[noreturn]] void fail(const ObjectDraft& draft, std::string_view key, const std::string& what,
                         const Json& at) const;
  std::string presentFile() const { return inUse_.empty() ? std::string() : inUse_.back(); }

  std::map<std::string, Json> templates_;  // The documents of the templates, by file.
  std::vector<std::string> inUse_;         // The templates that are being applied now, the outermost first.
};

}  // namespace engine
