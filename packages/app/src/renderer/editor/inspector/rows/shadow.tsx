/**
 * The shadow of the selected objects. Its offset is shown as a distance and a direction. Texts and tables measure their
 * shadows by the size of their letters; here every length is in pixels.
 */
import { RADIANS_PER_DEGREE, hundredths, millionths } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import { draws, propertyValueFormat } from '@velmora/core/objects/catalogue/property-formats';
import type { ObjectType } from '@velmora/core/objects/object-types';
import type { DropShadow } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { readFormatValue } from '@velmora/core/values/read-value';
import { ColorRow } from '../../../kit/color/color-row.tsx';
import type { CommitAnswer, NumberFieldProps } from '../../../kit/control-props.ts';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { nearestAllowed } from '../../../kit/fields/number-scrub.ts';
import { fromPercent, toPercent } from '../../../kit/fields/percent.ts';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { useInspector } from '../frame/context.ts';
import { ownValue, shownValue, type StyleContext } from '../../plans/object-values.ts';
import { useRowFact, useRowFactsNow } from '../moment/row-facts.ts';
import { useColors } from './paint.tsx';
import { useProperty, useRowEdits } from './row-edits.ts';

/** As the fields show it. */
interface ShadowView {
  /**
   * Size and offset are pixels here, already multiplied by the letter size for texts and tables.
   * The record holds them undivided by it only for other types.
   */
  readonly size: number;
  readonly spread: number;
  readonly offset: number;
  /**
   * Degrees from 0 up to 360, counted anticlockwise from the right: an offset with only a positive
   * y is 270.
   */
  readonly angle: number;
  readonly opacity: number;
  readonly color: string;
}

type NumberForm = Pick<NumberFieldProps, 'unit' | 'digits' | 'min' | 'max' | 'span' | 'slider'>;

const inLetters = (type: ObjectType): boolean => type === 'text' || type === 'table';

/**
 * The factor between a stored length and its pixels. It is 1 for types that store pixels, so the
 * same arithmetic serves both kinds.
 */
function letterSize(object: SlideObject, style: StyleContext): number {
  return inLetters(object.type) ? (shownValue(object, 'fontSize', style) as number) : 1;
}

/**
 * Turns a stored shadow into field values. With letters of 100 pixels, an offset of x 0.03 and y
 * 0.04 shows as a distance of 5 and an angle of 306.87.
 */
function shadowView({ size, spread, offset, opacity, color }: DropShadow, letters: number): ShadowView {
  const distance = Math.hypot(offset.x, offset.y) * letters;
  // An offset of zero has no direction, so 270 stands in. A distance entered later then moves the
  // shadow along positive y alone. The y is negated because angles count anticlockwise while y
  // grows downwards.
  const angle = distance === 0 ? 270 : Math.atan2(-offset.y, offset.x) / RADIANS_PER_DEGREE;
  // `atan2` answers between -180 and 180 degrees. Adding 360 and taking the remainder makes -90
  // into 270 and leaves 45 as it is.
  return {
    size: hundredths(size * letters),
    spread: toPercent(spread),
    offset: hundredths(distance),
    angle: hundredths((angle + 360) % 360),
    opacity: toPercent(opacity),
    color,
  };
}

/** Keeps the numbers that weren't touched as exact as they are. */
function changedShadow(shadow: DropShadow, letters: number, change: Partial<ShadowView>): DropShadow {
  const { size, spread, opacity, color, offset, angle } = change;
  const view = shadowView(shadow, letters);
  // The stored x and y are rewritten only if the distance or the angle changed. Otherwise they
  // would drift by the rounding of the view.
  const isMoved = offset !== undefined || angle !== undefined;
  // Distance and angle determine x and y together, so the one that wasn't changed is taken from
  // the view. Dividing by the letter size returns to the stored unit: 12 pixels at a letter size
  // of 48 are 0.25.
  const distance = (offset ?? view.offset) / letters;
  const turn = (angle ?? view.angle) * RADIANS_PER_DEGREE;
  return {
    ...shadow,
    ...(size !== undefined && { size: millionths(size / letters) }),
    ...(spread !== undefined && { spread: fromPercent(spread) }),
    ...(opacity !== undefined && { opacity: fromPercent(opacity) }),
    ...(color !== undefined && { color }),
    ...(isMoved && {
      offset: { x: millionths(distance * Math.cos(turn)), y: millionths(-distance * Math.sin(turn)) },
    }),
  };
}

/**
 * Reads an empty value through the format of the type, which yields the shadow that the format
 * gives by default. The type must have a format for `dropShadow`.
 */
const newShadow = (type: ObjectType): DropShadow =>
  readFormatValue(propertyValueFormat('dropShadow', type)!, {}, []) as DropShadow;

/**
 * Facts for showing are gathered once per render, while edits work out each object's new shadow
 * from its own stored one. That is how one field can serve objects with different shadows or
 * letter sizes.
 */
