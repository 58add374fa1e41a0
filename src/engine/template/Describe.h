#pragma once
#include <algorithm>
#include <bit>
#include <memory>
#include "engine/base/Callback.h"
#include "engine/math/Colour.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/ClassInfo.h"
#include "engine/template/Node.h"
#include "engine/template/Problems.h"
#include "engine/template/Resources.h"

// How a class describes itself to templates, in its .cpp file. Its header only declares `struct Description;`:
//
//     DESCRIBE(ItemMagnetPull) {
//         FIELDS(reach, strength);
//         OPERATIONS(Begin);
//         Field("speed", &ItemMagnetPull::blocksPerSecond);  // where templates know it by another name
//     }
//
// Fields may be numbers, texts, flags, vectors, angles, colours, NAMED_ENUMs, described records, lists of any of these,
// std::unique_ptr<Base> (a record of any class below Base), Ref<T> to parts of the same template and to assets by path,
// and callbacks. For another type, write a function `bool ReadField(Type& to, const Node& node, Loading& in)` beside it.

namespace engine {

/// The state of a template copy while its fields are being read. Checking a template makes such a copy, too.
struct Loading {
    bool Fail(const Node& node, std::string_view what);  // records the problem and returns false
    Problems& problems;
    SceneObject& root;
    SceneObject* here = nullptr;  // the object that is being filled; references are searched from here
};

bool Read(bool&, const Node&, Loading&);
bool Read(int&, const Node&, Loading&);
bool Read(std::int64_t&, const Node&, Loading&);
bool Read(float&, const Node&, Loading&);
bool Read(double&, const Node&, Loading&);
bool Read(std::string&, const Node&, Loading&);
bool Read(Vec2&, const Node&, Loading&);
bool Read(Vec3&, const Node&, Loading&);
bool Read(Vec4&, const Node&, Loading&);
bool Read(Quat&, const Node&, Loading&);  // as Euler angles
bool Read(Colour&, const Node&, Loading&);

// Used by the class templates below. They are plain functions, so that they are compiled only once.
bool ReadEnum(int& to, const Node&, Loading&, const char* names);
bool ReadRecord(void* to, const ClassInfo&, const Node&, Loading&);
SceneObject* ReadObject(const Node&, Loading&);
Component* ReadComponent(const Node&, Loading&, const std::type_info& type);
Asset* ReadAsset(const Node&, Loading&, const std::type_info& type);
const OperationInfo* ReadOperation(const Node&, Loading&, const std::type_info& signature, Object*& target);
const ClassInfo* ReadRecordClass(const Node&, Loading&, const ClassInfo& base);

/// Calls each(item) for the items of a list: the lines below the field, or the parts of its value between the separators.
template <class F>
void EachItem(const Node& node, char separator, F each) {
    for (const Node& item : node) each(item);
    if (node.size > 1) return;
    Node part = node;
    for (std::string_view rest = node.value; !rest.empty();) {
        std::size_t cut = std::min(rest.find(separator), rest.size());
        part.value = rest.substr(0, cut);
        each(part);
        rest.remove_prefix(std::min(cut + 1, rest.size()));
    }
}

/// Reads a field of type M. The specialisations below are for references, callbacks, lists and polymorphic records.
template <class M>
struct FieldOf {
    static bool Read(M& to, const Node& node, Loading& in) {
        if constexpr (std::is_enum_v<M>) {
            int value = int(to);
            bool ok = ReadEnum(value, node, in, EnumText(M{}));
            to = M(value);
            return ok;
        } else if constexpr (requires { engine::Read(to, node, in); }) {
            return engine::Read(to, node, in);
        } else if constexpr (requires { ReadField(to, node, in); }) {
            return ReadField(to, node, in);
        } else {
            bool isPlain = node.value.empty() || in.Fail(node, "expected fields, such as a=1");
            return isPlain && ReadRecord(&to, *ClassOf<M>(), node, in);
        }
    }
};

template <class T>
struct FieldOf<Ref<T>> {
    static bool Read(Ref<T>& to, const Node& node, Loading& in) {
        if constexpr (std::is_same_v<T, SceneObject>) {
            to = ReadObject(node, in);
        } else if constexpr (std::is_base_of_v<Asset, T>) {
            to = static_cast<T*>(ReadAsset(node, in, typeid(T)));
        } else {
            to = dynamic_cast<T*>(ReadComponent(node, in, typeid(T)));
        }
        return bool(to);
    }
};

template <class... A>
struct FieldOf<Callback<A...>> {
    static bool Read(Callback<A...>& to, const Node& node, Loading& in) {
        Object* target = nullptr;
        const OperationInfo* operation = ReadOperation(node, in, typeid(void(A...)), target);
        if (operation) to = {target, std::bit_cast<typename Callback<A...>::Operation>(operation->operation)};
        return operation;
    }
};

template <class... A>
struct FieldOf<Event<A...>> {
    static bool Read(Event<A...>& to, const Node& node, Loading& in) {
        bool ok = true;
        EachItem(node, ',', [&](const Node& item) {
            Callback<A...> listener;
            ok &= FieldOf<Callback<A...>>::Read(listener, item, in);
            to.Add(listener);
        });
        return ok;
    }
};

/// Items on one line are separated by commas: "1,2,3". Vectors are separated by semicolons: "0,0,1;0,0,2".
template <class M>
struct FieldOf<std::vector<M>> {
    static constexpr bool isTuple =
        std::is_same_v<M, Vec2> || std::is_same_v<M, Vec3> || std::is_same_v<M, Vec4> || std::is_same_v<M, Quat>;
    static bool Read(std::vector<M>& to, const Node& node, Loading& in) {
        to.clear();
        bool ok = true;
        EachItem(node, isTuple ? ';' : ',', [&](const Node& item) { ok &= FieldOf<M>::Read(to.emplace_back(), item, in); });
        return ok;
    }
};

template <class B>
struct FieldOf<std::unique_ptr<B>> {
    static_assert(std::has_virtual_destructor_v<B>);
    static bool Read(std::unique_ptr<B>& to, const Node& node, Loading& in) {
        const ClassInfo* info = ReadRecordClass(node, in, *ClassOf<B>());
        if (!info) return false;
        to.reset(static_cast<B*>(info->makeRecord()));
        return ReadRecord(to.get(), *info, node, in);
    }
};

template <class M>
bool ReadAs(void* to, const Node& node, Loading& in) {
    return FieldOf<M>::Read(*static_cast<M*>(to), node, in);
}

template <class A>
A ArgumentAs(const Value& value) {
    using Plain = std::remove_cvref_t<A>;
    if constexpr (std::is_same_v<Plain, Value>) {
        return value;
    } else if constexpr (std::is_same_v<Plain, std::string>) {
        return value.text;
    } else if constexpr (std::is_arithmetic_v<Plain> || std::is_enum_v<Plain>) {
        return Plain(value.number);
    } else {
        return dynamic_cast<A>(value.object.Get());
    }
}

/// The class of assets that a field refers to, or null. Used to load a scene's assets in advance.
template <class M>
struct AssetClass {
    static const std::type_info* Get() { return nullptr; }
};
template <class T>
struct AssetClass<Ref<T>> {
    static const std::type_info* Get() { return std::is_base_of_v<Asset, T> ? &typeid(T) : nullptr; }
};
template <class M>
struct AssetClass<std::vector<M>> : AssetClass<M> {};

/// Provides the functions that a DESCRIBE body calls. Members are stored as those of a common base, so that less code is generated.
template <class C>
class Describes {
public:
    explicit Describes(ClassInfo& info) : info(info) {}

protected:
    /// A field that templates set on the object's own line. An object without this component gets one.
    template <class M, class K>
    void LineField(const char* name, M K::*member) {
        Field(name, member);
        info.fields.back().onLine = true;
    }
    template <class M, class K>
    void Field(const char* name, M K::*member) {
        using Ground = std::conditional_t<std::is_base_of_v<Component, C>, Component, C>;
        M Ground::*grounded = static_cast<M Ground::*>(static_cast<M C::*>(member));
        info.fields.push_back({name, &ReadAs<M>, std::bit_cast<std::ptrdiff_t>(grounded), AssetClass<M>::Get()});
    }

