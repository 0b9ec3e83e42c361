#pragma once
#include <algorithm>
#include "ui/About.h"

// What of a list's models can end while it shows them. One that is given such as have ended wants to show them.
template<class Models>
About AboutAll(const Models& models) {
    About about;
    for (auto& model : models) about.Add(As<ISubject>(model));
    if (about.isOver()) about.Forget();
    return about;
}

template<class Models>
Models WithoutEnded(Models models) {
    std::erase_if(models, [](auto& model) {
        auto* subject = As<ISubject>(model);
        return subject && subject->isOver();
    });
    return models;
}
