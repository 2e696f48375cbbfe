/*
 * Sets and clears overrides of the activity, interactability and visibility of interface elements,
 * in the name of the running sequence. One template supplies the text and the player; the three
 * statements built on it differ in the value type and in the four director functions they pass.
 * The player works through its lists in a fixed order and never waits for a frame. The player's id
 * is the source of its overrides, and the last statement uses that id to drop them together.
 */
#include "engine/reflection/Class.h"
#include "engine/text/Format.h"
#include "framework/UserExperience/BaseStatement.h"
#include "framework/UserExperience/Ids.h"
#include "framework/UserExperience/SequencePlayer.h"
#include "framework/UserExperience/UI/UIDirector.h"
#include "framework/UserExperience/Utils.h"

// Statements that change elements of the interface. The changes last until the sequence ends or undoes them.
// Ids, but not tags, may contain names of runtime properties.
namespace Aldoran::UserExperience {

template <class T>
struct IdEntry {
  ElementId Id;
  // Value-initialised, so an entry without a given value means false, or an opacity of 0.
  T Value{};
};
template <class T>
struct TagEntry {
  ElementTag Tag;
  T Value{};
};
template <class T>
struct SetUIFields {
  List<IdEntry<T>> _idOverrides;
  List<TagEntry<T>> _tagOverrides;
  // These get back their own state.
  List<ElementId> _idClears;
  // Clearing gives up this sequence's own hold. While another source holds the same key, the
  // override stays.
  List<ElementTag> _tagClears;
};

template <class T>
std::string DescribeEntry(const Text& key, T value) {
  // The invariant culture keeps the decimal point the same in every language: "Menu" with 0.5
  // becomes "(Menu = 0.5)".
  return format(invariantCulture, "({0} = {1})", key, value);
}

// The base of the three statements. Each passes the director's functions for its property.
template <class T, auto SetById, auto SetByTag, auto ClearById, auto ClearByTag>
struct SetUIStatement : ActionStatement<SetUIStatement<T, SetById, SetByTag, ClearById, ClearByTag>>,
                        SetUIFields<T> {
  std::string ToString() const override {
    std::vector<std::string> ids, tags;
    // The base depends on the template's parameters, so its fields are found only through this->.
    for (const auto& [id, value] : this->_idOverrides) ids.push_back(DescribeEntry(id, value));
    for (const auto& [tag, value] : this->_tagOverrides) tags.push_back(DescribeEntry(tag, value));
    return BaseActionStatement::ToString() + " - Override Ids: " + Utils::CombineAsString(ids, ", ") +
           " Override Tags: " + Utils::CombineAsString(tags, ", ") +
           " Clear Ids: " + Utils::CombineAsString(this->_idClears, ", ") +
           " Clear Tags: " + Utils::CombineAsString(this->_tagClears, ", ");
  }

  struct StatementPlayer final : PlayerOf<SetUIStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token) override {
      UIDirector& ui = sequencePlayer->GetUIDirector();
      // The id of the player, not GetSequenceId, so that a sequence and one that it plays hold
      // their overrides separately.
      const std::string& source = sequencePlayer->GetId();
      const SetUIFields<T>& fields = *this->Statement;
      for (const auto& [id, value] : fields._idOverrides)
        (ui.*SetById)(source, sequencePlayer->GetRuntimeValue(id), value);
      // Tags come after ids. If an element gets 0.5 by its id and 1 by a new override of its tag,
      // it shows 1 at first; the next refresh prefers the id and shows 0.5.
      for (const auto& [tag, value] : fields._tagOverrides) (ui.*SetByTag)(source, tag, value);
      // Clears come last, so a key that is also in the override list is given up again. The id is
      // resolved anew and matches an earlier override only if the runtime properties still give
      // the same text.
      for (const Text& id : fields._idClears) (ui.*ClearById)(source, sequencePlayer->GetRuntimeValue(id));
      for (const Text& tag : fields._tagClears) (ui.*ClearByTag)(source, tag);
      co_return;
    }
  };
};

// Switches objects on or off.
struct SetUIActivityStatement final
    : SetUIStatement<bool, &UIDirector::SetActivityOverrideById, &UIDirector::SetActivityOverrideByTag,
                     &UIDirector::ClearActivityOverrideById, &UIDirector::ClearActivityOverrideByTag> {};
// Lets them accept input or not.
struct SetUIInteractabilityStatement final
    : SetUIStatement<
          bool, &UIDirector::SetInteractabilityOverrideById, &UIDirector::SetInteractabilityOverrideByTag,
          &UIDirector::ClearInteractabilityOverrideById, &UIDirector::ClearInteractabilityOverrideByTag> {};
// Sets their opacity, from 0 to 1.
struct SetUIVisibilityStatement final
    : SetUIStatement<float, &UIDirector::SetVisibilityOverrideById, &UIDirector::SetVisibilityOverrideByTag,
                     &UIDirector::ClearVisibilityOverrideById, &UIDirector::ClearVisibilityOverrideByTag> {};

// Undoes all changes of this sequence, but not those of a sequence around it.
struct ClearAllUIOverridesStatement final : ActionStatement<ClearAllUIOverridesStatement> {
  struct StatementPlayer final : PlayerOf<ClearAllUIOverridesStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token) override {
      // This covers all three properties. The director then refreshes its elements, so that
      // overrides of other sources show again.
      sequencePlayer->GetUIDirector().ClearAllOverrides(sequencePlayer->GetId());
      co_return;
    }
  };
};

}  // namespace Aldoran::UserExperience

// The base named here is BaseActionStatement; the templates in between are left out. Two of the
// statements share SetUIFields<bool>.
template struct reflect::Class<Aldoran::UserExperience::SetUIActivityStatement,
                               Aldoran::UserExperience::BaseActionStatement,
                               Aldoran::UserExperience::SetUIFields<bool>>;
template struct reflect::Class<Aldoran::UserExperience::SetUIInteractabilityStatement,
                               Aldoran::UserExperience::BaseActionStatement,
                               Aldoran::UserExperience::SetUIFields<bool>>;
template struct reflect::Class<Aldoran::UserExperience::SetUIVisibilityStatement,
                               Aldoran::UserExperience::BaseActionStatement,
                               Aldoran::UserExperience::SetUIFields<float>>;
template struct reflect::Class<Aldoran::UserExperience::ClearAllUIOverridesStatement,
                               Aldoran::UserExperience::BaseActionStatement>;
