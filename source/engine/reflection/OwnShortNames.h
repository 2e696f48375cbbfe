#pragma once

namespace reflect {

// A marker for the base of a family of classes that its own files name, as behaviour trees name their tasks.
// findClass() knows the family only by full names, so a member may have the short name of an asset or a component.
struct OwnShortNames {};

}  // namespace reflect
