#pragma once
#include <string>
#include <vector>

/// What stands in web pages, and what stands for it in texts: for Texte::Replace.
class HTML2RichText {
public:
    static inline const std::vector<std::string> HTML_ENTITIES = {
        "\t", "&nbsp;", "&amp;", "&quot;", "&apos;", "&euro;", "&eacute;", "&egrave;", "&ugrave;", "&agrave;"};
    static inline const std::vector<std::string> HTML_ENTITIES_REPLACEMENT = {"", " ", "&", "\"", "'", "€", "é", "è", "ù", "à"};
};
