#pragma once
#include "Data/Tags/TaggableTemplate.h"
#include "Data/Templates/Database.h"

namespace Tessarin {

template <class T>
struct TagDatabaseFields {
  Ref<T> _fallbackTemplate;  // Used when no other template fits.
};

// Templates that are chosen by their tags: enemies, objectives, weather. It needs one line more than other
// Databases in the .cpp:
//
//   template struct reflect::Class<Tessarin::Database<Tessarin::MobTemplate>, engine::Asset,
//                                  Tessarin::DatabaseFields<Tessarin::MobTemplate>>;
//   template struct reflect::Class<Tessarin::MobTagDatabase, Tessarin::Database<Tessarin::MobTemplate>,
//                                  Tessarin::TagDatabaseFields<Tessarin::MobTemplate>>;
template <std::derived_from<TaggableTemplate> T>
class TagDatabase : public Database<T>, protected TagDatabaseFields<T> {
 public:
  // Appends all templates that match. When the list is still empty then, the fallback is added. The
  // requirements are a Map<MaskTuple> by tag set, or the tags of a content record.
  template <class Requirements>
  void FillFilteredTemplateObjects(const Requirements& required, std::vector<const T*>& listToFill) const {
    for (const Ref<T>& each : this->GetAllTemplates())
      if (each && each->Matches(required)) listToFill.push_back(each.get());
    if (listToFill.empty() && this->_fallbackTemplate) listToFill.push_back(this->_fallbackTemplate.get());
  }

  // Returns null when none matches.
  const T* FindFirstMatchingTemplate(const List<Tag>& required) const {
    for (const Ref<T>& each : this->GetAllTemplates())
      if (each && each->Matches(required)) return each.get();
    return nullptr;
  }
};

}  // namespace Tessarin
