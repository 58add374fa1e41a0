#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
struct Problems;
}

namespace engine::language {

/// A place in a file, for messages.
struct Place {
    std::string_view file;
    std::uint32_t line = 0;
};

/// A line of a template file and the lines indented below it, as written: no names or pieces are filled in yet.
struct Source {
    enum class Kind : std::uint8_t {
        Object,     // Name : Piece at=0,1,0
        Record,     // Name = Class speed=3
        Component,  // + Class speed=3
        Edit,       // & Class speed=4, or & Path/To/Child at=0,2,0
        Item,       // - Class speed=3
        Field,      // a list or record over several lines, such as `route` with items below
        Slot,       // ...
        Table,      // for, choose, table, palette: words, with rows of words below
        Row,
        Folder,  // folder Scenes
    };
    struct Attribute {
        std::string name, value;
        Place place;  // may differ from the line's own place, because attributes can continue on the lines below
    };

    Kind kind = Kind::Object;
    Place place;
    std::string name;   // for a table, its kind: for, choose, table or palette
    std::string value;  // the piece, the class, or a single value
    std::vector<Attribute> attributes;
    std::vector<std::string> words;  // of a table or row
    std::vector<Source> below;

    const std::string* Find(std::string_view attribute) const;
};

/// Reads the lines of a file. Those without indentation are returned, the others are in their `below`.
std::vector<Source> ParseSource(std::string_view text, std::string_view file, Problems& problems);

}  // namespace engine::language
