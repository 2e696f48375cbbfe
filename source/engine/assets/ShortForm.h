#pragma once
#include "engine/assets/ObjectDraft.h"

namespace engine {

// Expands the short form in which people write object templates and scenes; assets/README.md describes it.
//
//   {"use": "ui/kit/Button",       begins as a copy of that file; the rest is laid over it, and null takes away
//    "$key": "btn_OK",             what "$key" stands for, here and below; else it is looked up in Theme.json
//    "Rectangle": {"size": …},     a component, by its class
//    "/Text": {…}}                 a child, by its name
//
// A field whose "$name" stands for null is left out, and so is a component that has no other field. An error is a
// FormatError that names the object, the line and the templates that were used. The theme and each used template are
// read once in the life of a ShortForm.
class ShortForm {
 public:
  AuthoredObject object(const Json& document);
  Json values(const Json& document);  // For assets. They know only the theme's names.

  // Returns whether the text begins with "$" and a letter. To write a text that begins like that, double the
  // "$".
  static bool isName(std::string_view text);

 private:
  // Where a "$name" is looked up: first in the parameters of an object, then in those of the objects above
  // it, then in the theme.
  struct Scope {
    const ObjectDraft& draft;
    const Scope* outer;
  };

  AuthoredObject spellOut(const ObjectDraft& draft, const Scope* outer);
  void readProperties(AuthoredProperties& properties, const Scope& scope);
  std::optional<AuthoredComponent> spellOut(const AuthoredComponent& component, const Scope& scope);
  Json substitute(const Json& value, const Scope* scope, int depth = 0);
  Json lookUp(const Json& name, const Scope* scope, int depth);
  const Map<Json>& theme();

  DraftMaker drafts_;
  std::optional<Map<Json>> theme_;
};

}  // namespace engine
