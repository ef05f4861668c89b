#pragma once

#include <string_view>

// Empty objects whose names say that something is under way: a lesson that leads through several screens, or
// the way in which the next scene is entered.
namespace omnira::Markers {

inline constexpr char CheevWorkflow[] = "CheevWorkflow";
inline constexpr char CheevWorkflow2[] = "CheevWorkflow2";
inline constexpr char EnchantmentWorkflow[] = "EnchantmentWorkflow";
inline constexpr char EnchantmentWorkflow2[] = "EnchantmentWorkflow2";
inline constexpr char FavouritePetWorkflow[] = "FavouritePetWorkflow";
inline constexpr char FavouritePetWorkflow2[] = "FavouritePetWorkflow2";
inline constexpr char FavouritePetWorkflow3[] = "FavouritePetWorkflow3";
inline constexpr char FocusStage1[] = "FocusStage1";
inline constexpr char ForceFreshFlag[] = "ForceFreshFlag";
inline constexpr char FromOmniraToken[] = "FromOmniraToken";
inline constexpr char InviteHint[] = "InviteHint";
inline constexpr char BuildingUnblockToken[] = "BuildingUnblockToken";
inline constexpr char FromTakeoffToken[] = "FromTakeoffToken";
inline constexpr char TicketMachineWorkflow[] = "TicketMachineWorkflow";
inline constexpr char TicketMachineWorkflow2[] = "TicketMachineWorkflow2";

bool Exists(std::string_view marker);
// There is never more than one of a name.
void Set(std::string_view marker);
void SetForNextScene(std::string_view marker);
// Removes it, and answers whether it was there.
bool Take(std::string_view marker);

}  // namespace omnira::Markers
