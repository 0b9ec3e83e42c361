#pragma once
#include <span>
#include <string>
#include <string_view>
#include "engine/records/Value.h"

// Members of untyped records; a missing one, or one of another kind, gives the other value.
double Real(const Value& value, double otherwise = 0);  // a number, or a text that is one
int Int(const Value& value, int otherwise = 0);
int Int(const Value& record, std::string_view key, int otherwise = 0);
std::string Text(const Value& record, std::string_view key);
const Value::List& List(const Value& record, std::string_view key);
const Value::Map& Map(const Value& record, std::string_view key);
std::span<Value> Entries(Value& record, std::string_view key);  // of a list, to change them
bool Contains(const Value::List& list, int number);
void Erase(Value& map, std::string_view key);

std::string ReadFile(const std::string& path);  // throws DataError
