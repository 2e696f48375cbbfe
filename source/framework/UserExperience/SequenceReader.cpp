/*
 * Turns the script of a sequence into linked statements. SequenceReader goes through each list
 * from the last step to the first, because a statement is given its successor when it is made. For
 * a conditional, the step after it is passed down as the successor of both branches. Keep() stores
 * the statements in the list that owns them, while the links between them are Refs.
 */
#include "engine/reflection/NamedObject.h"
#include "engine/reflection/Place.h"
#include "framework/UserExperience/Sequence.h"
#include "framework/UserExperience/Statements/ConditionalStatement.h"

namespace Aldoran::UserExperience {

// Creates the statements of a script, and links each to its successor.
class SequenceReader {
 public:
  explicit SequenceReader(reflect::Context* context) : _context(context) {}

  SequenceSteps Read(const Json& script) {
    _steps.start = ReadList(script, nullptr, "");
    // Statements were added from the last one up. Reversing puts the steps of each list in the
    // order of the script, and a conditional before the steps of its branches.
    std::ranges::reverse(_steps.all);
    // Moves the result out, so a reader serves for one script.
    return std::move(_steps);
  }

 private:
  // The first step of the list, or `next` if it has none. They are made from the last one up.
  Ref<BaseStatement> ReadList(const Json& list, Ref<BaseStatement> next, const std::string& place) {
    // The index is tested before it is lowered: three steps are read as 2, 1, 0, and an empty list
    // returns `next` unchanged.
    for (std::size_t i = list.list().size(); i-- > 0;) {
      const Json& step = list[i];
      // The place is relative to the enclosing step. An error in the first step of "then" gets
      // "/then/0" here, and the call that reads the outer list adds the index of the conditional.
      const std::string stepPlace = place + '/' + std::to_string(i);
      try {
        next = step["If"].isNull() ? ReadStatement(step, next) : ReadConditional(step, next);
      } catch (const Error& error) { reflect::failInside(stepPlace, error.what(), step.line()); }
    }
    return next;
  }

  Ref<BaseStatement> ReadStatement(const Json& step, const Ref<BaseStatement>& next) {
    static constexpr reflect::Family statements{typeid(BaseStatement), "statement", "Statement"};
    const std::shared_ptr<BaseStatement> statement =
        reflect::makeNamed<BaseStatement>(statements, step, _context);
    statement->Validate();
    // Action statements are those that take a single successor from here. Another kind must have
    // nothing after it, and within a branch this includes the steps after the conditional.
    if (auto* action = dynamic_cast<BaseActionStatement*>(statement.get()))
      action->_nextStatement = next;
    else if (next)
      throw FormatError("the steps after this one are never reached");
    return Keep(statement);
  }

  Ref<BaseStatement> ReadConditional(const Json& step, const Ref<BaseStatement>& next) {
    // A conditional is built here by hand, so its keys are checked here too.
    for (const auto& [key, value] : step.object())
      if (key != "If" && key != "then" && key != "else")
        throw FormatError("\"" + key + "\" is neither \"If\" nor \"then\" nor \"else\"");
    const auto statement = std::make_shared<ConditionalStatement>();
    statement->_condition = reflect::fromJson<Condition>(step["If"], {.context = _context});
    // A missing branch leads straight to the step after the conditional. If "then" holds one
    // action and "else" is absent, that action and the false case both continue with `next`.
    const auto readBranch = [&](const char* name) {
      return step[name].isNull() ? next : ReadList(step[name], next, '/' + std::string(name));
    };
    statement->_trueStatement = readBranch("then");
    statement->_falseStatement = readBranch("else");
    return Keep(statement);
  }

  Ref<BaseStatement> Keep(const std::shared_ptr<BaseStatement>& statement) {
    // This list keeps the statement alive; the returned Ref does not.
    _steps.all.push_back(statement);
    return statement.get();
  }

  reflect::Context* _context;
  SequenceSteps _steps;
};

void SequenceStepsType::read(void* value, const Json& from, reflect::Context* context) const {
  *static_cast<SequenceSteps*>(value) = SequenceReader(context).Read(from);
}

// Copies the pointers, not the statements, so both sequences share the same statement objects and
// their links stay valid.
void SequenceStepsType::copy(void* to, const void* from, reflect::Context*) const {
  *static_cast<SequenceSteps*>(to) = *static_cast<const SequenceSteps*>(from);
}

}  // namespace Aldoran::UserExperience
