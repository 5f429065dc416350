/** All words of the shipped themes, of their examples and of what new presentations get beside them, in their order. */
import { join } from 'node:path';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { BACKGROUND_STYLE } from '@velmora/storage/new-presentations/first-slides';
import {
  listBundledThemes,
  shippedExampleFolder,
  shippedThemeFolder,
} from '@velmora/storage/new-presentations/shipped-themes';
import { readBoundedText } from '@velmora/storage/files/stable-reads';
import { localizePresentation, localizeThemeFolder, type TranslationTable } from '@velmora/storage/themes/translations';

export async function shippedWords(bundledRoot: string): Promise<ReadonlySet<string>> {
  const found = new Set<string>();
  const note: TranslationTable = (_context, source) => {
    if (isTranslated(source)) found.add(source);
    return source;
  };
  for (const { themeKey } of await listBundledThemes(bundledRoot)) {
    await localizeThemeFolder(shippedThemeFolder(bundledRoot, themeKey), note);
    const example = shippedExampleFolder(bundledRoot, themeKey);
    const [json, markdown] = await Promise.all(
      ['presentation.velc', 'slides.md'].map((name) => readBoundedText(join(example, name), name)),
    );
    const { record } = readCompositePresentation({ root: example, jsonText: json!.text, markdownText: markdown!.text });
    localizePresentation(record!, note);
  }
  note('presentation: background style', BACKGROUND_STYLE);
  return found;
}

/** Numbers, fields and the lines of tables read alike everywhere; some languages set the percent sign apart. */
const isTranslated = (words: string): boolean => /[\p{Letter}%]/u.test(words.replaceAll(/\{\{[^}]*\}\}/g, ''));
