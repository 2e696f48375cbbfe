#pragma once

namespace reflect {

// Marks the base of a family of classes whose short names count only in files of their own, as the tasks of
// behaviour trees. findClass() finds these classes only by full names, so one may have the short name of an
// asset or a component.
struct OwnShortNames {};

}  // namespace reflect
