#pragma once

#include <set>
#include <string>
#include <string_view>

// The games that another has taken over from: by an ascension, from the cloud or through support.
//
// A start takes the newest save, but a clock may be set back or have been ahead. So these are noted, and come
// after all others whatever their dates. Their files stay as they are.
namespace omnira::RetiredSaves {

// Retires every game on the disk but that player's, who need not be new there. Nothing happens before that
// player's save is written.
void RetireAllBut(std::string_view playerID);

// The names of their files, without the copies.
std::set<std::string> Names();

// The save that a copy was made of: of "<id>-Focus-9-islandLevelBackup.sav" it is "<id>.sav".
std::string OriginalOf(std::string name);

}  // namespace omnira::RetiredSaves
