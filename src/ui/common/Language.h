#pragma once

// Texts and letter forms of the stored language, for all that is built from now on.
void ApplyLanguage();
