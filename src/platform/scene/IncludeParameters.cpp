#include "platform/scene/IncludeParameters.h"

#include <algorithm>
#include <cctype>

bool IncludeParameters::IsOfTheObject(std::string_view attribute) {
    return attribute == "file" || attribute == "name" || attribute == "id" || attribute == "active" ||
           attribute == "layer";
}

std::string IncludeParameters::FillIn(pugi::xml_node file) {
    struct Filler : pugi::xml_tree_walker {
        explicit Filler(IncludeParameters& parameters) : parameters(parameters) {}

        bool for_each(pugi::xml_node& node) override {
            for (pugi::xml_attribute attribute : node.attributes())
                if (std::string_view(attribute.value()).find('$') != std::string_view::npos)
                    attribute.set_value(parameters.Filled(attribute.value()).c_str());
            return true;
        }
        IncludeParameters& parameters;
    } filler(*this);
    file.traverse(filler);
    if (!missing.empty())
        return "the file needs the parameter \"" + missing + "\"";
    return FindUnused();
}

std::string IncludeParameters::Filled(std::string_view text) {
    std::string filled;
    while (!text.empty()) {
        const std::size_t mark = std::min(text.find('$'), text.size());
        filled += text.substr(0, mark);
        text.remove_prefix(mark);
        if (text.empty())
            break;
        const auto end = std::find_if_not(text.begin() + 1, text.end(),
                                          [](unsigned char letter) { return std::isalpha(letter); });
        const std::string name(text.begin() + 1, end);
        text.remove_prefix(name.size() + 1);
        const pugi::xml_attribute value = include.attribute(name.c_str());
        if (name.empty())
            filled += '$';
        else if (!value)
            missing = name;
        filled += value.value();
        used.insert(name);
    }
    return filled;
}

std::string IncludeParameters::FindUnused() const {
    for (const pugi::xml_attribute attribute : include.attributes())
        if (!IsOfTheObject(attribute.name()) && !used.contains(attribute.name()))
            return "the file has no parameter \"" + std::string(attribute.name()) + "\"";
    return {};
}
