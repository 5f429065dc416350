/** What makes words easier to read: their colour, that of the line around them, and how opaque they are. */
import { text } from '@velmora/core/interface/text/current-text';
import { useRowFact } from '../moment/row-facts.ts';
import { SelectionColorRow } from '../rows/paint.tsx';
import { Drawn, SelectionNumberRow } from '../rows/selection-rows.tsx';

export function ContrastRepair() {
  const { color, stroke, opacity } = text.accessibility.repair;
  // Looks at the first object only, through a loose shape because not every type has these
  // properties. No object or no weight counts as 0 and hides the row of the line's colour. A chart
  // gets that row only as a counter, however heavy its stroke is.
  const isStroked = useRowFact(({ objects: [object] }) => {
    const {
      type,
      textStrokeWeight = 0,
      chartType,
    } = (object ?? {}) as {
      readonly type?: string;
      readonly textStrokeWeight?: number;
      readonly chartType?: string;
    };
    return textStrokeWeight > 0 && (type !== 'chart' || chartType === 'counter');
  });
  return (
    <>
      <Drawn by="color">
        <SelectionColorRow property="color" words={color} />
      </Drawn>
      {isStroked && (
        <Drawn by="textStroke">
          <SelectionColorRow
            property="textStroke"
            words={{ ...stroke, label: text.inspector.propertyNames.textStrokeColor }}
          />
        </Drawn>
      )}
      <SelectionNumberRow property="opacity" words={opacity} />
    </>
  );
}
