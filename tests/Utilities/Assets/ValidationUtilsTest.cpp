/*
 * Checks that fields pass validation only if they meet the markers set on them, using references,
 * lists, texts and a plain number.
 */
#include "Utilities/Assets/ValidationUtils.h"

#include "engine/scene/SceneObject.h"
#include "support/LoopTest.h"

namespace Tessarin::ValidationUtils {
namespace {

using enum FieldMarker;
using ValidationUtilsTest = engine::LoopTest;

TEST_F(ValidationUtilsTest, WhatIsDestroyedIsAbsent) {
  SceneObject& object = SceneObject::create("door");
  const Ref<SceneObject> door = &object;
  const List<Ref<SceneObject>> doors{door};
  EXPECT_TRUE(ValidateObjectFields(MarkedField{door, {NotNull}}, MarkedField{doors, {NoNullElements}}));
  object.destroy();
  // The destroyed door counts as absent after this frame, though the references themselves were
  // never changed.
  frames();
  EXPECT_FALSE(ValidateObjectFields(MarkedField{door, {NotNull}}));
  EXPECT_FALSE(ValidateObjectFields(MarkedField{doors, {NoNullElements}}));
  // The list still has its one element, so it isn't empty even though that element is gone.
  EXPECT_TRUE(ValidateObjectFields(MarkedField{doors, {NotEmptyEnumerable}}));
}

TEST_F(ValidationUtilsTest, EveryMarkerCounts) {
  const Text name = "a", blank = "   ", absent;
  const List<Text> none;
  const int number = 0;
  EXPECT_TRUE(ValidateObjectFields());
  EXPECT_TRUE(
      ValidateObjectFields(MarkedField{name, {NotNull, NotEmptyString}}, MarkedField{number, {NotNull}}));
  // One blank text makes the whole call fail, although the other field is fine.
  EXPECT_FALSE(
      ValidateObjectFields(MarkedField{name, {NotNull}}, MarkedField{blank, {NotNull, NotEmptyString}}));
  EXPECT_FALSE(ValidateObjectFields(MarkedField{absent, {NotEmptyString}}));
  EXPECT_FALSE(ValidateObjectFields(MarkedField{number, {NotEmptyString}})) << "no text at all";
  // An empty list has no null elements. It fails below only through the second marker.
  EXPECT_TRUE(ValidateObjectFields(MarkedField{none, {NoNullElements}}));
  EXPECT_FALSE(ValidateObjectFields(MarkedField{none, {NoNullElements, NotEmptyEnumerable}}));
}

}  // namespace
}  // namespace Tessarin::ValidationUtils
