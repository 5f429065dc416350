/** What a new presentation begins with: the slides of its theme's example, or one slide to start from. */
import { copyFile, constants, mkdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { PRESENTATION_FILE_DIRECTORIES } from '@velmora/core/base/names/member-paths';
import { isFolderBookkeepingEntry } from '@velmora/core/base/names/file-names';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { writeFrontMatter } from '@velmora/core/presentation/file/front-matter';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { writePresentationPair, type PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { FORMAT_VERSION } from '@velmora/core/values/format-version';
import { entryAt } from '../files/file-identity.ts';
import { readBoundedText } from '../files/stable-reads.ts';
import { presentationFolderState } from '../store/presentation-folders.ts';
import { listedEntries } from '../themes/folder.ts';
import { localizePresentation, type TranslationTable } from '../themes/translations.ts';

export interface NewPresentation {
  readonly id: string;
  readonly themeKey: string;
  /** The language of its words, unless an example says its own. */
  readonly locale?: string | undefined;
}

const DEFAULT_LOCALE = 'en-US';
/** So that generated backgrounds belong together, and take their colours from the slide. Authors change it as they like. */
export const BACKGROUND_STYLE =
  'A sparse drawing of a few fine lines. Most of the picture stays empty, so that words are easy to read on it. No text in the picture.';
/** Layouts that a talk can begin with, the best ones first. */
const OPENING_LAYOUTS = ['title', 'cover', 'section', 'statement', 'body'];

/**
 * Makes the one-slide start for a theme whose example isn't used. Nothing is read or written on
 * the disk: the result is the text of both files, for the caller to store.
 */
export function presentationFromLayouts(
  { id, themeKey, locale = DEFAULT_LOCALE }: NewPresentation,
  layouts: readonly string[],
  table?: TranslationTable,
): PresentationPair {
  // The order of OPENING_LAYOUTS decides, not that of `layouts`: a theme with 'body' and 'cover'
  // begins with 'cover'. Only a theme that has none of these keys falls back to its own first
  // layout.
  const layout = OPENING_LAYOUTS.find((key) => layouts.includes(key)) ?? layouts[0];
  // A theme without layouts gives a presentation without slides, not a slide that names no layout.
  const slides =
    layout === undefined ? [] : [{ id: mintId('slide', new Set()), layout, skipped: false, objects: {}, text: {} }];
  const backgroundImageStyle = backgroundStyle(table);
  const made = { id, theme: themeKey, locale, backgroundImageStyle, slides };
  return writePresentationPair({ format: FORMAT_VERSION, type: 'presentation', ...made });
}

const backgroundStyle = (table?: TranslationTable): string =>
  table?.('presentation: background style', BACKGROUND_STYLE) ?? BACKGROUND_STYLE;

/** The example's own words under a new identity: as its author spelled them, or in another language. */
export async function presentationFromExample(
  { id, themeKey, locale }: NewPresentation,
  example: string | undefined,
  table?: TranslationTable,
): Promise<PresentationPair> {
  // A path at which nothing stands leaves `state` undefined, and so ends in the same error below
  // as no example at all.
  const state = example !== undefined && (await entryAt(example)) ? await presentationFolderState(example) : undefined;
  if (example === undefined || state?.kind !== 'pair' || state.markdown === null) {
    throw new Error(`Theme ${themeKey} has no example presentation`);
  }
  // The names come from the folder's state, and their order matters: JSON first, Markdown second,
  // as the destructuring expects.
  const [json, markdown] = await Promise.all(
    [state.json, state.markdown].map((name) => readBoundedText(join(example, name), 'Example presentation')),
  );
  const pair = { root: example, jsonText: json!.text, markdownText: markdown!.text };
  const { record, issues, markdown: body, markdownText } = readCompositePresentation(pair);
  // Issues of a lesser severity don't stop the copy, and nobody is told of them here.
  const errors = issues.filter(({ severity }) => severity === 'error').map(({ message }) => message);
  if (!record || errors.length > 0) throw new Error(`Example presentation is invalid: ${errors.join('; ')}`);
  // `themeKey` isn't written into the copy, which keeps the theme that the example names. The two
  // must therefore be equal.
  if (record.theme !== themeKey) throw new Error(`Example presentation does not match theme ${themeKey}`);

  // Both save ids are taken out, so that the new presentation doesn't carry those of the example.
  const { saveId: _saveId, mdSaveId: _mdSaveId, ...kept } = record;
  // The order of the spread matters. The background style stands before it, so an example's own
  // style wins; `id` and `locale` stand after it and replace the example's. An example in 'de-DE'
  // stays so even when 'fr-FR' is asked for.
  const made: PresentationRecord = {
    backgroundImageStyle: backgroundStyle(table),
    ...kept,
    id,
    locale: record.locale ?? locale ?? DEFAULT_LOCALE,
  };
  // With a table the words change, so both files are written anew from the record. Without one
  // only the front matter is new, and the Markdown from `bodyStart` on is taken over character by
  // character, which keeps its author's spelling.
  if (table) return writePresentationPair(localizePresentation(made, table));
  const format = body.format ?? record.format;
  return {
    jsonText: writePresentationPair(made).jsonText,
    markdownText: writeFrontMatter({ ...made, format }) + markdownText.slice(body.bodyStart),
  };
}

/** Copies the pictures and other files that the example shows. */
export async function copyExampleResources(example: string, target: string): Promise<void> {
  // An example needn't have each of these folders; those it lacks are passed over.
  for (const folder of PRESENTATION_FILE_DIRECTORIES) {
    if (await entryAt(join(example, folder))) await copyResources(join(example, folder), join(target, folder));
  }
}

/**
 * Walks down the folders and creates them only when a file is to be put there. An empty folder
 * therefore doesn't appear in the copy.
 */
async function copyResources(source: string, target: string): Promise<void> {
  const entry = await entryAt(source);
  if (entry?.isDirectory()) {
    const entries = await listedEntries(source);
    for (const { name } of entries.filter((each) => !isFolderBookkeepingEntry(each.name))) {
      await copyResources(join(source, name), join(target, name));
    }
  } else if (entry?.isFile()) {
    await mkdir(dirname(target), { recursive: true });
    // COPYFILE_EXCL makes the copy fail where a file already stands, so nothing in the target is
    // overwritten. COPYFILE_FICLONE shares the data where the file system can do so, and otherwise
    // makes a plain copy.
    await copyFile(source, target, constants.COPYFILE_EXCL | constants.COPYFILE_FICLONE);
  } else {
    // Also reached when an entry is gone by the time it is looked at. Files copied until then stay
    // in the target.
    throw new Error(`Example resources must be regular files and folders: ${source}`);
  }
}
