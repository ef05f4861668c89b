#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace omnira {
struct UpgradeTemplate;
struct WreckTemplate;
}  // namespace omnira

// Enchantments: upgrades with many ranks, paid with the points that spending gold earns.
namespace omnira::EnchantmentRules {

// How far the player has come.
struct Reach {
  int LastMilestone = 1;  // a wreck's number
  int BestDepth = 200;

  static Reach OfPlayer();
};

const WreckTemplate& HomeOf(const UpgradeTemplate& enchantment);
// What it asks for, ticked or crossed line by line; none once it is open.
std::optional<std::string> LockedText(const UpgradeTemplate& enchantment, Reach reach);
// What it does at the player's rank, and what it would at the next.
std::string Describe(const UpgradeTemplate& enchantment);
// Points for the next rank; never below 0.
double Cost(const UpgradeTemplate& enchantment);

// Answers whether luck has made the rank free.
bool BuyRank(const UpgradeTemplate& enchantment);

// A rank's text with its token in square brackets, "[+$%]", filled in.
std::string FillValue(std::string_view text, double value);
std::string FillValues(std::string_view text, double current, double next);

}  // namespace omnira::EnchantmentRules
