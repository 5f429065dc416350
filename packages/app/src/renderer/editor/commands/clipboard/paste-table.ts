/** Pasted tables on the slide: in the place that waits for cells, in what was selected for them, else as a new table. */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { batchOperation, type ObjectPropertyChange } from '@velmora/core/edits/operations';
import type { TableObject } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import {
  columnsFilling,
  type TableTheme,
  wantedTableWidth,
  withColumnsInPlace,
  withTypeFitting,
} from '@velmora/core/objects/tables/fitted-columns';
import { withRowsFitting } from '@velmora/core/objects/tables/fitted-rows';
import { tableShape } from '@velmora/core/objects/tables/table-words';
import { sumOfTracks } from '@velmora/core/objects/tables/tracks';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { isWordFillType } from '@velmora/core/scene/word-objects';
import { columnsForRows, withRowsAboveWords } from '@velmora/core/scene/words/table-room';
import type { SlideSize } from '@velmora/core/themes/records';
import { insertFrame } from '../../plans/new-objects.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { insetArea, slideUnits } from '../../plans/slide-units.ts';
import { themeWordsReason } from '../../plans/text-facts.ts';
import { windowSession, runtimeNow } from '../../state/editor-page.ts';
import { selectedObjectsOf, slideSizeOf } from '../../state/shown-objects.ts';
import { emptyPlaces, isRoomFree, tableRoomOn } from '../insert.ts';
import { tellDoubt } from './doubtful-figures.ts';
import type { ObjectPayload } from './object-payload.ts';
import { editTarget, emptyPlace, slideNow, type PasteTarget } from './paste-target.ts';
import type { PastedTable } from './pasted-table.ts';

export async function pasteTable(pasted: PastedTable, target: PasteTarget): Promise<unknown> {
  const { markdown } = pasted;
  const measured = target.at && (await measuredTable(pasted, target));
  const chartIn = (chartId: string, before?: string): string => {
    const { words, figures } = pasted.chart(before);
    tellDoubt(chartId, figures);
    return words;
  };
  return editTarget(target, (slide, size) => {
    const slideId = slide.id;
    const place = emptyFrame(slide, target);
    if (place) {
      const [fill, value] =
        place.type === 'chart' ? (['chart', chartIn(place.id)] as const) : (['table', markdown] as const);
      return { type: 'setText', slideId, objectId: place.id, value, fill };
    }
    const taker = pasted.rows * pasted.columns > 1 ? takerOf(slide, target) : undefined; // one cell is no new table
    if (taker?.type === 'chart')
      return { type: 'setText', slideId, objectId: taker.id, value: chartIn(taker.id, taker.text) };
    if (taker?.type === 'table') {
      const on = { slideId, objectId: taker.id };
      const changes = changesTaking(markdown, taker, slide, size);
      const fitted = { type: 'updateObjectProperties', ...on, changes } as const;
      return batchOperation([{ type: 'setText', ...on, value: markdown }, ...(changes.length > 0 ? [fitted] : [])]);
    }
    const room = pastedTableRoom(pasted, slide, size, target.at);
    const table = newPastedTable(pasted, room, slide, size, target.at);
    const isMeasured = measured !== undefined && sameData(measured.table.columnWidths, table.columnWidths);
    const height = isMeasured ? measured.height : usualHeight(pasted, size);
    const { x, y } = target.at ? keptInside({ ...room, ...target.at, height }, size) : room;
    return { type: 'insertObject', slideId, object: { ...table, frame: { x, y } } };
  });
}

/** Whether something on the slide would take cells as its own. */
export function takesCells(target: PasteTarget): boolean {
  const slide = slideNow(target);
  return slide !== undefined && (emptyFrame(slide, target) ?? takerOf(slide, target)) !== undefined;
}

/** Whether a chart or a table is selected, also an empty one. */
export function isForCells(target: PasteTarget): boolean {
  const slide = slideNow(target);
  const isOfCells = ({ type }: SlideObject) => type === 'chart' || type === 'table';
  return slide !== undefined && (emptyPlace(slide, target, isOfCells) ?? takerOf(slide, target)) !== undefined;
}

/**
 * Whether a copied table is meant for the chart that is selected, or a chart for a table without words. Two of a kind stand
 * beside each other: somebody makes another one.
 */
export function takesFiguresOf({ objects: [copied, ...others] }: ObjectPayload, target: PasteTarget): boolean {
  const slide = slideNow(target);
  if (!slide || !copied || others.length > 0) return false;
  const taker = emptyPlace(slide, target, () => true) ?? takerOf(slide, target);
  return copied.type === 'table'
    ? taker?.type === 'chart'
    : copied.type === 'chart' && taker?.type === 'table' && isBlank(taker.text);
}

/** Whether a place on the slide waits for them. */
export function awaitsCells(target: PasteTarget): boolean {
  const slide = slideNow(target);
  return slide !== undefined && emptyFrame(slide, target) !== undefined;
}

/** Whether a new table would hide no words of the slide. One with many rows is set smaller, and may run off the slide. */
export async function leavesTableRoom(pasted: PastedTable, target: PasteTarget): Promise<boolean> {
  const measured = await measuredTable(pasted, target);
  const slide = slideNow(target);
  if (!slide || !measured) return false;
  const { table, height } = measured;
  return isRoomFree(slide, { ...table.frame, width: sumOfTracks(table.columnWidths ?? []), height });
}

// What takes them

