#pragma once

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/store/KeyText.h"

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
    order_.swap(other.order_);
  }
  OrderedMap& operator=(OrderedMap other) {
    Clear();
    entries_.merge(other.entries_);
    order_.insert(order_.end(), other.order_.begin(), other.order_.end());
    return *this;
  }

  std::size_t Size() const { return entries_.size(); }
  bool Empty() const { return entries_.empty(); }
  bool Has(KeyView key) const { return entries_.contains(key); }

  // None when missing. Good until the entry is removed.
  Value* Find(KeyView key) {
    const auto found = entries_.find(key);
    return found == entries_.end() ? nullptr : &found->second;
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
    const auto found = entries_.find(key);
    if (found == entries_.end()) return false;
    const auto place = std::find(order_.begin(), order_.end(), &*found);
    if (walkers_ == 0) {
      order_.erase(place);
      entries_.erase(found);
    } else {
      *place = nullptr;
      removed_.push_back(entries_.extract(found));
    }
    return true;
  }
  void Clear() {
    if (walkers_ == 0) {
      order_.clear();
      entries_.clear();
    } else {
      std::fill(order_.begin(), order_.end(), nullptr);
      while (!entries_.empty()) removed_.push_back(entries_.extract(entries_.begin()));
    }
  }

  auto begin() { return Walker<value_type>(this); }
  auto end() { return Walker<value_type>(); }
  auto begin() const { return Walker<const value_type>(this); }
  auto end() const { return Walker<const value_type>(); }

 private:
  struct TextHash {
    using is_transparent = void;
    // Without noexcept the standard library keeps each text's hash beside it.
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
  };
  using Entries =
      std::unordered_map<Key, Value, std::conditional_t<TextKeys, TextHash, std::hash<Key>>, std::equal_to<>>;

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
      const auto& order = map_->order_;
      while (place_ < order.size() && !order[place_]) ++place_;
      entry_ = place_ < order.size() ? order[place_] : nullptr;
    }

    const OrderedMap* map_ = nullptr;
    std::size_t place_ = 0;
    Entry* entry_ = nullptr;
  };

  Value& Append(Key key, Value value) {
    value_type& entry = *entries_.emplace(std::move(key), std::move(value)).first;
    order_.push_back(&entry);
    return entry.second;
  }
  // The last walker has left: nobody looks at removed entries any more.
  void Tidy() const {
    if (removed_.empty()) return;
    std::erase(order_, nullptr);
    removed_.clear();
  }

  Entries entries_;
  // Walking a constant map may be what tidies it.
  mutable std::vector<value_type*> order_;
  mutable std::vector<typename Entries::node_type> removed_;
  mutable int walkers_ = 0;
};

}  // namespace engine
