#include "game/app/gallery/Samples.h"
#include "game/core/constants/Build_Cate.h"
#include "game/screens/research/AcademyViewController.h"

Samples researchSamples()
{
    return {nullptr,
            {
                {"academy",
                 [] {
                     push(make<AcademyViewController>(
                         ObjectId(Build_Cate::Build_Institute, Build_Cate::Build_Institute)));
                 }},
            }};
}