/** The one that was selected, or else the only one that the layout has for cells. */
function emptyFrame(slide: ResolvedSlide, target: PasteTarget): SlideObject | undefined {
  const selected = emptyPlace(slide, target, (object) => !TAKES_WORDS.has(object.type));
  if (selected || target.at || takerOf(slide, target)) return selected;
  const [waiting, ...more] = emptyPlaces(slide).filter(({ type }) => isWordFillType(type));
  return more.length === 0 ? waiting : undefined;
}

const TAKES_WORDS: ReadonlySet<string> = new Set(['text', 'shape']);

/** What was selected alone and takes the cells in place of its own: a chart or a table. */
function takerOf(slide: ResolvedSlide, { at, asked }: PasteTarget): SlideObject | undefined {
  const [object, ...more] = selectedObjectsOf(slide, asked.objectIds);
  if (at || !object || more.length > 0) return undefined;
  const isChart = object.type === 'chart' && object.chartType !== 'counter';
  const kind = isChart ? 'chart' : object.type === 'table' ? 'table' : undefined;
  const isOpen = kind !== undefined && themeWordsReason(object, slide, kind) === undefined;
  return isOpen && !slideHierarchy(slide).hasFlag(object.id, 'locked') ? object : undefined;
}

/** Nothing but the lines of a table. */
const isBlank = (markdown = ''): boolean => /^[|\s:-]*$/.test(markdown);

// How large they are

/** What makes room for the new words in the place of the table. One of the layout is set smaller whenever it is drawn. */
function changesTaking(
  text: string,
  taker: SlideObject & TableObject,
  slide: ResolvedSlide,
  size: SlideSize,
): readonly ObjectPropertyChange[] {
  const theme = tableTheme(slide);
  const columnWidths = columnsTaking(text, taker, theme);
  const table = { ...taker, text, ...(columnWidths.length > 0 && { columnWidths }) };
  const isOwn = ownEntry(slide.provenance.objects, taker.id)?.level === 'slide';
  const place = { ...taker.frame, width: sumOfTracks(table.columnWidths ?? []) };
  const fitted = isOwn ? withRowsAboveWords(table, place, slide, size, theme) : table;
  return (['columnWidths', 'fontSize', 'inset'] as const).flatMap((property) => {
    const value = fitted[property];
    return value === undefined || sameData(value, taker[property]) ? [] : [{ property, value }];
  });
}

/** As wide as before. Columns that somebody made for words of his own stay, as long as the new ones have room there. */
function columnsTaking(text: string, table: SlideObject & TableObject, theme: TableTheme): readonly number[] {
  const { columnWidths = [] } = table;
  if (!isBlank(table.text)) return withColumnsInPlace({ ...table, text }, theme).columnWidths ?? [];
  const width = sumOfTracks(columnWidths);
  return width >= (tableShape(text).columns ?? 0)
    ? columnsFilling({ ...table, columnWidths: [], text }, width, theme)
    : [];
}

/** Wide enough for its rows, where the slide is. */
function pastedTableRoom(pasted: PastedTable, slide: ResolvedSlide, size: SlideSize, at: Point | undefined): Frame {
  const width = wantedTableWidth({ type: 'table', text: pasted.markdown }, tableTheme(slide));
  if (!at) return tableRoomOn(slide, { width, height: usualHeight(pasted, size) });
  const room = insertFrame(slide, size);
  return { ...room, width: Math.max(room.width, Math.min(width, insetArea(size).width)) };
}

const usualHeight = ({ rows }: PastedTable, size: SlideSize): number => rows * slideUnits(size).text.height;

/** @param at where it was pasted: it comes to lie as high as it must to be whole */
function newPastedTable(
  { markdown: text, hasHeader }: PastedTable,
  { x, y, width }: Frame,
  slide: ResolvedSlide,
  size: SlideSize,
  at: Point | undefined,
) {
  const theme = tableTheme(slide);
  const table = withTypeFitting(
    { type: 'table', text, ...(!hasHeader && { headerRow: false }) } as const,
    width,
    theme,
  );
  const frame = { x, y };
  if (at) {
    const filling = { ...table, columnWidths: columnsFilling(table, width, theme) };
    return { ...withRowsFitting(filling, insetArea(size).height, theme), frame };
  }
  const place = { x, y, width };
  const columnWidths = columnsForRows(table, place, slide, size, theme);
  return { ...withRowsAboveWords({ ...table, columnWidths }, place, slide, size, theme), frame };
}

const tableTheme = ({ defaultScale }: ResolvedSlide): TableTheme => {
  return { textStyles: runtimeNow().snapshot?.master?.document.textStyles, defaultScale };
};

/** How high it will be, so that all of it is on the slide. Nothing when that can't be told. */
async function measuredTable(pasted: PastedTable, target: PasteTarget) {
  const now = runtimeNow();
  const slide = slideNow(target);
  if (!slide) return undefined;
  const size = slideSizeOf(now);
  const table = newPastedTable(pasted, pastedTableRoom(pasted, slide, size, target.at), slide, size, target.at);
  const rows = await windowSession().runtime.tableRows(slide.id, table);
  return rows ? { table, height: sumOfTracks(rows) } : undefined;
}

function keptInside(frame: Frame, size: SlideSize): Frame {
  const inside = (place: number, room: number, length: number) => Math.max(0, Math.min(place, room - length));
  return {
    ...frame,
    x: Math.round(inside(frame.x, size.width, frame.width)),
    y: Math.round(inside(frame.y, size.height, frame.height)),
  };
}
