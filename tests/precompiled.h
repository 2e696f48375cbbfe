#pragma once
// Included before every test file.
#include <gtest/gtest.h>

#include "frequent.h"
