#pragma once
// Interface, to be completed by the store's author:
//
// template <class Key, class Value> class OrderedMap
//   iterates in insertion order as pairs (structured bindings: `for (auto& [name, pet] : PetLookup)`);
//   a key stored again keeps its place; look-ups cost the same at any size; a growing map moves no entry;
//   entries may be added and removed while somebody walks it (removed ones are skipped, added ones are met).
//   Find(key) -> Value* or none; At(key) throws KeyNotFound naming the key; operator[](key) makes a default;
//   Add(key, value) throws DuplicateKey; Set(key, value); Has(key); Remove(key) -> bool; Size(); Empty(); Clear();
//   copying is deep; text keys are found by std::string_view without a copy.
