#pragma once

#include <gtest/gtest.h>
#include <string>
#include <string_view>
#include <vector>

#include "engine/EngineFixture.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Biomes.h"
#include "foundation/definitions/Database.h"

namespace omnira {

// What the code relies on in the game's real data. References that the store follows itself aren't tested
// again: they would end the start with an error.
class DataTest : public EngineFixture {
 protected:
  DataTest() { Data.Init(); }

  Database& Data = SceneObject::Create("Database").Add<Database>();
};

template <class Table, class Test>
int CountIf(const Table& table, Test test) {
  int count = 0;
  for (const auto& [key, definition] : table) count += test(*definition);
  return count;
}

// Whether the values rise from record to record.
template <class Table, class Value>
void ExpectRising(const Table& table, Value value) {
  for (auto previous = table.begin(), next = std::next(table.begin()); next != table.end();
       ++previous, ++next)
    EXPECT_LT(std::invoke(value, *previous->second), std::invoke(value, *next->second))
        << "behind " << next->first;
}

}  // namespace omnira
