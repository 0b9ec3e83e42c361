/*
 * Declares the requests for production objects. Those built on ProductionCommand name only their
 * extra parameters, and the shared constructor adds the object's id.
 */
#pragma once
#include "net/Command.h"

class ObjectModel;

// Starts something at an object, which waits for the reply.
class ProductionCommand : public BaseCommand {
public:
    // The target is dereferenced in the constructor, so it must not be null. Without params the
    // payload holds just the object's id.
    ProductionCommand(std::string name, ObjectModel* target, Value::Map params = {});
};

class CropPlantCommand : public ProductionCommand {
public:
    CropPlantCommand(ObjectModel* plot, int cropWareId);
};

class FertilizeCommand : public ProductionCommand {
public:
    FertilizeCommand(int fertilizerResourceId, ObjectModel* target);
};

class GeneratorStartCycleCommand : public ProductionCommand {
public:
    explicit GeneratorStartCycleCommand(ObjectModel* generator);

protected:
    void ProcessErrorResponse() override;
};

class GeneratorSkipCommand : public BaseCommand {
public:
    explicit GeneratorSkipCommand(ObjectModel* generator);
};

// Takes plain ids instead of an ObjectModel, so the caller has to pass them in the right order;
// the compiler cannot tell two ints apart.
class CropSkipCommand : public BaseCommand {
public:
    CropSkipCommand(int userObjectId, int cropLibraryId);
};
