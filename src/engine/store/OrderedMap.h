#pragma once

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/store/KeyText.h"
#include "engine/store/TextHash.h"

namespace engine {

struct KeyNotFound : std::out_of_range {
  explicit KeyNotFound(const std::string& key) : std::out_of_range("no entry \"" + key + "\"") {}
};
struct DuplicateKey : std::invalid_argument {
  explicit DuplicateKey(const std::string& key) : std::invalid_argument("a second entry \"" + key + "\"") {}
};

// A map that is walked in the order in which its keys were first stored, as pairs of key and value:
//
//   for (auto& [name, status] : PetStatuses) ...
//
// A key stored again keeps its place. Entries stay where they are in memory until they are removed. While
// somebody walks the map, entries may come and go: added ones are met, removed ones are not, and the one that
// the walker stands on stays readable until the walk ends.
template <class Key, class Value>
class OrderedMap {
  static constexpr bool TextKeys = std::is_same_v<Key, std::string>;
  template <class Entry>
  class Walker;

 public:
  using key_type = Key;
  using mapped_type = Value;
  using value_type = std::pair<const Key, Value>;
  using KeyView = std::conditional_t<TextKeys, std::string_view, Key>;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> entries) {
    for (const auto& [key, value] : entries) Add(key, value);
  }
  OrderedMap(const OrderedMap& other) {
    for (const auto& [key, value] : other) Append(key, value);
  }
  OrderedMap(OrderedMap&& other) noexcept {
    entries_.swap(other.entries_);
    index_.swap(other.index_);
  }
  OrderedMap& operator=(OrderedMap other) {
    Clear();
    for (auto& entry : other.entries_) entries_.push_back(std::move(entry));
    index_.swap(other.index_);
    return *this;
  }

  std::size_t Size() const { return index_.size(); }
  bool Empty() const { return index_.empty(); }
  bool Has(KeyView key) const { return index_.contains(key); }

  // None when missing. Good until the entry is removed.
  Value* Find(KeyView key) {
    const auto found = index_.find(key);
    return found == index_.end() ? nullptr : &static_cast<value_type*>(found->second)->second;
  }
  const Value* Find(KeyView key) const { return const_cast<OrderedMap*>(this)->Find(key); }

  // Throws KeyNotFound when missing.
  Value& At(KeyView key) {
    if (Value* value = Find(key)) return *value;
    throw KeyNotFound(KeyText(key));
  }
  const Value& At(KeyView key) const { return const_cast<OrderedMap*>(this)->At(key); }

  // For counters, flags, names and the like: the value, or `missing`.
  Value Get(KeyView key, Value missing = {}) const
    requires(std::is_scalar_v<Value> || std::is_same_v<Value, std::string>)
  {
    const Value* value = Find(key);
    return value ? *value : missing;
  }

  // Adds an empty value when missing.
  Value& operator[](KeyView key) {
    Value* value = Find(key);
    return value ? *value : Append(Key(key), Value());
  }
  Value& Set(KeyView key, Value value) {
    Value* old = Find(key);
    return old ? *old = std::move(value) : Append(Key(key), std::move(value));
  }
  // Throws DuplicateKey when there is one already.
  Value& Add(KeyView key, Value value) {
    if (Has(key)) throw DuplicateKey(KeyText(key));
    return Append(Key(key), std::move(value));
  }

  bool Remove(KeyView key) {
    const auto found = index_.find(key);
    if (found == index_.end()) return false;
    const auto place = std::ranges::find(entries_, found->second, &std::unique_ptr<value_type>::get);
    index_.erase(found);
    if (walkers_ > 0)
      removed_.push_back(std::move(*place));
    else
      entries_.erase(place);
    return true;
  }
  void Clear() {
    index_.clear();
    if (walkers_ > 0)
      for (auto& entry : entries_) removed_.push_back(std::move(entry));
    else
      entries_.clear();
  }

  auto begin() { return Walker<value_type>(this); }
  auto end() { return Walker<value_type>(); }
  auto begin() const { return Walker<const value_type>(this); }
  auto end() const { return Walker<const value_type>(); }

 private:
  template <class Entry>
  class Walker {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = OrderedMap::value_type;
    using difference_type = std::ptrdiff_t;
    using pointer = Entry*;
    using reference = Entry&;

    Walker() = default;
    explicit Walker(const OrderedMap* map) : map_(map) {
      ++map_->walkers_;
      FindEntry();
    }
    Walker(const Walker& other) : map_(other.map_), place_(other.place_), entry_(other.entry_) {
      if (map_) ++map_->walkers_;
    }
    Walker& operator=(Walker other) {
      std::swap(map_, other.map_);
      std::swap(place_, other.place_);
      std::swap(entry_, other.entry_);
      return *this;
    }
    ~Walker() {
      if (map_ && --map_->walkers_ == 0) map_->Tidy();
    }

    Entry& operator*() const { return *entry_; }
    Entry* operator->() const { return entry_; }
    Walker& operator++() {
      ++place_;
      FindEntry();
      return *this;
    }
    Walker operator++(int) {
      Walker before = *this;
      ++*this;
      return before;
    }
    bool operator==(const Walker& other) const { return entry_ == other.entry_; }

   private:
    void FindEntry() {
      const auto& entries = map_->entries_;
      while (place_ < entries.size() && !entries[place_]) ++place_;
      entry_ = place_ < entries.size() ? entries[place_].get() : nullptr;
    }

    const OrderedMap* map_ = nullptr;
    std::size_t place_ = 0;
    Entry* entry_ = nullptr;
  };

  Value& Append(Key key, Value value) {
    const auto& entry = entries_.emplace_back(new value_type(std::move(key), std::move(value)));
    index_.emplace(entry->first, entry.get());
    return entry->second;
  }
  // The last walker has left: nobody looks at removed entries any more.
  void Tidy() const {
    if (removed_.empty()) return;
    std::erase(entries_, nullptr);
    removed_.clear();
  }

  // An entry removed during a walk leaves its place empty. Walking a constant map may be what tidies it.
  mutable std::vector<std::unique_ptr<value_type>> entries_;
  mutable std::vector<std::unique_ptr<value_type>> removed_;
  mutable int walkers_ = 0;
  // Keys lie in the entries. The same for all kinds of values, which spares the compiler most of its work.
  std::unordered_map<KeyView, void*, std::conditional_t<TextKeys, TextHash, std::hash<Key>>> index_;
};

}  // namespace engine
