/*
 * Checks what tree files say about variables and what is reported when they are wrong. Fields take
 * the value of a variable through "=Name", and the tests differ in whose variable that is: one for
 * each instance, a global one, one shared with an included tree or one kept by a plugged-in tree.
 * The sums that the Add tasks leave behind tell these cases apart.
 */
#include "engine/trees/TreeTest.h"

namespace engine {
namespace {

const GlobalTreeVariable<int> globalScore("TestScore");

constexpr const char* addToCount = R"({"Add": {"to": "=Count", "amount": "=Step"}})";

TEST_F(TreeTest, EveryInstanceHasItsOwnVariablesAndAllShareTheGlobalOnes) {
  // The amount is 1 unless it is given. A bare "Add" names no variable and has to change nothing.
  run(R"({"Sequence": [{"Add": {"to": "=Count"}}, {"Add": {"to": "=TestScore", "amount": 5}}, "Add"]})",
      R"("Count": {"Int": 10})");
  auto& second = SceneObject::create("second").add<TreeRunner>();
  second.setInstance(runner->tree->instantiate());
  EXPECT_TRUE(second.variables().set("Count", 20));
  EXPECT_FALSE(second.variables().set("Count", 1.5f));
  EXPECT_FALSE(second.variables().set("Lifetime", 1));
  second.start();
  frames();

  EXPECT_EQ(*runner->variables().find<int>("Count"), 11);
  EXPECT_EQ(*second.variables().find<int>("Count"), 21);
  // Both runners add 5 to the one value.
  EXPECT_EQ(globalScore.value(), 10);
  Loop::reset();
  EXPECT_EQ(globalScore.value(), 0);
}

TEST_F(TreeTest, AnIncludedTreeSharesTheVariablesOfTheSameName) {
  writeTree("Counting", addToCount, R"("Count": "Int", "Step": {"Int": 1})");
  run(R"({"Sequence": ["@Counting", "@Counting"]})", R"("Step": {"Int": 4})");
  frames();
  // The including tree's Step of 4 wins over the 1 in the file, so two rounds give 8.
  EXPECT_EQ(*runner->variables().find<int>("Count"), 8);
}

TEST_F(TreeTest, APluggedTreeKeepsItsVariablesAndIsResetWithItsHost) {
  writeTree("Counting", addToCount, R"("Count": "Int", "Step": {"Int": 1})");
  writeTree("Host", R"({"Sequence": [{"Do": {"name": "a"}}, {"Do": {"name": "b", "ticks": 0}}]})",
            R"("Count": "Int")");
  const auto host = load("Host").instantiate(), first = load("Counting").instantiate(),
             second = load("Counting").instantiate();
  auto& sequence = *host->findTask<stock::Sequence>();
  // The host's a gives way to first, and second goes before b, so two counting tasks and b are
  // found.
  sequence.replaceOrAppendChild(0, first->root());
  sequence.insertChild(1, second->root());
  second->variables().set("Step", 7);
  EXPECT_EQ(host->findTasks<ActionTask>().size(), 3);

  runner = &SceneObject::create("fighter").add<TreeRunner>();
  runner->resetsOnRestart = true;
  runner->setInstance(host);
  for (int life = 0; life < 2; ++life) {
    runner->start();
    EXPECT_EQ(tick(), "b(");
    // In the second life the sums are again 1 and 7, not 2 and 14: the plugged trees' counts were
    // reset, while the Step of 7 that was set before the start stayed.
    EXPECT_EQ(*first->variables().find<int>("Count"), 1);
    EXPECT_EQ(*second->variables().find<int>("Count"), 7);
    EXPECT_EQ(*runner->variables().find<int>("Count"), life)
        << "what is written between stop and start stays";
    // A running tree refuses new children.
    EXPECT_THROW(sequence.insertChild(0, load("Counting").instantiate()->root()), StateError);
    runner->stop();
    heard();
    runner->variables().set("Count", 1);
  }
}

TEST_F(TreeTest, VariablesOfEveryKindCanBeDeclared) {
  write("Crate.json", "{}");
  run(R"("Idle")",
      R"("Thing": {"Object": "@Crate"}, "Things": "Objects", "Range": {"Float": 2.5}, "Id": {"Text": "Bite"},
                      "Home": {"Vec3": {"z": 4}}, "Stick": "Vec2", "Spots": {"Vec2s": [{"x": 1}]})");
  TreeVariables& variables = runner->variables();
  EXPECT_EQ((*variables.find<Ref<SceneObject>>("Thing"))->name(), "Crate");
  // Things was declared by its kind alone, so it starts empty.
  EXPECT_TRUE(variables.find<List<Ref<SceneObject>>>("Things")->empty());
  EXPECT_EQ(*variables.find<float>("Range"), 2.5f);
  EXPECT_EQ(*variables.find<Text>("Id"), "Bite");
  EXPECT_EQ(variables.find<Vec3>("Home")->z, 4);
  EXPECT_EQ(variables.find<List<Vec2>>("Spots")->size(), 1);
}

TEST_F(TreeTest, AnErrorInAFileNamesTheFileAndThePlace) {
  writeTree("Other", R"("Idle")", R"("A": "Int")");
  struct Case {
    const char *root, *variables, *place, *what;
  };
  // The place is the path to the task, field or variable at fault, with children counted from 0.
  const Case cases[] = {
      {R"({"Selector": ["Idle", "Dance"]})", "", "/root/Selector/1/Dance", "no task \"Dance\""},
      {R"({"Selector": [{"Wait": {"minutes": 1}}]})", "", "/root/Selector/0/Wait", "minutes"},
      {R"({"Wait": {"seconds": "long"}})", "", "/root/Wait/seconds", "expected a number"},
      {R"({"Wait": {}, "seconds": 1})", "", "/root/Wait", "belongs inside"},
      {R"({"Wait": ["Idle"]})", "", "/root/Wait", "no children"},
      {R"({"Inverter": []})", "", "/root/Inverter", "exactly one child"},
      {R"({"Sequence": [7]})", "", "/root/Sequence/0", "expected a name"},
      {R"({"Sequence": ["@Nothing"]})", "", "/root/Sequence/0", "Nothing"},
      {R"("Idle")", R"("A": "Colour")", "/variables/A", "no kind of variable \"Colour\""},
      {R"({"Race": [{"Wait": {"seconds": "=Rest"}}]})", "", "/root/Race/0/Wait", "no variable \"Rest\""},
      {R"({"Wait": {"seconds": "=A"}})", R"("A": "Int")", "/root/Wait",
       "kind Int, but the field takes Float"},
      {R"({"Race": ["@Other"]})", R"("A": "Bool")", "/root/Race/0", "two different kinds"},
      {R"({"Race": ["@Broken"]})", "", "/root/Race/0", "includes itself"}};
  log.allow("Broken.json");
  for (const Case& each : cases) {
    files.clear();
    writeTree("Broken", each.root, each.variables);
    std::string error;
    try {
      load("Broken");
      // Some mistakes are thrown and others logged; either way the message has to name file, place
      // and line.
      if (!log.lines.empty()) error = log.lines.back().text;
    } catch (const FormatError& thrown) { error = thrown.what(); }
    for (const char* part : {"Broken.json", each.place, each.what, "(line 1)"})
      EXPECT_TRUE(error.find(part) != std::string::npos) << '"' << part << "\" is missing in: " << error;
  }
}

}  // namespace
}  // namespace engine
