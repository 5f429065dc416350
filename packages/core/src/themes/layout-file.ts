/**
 * Layout files: what one kind of slide starts from. Their names are the keys by which slides choose them.
 */
import type { PlainRecord } from '../base/data/plain-data.ts';
import type { JsonLayout } from '../base/json/write-json.ts';
import { isLayoutKey } from '../base/names/member-paths.ts';
import { validStableId } from '../base/text/stable-ids.ts';
import { canonicalThemeBackground, readThemeBackgroundRecord } from '../objects/records/backgrounds.ts';
import type { FormatReading } from '../values/format-reading.ts';
import { savedFormatVersion } from '../values/format-version.ts';
import { readFormatValue } from '../values/read-value.ts';
import { LAYOUT_FILE_VALUE } from './file-grammar.ts';
import { readThemeFile, writtenThemeFile, type ThemeFileReading } from './file-head.ts';
import { refusedAt, ThemeFileRefusal } from './file-refusals.ts';
import { layoutFileName } from './names.ts';
import type { LayoutRecord } from './records.ts';
import { readThemeScene, themeSceneSource } from './scene-file.ts';

/** `label` is how messages call the file. */
export function parseThemeLayout(text: string, key: string, label?: string): LayoutRecord {
  return readThemeLayout(text, key, label).record;
}

/** The layout, with what is odd about its file. */
export function readThemeLayout(
  text: string,
  key: string,
  label: string = layoutFileName(key),
): ThemeFileReading<LayoutRecord> {
  // The key comes from the file's name, not from its text, so a wrong one is refused before
  // anything is parsed.
  requireLayoutKey(key, label);
  // The reader that `readThemeFile` takes gets only the source and the reading, so the key and the
  // label are bound here.
  const read = (source: PlainRecord, reading: FormatReading) => readLayout(source, key, label, reading);
  return readThemeFile(text, 'layout', label, LAYOUT_FILE_VALUE, read, layoutSource);
}

/**
 * Returns nothing for a good key and throws a refusal with the code `invalid-layout` for any
 * other.
 */
export function requireLayoutKey(key: string, file: string): void {
  if (isLayoutKey(key)) return;
  throw new ThemeFileRefusal({ code: 'theme-file.layout-key', values: { file, key } }, 'invalid-layout');
}

function readLayout(
  source: PlainRecord,
  key: string,
  file: string,
  reading: FormatReading,
): ThemeFileReading<LayoutRecord> {
  const { velmora, name, scheme, background } = source;
  // This only checks the name: the result is dropped, and the record takes the name as the source
  // has it.
  if (name !== undefined) readFormatValue(LAYOUT_FILE_VALUE.fields.name!.value, name, ['name'], reading);
  // Only the form of the name is checked. Whether the master declares such a scheme can't be told
  // from the layout alone.
  if (scheme !== undefined && !validStableId(scheme)) {
    throw refusedAt(file, { code: 'file.scheme-name', values: { at: ['scheme'] } }, 'invalid-scheme', ['scheme']);
  }
  const { scene, warnings } = readThemeScene(source, 'layout', file, reading);
  // Optional members are left out rather than set to undefined, so that a record shows what its
  // file gave and `layoutSource` writes no more than that.
  const record: LayoutRecord = {
    type: 'layout',
    format: velmora as string,
    key,
    ...(name !== undefined && { name: name as string }),
    ...(scheme !== undefined && { scheme }),
    ...(background !== undefined && {
      background: canonicalThemeBackground(background, ['background'], reading).model,
    }),
    scene,
  };
  return { record, warnings };
}

// Writing

const LAYOUT: JsonLayout = { overrides: true, objects: true, text: true };

/** `previous` is the text that the file has now: what didn't change keeps its spelling. */
export function writeThemeLayout(record: LayoutRecord, previous?: string): string {
  return writtenThemeFile(
    record,
    {
      format: LAYOUT_FILE_VALUE,
      layout: LAYOUT,
      source: layoutSource,
      // The text doesn't hold the key, so reading it back needs the one of the record.
      read: (text) => parseThemeLayout(text, record.key),
    },
    previous,
  );
}

/**
 * The reverse of `readLayout`, also handed to `readThemeFile`. The key is left out because the
 * file's name carries it. The members stand in the order in which they are listed here, with those
 * of the scene last.
 */
function layoutSource({ type, format, name, scheme, background, scene }: LayoutRecord): PlainRecord {
  return {
    velmora: savedFormatVersion(format),
    type,
    ...(name !== undefined && { name }),
    ...(scheme !== undefined && { scheme }),
    ...(background && { background: readThemeBackgroundRecord(background, ['background']).value }),
    ...themeSceneSource(scene),
  };
}