    // K must derive from Object: members of an unrelated second base cannot be called through an Object pointer.
    template <std::derived_from<Object> K>
    void Operation(const char* name, void (K::*operation)()) {
        auto call = [](Object& object, Plain plain, const Value&) { (object.*plain)(); };
        info.operations.push_back({name, static_cast<Plain>(static_cast<void (C::*)()>(operation)), call, &typeid(void())});
    }
    template <std::derived_from<Object> K, class A>
    void Operation(const char* name, void (K::*operation)(A)) {
        using Member = void (Object::*)(A);
        auto call = [](Object& object, Plain plain, const Value& value) { (object.*std::bit_cast<Member>(plain))(ArgumentAs<A>(value)); };
        Member member = static_cast<Member>(static_cast<void (C::*)(A)>(operation));
        info.operations.push_back({name, std::bit_cast<Plain>(member), call, &typeid(void(A))});
    }
    template <std::derived_from<Object> K>
    void Operation(const char* name, Routine (K::*operation)()) {
        using Member = Routine (Object::*)();
        auto call = [](Object& object, Plain plain, const Value&) {
            static_cast<Component&>(object).StartRoutine((object.*std::bit_cast<Member>(plain))());
        };
        Member member = static_cast<Member>(static_cast<Routine (C::*)()>(operation));
        info.operations.push_back({name, std::bit_cast<Plain>(member), call, &typeid(Routine())});
    }

private:
    using Plain = OperationInfo::Plain;
    ClassInfo& info;
};

/// Tells whether a class overrides a hook. If it does not, &C::Update is still a member of Component.
template <class... A>
constexpr bool IsFilled(void (Component::*)(A...)) {
    return false;
}
template <class C, class... A>
constexpr bool IsFilled(void (C::*)(A...)) {
    return true;
}

template <class Ground, class C>
Ground* Make() {
    if constexpr (std::is_abstract_v<C>) {
        return nullptr;
    } else {
        return new C;
    }
}

template <class C>
constexpr ClassInfo::MakeAsset AssetMaker() {
    if constexpr (std::is_base_of_v<Asset, C>) {
        return []() -> ClassInfo::MadeAsset {
            C* made = new C;
            return {made, made};
        };
    } else {
        return nullptr;
    }
}

}  // namespace engine

