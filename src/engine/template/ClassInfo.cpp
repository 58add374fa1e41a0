/*
 * Finds described classes by name or C++ type, and their fields and operations by name. Each
 * ClassInfo links itself into a list as it is constructed. The first look-up walks that list, has
 * each class fill in its fields and operations, and connects it to its nearest described base.
 * Until then base is null and both lists are empty. Searches for members climb those base links.
 */
#include "engine/template/ClassInfo.h"
#include <cxxabi.h>
#include <typeindex>
#include <unordered_map>

namespace engine {

// Initialised at compile time, so the list is usable whichever source file's ClassInfo objects are
// constructed first.
static constinit ClassInfo* first = nullptr;

ClassInfo::ClassInfo(const char* name, const std::type_info& type, std::uint8_t hooks, Describe describe, Make make, MakeRecord makeRecord,
                     MakeAsset makeAsset, const char* file)
    : name(name),
      file(file),
      type(type),
      hooks(hooks),
      make(make),
      makeRecord(makeRecord),
      makeAsset(makeAsset),
      describe(describe),
      next(first) {
    first = this;
}

/// All described classes. Built by the first look-up, so classes must not be looked up during static initialisation.
class ClassRegister {
public:
    static ClassRegister& Get() {
        static ClassRegister all;
        return all;
    }
    template <class Key>
    static auto* Find(const std::unordered_map<Key, auto>& map, const auto& key) {
        auto found = map.find(key);
        return found == map.end() ? nullptr : &found->second;
    }
    // The keys only view the names, so the text must outlive the register; the DESCRIBE macros
    // pass literals.
    std::unordered_map<std::string_view, ClassInfo*> names;
    std::unordered_map<std::type_index, ClassInfo*> types;
    std::unordered_map<std::string_view, LineField> lineFields;

private:
    ClassRegister() {
        for (ClassInfo* info = first; info; info = info->next) {
            names[info->name] = info;
            types[info->type] = info;
            info->describe(*info);
        }
        // Needs a second pass: a base may come later in the list than its derived class, so types
        // must be complete first. The field pointers stored here stay valid only while nothing is
        // added to fields.
        for (ClassInfo* info = first; info; info = info->next) {
            info->base = DescribedBase(info->type);
            for (const FieldInfo& field : info->fields) {
                if (field.onLine) lineFields[field.name] = {info, &field};
            }
        }
    }

    /// Finds the nearest described base class in the compiler's type information, so that DESCRIBE need not name it.
    const ClassInfo* DescribedBase(const std::type_info& type) const {
        // A class without bases matches neither cast and gets null. Several bases are tried in
        // order, and the first that leads to a described class wins.
        if (auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type)) return DescribedFrom(*single->__base_type);
        auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type);
        for (unsigned i = 0; several && i < several->__base_count; ++i) {
            if (const ClassInfo* found = DescribedFrom(*several->__base_info[i].__base_type)) return found;
        }
        return nullptr;
    }
    // If Derived has an undescribed base Middle, whose own base Root is described, the search
    // passes through Middle and returns Root.
    const ClassInfo* DescribedFrom(const std::type_info& type) const {
        auto* found = Find(types, type);
        return found ? *found : DescribedBase(type);
    }
};

const ClassInfo* FindClass(std::string_view name) {
    auto* found = ClassRegister::Find(ClassRegister::Get().names, name);
    return found ? *found : nullptr;
}
const ClassInfo* FindClass(const std::type_info& type) {
    auto* found = ClassRegister::Find(ClassRegister::Get().types, type);
    return found ? *found : nullptr;
}
const LineField* FindLineField(std::string_view name) { return ClassRegister::Find(ClassRegister::Get().lineFields, name); }

// A class counts as its own kind.
bool IsKindOf(const ClassInfo& kind, const ClassInfo& base) {
    for (const ClassInfo* info = &kind; info; info = info->base) {
        if (info == &base) return true;
    }
    return false;
}

// Starts at the class itself, so its operation hides one of the same name in a base.
const OperationInfo* ClassInfo::FindOperation(std::string_view wanted) const {
    for (const ClassInfo* info = this; info; info = info->base) {
        for (const OperationInfo& operation : info->operations) {
            if (operation.name == wanted) return &operation;
        }
    }
    return nullptr;
}

const FieldInfo* ClassInfo::FindField(std::string_view wanted) const {
    for (const ClassInfo* info = this; info; info = info->base) {
        for (const FieldInfo& field : info->fields) {
            if (field.name == wanted) return &field;
        }
    }
    return nullptr;
}

}  // namespace engine
