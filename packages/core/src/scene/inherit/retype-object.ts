/**
 * An object made into another kind: a placeholder for a table that shows a picture, a picture's that shows a chart.
 *
 * It keeps its place and its size. The size of a table lies in its columns and rows, so these are made from the frame or
 * give the frame back.
 */
import { isRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { finiteNumber, millionths } from '../../base/numbers/rounding.ts';
import { PRESENTATION_OBJECT_SOURCE_KEYS } from '../../objects/catalogue/object-keys.ts';
import { DEFAULT_COLUMN_WIDTH, DEFAULT_ROW_HEIGHT } from '../../objects/catalogue/tables.ts';
import { presentationObjectHolds, type ObjectType } from '../../objects/object-types.ts';
import { tableShape } from '../../objects/tables/table-words.ts';
import { sumOfTracks } from '../../objects/tables/tracks.ts';
import type { OverrideWarning, SlideObject } from '../resolution-types.ts';
import { fileForm, formReader, formRefusal, withoutShownBeside } from './file-form.ts';

/** `words` are those that the object is going to show; a table takes its columns and rows from them. */
export function retypeObject(
  object: SlideObject,
  type: ObjectType,
  warnings: OverrideWarning[],
  words = '',
  scale = 1,
): SlideObject {
  return object.type === type
    ? object
    : objectOfForm(object, type, warnings, (form) => retypeFrame(form, type, words, scale));
}

/** A table with the columns and rows of these words, which share the room that the table has. */
export function tableSharedBy(
  table: SlideObject,
  words: string,
  room: PlainRecord,
  warnings: OverrideWarning[],
  scale: number,
): SlideObject {
  return objectOfForm(table, 'table', warnings, (form) => {
    const framed = retypeFrame(form, 'image', '', scale);
    const frame = { ...(framed.frame as PlainRecord), ...room };
    return retypeFrame({ ...framed, type: 'image', frame }, 'table', words, scale);
  });
}

function objectOfForm(
  object: SlideObject,
  type: ObjectType,
  warnings: OverrideWarning[],
  change: (form: PlainRecord) => PlainRecord,
): SlideObject {
  const { id } = object;
  const takes = PRESENTATION_OBJECT_SOURCE_KEYS[type];
  const kept = Object.entries(change(fileForm(object))).filter(([key]) => key === 'id' || takes.has(key));
  const holdsTheSame = presentationObjectHolds(object.type) === presentationObjectHolds(type);
  try {
    return formReader(holdsTheSame ? object : withoutShownBeside(object), false)({ ...Object.fromEntries(kept), type });
  } catch (error) {
    const reason = formRefusal(error);
    const property = type === 'image' || type === 'video' ? 'file' : 'type';
    if (reason && isRetypeTarget(type)) {
      const message = { code: 'scene.retype-failed', values: { id, type, reason } } as const;
      warnings.push({ objectId: id, code: 'ignored-override', property, message });
    }
    return object;
  }
}

function isRetypeTarget(type: ObjectType): type is 'image' | 'video' | 'chart' | 'table' {
  return type === 'image' || type === 'video' || type === 'chart' || type === 'table';
}

/** The file form with its place and size as the new kind holds them. */
function retypeFrame(form: PlainRecord, type: ObjectType, words: string, scale: number): PlainRecord {
  const { type: from, frame } = form;
  const changed = type === 'chart' && form['chart-type'] === undefined ? { ...form, 'chart-type': 'column' } : form;
  if (!isRecord(frame) || from === type) return changed;
  if (from === 'table') return { ...changed, frame: { x: frame.x, y: frame.y, ...tableSize(form, scale) } };
  if (type !== 'table' || !finiteNumber(frame.width) || !finiteNumber(frame.height)) return changed;
  const { columns = 1, rows = 1 } = tableShape(words);
  return {
    ...changed,
    frame: { x: frame.x, y: frame.y },
    'column-widths': evenTracks(frame.width, columns),
    'min-row-heights': evenTracks(frame.height, rows),
  };
}

function evenTracks(length: number, count: number): number[] {
  const tracks = Math.max(count, 1);
  return Array<number>(tracks).fill(millionths(length / tracks));
}

/** As large as a table is drawn whose words need no more room than its lengths give. */
function tableSize(form: PlainRecord, scale: number): { width: number; height: number } {
  const { 'column-widths': widths, 'min-row-heights': heights } = form;
  const lengths = (written: unknown, length: number): readonly number[] =>
    Array.isArray(written) && written.length > 0 ? written : Array<number>(3).fill(length * scale);
  return {
    width: sumOfTracks(lengths(widths, DEFAULT_COLUMN_WIDTH)),
    height: sumOfTracks(lengths(heights, DEFAULT_ROW_HEIGHT)),
  };
}
