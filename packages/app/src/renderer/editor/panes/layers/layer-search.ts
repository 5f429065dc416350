/** The layers that are found by their names, or by what they are. Those around them stay, so that one sees where they are. */
import { holdsWord, searchForm } from '@velmora/core/base/text/word-match';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { LayerRow, LayersModel } from '../../plans/layer-rows.ts';

/** @param model with all its groups open */
export function foundLayers(
  { camera, ...model }: LayersModel,
  sought: string,
  nameOf: (object: SlideObject) => string,
): LayersModel {
  const words = searchForm(sought).split(' ');
  const isFound = (object: SlideObject): boolean => {
    const own = searchForm(`${nameOf(object)} ${text.layers.kinds[object.type]}`).split(' ');
    return words.every((word) => holdsWord(own, word));
  };
  const rows = withTheirHolders(model.rows, isFound);
  const masterObjects = model.masterObjects.filter(isFound);
  const alone = camera && isFound(camera) ? [camera] : [];
  return {
    ...model,
    rows,
    masterObjects,
    ...(alone.length > 0 && { camera }),
    navIds: [...rows.map(({ object }) => object), ...masterObjects, ...alone].map(({ id }) => id),
  };
}

function withTheirHolders(rows: readonly LayerRow[], isFound: (object: SlideObject) => boolean): readonly LayerRow[] {
  const kept: LayerRow[] = [];
  let depth = 0; // of the row that was kept last: what holds it comes next
  for (const row of rows.toReversed()) {
    if (row.depth >= depth && !isFound(row.object)) continue;
    depth = row.depth;
    kept.push(row);
  }
  return kept.reverse();
}
