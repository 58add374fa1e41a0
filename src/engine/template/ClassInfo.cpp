#include "engine/template/ClassInfo.h"
#include <cxxabi.h>
#include <typeindex>
#include <unordered_map>

namespace engine {

static constinit ClassInfo* first = nullptr;

ClassInfo::ClassInfo(const char* name, const std::type_info& type, std::uint8_t hooks, Describe describe, Make make, MakeRecord makeRecord)
    : name(name), type(type), hooks(hooks), make(make), makeRecord(makeRecord), describe(describe), next(first) {
    first = this;
}

/// The first base of a class, from the tables that the compiler writes for casts: nobody has to name it twice.
static const std::type_info* BaseOf(const std::type_info& type) {
    if (auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type)) return single->__base_type;
    if (auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type)) return several->__base_info[0].__base_type;
    return nullptr;
}

/// All described classes. A class is described when it is first asked for.
class ClassRegister {
public:
    static ClassRegister& Get() {
        static ClassRegister all;
        return all;
    }
    const ClassInfo* Find(std::string_view name) {
        auto found = names.find(name);
        return found == names.end() ? nullptr : &Ready(*found->second);
    }
    const ClassInfo* Find(const std::type_info& type) {
        auto found = types.find(type);
        return found == types.end() ? nullptr : &Ready(*found->second);
    }

private:
    ClassRegister() {
        for (ClassInfo* info = first; info; info = info->next) {
            names[info->name] = info;
            types[info->type] = info;
        }
    }
    const ClassInfo& Ready(ClassInfo& info) {
        if (info.ready) return info;
        info.ready = true;
        info.describe(info);
        for (auto* type = BaseOf(info.type); type && !info.base; type = BaseOf(*type)) info.base = Find(*type);
        return info;
    }
    std::unordered_map<std::string_view, ClassInfo*> names;
    std::unordered_map<std::type_index, ClassInfo*> types;
};

const ClassInfo* FindClass(std::string_view name) { return ClassRegister::Get().Find(name); }
const ClassInfo* FindClass(const std::type_info& type) { return ClassRegister::Get().Find(type); }

bool IsKindOf(const ClassInfo& kind, const ClassInfo& base) {
    for (const ClassInfo* info = &kind; info; info = info->base) {
        if (info == &base) return true;
    }
    return false;
}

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
