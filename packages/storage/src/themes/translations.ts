/**
 * The words of the shipped themes and their examples in other languages. They are written in English, and a presentation
 * gets them in its own language as they are copied into it; from then on they are its author's.
 *
 * A table stands in `translations/LANGUAGE.json` beside the themes. It goes line by line, so a paragraph, an entry of a
 * list or the row of a table is a text of its own, without the marks before it.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { SHIPPED_LANGUAGES } from '@velmora/core/base/locales/languages';
import { firstShippedLanguage } from '@velmora/core/interface/text/languages';
import type { ObjectEntry } from '@velmora/core/objects/records/object-record';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { ThemeScene } from '@velmora/core/themes/records';
import { pathExists } from '../files/file-identity.ts';
import { changeThemeFolder } from './changed-folder.ts';

/** Gives a text in the language of the table, or the text itself. The context decides where one text means two things. */
export type TranslationTable = (context: string, source: string) => string;

/** The words of a presentation's language. Nothing for English, and where nobody has translated them. */
export type TableOf = (locale: string | undefined) => Promise<TranslationTable | undefined>;

export const shippedTranslations =
  (shippedRoot: string): TableOf =>
  async (locale) => {
    const language = locale === undefined ? 'en' : firstShippedLanguage([locale], SHIPPED_LANGUAGES);
    if (language === 'en') return undefined;
    const file = join(shippedRoot, 'translations', `${language}.json`);
    if (!(await pathExists(file))) return undefined;
    return translationTable(JSON.parse(await readFile(file, 'utf8')) as Readonly<Record<string, string>>);
  };

/** Texts stand under themselves, and before that under "context: text". */
function translationTable(texts: Readonly<Record<string, string>>): TranslationTable {
  return (context, source) => ownEntry(texts, `${context}: ${source}`) ?? ownEntry(texts, source) ?? source;
}

export const themeName = (name: string, table: TranslationTable): string => table('theme: name', name);

/** Writes the files anew whose words the table knows, and leaves the others. */
export const localizeThemeFolder = (folder: string, table: TranslationTable): Promise<void> =>
  changeThemeFolder(folder, {
    master: ({ name, scene, ...master }) => ({
      ...master,
      ...(name !== undefined && { name: themeName(name, table) }),
      scene: localizeScene(scene, 'theme', table),
    }),
    layout: ({ name, scene, ...layout }) => {
      const context = `layout ${layout.key}`;
      return {
        ...layout,
        ...(name !== undefined && { name: table(`${context}: name`, name) }),
        scene: localizeScene(scene, context, table),
      };
    },
  });

const localizeScene = (scene: ThemeScene, context: string, table: TranslationTable): ThemeScene => ({
  ...scene,
  objects: localizeObjects(scene.objects, context, table),
  text: eachEntry(scene.text, (words) => localizeLines(words, context, table)),
});

/** The slides of an example with their sections, and the footer that all of them show. */
export function localizePresentation(presentation: PresentationRecord, table: TranslationTable): PresentationRecord {
  const { footer, sections, slides } = presentation;
  return {
    ...presentation,
    ...(footer !== undefined && { footer: table('presentation: footer', footer) }),
    ...(sections && { sections: sections.map((section) => ({ ...section, name: table('section', section.name) })) }),
    slides: slides.map((slide) => localizeSlide(slide, table)),
  };
}

/** Gives the slide itself when the table knows none of its words. */
function localizeSlide(slide: SlideRecord, table: TranslationTable): SlideRecord {
  const context = `slide ${slide.id}`;
  const localized: SlideRecord = {
    ...slide,
    objects: localizeObjects(slide.objects, context, table),
    text: eachEntry(slide.text, (words) => localizeLines(words, context, table)),
    ...(slide.notes !== undefined && { notes: localizeLines(slide.notes, `${context}: notes`, table) }),
    ...(slide.steps && {
      steps: slide.steps.map((step) =>
        step.name === undefined ? step : { ...step, name: table(`${context}, step ${step.id}: name`, step.name) },
      ),
    }),
  };
  return JSON.stringify(localized) === JSON.stringify(slide) ? slide : localized;
}

const localizeObjects = (
  objects: Readonly<Record<string, ObjectEntry>>,
  context: string,
  table: TranslationTable,
): Readonly<Record<string, ObjectEntry>> =>
  eachEntry(objects, (entry) => {
    if (entry.type === 'own') return { ...entry, object: localizeTold(entry.object, context, table) };
    if (entry.type === 'override') return { ...entry, properties: localizeTold(entry.properties, context, table) };
    return entry;
  });

/** What an object is called, and what it tells somebody who can't see it. */
function localizeTold<Told extends { readonly name?: unknown; readonly alt?: unknown }>(
  told: Told,
  context: string,
  table: TranslationTable,
): Told {
  const own = (['name', 'alt'] as const).flatMap((key): [string, string][] => {
    const words = told[key];
    return typeof words === 'string' ? [[key, table(context, words)]] : [];
  });
  return { ...told, ...Object.fromEntries(own) };
}

/** The marks of a list entry, a heading or a quote. */
const LINE_MARKS = /^\s*(?:(?:[-*+>]|#+|\d+[.)]) +)*/;

function localizeLines(markdown: string, context: string, table: TranslationTable): string {
  const lines = markdown.split('\n').map((line) => {
    const marks = LINE_MARKS.exec(line)![0];
    const words = line.slice(marks.length);
    return words === '' ? line : marks + table(context, words);
  });
  return lines.join('\n');
}

const eachEntry = <Value>(
  record: Readonly<Record<string, Value>>,
  change: (value: Value) => Value,
): Readonly<Record<string, Value>> =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [key, change(value)]));
