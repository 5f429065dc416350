/** The line around an object, or the line that it is. */
import { text } from '@velmora/core/interface/text/current-text';
import { draws } from '@velmora/core/objects/catalogue/property-formats';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { useInspector } from '../frame/context.ts';
import { shownValue } from '../../plans/object-values.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { SelectionColorRow, SelectionPaintRow } from './paint.tsx';
import { useProperty } from './row-edits.ts';
import { SelectionNumberRow } from './selection-rows.tsx';

/**
 * The order of the menu. Choosing 'none' writes a weight of 0 and leaves the stored style
 * untouched; the others write the style.
 */
const STYLES = ['none', 'solid', 'dashed', 'dotted'] as const;

/** For the objects of the selection that have a line; there must be one. */
export function StrokeSection() {
  const inspector = useInspector();
  const { count, ids, types } = useProperty('strokeStyle');
  const { style, mixed } = useRowFact(({ objects, style: context }) => {
    // Objects that draw no line are left out, so they can't make the style look mixed.
    const lined = objects.filter(({ type }) => draws(type, 'strokeStyle'));
    // A line without a weight can't be seen, whatever its style.
    const styles = new Set(
      lined.map((object) => {
        const shown = (property: 'strokeStyle' | 'strokeWeight') => shownValue(object, property, context);
        // A dashed line of weight 0 counts as 'none'. Beside a solid line of weight 2 it makes the
        // set 'none' and 'solid', which is mixed.
        return shown('strokeWeight') === 0 ? 'none' : String(shown('strokeStyle'));
      }),
    );
    // With several styles the first one is passed on, and `mixed` says that it doesn't hold for
    // all. An empty set gives 'none'.
    return {
      style: [...styles][0] ?? 'none',
      mixed: styles.size > 1,
    };
  });
  // One object of another type is enough for the words about objects. `every` is true of an empty
  // list, which is why the section needs an object.
  const isLine = types.every((type) => type === 'line');
  const words = isLine ? text.stroke.lines : text.stroke.objects;
  const { drawing } = text.stroke;
  const color = { label: words.color, info: words.colorInfo };
  // Colour and width are hidden only if no line can be seen. Testing `mixed` as well matters
  // because the first style may be 'none' while another object has a visible line. Only a single
  // path gets the row with a choice of paint; the rest get a plain colour.
  return (
    <InspectorSection title={words.label} onPrepare={inspector.onPreparePanelChange}>
      <AnimatedPropertyRow property="strokeStyle" label={words.style}>
        <SelectRow<string>
          label={words.style}
          info={words.styleInfo}
          mixed={mixed}
          value={style}
          options={STYLES.map((value) => ({ value, label: text.stroke.styles[value] }))}
          onChange={(value) =>
            void inspector.onUpdate(ids(), [
              value === 'none' ? { property: 'strokeWeight', value: 0 } : { property: 'strokeStyle', value },
            ])
          }
        />
      </AnimatedPropertyRow>
      {(mixed || style !== 'none') && (
        <>
          {count === 1 && types[0] === 'path' ? (
            <SelectionPaintRow
              property="stroke"
              words={{ label: drawing.color, info: drawing.colorInfo }}
              modeLabel={drawing.mode}
              modeInfo={drawing.modeInfo}
            />
          ) : (
            <SelectionColorRow property="stroke" words={color} beside="strokeStyle" />
          )}
          <SelectionNumberRow
            property="strokeWeight"
            words={{ label: words.width, info: words.widthInfo }}
            beside="strokeStyle"
            slider
          />
        </>
      )}
    </InspectorSection>
  );
}
