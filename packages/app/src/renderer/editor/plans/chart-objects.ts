/** A chart taken apart: the bars, lines and words that it is drawn with, as ordinary objects in one group in its place. */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import type { OperationRecord, PastedObjectInput } from '@velmora/core/edits/operations';
import { PRESENTATION_OBJECT_SOURCE_KEYS } from '@velmora/core/objects/catalogue/object-keys';
import { expandCharts } from '@velmora/core/objects/charts/draw';
import { groupOf } from '@velmora/core/objects/parents';
import { objectModelKey } from '@velmora/core/objects/records/object-key-names';
import type { ShownObject } from '@velmora/core/scene/nodes/node-input';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { SceneContext } from '@velmora/core/scene/types';

/** What a group says for all of its members. */
const OF_GROUP: ReadonlySet<string> = new Set(['name', 'visible', 'opacity', 'blur', 'link', 'repeater']);

/** Null for a chart that draws nothing. */
export function chartAsObjects(
  { id: slideId, objects }: Pick<ResolvedSlide, 'id' | 'objects'>,
  chartId: string,
  { locale, colorRoles: colors, textNeeds: needs }: Pick<SceneContext, 'locale' | 'colorRoles' | 'textNeeds'>,
): OperationRecord | null {
  const chart = objects.find(({ id }) => id === chartId);
  if (chart?.type !== 'chart') return null;
  const values = Object.entries(chart);
  const alone = Object.fromEntries(values.filter(([key]) => !OF_GROUP.has(key))) as unknown as SlideObject;
  const [, ...pieces] = expandCharts([alone], locale, { colors, needs });
  if (pieces.length === 0) return null;
  const group = { ...Object.fromEntries(values.filter(([key]) => OF_GROUP.has(key))), type: 'group' };
  // Themes know the group for the chart's successor by just this form.
  return {
    type: 'batch',
    operations: [
      {
        type: 'pasteObjects',
        slideId,
        objects: [group, ...pieces.map(ordinaryObject)],
        offset: { x: 0, y: 0 },
        parent: groupOf(chart) ?? null,
        beforeObjectId: chartId,
      },
      { type: 'deleteObjects', slideId, objectIds: [chartId] },
    ],
  };
}

/** Without what only parts of charts have. */
function ordinaryObject(piece: ShownObject): PastedObjectInput {
  const { type, text } = piece;
  const record = piece as unknown as PlainRecord;
  const names = Array.from(PRESENTATION_OBJECT_SOURCE_KEYS[type], (key) => objectModelKey(type, key));
  const own = names.filter((name) => name !== 'parent' && record[name] !== undefined);
  return {
    ...Object.fromEntries(own.map((name) => [name, record[name]])),
    type,
    parentIndex: 0,
    ...(text !== undefined && { text }),
  };
}
