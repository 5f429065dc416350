/** How a picture or a video stands in its frame. */
import { text } from '@velmora/core/interface/text/current-text';
import { MASK_SHAPES, type MaskShape, maskShapeName } from '@velmora/core/objects/catalogue/path-presets';
import { unsetPictureColor } from '@velmora/core/objects/paint/code-pictures';
import { ColorRow } from '../../../kit/color/color-row.tsx';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { NONE_OPTION } from '../../../kit/fields/select-field.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { useInspector } from '../frame/context.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { useColors } from '../rows/paint.tsx';
import { useProperty, useRowEdits } from '../rows/row-edits.ts';
import { SegmentedPropertyRow } from '../rows/selection-rows.tsx';

/**
 * Changing the mode also clears the crop, and both go into a single update, so there is no state
 * in which the new mode has the old crop. Choosing the mode that is already set ends with true
 * before any update, which keeps the crop as it is.
 */
export function ScaleModeRow({ kind }: { readonly kind: 'image' | 'video' }) {
  const { label, info, rows, fill, fit } = text.inspector.media.fit;
  const { ids, value } = useProperty<string>('scaleMode');
  const inspector = useInspector();
  return (
    <SegmentedPropertyRow
      property="scaleMode"
      words={{ label, info: info[kind], rows: rows[kind] }}
      options={[
        { value: 'fill', label: fill },
        { value: 'fit', label: fit },
      ]}
      onChoose={(chosen) =>
        chosen === value ||
        // What was cut away was cut for the other one.
        inspector.onUpdate(ids(), [
          { property: 'scaleMode', value: chosen },
          { property: 'crop', clear: true },
        ])
      }
    />
  );
}

/**
 * A value of the list alone, never written to the object. It stands for a mask whose path is none
 * of the presets.
 */
const DRAWN = 'drawn';

/**
 * The object stores the path of its mask, not the name of a shape, so the row translates in both
 * directions: maskShapeName finds the name to show, and MASK_SHAPES gives the path to store.
 */
export function MaskRow() {
  const words = text.inspector.media.mask;
  const { control, ids, value, mixed } = useProperty<string>('mask');
  const edits = useRowEdits('mask', ids);
  // No mask gives NONE_OPTION, the path of a preset gives its name, and any other path gives
  // 'drawn'. That last entry is offered just while it applies, because there would be no path to
  // set if it were chosen from another shape.
  const shape = value === undefined ? NONE_OPTION : (maskShapeName(value) ?? DRAWN);
  return (
    <AnimatedPropertyRow property="mask" label={words.label} of={control}>
      <SelectRow<string>
        label={words.label}
        info={words.info}
        mixed={mixed}
        value={shape}
        options={[
          { value: NONE_OPTION, label: words.none },
          ...(Object.keys(MASK_SHAPES) as MaskShape[]).map((name) => ({ value: name, label: words[name] })),
          ...(shape === DRAWN ? [{ value: DRAWN, label: words.drawn }] : []),
        ]}
        onChange={(chosen) => {
          // None removes the property instead of storing an empty path. Choosing 'drawn' again
          // changes nothing, which keeps the drawn path.
          if (chosen === NONE_OPTION) void edits.clear();
          else if (chosen !== DRAWN) void edits.set(MASK_SHAPES[chosen as MaskShape]);
        }}
      />
    </AnimatedPropertyRow>
  );
}

/** Of a drawing in one colour. Without one it has its own colours. */
export function DrawingColorRow() {
  // An empty string stands for "no colour set" between this row and the colour field: it is passed
  // in while nothing is authored, and coming back it turns into null for a preview and into clear
  // for a commit.
  const words = text.inspector.media.drawingColor;
  const { control, ids, value, mixed, authored } = useProperty<string>('color');
  const edits = useRowEdits('color', ids);
  const colors = useColors();
  // The colour that the picture has while none is set on it. When there is no such colour, the row
  // shows the words for its original colours instead of a swatch value.
  const own = useRowFact(({ objects: [picture] }) =>
    picture?.type === 'image' ? unsetPictureColor(picture) : undefined,
  );
  return (
    <AnimatedPropertyRow property="color" label={words.label} of={control}>
      <ColorRow
        {...colors}
        label={words.label}
        info={words.info}
        mixed={mixed}
        value={authored ? (value ?? '') : ''}
        defaultValue={own}
        defaultLabel={own === undefined ? words.original : undefined}
        allowDefault
        onPreview={(color) => edits.preview(color || null)}
        onCommit={(color) => void (color ? edits.set(color) : edits.clear())}
      />
    </AnimatedPropertyRow>
  );
}
