#pragma once
#include "engine/assets/Asset.h"
#include "engine/reflection/Custom.h"

namespace Aldoran::UserExperience {

class BaseStatement;

// The steps of a sequence in the order of its file. SequenceReader.cpp links them.
struct SequenceSteps {
  std::vector<std::shared_ptr<BaseStatement>> all;
  Ref<BaseStatement> start;
};

struct SequenceStepsType final : reflect::CustomType {
  void read(void* value, const Json& from, reflect::Context* context) const override;
  Json write(const void*, reflect::Context*) const override { return nullptr; }
  void copy(void* to, const void* from, reflect::Context*) const override;
};
inline constexpr SequenceStepsType sequenceStepsType;
constexpr reflect::Type describe(reflect::Tag<SequenceSteps>) {
  return reflect::customType<SequenceSteps>(sequenceStepsType);
}

struct SequenceFields {
  Text _id = "";
  SequenceSteps _steps;
};

// Steps that guide the player, such as a part of the tutorial. A file is written like a script:
//
//   {"type": "Sequence", "_id": "FTUE_Shop", "_steps": [
//     {"WaitForViewState": "ShopView", "_desiredState": "Opened"},
//     {"ShowSpotlightOverlay": ["BuyButton"]},
//     {"WaitForUIElementClick": "BuyButton"},
//     "CloseSpotlightOverlay",
//     {"If": {"IsSequenceCompleted": "FTUE_Landing"}, "then": ["SetSequenceCompleted"], "else": [{"WaitForSeconds": 2}]}
//   ]}
//
// A step is the class of its statement without "Statement" at the end. Its value is the statement's first
// field, and the other fields follow it. After "then" and "else" the sequence continues with the next line.
// Unknown statements, conditions and fields are errors when the file is loaded.
class Sequence : public Asset, SequenceFields {
 public:
  const Text& GetId() const { return _id; }
  // Returns null when there are no steps.
  const Ref<BaseStatement>& GetStartStatement() const { return _steps.start; }
  const std::vector<std::shared_ptr<BaseStatement>>& GetAllStatements() const { return _steps.all; }
};

}  // namespace Aldoran::UserExperience
