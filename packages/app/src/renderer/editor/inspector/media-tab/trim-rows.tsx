/** Which part of a video or a sound plays. */
import { LEAST_POSITIVE, millionths } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import type { MediaTrim } from '@velmora/core/objects/records/property-values';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { useProperty, useRowEdits } from '../rows/row-edits.ts';

export interface TrimRowsProps {
  readonly kind: 'video' | 'audio';
  /** Of the file, in seconds; null while it isn't known. */
  readonly duration: number | null;
}

/**
 * A missing trim reads as start 0 with no end. The two fields bound each other: start may go up to
 * just below the end, or below the file's length when no end is set, and the end stays just above
 * start, so the part that plays can't become empty.
 */
export function TrimRows({ kind, duration }: TrimRowsProps) {
  const words = text.mediaTrim;
  const { control, ids, value: trim } = useProperty<MediaTrim>('mediaTrim');
  const edits = useRowEdits('mediaTrim', ids);
  const { start = 0, end } = trim ?? {};
  const isUnknown = duration === null;
  // The given part is laid over the trim that the edit finds, so the other bound survives. An
  // explicit undefined end overwrites the old one, which is how clearing the field removes it.
  // While the length isn't known it counts as endless, so that a finite end is kept.
  const change = (part: TrimParts) =>
    edits.update((shown) => trimOf({ ...(shown as MediaTrim | undefined), ...part }, duration ?? Infinity));
  const shared = {
    unit: 's',
    digits: 2,
    step: 0.1,
    disabled: isUnknown,
    slider: isUnknown ? ('waiting' as const) : true,
    ...(duration !== null && { span: { min: 0, max: duration }, dragRange: { min: 0, max: duration } }),
  };
  return (
    <AnimatedPropertyRow property="mediaTrim" label={words.title} of={control}>
      <div
        className="scene-inspector-stack"
        role="group"
        aria-label={words.title}
        data-info-title={words.title}
        data-info={words.info(kind)}
      >
        <NumberField
          {...shared}
          label={words.start.label}
          ariaLabel={words.start.ariaLabel(kind)}
          info={words.start.info}
          value={trim ? start : null}
          defaultValue={0}
          authored={start > 0}
          min={0}
          max={millionths((end ?? duration ?? Infinity) - LEAST_POSITIVE)}
          onCommit={(seconds) => change({ start: seconds ?? 0 })}
        />
        <NumberField
          {...shared}
          label={words.end.label}
          ariaLabel={words.end.ariaLabel(kind)}
          info={words.end.info}
          value={end ?? null}
          unknown={isUnknown && end === undefined}
          defaultValue={duration ?? 0}
          authored={end !== undefined}
          min={millionths(start + LEAST_POSITIVE)}
          {...(duration !== null && { max: duration })}
          onCommit={(seconds) => change({ end: seconds ?? undefined })}
        />
      </div>
    </AnimatedPropertyRow>
  );
}

type TrimParts = { readonly [Part in keyof MediaTrim]?: number | undefined };

/** Null for the whole file. */
function trimOf({ start = 0, end }: TrimParts, duration: number): MediaTrim | null {
  // An end at or past the length cuts nothing and is dropped. For a file of 12.5 seconds, start 0
  // and end 12.5 give null, start 3 and end 12.5 give a start of 3 alone, and start 0 with end 8
  // keeps both.
  const ends = end !== undefined && end < duration;
  if (start <= 0 && !ends) return null;
  return { start: Math.max(0, start), ...(ends && { end }) };
}
