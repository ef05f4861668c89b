/*
 * Loads the definitions from a folder of JSON files into a DataSets. Read walks the named lists,
 * and the element type of each picks a ReadList overload: most lists are parsed straight into
 * their records, buildings are compiled from intermediate rows, and each pet is put together from
 * a file of its own. Parse errors get the name of their data set in front on the way out.
 */
#include "foundation/definitions/DataSets.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "engine/store/Json.h"
#include "engine/store/ReadFile.h"

namespace omnira {

namespace {

template <class Row>
std::vector<Row> ReadRows(const std::string& folder, const std::string& name) {
  try {
    return FromJson<std::vector<Row>>(ReadFile(folder + "/" + name + ".json"));
  } catch (const BadJson& error) {
    // The parser's message begins with the place inside the list, so no separator is added here.
    throw std::runtime_error(name + error.what());
  }
}

template <class Definition>
void ReadList(const std::string& folder, const std::string& name, std::vector<Definition>& list) {
  list = ReadRows<Definition>(folder, name);
}

// A plain function is preferred to the template above, which is how buildings and pets get their
// own way of reading.
void ReadList(const std::string& folder, const std::string& name, std::vector<BuildingTemplate>& buildings) {
  for (const auto& row : ReadRows<BuildingIntermediateTemplate>(folder, name))
    buildings.push_back(BuildingTemplate::Compile(row));
}

PetTemplate ReadPet(const std::string& folder, const std::string& name) {
  auto rows = ReadRows<PetIntermediateTemplate>(folder, name);
  // The fields below come from the first row, so there has to be one.
  if (rows.empty()) throw std::runtime_error(name + ": a row expected");
  const PetIntermediateTemplate& first = rows.front();
  PetTemplate pet{
      .PetName = first.PetName,
      .PetSpriteName = first.PetSpriteName,
      .HomeWreckName = first.HomeWreckName,
      .Subtext = first.Subtext,
      .GeneratorFirstItem = first.GeneratorFirstItem,
      .GeneratorSecondItem = first.GeneratorSecondItem,
      .ExcelGeneratorFirstItem = first.ExcelGeneratorFirstItem,
      .ExcelGeneratorSecondItem = first.ExcelGeneratorSecondItem,
  };
  // The rows aren't const because Compile works on them in place; the index serves the error
  // message, where a fault in the third row reads "[2].".
  for (int index = 0; PetIntermediateTemplate & row : rows) {
    try {
      row.Compile();
    } catch (const std::exception& error) {
      throw std::runtime_error(name + "[" + std::to_string(index) + "]." + error.what());
    }
    pet.AddLevel(row);
    ++index;
  }
  return pet;
}

// A file for each pet, with a row for each love level.
void ReadList(const std::string& folder, const std::string&, std::vector<PetTemplate>& pets) {
  std::vector<std::string> names;
  for (const auto& file : std::filesystem::directory_iterator(folder + "/pets"))
    if (file.path().extension() == ".json") names.push_back("pets/" + file.path().stem().string());
  // A directory is listed in no particular order; sorting gives the pets the same order on every
  // device.
  std::ranges::sort(names);
  for (const std::string& name : names) pets.push_back(ReadPet(folder, name));
}

}  // namespace

DataSets DataSets::Read(const std::string& folder) {
  DataSets data;
  ForEach(data, [&](const char* name, auto& list) { ReadList(folder, name, list); });
  return data;
}

}  // namespace omnira
