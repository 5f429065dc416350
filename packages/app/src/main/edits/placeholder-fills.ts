/**
 * Placeholders that a slide fills with something else than they are made for: a table where a picture could be, a
 * picture where the layout has a table.
 */
import { isPlaceholderType, type ObjectType } from '@velmora/core/objects/object-types';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { withTypeFitting } from '@velmora/core/objects/tables/fitted-columns';
import { sumOfTracks } from '@velmora/core/objects/tables/tracks';
import { isWordFillType } from '@velmora/core/scene/word-objects';
import { columnsForRows } from '@velmora/core/scene/words/table-room';
import { prepareWords, type WordsContent } from '../../shared/document/block-words.ts';
import { type ElementRecord, TEXT_ORDER } from '../../shared/document/element-registry.ts';
import { DELETED } from '../../shared/document/layout.ts';
import { tableMarkdown } from '../../shared/document/tables/table-words.ts';
import type { SlideEditContext } from './slide-edit-context.ts';
import type { StagedWrite } from './staged-values.ts';

/** The kind that the layout has there; nothing for objects that fill no placeholder, and for texts. */
export function fillablePlaceholder({ materialized, inherited }: SlideEditContext, id: string): ObjectType | undefined {
  const origin = ownEntry(materialized.provenance.objects, id);
  const type = origin?.placeholder && !origin.kept ? inherited.get(id)?.type : undefined;
  return type !== undefined && type !== 'text' && isPlaceholderType(type) ? type : undefined;
}

/** Plans a placeholder filled with words of a kind. */
export function fillWithWords(
  view: SlideEditContext,
  id: string,
  type: 'table' | 'chart',
  content: WordsContent,
): ElementRecord {
  const { staged, slideId } = view;
  const placeholder = fillablePlaceholder(view, id)!;
  const fill = { id, fill: { placeholder, ...(type !== placeholder && { type }) } };
  if (!staged.holdsPlaceholder(slideId, fill)) staged.holdPlaceholder(slideId, fill);
  const named = staged.textBlock(slideId, id);
  const block = staged.blockForWords(slideId, id, () => view.textOrderOf(id));
  if (named && named !== block) staged.stage([[named, DELETED, true]]);
  staged.stage([
    ...view.overrideWritesFilling(view.hierarchy.get(id)!, type, placeholder),
    view.overrideWrite(id, 'type', type === placeholder ? undefined : type),
    view.overrideWrite(id, 'file', undefined),
    ...sharedWidth(view, id, content),
  ]);
  staged.stageFreshWords(block, content);
  return block;
}

/**
 * A table is as wide as its place, also with more or fewer columns than the layout has drawn there, and its columns have
 * room for their words. They are written down, so that they stay as they are while somebody types.
 */
function sharedWidth(view: SlideEditContext, id: string, content: WordsContent): StagedWrite[] {
  const place = view.hierarchy.get(id);
  if (content.schema !== 'table' || place?.type !== 'table' || !place.columnWidths) return [];
  const isDrawnSo = content.table.columns.length === place.columnWidths.length;
  const table = { ...place, text: tableMarkdown(content.table), ...(!isDrawnSo && { columnWidths: [] }) };
  const width = sumOfTracks(place.columnWidths);
  const { materialized, tableTheme: theme, context } = view;
  const typed = withTypeFitting(table, width, theme);
  const widths = columnsForRows(typed, { ...place.frame, width }, materialized, context.theme.master.size, theme);
  return widths === place.columnWidths ? [] : [view.overrideWrite(id, 'column-widths', widths)];
}

/** Plans the placeholder empty again, as the layout has it. */
export function emptyPlaceholder(view: SlideEditContext, id: string): void {
  const { staged, slideId } = view;
  const placeholder = fillablePlaceholder(view, id)!;
  emptyWords(view, id);
  staged.stage([
    ...view.overrideWritesLeaving(id, placeholder),
    view.overrideWrite(id, 'type', undefined),
    view.overrideWrite(id, 'file', undefined),
  ]);
  const held = staged.placeholdersOf(slideId).find((each) => each.id === id);
  if (held && isWordFillType(held.fill.type)) staged.holdPlaceholder(slideId, { id, fill: { placeholder } });
}

/** Takes the words of a placeholder away, so that they don't show without it. */
export function emptyWords({ staged, slideId }: SlideEditContext, id: string): void {
  const block = staged.textBlock(slideId, id);
  if (!block || staged.markdown(block).trim() === '') return;
  staged.stageFreshWords(block, prepareWords('', 'rich-text'));
  staged.stage([[block, TEXT_ORDER, undefined]]);
}
