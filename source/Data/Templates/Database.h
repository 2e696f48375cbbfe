#pragma once
#include "Data/Templates/Template.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

template <class T>
struct DatabaseFields {
  List<Ref<T>> _templates;
};

// All templates of a kind. When several have the same id, the first one counts.
//
//   struct EquipmentDatabase : Database<EquipmentTemplate> {};
//
// with two lines in the .cpp:
//
//   template struct reflect::Class<Tessarin::EquipmentTemplate, Tessarin::Template,
//                                  Tessarin::EquipmentTemplateFields>;
//   template struct reflect::Class<Tessarin::EquipmentDatabase, engine::Asset,
//                                  Tessarin::DatabaseFields<Tessarin::EquipmentTemplate>>;
template <class T>
class Database : public Asset, protected DatabaseFields<T> {
 public:
  const T* GetTemplateById(const Text& id) const {  // Returns null when there is none.
    const Ref<T>* found = id ? _templatesById.find(id) : nullptr;
    return found ? found->get() : nullptr;
  }
  // The list of the designers; some entries may be null.
  const List<Ref<T>>& GetAllTemplates() const { return this->_templates; }

 protected:
  Database() = default;
  void onEnabled() override {
    _templatesById.clear();
    for (const Ref<T>& each : this->_templates) {
      if (!each) continue;
      if (!each->Id) throw ArgumentError("the template \"" + each->name() + "\" has no id");
      if (!_templatesById.contains(each->Id)) _templatesById[each->Id] = each;
    }
  }

 private:
  Map<Ref<T>> _templatesById;
};

}  // namespace Tessarin
