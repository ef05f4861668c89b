#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "Recipe.h"

// All pictures with the word in their name or file, with their names, to be looked at.
void DrawContactSheet(const std::vector<Recipe>& recipes, const std::string& word,
                      const std::filesystem::path& path);
