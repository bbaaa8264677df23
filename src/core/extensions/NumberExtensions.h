#pragma once

#include <string>

// How the interface writes numbers.
namespace NumberExtensions {

std::string PrettyString(long long value, int showAbove = 1000);  // 1,234,567
std::string BigValueString(float value);                          // 1.5K, 2M

}  // namespace NumberExtensions
