/*
 * Runs single patch operations on small documents and compares the whole document afterwards. An
 * operation is read from JSON into a PatchOperation and handed to applyPatch, which changes the
 * document in place and returns a message if it fails. Success is the absence of that message, and
 * a failure must leave the document untouched. The table covers paths, list positions, absent
 * members and the limits of number equality.
 */
#include "engine/reflection/Patch.h"

#include <gtest/gtest.h>

#include "engine/reflection/Records.h"

namespace engine {
namespace {

struct Case {
  // Spelled exactly as toText writes it, because after a failure the document is compared with
  // this text.
  const char* document;
  // In a path, ~1 stands for a slash and ~0 for a tilde, and a trailing slash leads to the member
  // with the empty name. A list position may equal the size when adding, as may "-", but not when
  // removing.
  const char* operation;
  const char* result;  // null: it fails, and the document stays as it was
};

TEST(Patch, AppliesOneOperationOrChangesNothing) {
  // A move takes the value out before its target is looked up. From [1,2,3], moving /0 leaves
  // [2,3], so /2 is the end and gives [2,3,1], while /3 is out of range. If the target then proves
  // impossible, the value must return to its old place, which the order of a, b and c would
  // reveal. A place cannot move into itself. A "value" of null is a value, whereas a missing one
  // fails even when testing a member that is null.
  const Case cases[] = {
      {R"({"a":1})", R"({"op":"add","path":"/b","value":[2]})", R"({"a":1,"b":[2]})"},
      {R"({"a":1,"b":2})", R"({"op":"add","path":"/a","value":null})", R"({"a":null,"b":2})"},
      {R"([1,3])", R"({"op":"add","path":"/1","value":2})", R"([1,2,3])"},
      {R"([1])", R"({"op":"add","path":"/-","value":[2]})", R"([1,[2]])"},
      {R"([1])", R"({"op":"add","path":"/1","value":2})", R"([1,2])"},
      {R"([1])", R"({"op":"add","path":"/2","value":2})", nullptr},
      {R"([1])", R"({"op":"add","path":"/00","value":2})", nullptr},
      {R"([1])", R"({"op":"add","path":"/x","value":2})", nullptr},
      {R"({"a":1})", R"({"op":"add","path":"/b/c","value":2})", nullptr},
      {R"({"a":1})", R"({"op":"add","path":"/a/c","value":2})", nullptr},
      {R"({"a":1})", R"({"op":"add","path":"a","value":2})", nullptr},
      {R"({"a":1})", R"({"op":"add","path":"","value":2})", "2"},
      {R"({"a/b":{"~":1,"":2}})", R"({"op":"remove","path":"/a~1b/~0"})", R"({"a/b":{"":2}})"},
      {R"({"a/b":{"~":1,"":2}})", R"({"op":"remove","path":"/a~1b/"})", R"({"a/b":{"~":1}})"},
      {R"({"a":1})", R"({"op":"remove","path":"/a~2"})", nullptr},
      {R"([1,2,3])", R"({"op":"remove","path":"/1"})", "[1,3]"},
      {R"([1,2,3])", R"({"op":"remove","path":"/-"})", nullptr},
      {R"({"a":1})", R"({"op":"remove","path":"/b"})", nullptr},
      {R"({"a":1})", R"({"op":"remove","path":""})", nullptr},
      {R"({"a":[1]})", R"({"op":"replace","path":"/a/0","value":{"x":1}})", R"({"a":[{"x":1}]})"},
      {R"({"a":1})", R"({"op":"replace","path":"/b","value":2})", nullptr},
      {R"({"a":{"x":1},"b":2})", R"({"op":"copy","from":"/a","path":"/b"})", R"({"a":{"x":1},"b":{"x":1}})"},
      {R"({"a":1})", R"({"op":"copy","from":"/b","path":"/a"})", nullptr},
      {R"([1,2,3])", R"({"op":"move","from":"/0","path":"/2"})", "[2,3,1]"},
      {R"([1,2,3])", R"({"op":"move","from":"/0","path":"/3"})", nullptr},
      {R"({"a":{"x":1},"b":2})", R"({"op":"move","from":"/a/x","path":"/a"})", R"({"a":1,"b":2})"},
      {R"({"a":{"x":1},"b":2})", R"({"op":"move","from":"/a","path":"/a/x"})", nullptr},
      {R"({"a":1,"b":2,"c":3})", R"({"op":"move","from":"/a","path":"/x/y"})", nullptr},
      {R"({"a":1,"b":2})", R"({"op":"move","from":"/a","path":"/a"})", R"({"a":1,"b":2})"},
      {R"({"a":{"x":1,"y":2.0}})", R"({"op":"test","path":"/a","value":{"y":2,"x":1.0}})",
       R"({"a":{"x":1,"y":2.0}})"},
      {R"({"a":[1,2]})", R"({"op":"test","path":"/a","value":[2,1]})", nullptr},
      {R"({"a":"1"})", R"({"op":"test","path":"/a","value":1})", nullptr},
      {R"({"a":1})", R"({"op":"merge","path":"/a"})", nullptr},
      {R"({"a":1})", R"({"path":"/a"})", nullptr},
      {R"({"a":1})", R"({"op":"add","value":2})", nullptr},
      {R"({"a":1})", R"({"op":"add","path":null,"value":2})", nullptr},
      {R"({"a":1})", R"({"op":"add","path":"/b"})", nullptr},
      {R"({"a":1})", R"({"op":"replace","path":"/a"})", nullptr},
      {R"({"a":null})", R"({"op":"test","path":"/a"})", nullptr},
      {R"({"a":null})", R"({"op":"test","path":"/a","value":null})", R"({"a":null})"},
      {R"({"a":1})", R"({"op":"copy","path":"/b"})", nullptr},
      {R"({"a":1})", R"({"op":"copy","from":"","path":"/b"})", R"({"a":1,"b":{"a":1}})"},
      {R"([9223372036854775807])", R"({"op":"test","path":"/0","value":9223372036854775808})", nullptr},
      {R"([-9223372036854775808])", R"({"op":"test","path":"/0","value":-9223372036854775808.0})",
       "[-9223372036854775808]"},
  };
  for (auto& [text, operation, result] : cases) {
    auto document = Json::parse(text);
    auto failure = applyPatch(document, reflect::fromJson<PatchOperation>(operation));
    EXPECT_EQ(document.toText(), result ? result : text) << operation;
    // Checked apart from the text, since a successful test or a move onto itself leaves the
    // document unchanged too.
    EXPECT_EQ(failure.has_value(), !result) << operation;
  }
}

TEST(Patch, SaysWhatFailedAndWhy) {
  Json document = Map<Json>{{"a", 1}};
  // The message gives the operation, its path and the reason, in this order.
  EXPECT_EQ(applyPatch(document, {.op = "remove", .path = "/b"}), "remove /b: there is no such place");
}

}  // namespace
}  // namespace engine
