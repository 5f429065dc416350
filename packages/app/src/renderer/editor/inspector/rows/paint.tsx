/** Colours, fills and paints: one colour or a gradient. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { ColorText, Fill, Gradient, Paint } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { ReactNode } from 'react';
import type { GradientTargets } from '../../../kit/color/color-props.ts';
import { ColorRow } from '../../../kit/color/color-row.tsx';
import { FillProperty, TextFillProperty } from '../../../kit/color/fill-rows.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { editOnCanvas } from '../frame/edit-on-canvas.ts';
import { useInspector } from '../frame/context.ts';
import { ownValue } from '../../plans/object-values.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { useRowFact, useRowFactsNow } from '../moment/row-facts.ts';
import { type PropertyReading, type PropertyRow, type RowEdits, useProperty, useRowEdits } from './row-edits.ts';
import { rowHelp, type RowProps } from './selection-rows.tsx';

/** The names of the scheme's colours and what they look like, for every colour control. */
export function useColors() {
  // Picks two fields out of the style, in the shape in which the colour controls take them as
  // spread props.
  return useRowFact(({ style: { roles, colorValues } }) => ({ roles, colorValues }));
}

/**
 * Tells a gradient from a plain colour by its 'stops'. The checks before it matter: typeof null is
 * 'object' too, and 'in' throws on a string.
 */
const isGradient = (paint: unknown): paint is Gradient =>
  typeof paint === 'object' && paint !== null && 'stops' in paint;

export interface ColorRowProps extends RowProps {
  /** The colour can't be transparent. */
  readonly opaque?: boolean;
  /** Takes the place of writing the colour; null gives it back. */
  readonly onChoose?: (color: ColorText | null, edits: RowEdits) => unknown;
  /** Takes the place of showing it on the canvas; null ends that. */
  readonly onPreview?: (color: ColorText | null) => void;
}

/**
 * Connects one colour control to a property of the whole selection. An empty string stands for no
 * colour on the control's side and null on the side of the edits, hence the conversions with ||
 * null. Without onChoose or onPreview, the row writes and previews through its own edits.
 */
export function SelectionColorRow({ property, words, beside, reason, opaque, onChoose, ...props }: ColorRowProps) {
  const reading = useProperty<Paint>(property, { beside });
  const edits = useRowEdits(property, reading.ids);
  const { onPreview = edits.preview } = props;
  const { value, fallback, mixed, authored } = reading;
  // Decides how the default is offered. If the fallback is 'accent', the control gets that as its
  // default value and allowDefault is false. If the fallback is a gradient or missing, there is no
  // colour to name, so allowDefault is true instead.
  const isPlain = typeof fallback === 'string';
  // A gradient can't be shown as one colour, so it is passed on as mixed with an empty value. A
  // value that isn't authored leaves the field empty too, and the default stands in for it.
  return (
    <AnimatedPropertyRow property={property} label={words.label} of={reading.control}>
      <ColorRow
        {...useColors()}
        label={words.label}
        info={reading.count > 1 ? text.inspector.selection.colorInfo : rowHelp(words, reading)}
        reason={reason}
        disabled={reason !== undefined}
        opaque={opaque}
        mixed={mixed || isGradient(value)}
        value={authored && typeof value === 'string' ? value : ''}
        defaultValue={isPlain ? fallback : undefined}
        allowDefault={!isPlain}
        onPreview={(color) => onPreview(color || null)}
        onCommit={(color) => void (onChoose ? onChoose(color || null, edits) : edits.set(color || null))}
      />
    </AnimatedPropertyRow>
  );
}

/** The line of the gradient that each object has of its own, and whether it is shown on the canvas. */
function useGradientTools(property: ObjectProperty, { count, ids }: PropertyRow<unknown>) {
  const { onPreparePanelChange } = useInspector();
  const now = useRowFactsNow();
  // Null unless the open object editor is the one for gradients. Null matches no object's id, so
  // isEdited is then false.
  const edited = useEditorUi((ui) => (ui.objectEditor?.kind === 'gradient' ? ui.objectEditor.objectId : null));
  const isEdited = useRowFact(({ objects }) => objects.some(({ id }) => id === edited));
  const targets: GradientTargets = {
    // A getter, so the lines are read when a control asks for them and not when the row renders.
    // Each id gets an entry, and its line stays undefined when the object isn't found, has no
    // gradient of its own, or has one that isn't linear.
    get shown() {
      const { slide } = now();
      return ids().map((id) => {
        const object = slide && slideHierarchy(slide).get(id);
        const gradient = object && ownValue(object, property);
        return { id, line: isGradient(gradient) && gradient.type === 'linear' ? gradient.line : undefined };
      });
    },
  };
  // Handles on the canvas belong to one object's fill. For several objects, or for another
  // property such as a text colour, there is no canvas tool.
  const canvas =
    property === 'fill' && count === 1
      ? {
          shown: isEdited,
          // Taking the first id relies on the count of one checked above. Hiding sets the object
          // editor to null.
          onChange: (isShown: boolean) =>
            editOnCanvas(() =>
              setEditorUi({ objectEditor: isShown ? { kind: 'gradient', objectId: ids()[0]! } : null }),
            ),
        }
      : undefined;
  return { targets, onCanvas: canvas, onPrepare: onPreparePanelChange };
}

