/*
 * Applies patches from the backend's content modifiers to JSON documents and checks both the text
 * and the modifiers reported as in use. MakePatcher builds the backend's answer, and Patch then
 * changes one document in place. A path starts with the content type, followed by the id of a
 * record or the name of a field; the "result" around a document is no part of it. What a patch
 * can't apply to is left alone, while a text that is no document at all throws.
 */
#include "framework/Vantor/Content/VantorContentPatcher.h"

#include "engine/reflection/Records.h"
#include "support/LoopTest.h"

namespace Aldoran::Vantor::Content {
namespace {

using VantorContentPatcherTest = engine::LoopTest;

// From "the changes of one modifier", "those of the next one" …; they are called "0", "1" and so on.
VantorContentPatcher MakePatcher(const std::vector<std::string>& patches, bool isAuthorized = true) {
  // Each string may hold several operations, since it is put in brackets as a whole. A modifier's
  // id is the number of modifiers before it: the first is "0".
  API::Models::SegmentationContentModifiersResponse answer;
  for (const std::string& patch : patches)
    answer.contentModifiers.push_back(
        {.result = API::Models::GetContentModifiersResult{
             isAuthorized, std::to_string(answer.contentModifiers.size()),
             reflect::fromJson<List<API::Models::JsonPatchOperation>>("[" + patch + "]")}});
  return VantorContentPatcher({"store", "a", "b"}, answer);
}

TEST_F(VantorContentPatcherTest, ChangesDocuments) {
  // The order is: two modifiers on records, a bare list, a list inside an object, a missing
  // target, and operations that lack "from" or "value", where an explicit null does count as a
  // value. In these an operation that can't be applied is skipped and the others still work. The
  // number 9007199254740993 is 2^53 + 1, which a double can't hold, so it shows that integers are
  // copied exactly.
  const struct {
    std::vector<std::string> patches;
    std::string document, expected;
    List<Text> modifiers;
  } cases[] = {
      {{R"({"op": "replace", "path": "/store/a/price", "value": 2})",
        R"({"op": "add", "path": "/store/c", "value": {"id": "c"}})"},
       R"({"result": [{"id": "a", "price": 1}, {"id": "b"}]})",
       R"({"result": [{"id": "a", "price": 2}, {"id": "b"}, {"id": "c"}]})",
       {"0", "1"}},
      {{R"({"op": "remove", "path": "/store/a"}, {"op": "copy", "from": "/store/b/x", "path": "/store/b/y"})"},
       R"([{"id": "a"}, {"id": "b", "x": 9007199254740993}])",
       R"([{"id": "b", "x": 9007199254740993, "y": 9007199254740993}])",
       {"0"}},
      {{R"({"op": "replace", "path": "/store/News/0", "value": "now"})"},
       R"({"result": {"News": ["old", "older"]}})",
       R"({"result": {"News": ["now", "older"]}})",
       {"0"}},
      {{R"({"op": "replace", "path": "/store/none/x", "value": 1}, {"op": "add", "path": "/store/a/x", "value": 1})"},
       R"({"result": [{"id": "a"}]})",
       R"({"result": [{"id": "a", "x": 1}]})",
       {"0"}},
      {{R"({"op": "copy", "path": "/store/x"}, {"op": "add", "path": "/store/y"}, {"op": "add", "path": "/store/z", "value": null})"},
       R"({"result": {}})",
       R"({"result": {"z": null}})",
       {"0"}},
      // Nothing for this document.
      {{R"({"op": "remove", "path": "/catalog/a"}, {"op": "remove", "path": "/STORE/a"}, {"op": "remove", "path": "/"})"},
       R"({"result": [{"id": "a"}]})",
       R"({"result": [{"id": "a"}]})",
       {}},
      // Records that a path can't tell apart.
      {{R"({"op": "remove", "path": "/store/a"})"},
       R"([{"id": "a"}, {"price": 1}])",
       R"([{"id": "a"}, {"price": 1}])",
       {}},
      {{R"({"op": "remove", "path": "/store/a"})"},
       R"([{"id": "a"}, {"id": "a"}])",
       R"([{"id": "a"}, {"id": "a"}])",
       {}},
  };
  for (const auto& each : cases) {
    VantorContentPatcher patcher = MakePatcher(each.patches);
    std::string document = each.document;
    EXPECT_EQ(patcher.Patch("store", document), each.modifiers) << each.document;
    // Compared as JSON, since the patched text may be laid out differently.
    EXPECT_EQ(Json::parse(document), Json::parse(each.expected)) << document;
    EXPECT_EQ(patcher.GetModifiersInUse(), each.modifiers);
  }
}

TEST_F(VantorContentPatcherTest, AModifierComesIntoUseOnce) {
  VantorContentPatcher patcher =
      MakePatcher({R"({"op": "remove", "path": "/a/x"}, {"op": "remove", "path": "/b/x"})"});
  std::string a = "{}", b = "{}";
  // There is no x to remove, yet the modifier counts as in use.
  EXPECT_EQ(patcher.Patch("a", a), List<Text>{"0"});
  // The same modifier applies to b as well but was already reported for a, so it isn't told again.
  EXPECT_EQ(patcher.Patch("b", b), List<Text>{});

  VantorContentPatcher refused = MakePatcher({R"({"op": "add", "path": "/a/x", "value": 1})"}, false);
  // A modifier that isn't authorized neither changes the document nor counts as in use.
  EXPECT_EQ(refused.Patch("a", a), List<Text>{});
  EXPECT_EQ(a, "{}");
}

TEST_F(VantorContentPatcherTest, RefusesWhatIsNoDocument) {
  VantorContentPatcher patcher = MakePatcher({R"({"op": "remove", "path": "/a/x"})"});
  for (std::string document : {"no JSON", "5", R"({"result": "text"})"})
    EXPECT_THROW((void)patcher.Patch("a", document), FormatError) << document;
  // An empty text is the exception: it is passed over without an error.
  std::string empty;
  EXPECT_EQ(patcher.Patch("a", empty), List<Text>{});
}

}  // namespace
}  // namespace Aldoran::Vantor::Content
