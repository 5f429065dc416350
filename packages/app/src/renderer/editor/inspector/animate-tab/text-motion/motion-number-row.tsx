/** A number of a motion: where its pieces begin or end, and how they take their turns. */
import {
  ENTER_MOTION_VALUE,
  TEXT_MOTION_DEFAULTS,
  TEXT_MOTION_LOOK_RANGES,
  TEXT_MOTION_LOOKS,
} from '@velmora/core/objects/motion-defaults';
import type { NumberDomain, NumberFormat } from '@velmora/core/values/formats';
import { NumberField } from '../../../../kit/fields/number-field.tsx';
import { AnimatedPropertyRow } from '../../../controls/animated-row.tsx';
import { partOf } from '../../rows/row-edits.ts';
import { type RowUnit, shownNumber, writtenNumber } from '../../rows/row-units.ts';
import type { RowWords } from '../../rows/selection-rows.tsx';
import { type TextMotionSettings, withValue } from './motion-settings.ts';

/**
 * The offsets and the blur share this unit but not its span, which is added to each of them below.
 */
const EM: RowUnit = { unit: 'em', step: 0.05, digits: 2 };
const PERCENT: RowUnit = { unit: '%', step: 1, digits: 2, percent: true };
const COUNT: RowUnit = { step: 1, digits: 2 };

/** By the number's place in the motion, where `look` stands for what pieces begin or end with. */
const NUMBERS = {
  'look.offset.x': { ...EM, span: { min: -5, max: 5 } },
  'look.offset.y': { ...EM, span: { min: -5, max: 5 } },
  'look.scale': { unit: '×', step: 0.05, digits: 2, span: { min: 0, max: 3 } },
  'look.rotation': { unit: '°', step: 1, digits: 2, span: { min: -360, max: 360 } },
  'look.blur': { ...EM, span: { min: 0, max: 2 } },
  'look.opacity': PERCENT,
  'look.wipe': PERCENT,
  fade: PERCENT,
  seed: { step: 1, digits: 0, span: { min: 0, max: 100 } },
  spread: { ...COUNT, span: { min: 1, max: 20 } },
  pause: { ...COUNT, span: { min: 0, max: 20 } },
  duration: { unit: 's', step: 0.1, digits: 2, span: { min: 0, max: 5 } },
  progress: PERCENT,
} as const satisfies Readonly<Record<string, RowUnit>>;

/**
 * `path` is limited to the keys of the table, so a number without a unit can't be asked for.
 */
export interface MotionNumberRowProps {
  readonly motion: TextMotionSettings;
  readonly path: keyof typeof NUMBERS;
  readonly words: RowWords;
  readonly slider?: boolean;
}

/**
 * A stored value is turned into the shown one by `shownNumber`, and what is entered goes back
 * through `writtenNumber` before it reaches the motions. An emptied field commits the default as a
 * value, while an empty preview passes null on.
 */
export function MotionNumberRow({ motion, path, words, slider = false }: MotionNumberRowProps) {
  const { kind, key, read, change, moving, edits } = motion;
  const { value, mixed } = read<number>(path);
  // Widened to the common type, since some entries have no `unit` or `span` and the exact types
  // couldn't be read alike.
  const unit: RowUnit = NUMBERS[path];
  // These bound what the field accepts, while the span of the table only sets the drag range:
  // `look.offset.x` drags from -5 to 5 whatever its domain is.
  const { minimum, maximum } = domainOf(path);
  // The defaults of the kind's look are laid over the general ones. They are read under the plain
  // `look`, unlike the motions themselves, whose look is stored under a name that depends on the
  // kind.
  const defaultValue = partOf({ ...TEXT_MOTION_DEFAULTS, ...TEXT_MOTION_LOOKS[kind].defaults }, path) as number;
  const changed = (shown: number) => withValue(kind, path, writtenNumber(shown, unit));
  return (
    <AnimatedPropertyRow property={`${kind}.${path}`} label={words.label} of={`${key} ${path}`}>
      <NumberField
        label={words.label}
        ariaLabel={words.ariaLabel}
        info={words.info}
        unit={unit.unit}
        step={unit.step}
        digits={unit.digits}
        integer={unit.digits === 0}
        min={shownNumber(minimum, unit) ?? undefined}
        max={shownNumber(maximum, unit) ?? undefined}
        dragRange={unit.span}
        slider={slider}
        value={shownNumber(value, unit)}
        mixed={mixed}
        defaultValue={shownNumber(defaultValue, unit)!}
        authored={mixed || value !== defaultValue}
        onPreview={(shown) => edits.preview(shown === null ? null : moving(changed(shown)))}
        onCommit={(shown) => change(shown === null ? withValue(kind, path, defaultValue) : changed(shown))}
      />
    </AnimatedPropertyRow>
  );
}

/**
 * 'look.offset.x' splits into the head 'look' and the rest 'offset.x', which is the key among the
 * look ranges. 'fade' has no rest and is found by its head among the fields of the enter motion,
 * which serve exit motions as well.
 */
function domainOf(path: string): NumberDomain {
  const [head, ...part] = path.split('.') as [string, ...string[]];
  if (head === 'look') return TEXT_MOTION_LOOK_RANGES[part.join('.') as keyof typeof TEXT_MOTION_LOOK_RANGES];
  return (ENTER_MOTION_VALUE.fields[head]!.value as NumberFormat).domain;
}