/** A gradient is tried out on each object along its own line. */
const previewed = (fill: unknown, byTarget?: ReadonlyMap<string, unknown>): unknown =>
  fill && byTarget ? (_: unknown, { id }: SlideObject) => byTarget.get(id) ?? fill : fill;

/**
 * Edits the fill of the selection, falling back to defaultColor when the property's own fallback
 * isn't a solid colour. While a gradient is tried out, byTarget may hold a version for each
 * object: the object with id 'a' previews byTarget.get('a'), and one that is missing from the map
 * previews the common fill.
 */
export function SelectionFillRow({ defaultColor = 'accent' }: { readonly defaultColor?: ColorText }) {
  const reading = useProperty<Fill>('fill');
  const edits = useRowEdits('fill', reading.ids);
  const { value, mixed, fallback } = reading;
  return (
    <AnimatedPropertyRow property="fill" label={text.fill.fill} of={reading.control}>
      <FillProperty
        {...useColors()}
        {...useGradientTools('fill', reading)}
        info={fillHelp(reading)}
        fill={value ?? null}
        mixed={mixed}
        defaultColor={fallback?.type === 'solid' ? fallback.color : defaultColor}
        allowClear={fallback !== undefined}
        allowNone
        onPreview={(fill, byTarget) => edits.preview(previewed(fill, byTarget))}
        onCommit={(change) => {
          // No change function means going back to the default. Otherwise the function is applied
          // to the fill found at the time of the edit, with null standing for none, rather than to
          // the fill from the render.
          if (!change) void edits.reset();
          else void edits.update((shown) => change((shown as Fill | undefined) ?? null));
        }}
      />
    </AnimatedPropertyRow>
  );
}

/**
 * Looks at the first type alone, since several objects have been answered for by then. For 'shape'
 * it reads the entry 'shapeInfo'; a type not named here gets no help text.
 */
function fillHelp({ count, types: [type] }: PropertyReading): string | undefined {
  const { style, selection } = text.inspector;
  if (count > 1) return selection.fillInfo;
  if (type === 'table') return style.tableFill.info;
  if (type === 'shape' || type === 'path' || type === 'text') return style.fill[`${type}Info`];
  return undefined;
}

export interface PaintRowProps extends RowProps {
  readonly modeLabel?: string;
  readonly modeInfo?: string;
  /** Takes the place of writing a plain colour; null gives it back. */
  readonly onColor?: (color: ColorText | null, edits: RowEdits) => unknown;
  readonly onPreview?: (color: ColorText | null) => void;
  /** Stands in place of the row for a plain colour. */
  readonly colorControl?: ReactNode;
}

/** One colour or a gradient, for words and outlines. */
export function SelectionPaintRow(props: PaintRowProps) {
  // Joins two controls over one property: a plain colour goes to the color side and a gradient to
  // the fill side, and the other side is left empty. onColor and onPreview replace the handling of
  // plain colours, while gradients keep going through this row's edits.
  const { property, words, beside, modeLabel, modeInfo, onColor, colorControl } = props;
  const reading = useProperty<Paint>(property, { beside });
  const edits = useRowEdits(property, reading.ids);
  const { onPreview = edits.preview } = props;
  const { value, fallback, mixed, authored } = reading;
  // Lets the control tell two kinds of mixture apart. Two different plain colours give a mixed
  // color and an unmixed fill; a colour beside a gradient makes both mixed. The objects are
  // searched just when the reading is mixed.
  const hasGradients = useRowFact(
    ({ objects }) => mixed && objects.some((object) => isGradient(ownValue(object, property))),
  );
  return (
    <AnimatedPropertyRow property={property} label={words.label} of={reading.control}>
      <TextFillProperty
        {...useColors()}
        {...useGradientTools(property, reading)}
        label={words.label}
        info={rowHelp(words, reading)}
        modeLabel={modeLabel}
        modeInfo={modeInfo}
        colorControl={colorControl}
        color={authored && typeof value === 'string' ? value : ''}
        defaultColor={typeof fallback === 'string' ? fallback : undefined}
        fill={isGradient(value) ? value : null}
        mixed={{ color: mixed, fill: hasGradients }}
        onPreviewColor={(color) => onPreview(color || null)}
        onPreviewFill={(fill, byTarget) => edits.preview(previewed(fill, byTarget))}
        onColor={(color) => void (onColor ? onColor(color || null, edits) : edits.set(color || null))}
        onFill={(change) =>
          void edits.update((shown) => {
            // The change function understands gradients or null, so a plain colour is handed in as
            // null.
            const next = change(isGradient(shown) ? shown : null);
            // Compares with the stored paint, not with what the function was given. If 'accent' is
            // stored and the function answers null, the two differ and null is passed on; a
            // gradient that comes back with equal data yields undefined instead.
            return sameData(next, shown) ? undefined : next;
          })
        }
      />
    </AnimatedPropertyRow>
  );
}