/// Applies Field or Operation to each name in the list of FIELDS or OPERATIONS. Works for up to 86 names.
#define DESCRIBE_AGAIN(...) DESCRIBE_AGAIN_3(DESCRIBE_AGAIN_3(DESCRIBE_AGAIN_3(DESCRIBE_AGAIN_3(__VA_ARGS__))))
#define DESCRIBE_AGAIN_3(...) DESCRIBE_AGAIN_2(DESCRIBE_AGAIN_2(DESCRIBE_AGAIN_2(DESCRIBE_AGAIN_2(__VA_ARGS__))))
#define DESCRIBE_AGAIN_2(...) DESCRIBE_AGAIN_1(DESCRIBE_AGAIN_1(DESCRIBE_AGAIN_1(DESCRIBE_AGAIN_1(__VA_ARGS__))))
#define DESCRIBE_AGAIN_1(...) __VA_ARGS__
#define DESCRIBE_PAUSE ()
#define DESCRIBE_EACH(add, name, ...) add(#name, &Described::name) __VA_OPT__(; DESCRIBE_NEXT DESCRIBE_PAUSE(add, __VA_ARGS__))
#define DESCRIBE_NEXT() DESCRIBE_EACH

/// For the body of DESCRIBE: describes members that have the same name in templates as in C++.
#define FIELDS(...) DESCRIBE_AGAIN(DESCRIBE_EACH(Field, __VA_ARGS__))
#define OPERATIONS(...) DESCRIBE_AGAIN(DESCRIBE_EACH(Operation, __VA_ARGS__))

// clang-format off
/// Describes a component class. Its body calls FIELDS(...), OPERATIONS(...), Field(...) and Operation(...).
#define DESCRIBE(C)                                                                                                     \
    struct C::Description : engine::Describes<C> {                                                                      \
        using Described = C;                                                                                            \
        using Describes::Describes;                                                                                     \
        void Fill();                                                                                                    \
        static void Run(engine::ClassInfo& info) { Description(info).Fill(); }                                          \
        static constexpr std::uint8_t Hooks() {                                                                         \
            using namespace engine;                                                                                     \
            return IsFilled(&C::Update) * hookUpdate | IsFilled(&C::Animate) * hookAnimate |                            \
                   IsFilled(&C::LateUpdate) * hookLateUpdate | IsFilled(&C::OnApplicationPause) * hookPause |           \
                   IsFilled(&C::OnTriggerEnter) * hookEnter | IsFilled(&C::OnTriggerStay) * hookStay |                  \
                   IsFilled(&C::OnTriggerExit) * hookExit;                                                              \
        }                                                                                                               \
        static inline engine::ClassInfo known{#C, typeid(C), Hooks(), &Run, &engine::Make<engine::Component, C>, nullptr}; \
    };                                                                                                                  \
    void C::Description::Fill()

/// Describes a record: a plain struct that is used in fields, or a class derived from Asset that is loaded by path.
#define DESCRIBE_RECORD(C)                                                                                              \
    struct C::Description : engine::Describes<C> {                                                                      \
        using Described = C;                                                                                            \
        using Describes::Describes;                                                                                     \
        void Fill();                                                                                                    \
        static void Run(engine::ClassInfo& info) { Description(info).Fill(); }                                          \
        static inline engine::ClassInfo known{#C, typeid(C), 0, &Run, nullptr, &engine::Make<void, C>, engine::AssetMaker<C>()};                 \
    };                                                                                                                  \
    void C::Description::Fill()
// clang-format on
