/** A line around the letters. Files hold its weight in font sizes, so that it grows with them; rows show pixels. */
import { clamp, millionths } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import { numberBounds } from '@velmora/core/objects/catalogue/property-formats';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { CheckboxRow } from '../../../kit/controls/rows.tsx';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { shownValue } from '../../plans/object-values.ts';
import { type RowFacts, useRowFact, useRowFactsNow } from '../moment/row-facts.ts';
import { SelectionColorRow } from '../rows/paint.tsx';
import { useProperty, useRowEdits } from '../rows/row-edits.ts';
import { SelectionNumberRow } from '../rows/selection-rows.tsx';

/** Of a line that is switched on, in font sizes. */
const NEW_WEIGHT = 0.04;

/**
 * The box and the rows under it all hang on one number, the weight: there is no separate on and
 * off. Checking the box writes 0.04 font sizes and clearing it writes 0, and the colour and width
 * rows are drawn while the weight counts as on.
 */
export function TextStrokeRows() {
  const words = text.inspector.outline;
  const weight = useProperty<number>('textStrokeWeight');
  // Edits go to the ids that the reading covers, so the box writes to the same objects whose
  // weight it shows.
  const edits = useRowEdits('textStrokeWeight', weight.ids);
  // The letters of a counter may be as large as its frame lets them.
  const isSized = useRowFact((facts) => facts.objects.every((object) => fontSizeOf(object, facts) !== undefined));
  // A mixed selection counts as on, which keeps the colour and width within reach although the box
  // itself is not shown as checked. A weight that is not set counts as 0, so the line is off.
  const isOn = weight.mixed || (weight.value ?? 0) > 0;
  return (
    <div className="scene-inspector-stack" role="group" aria-label={words.label}>
      <CheckboxRow
        label={words.label}
        info={words.info}
        checked={isOn && !weight.mixed}
        mixed={weight.mixed}
        onChange={(checked) => void edits.set(checked ? NEW_WEIGHT : 0)}
      />
      {isOn && (
        <>
          <SelectionColorRow
            property="textStroke"
            words={{ ...words.color, ariaLabel: text.inspector.propertyNames.textStrokeColor }}
          />
          {isSized ? <StrokeWeightRow /> : <SelectionNumberRow property="textStrokeWeight" words={words.width} />}
        </>
      )}
    </div>
  );
}

/**
 * Translates between the stored ratio and the pixels in the field. A weight of 0.04 on letters of
 * 50 px is shown as 2, and 2 is divided by 50 again on the way back. It needs a font size for
 * every object, which its caller tests before drawing it; without one the products would be NaN.
 */
function StrokeWeightRow() {
  const words = text.inspector.outline.width;
  const reading = useProperty<number>('textStrokeWeight');
  const edits = useRowEdits('textStrokeWeight', reading.ids);
  const now = useRowFactsNow();
  // Pixel widths are rounded to millionths so that noise from the multiplication does not make
  // equal widths look different. The smallest font size sets the upper limit, because one typed
  // width must stay within the allowed ratio for all objects: with sizes 20 and 50 and a maximum
  // ratio of 1, the field ends at 20 px.
  const { weights, largest } = useRowFact((facts) => {
    const sizes = facts.objects.map((object) => fontSizeOf(object, facts));
    return {
      weights: facts.objects.map((object, index) =>
        millionths((shownValue(object, 'textStrokeWeight', facts.style) as number) * sizes[index]!),
      ),
      largest: Math.min(...sizes),
    };
  });
  // A ratio in font sizes, not pixels. It has to be multiplied by a font size before it can limit
  // the field; 1 stands in where the catalogue gives no maximum.
  const most = numberBounds('textStrokeWeight', 'text')?.maximum ?? 1;
  // Compared in pixels, not as stored: 0.04 at 50 px and 0.1 at 20 px are both 2 px and so not
  // mixed, while the same ratio at two sizes is.
  const isMixed = weights.some((each) => each !== weights[0]);
  // A step starts from the width each object has, so different widths stay different until one
  // meets a limit. With 0.5 px more, 0.04 at 50 px goes from 2 to 2.5 px and is stored as 0.05.
  const stepEach = (by: number) =>
    edits.update((weight, object) => {
      const px = (weight as number) * fontSizeOf(object, now());
      return change(clamp(px + by, 0, most * largest))(weight, object);
    });
  // One pixel width becomes a ratio of its own for each object: 2 px is 0.04 at 50 px and 0.1 at
  // 20 px. The old weight is ignored, and the font size is read when the edit runs, not when the
  // row was drawn.
  const change = (px: number) => (_: unknown, object: SlideObject) => millionths(px / fontSizeOf(object, now()));
  return (
    <AnimatedPropertyRow property="textStrokeWeight" label={words.label} of={reading.control}>
      <NumberField
        label={words.label}
        ariaLabel={text.inspector.propertyNames.textStrokeWeight}
        info={words.info}
        unit="px"
        step={0.5}
        digits={2}
        min={0}
        max={millionths(most * largest)}
        defaultValue={0}
        mixed={isMixed}
        value={weights[0] ?? null}
        onPreview={(px) => edits.preview(px === null ? null : change(px))}
        onCommit={(px) => (px === null ? edits.reset() : edits.update(change(px)))}
        onStepEach={stepEach}
      />
    </AnimatedPropertyRow>
  );
}

/**
 * The cast hides that the size can be undefined, as it can for a counter. TextStrokeRows compares
 * with undefined before StrokeWeightRow does arithmetic with it.
 */
const fontSizeOf = (object: SlideObject, { style }: RowFacts): number =>
  shownValue(object, 'fontSize', style) as number;
