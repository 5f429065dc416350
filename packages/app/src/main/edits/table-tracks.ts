/** Lengths and colours that belong to rows and columns, when a table gets others. */
import { ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { DEFAULT_COLUMN_WIDTH } from '@velmora/core/objects/catalogue/tables';
import { objectModelKey } from '@velmora/core/objects/records/object-key-names';
import { columnsFilling } from '@velmora/core/objects/tables/fitted-columns';
import { sumOfTracks } from '@velmora/core/objects/tables/tracks';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { TrackAxis } from '../../shared/document/layout.ts';
import { type NamedColor, withKnownColors } from '../../shared/document/tables/known-colors.ts';
import { replacedNames, trackNames } from '../../shared/document/tables/replaced-names.ts';
import { type TableWords, tracksOf } from '../../shared/document/tables/table-words.ts';
import { trackListsOf } from '../../shared/document/tables/track-lists.ts';
import { ObjectPropertyWriter } from './property-writer.ts';
import type { SlideEditContext } from './slide-edit-context.ts';

/** For each new row or column the place of the one whose length or colour it takes over, if any. */
export type TrackSources = readonly (number | undefined)[];

/** Of the rows or columns of a chart, by their places. */
interface TrackNames {
  readonly before: readonly string[];
  readonly after: readonly string[];
}

/**
 * @param count how many rows or columns there were
 * @param names tell which colours new ones had earlier
 */
export function followTracks(
  view: SlideEditContext,
  object: SlideObject,
  axis: TrackAxis,
  count: number,
  sources: TrackSources,
  names?: TrackNames,
): void {
  const isSame = sources.length === count && sources.every((source, place) => source === place);
  if (isSame && sameData(names?.before, names?.after)) return;
  const writer = new ObjectPropertyWriter(view);
  for (const list of trackListsOf(object.type)) {
    const { key, first } = list;
    const own = ownEntry(object as unknown as PlainRecord, objectModelKey(object.type, key));
    if (list.axis !== axis || !(Array.isArray(own) || names)) continue;
    const values: readonly unknown[] = Array.isArray(own) ? own : [];
    const following = isSame
      ? values // also those that wait for more rows
      : sources.slice(first).map((from): unknown => (from === undefined ? null : values[from - first]));
    const colored = (of: readonly string[], colors: readonly unknown[]): readonly NamedColor[] =>
      of.slice(first).map((name, at) => [name, colors[at]]);
    const known = names
      ? withKnownColors(view.slide, [object.id, key], colored(names.before, values), colored(names.after, following))
      : [];
    const entries = [...known, ...following.slice(known.length)];
    const filler = key === 'column-widths' ? DEFAULT_COLUMN_WIDTH * view.materialized.defaultScale : list.filler;
    const last = entries.findLastIndex((entry) => entry !== null && entry !== undefined);
    const taken = entries.slice(0, last + 1).map((entry) => entry ?? filler);
    const followed = key === 'column-widths' ? keptOnSlide(taken as number[], values as number[], object, view) : taken;
    if (!sameData(followed, values)) writer.set(object.id, key, followed.length > 0 ? followed : null);
  }
  writer.stage();
}

/** New columns that would push a table over the edge of the slide get their room from what the others can spare. */
function keptOnSlide(
  columnWidths: readonly number[],
  before: readonly number[],
  object: SlideObject,
  view: SlideEditContext,
): readonly number[] {
  const [wide, was] = [sumOfTracks(columnWidths), sumOfTracks(before)];
  const edge = view.context.theme.master.size.width;
  if (object.type !== 'table' || wide <= was || object.frame.x + wide <= edge) return columnWidths;
  const text = view.staged.markdown(view.writableBlock(object));
  return columnsFilling({ ...object, columnWidths, text }, was, view.tableTheme);
}

/** The same for a table that was written anew: what has kept its id keeps its length, and what it stands for its colour. */
export function followTableTracks(
  view: SlideEditContext,
  object: SlideObject,
  before: TableWords,
  after: TableWords,
): void {
  const isChart = object.type === 'chart';
  for (const axis of ['row', 'column'] as const) {
    const places = new Map(tracksOf(before, axis).map(({ id }, place) => [id, place]));
    const others = isChart ? replacedNames(before, after, axis) : undefined;
    const sources = tracksOf(after, axis).map(({ id }) => (others?.has(id) ? undefined : places.get(id)));
    const names = isChart ? { before: trackNames(before, axis), after: trackNames(after, axis) } : undefined;
    followTracks(view, object, axis, places.size, sources, names);
  }
}
