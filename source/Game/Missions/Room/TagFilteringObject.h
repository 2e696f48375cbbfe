#pragma once
#include "Data/Tags/TagDatabase.h"
#include "Data/Tags/TagMasks.h"
#include "engine/maths/Random.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

template <class T>
struct TagFilteringFields {
  List<Ref<TagTypeSet>> _tagSetList;
  List<MaskTuple> _maskTupleList;  // One for each tag set, at the same index.
  Ref<TagDatabase<T>> _tagDatabase;
};

// Base of the components that choose a template by its tags when a room is prepared. Derived classes also
// need this line in the .cpp file:
//
//   template struct reflect::Class<Tessarin::TagFilteringObject<Tessarin::MobTemplate>, engine::Component,
//                                  Tessarin::TagFilteringFields<Tessarin::MobTemplate>>;
template <class T>
class TagFilteringObject : public Component, protected TagFilteringFields<T> {
 public:
  const List<Ref<TagTypeSet>>& GetTagSetList() const { return this->_tagSetList; }
  const List<MaskTuple>& GetMaskTupleList() const { return this->_maskTupleList; }

  // Returns a random template among those that match, or among all if none does. Uses exactly one random
  // number. Throws an error if the database is empty.
  virtual const T* SelectTemplateByTags(Random& random) {
    FindContenders();
    return _contenders.empty() ? PickAnyTemplate(random) : PickAmong(_contenders, random);
  }

 protected:
  TagFilteringObject() = default;

  void onCreated() override {
    if (this->_maskTupleList.size() < this->_tagSetList.size())
      throw ArgumentError(object().name() + " has a tag set without masks");
    for (std::size_t i = 0; i < this->_tagSetList.size(); ++i)
      _tagSetToMasksDict[this->_tagSetList[i]->Id] = this->_maskTupleList[i];
  }

  void FindContenders() {
    if (!this->_tagDatabase) throw NotFoundError(object().name() + " has no database to choose from");
    _contenders.clear();
    this->_tagDatabase->FillFilteredTemplateObjects(_tagSetToMasksDict, _contenders);
  }
  const T* PickAnyTemplate(Random& random) const {
    const List<Ref<T>>& all = this->_tagDatabase->GetAllTemplates();
    if (all.empty()) throw NotFoundError("the database " + this->_tagDatabase->name() + " is empty");
    return PickAmong(all, random).get();
  }
  template <class Pool>
  static const auto& PickAmong(const Pool& pool, Random& random) {
    return pool[random.intIn(0, static_cast<int>(pool.size()))];
  }

  std::vector<const T*> _contenders;
  Map<MaskTuple> _tagSetToMasksDict;  // By the id of the tag set.
};

}  // namespace Tessarin
