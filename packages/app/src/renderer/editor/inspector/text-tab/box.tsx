/** The box around words: its edges, how it grows, and its columns. */
import { text } from '@velmora/core/interface/text/current-text';
import { grownSides, NO_GROWN_SIDES } from '@velmora/core/objects/catalogue/grown-sides';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { ToggleGroup } from '../../../kit/controls/segmented-control.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { autoSizeOperation } from '../../../../shared/plans/auto-size.ts';
import { useInspector } from '../frame/context.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { useProperty } from '../rows/row-edits.ts';
import { SelectionCountRow, SelectionNumberRow } from '../rows/selection-rows.tsx';
import { useTextKinds } from './text-kinds.ts';

/**
 * Lays out the rows for the space around and inside a text box. Inset and paddings are always
 * among them, while growth and columns join only for boxes whose text doesn't run on a path. Which
 * sides grow is worked out per object by sidesOf, and both the minimum height and the two toggles
 * rely on it. A toggle is on only when all selected objects grow that way, and a press sets the
 * opposite for all of them at once.
 */
export function BoxRows() {
  const { rows } = text.inspector.style;
  const { areBoxes, isOnPath } = useTextKinds();
  return (
    <>
      <SelectionNumberRow property="inset" words={rows.textInset} />
      {areBoxes && !isOnPath && <GrowthRows />}
      <SelectionNumberRow property="paddingTop" words={rows.paddingTop} />
      <SelectionNumberRow property="paddingBottom" words={rows.paddingBottom} />
    </>
  );
}

function GrowthRows() {
  const { minHeight, columns, columnSpacing } = text.inspector.style.rows;
  // When there is no value to read, 2 is assumed, which keeps the spacing row in view; a count of
  // 1 hides it, as there is no gap to set.
  const { value: columnCount = 2 } = useProperty<number>('columnCount');
  // A minimum height is offered only when every object grows in height; a single one that doesn't
  // takes the row away.
  const grows = useRowFact(({ objects }) => objects.every((object) => sidesOf(object).height));
  return (
    <>
      <AutoSizeRow />
      {grows && <SelectionNumberRow property="minHeight" words={minHeight} placeholder={text.inspector.words.none} />}
      <SelectionCountRow property="columnCount" words={columns} />
      {columnCount > 1 && <SelectionNumberRow property="columnGutter" words={columnSpacing} />}
    </>
  );
}

/**
 * Only text goes to grownSides; any other object counts with NO_GROWN_SIDES, so callers needn't
 * check the type.
 */
const sidesOf = (object: SlideObject) => (object.type === 'text' ? grownSides(object) : NO_GROWN_SIDES);

function AutoSizeRow() {
  const { fit: words } = text.inspector.style.rows;
  const inspector = useInspector();
  // A side is listed only if all objects grow on it. If one text grows both ways and another only
  // in height, the list is just 'height'.
  const { ids, sides } = useRowFact(({ objects }) => ({
    ids: objects.map(({ id }) => id),
    sides: (['width', 'height'] as const).filter((side) => objects.every((object) => sidesOf(object)[side])),
  }));
  // In that mixed case the width button is off, so pressing it sends width: true for both texts; a
  // second press sends false. The other side isn't named in the operation.
  const button = (side: 'width' | 'height') => {
    const isOn = sides.includes(side);
    return (
      <button
        type="button"
        className="scene-icon-button"
        aria-pressed={isOn}
        onClick={() => void inspector.onEdit((slide) => autoSizeOperation(slide, ids, { [side]: !isOn }))}
      >
        {words[side]}
      </button>
    );
  };
  // The rows of the info are encoded because a data attribute can hold only text.
  return (
    <div
      className="scene-property-row"
      data-info-title={words.label}
      data-info={words.info}
      data-info-keys={encodeInfoRows(words.rows)}
    >
      <span>{words.label}</span>
      <ToggleGroup label={words.label}>
        {button('width')}
        {button('height')}
      </ToggleGroup>
    </div>
  );
}