export function ShadowSection() {
  const inspector = useInspector();
  const now = useRowFactsNow();
  const { count, ids, control } = useProperty('dropShadow');
  const { views, usual, isLettered, apart, only } = useRowFact(({ objects, style }) => {
    // `views` and `usual` are both mapped from this list and must keep its order and length,
    // because the fields compare them by index.
    const takers = objects.filter(({ type }) => draws(type, 'dropShadow'));
    // An object with a `model` of its own sets `apart` when several objects take a shadow, and so
    // does a mix of lettered and other types. A text with a rectangle is apart; two texts without
    // models aren't.
    const isSolid = takers.some((object) => ownValue(object, 'model') !== undefined);
    const lettered = takers.filter(({ type }) => inLetters(type)).length;
    return {
      views: takers.map((object) => {
        // Null marks an object without a shadow and keeps its place in the list. Its usual values
        // are still worked out below.
        const shadow = ownValue(object, 'dropShadow') as DropShadow | undefined;
        return shadow ? shadowView(shadow, letterSize(object, style)) : null;
      }),
      usual: takers.map((object) => shadowView(newShadow(object.type), letterSize(object, style))),
      isLettered: lettered > 0 && lettered === takers.length,
      only: takers.length > 1 ? undefined : takers[0]?.type,
      apart: takers.length > 1 && (isSolid || (lettered > 0 && lettered < takers.length)),
    };
  });
  const edits = useRowEdits('dropShadow', ids);
  const colors = useColors();
  const title = text.shadow.label;
  const reason = apart ? text.inspector.selection.shadowApart : undefined;
  const shown = views.filter((view) => view !== null);
  // The value that all the shown shadows have, or null if they differ. `every` is also true of an
  // empty list, so the first entry is read with care and gives null.
  const common = <Key extends keyof ShadowView>(key: Key): ShadowView[Key] | null =>
    shown.every((view) => view[key] === shown[0]![key]) ? (shown[0]?.[key] ?? null) : null;

  // Makes the edit for one object at a time. An object without a shadow starts from the new one of
  // its type, and the style is read when the edit runs, not when the row was drawn.
  const changeOf = (change: Partial<ShadowView>) => (shadow: unknown, object: SlideObject) => {
    const { style } = now();
    // Each object is divided by its own letter size: 10 pixels become 0.5 at size 20 and 0.25 at
    // size 40.
    const letters = letterSize(object, style);
    return changedShadow((shadow as DropShadow | undefined) ?? newShadow(object.type), letters, change);
  };
  const usualOf = (object: SlideObject) => shadowView(newShadow(object.type), letterSize(object, now().style));
  const field = (key: Exclude<keyof ShadowView, 'color'>, form: NumberForm) => {
    const { label, ariaLabel, info } = text.shadow[key];
    // An object without a shadow counts as usual, so it alone never makes a field look authored.
    const isUsual = views.every((view, index) => view === null || view[key] === usual[index]![key]);
    // Steps each shadow from its own value, which keeps their differences: sizes of 10 and 20
    // stepped by 5 become 15 and 25.
    const stepEach = (by: number) =>
      edits.update((shadow, object) => {
        // Must come before `changeOf`, which would give the object a new shadow.
        if (!shadow) return undefined;
        const from = shadowView(shadow as DropShadow, letterSize(object, now().style))[key];
        // `millionths` removes the residue of adding fractions, such as 0.1 and 0.2, before the
        // sum is fitted to the field.
        return changeOf({ [key]: nearestAllowed(millionths(from + by), form) })(shadow, object);
      });
    return {
      ...form,
      label,
      ariaLabel,
      info,
      reason,
      value: common(key),
      mixed: shown.length > 1 && common(key) === null,
      authored: !isUsual,
      ...(usual.every((view) => view[key] === usual[0]![key]) && { defaultValue: usual[0]![key] }),
      ...(key === 'size' && isLettered && { resetInfo: text.shadow.size.resetInfo }),
      // Each object goes back to the usual value of its own type and letter size. This works even
      // where those differ and the field has no single default to show.
      onReset: () => void edits.update((shadow, object) => changeOf({ [key]: usualOf(object)[key] })(shadow, object)),
      onPreview: (value: number | null) => edits.preview(value === null ? null : changeOf({ [key]: value })),
      // An emptied field changes nothing and is answered with true.
      onCommit: (value: number | null): CommitAnswer => value === null || edits.update(changeOf({ [key]: value })),
      onStepEach: stepEach,
    };
  };
  const px = { unit: 'px', digits: 2, min: 0, max: 720 } as const;
  const percent = { unit: '%', digits: 2, min: 0, max: 100, slider: true } as const;
  return (
    <InspectorSection
      title={title}
      onPrepare={inspector.onPreparePanelChange}
      toggle={{
        info: count > 1 ? text.inspector.selection.selectInfo(title) : shadowHelp(only),
        checked: shown.length === views.length,
        mixed: shown.length > 0 && shown.length < views.length,
        ...(reason !== undefined && { reason }),
        // Turning it on in a mixed selection fills in only the missing shadows; those that exist
        // stay as they are.
        onChange: (isOn) => {
          if (isOn) void edits.update((shadow, { type }) => shadow ?? newShadow(type));
          else void edits.clear();
        },
      }}
    >
      {shown.length > 0 && (
        <AnimatedPropertyRow property="dropShadow" label={title} of={control}>
          <div className="scene-inspector-stack">
            <ColorRow
              {...colors}
              label={text.shadow.color.label}
              info={text.shadow.color.info}
              disabled={apart}
              reason={reason}
              value={common('color') ?? ''}
              mixed={common('color') === null}
              onPreview={(color) => edits.preview(color ? changeOf({ color }) : null)}
              onCommit={(color) => void (color && edits.update(changeOf({ color })))}
            />
            <NumberField {...field('opacity', percent)} />
            <NumberField {...field('size', { ...px, span: { min: 0, max: 100 }, slider: true })} />
            <NumberField {...field('spread', percent)} />
            <NumberField {...field('offset', px)} />
            <NumberField {...field('angle', { unit: '°', digits: 2, min: 0, max: 360 })} />
          </div>
        </AnimatedPropertyRow>
      )}
    </InspectorSection>
  );
}

/**
 * The type is undefined when there isn't exactly one object that takes a shadow; it then gets the
 * general words.
 */
function shadowHelp(type: ObjectType | undefined): string {
  if (type === 'icon') return text.inspector.style.rows.shadow.iconInfo;
  return type === 'image' ? text.imageEffects.shadow.info : text.shadow.dropInfo;
}
