/** What can be set of a transition, between two slides or between all of them. */
import { text } from '@velmora/core/interface/text/current-text';
import {
  LONGEST_DELAY,
  MAX_STEP_DURATION,
  standardAnimationDuration,
  TRANSITION_DEFAULTS,
  TRANSITION_TYPES,
  type TransitionType,
} from '@velmora/core/objects/motion-defaults';
import type { PlayingTransition, Transition } from '@velmora/core/presentation/file/records';
import type { ColorRoles } from '@velmora/core/scene/node-types';
import type { CommitAnswer, SelectOption } from '../../../kit/control-props.ts';
import { ColorRow } from '../../../kit/color/color-row.tsx';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { type TransitionOptions, type TransitionStart, transitionTakes } from '../../plans/animation/transitions.ts';
import { shared } from '../slide-tab/slide-edits.ts';

/**
 * Draws the rows for a transition's options, duration and start, for one transition or for many at
 * once. A caller first fills each transition up with shownTransition, so the rows can compare
 * complete values, and shared turns them into one value or a mixed state. The rows keep no state:
 * what is chosen goes out through onChange, and the new value comes back through the transitions.
 * Fields that are emptied commit a default, not null.
 */
export const transitionChoices = (): readonly SelectOption<TransitionType>[] =>
  TRANSITION_TYPES.map((value) => ({ value, label: text.transitions.effects[value] }));

/**
 * No field is optional here, so the rows needn't handle a missing value. The type and the start
 * are declared anew with the types that the editor's plans use.
 */
interface ShownTransition extends Required<Omit<PlayingTransition, 'type' | 'start'>> {
  readonly type: TransitionType;
  readonly start: TransitionStart;
}

/** The transition with the defaults of what it leaves open. */
export function shownTransition({ start, ...given }: Transition): ShownTransition {
  // Later spreads win: what the transition gives replaces DEFAULTS, and DEFAULTS would replace the
  // standard duration if it had one. A transition that gives only a type and a duration of 2 keeps
  // both, takes the other options from DEFAULTS and starts on 'click'.
  return { duration: standardAnimationDuration, ...DEFAULTS, ...given, start: start ?? 'click' };
}

/**
 * The start is left out because shownTransition sets it itself. The functions of this module read
 * DEFAULTS only when they are called, after the module has run, so it may stand below them.
 */
const { start: _start, ...DEFAULTS } = TRANSITION_DEFAULTS;

export interface TransitionOptionRowsProps {
  /** Of all the slides. An option shows when each of them takes it. */
  readonly transitions: readonly ShownTransition[];
  /**
   * Handed on to the color row together with colorValues; no other option needs them.
   */
  readonly roles: readonly string[];
  readonly colorValues: ColorRoles;
  readonly onChange: (options: TransitionOptions) => CommitAnswer;
}

export function TransitionOptionRows({ transitions, roles, colorValues, onChange }: TransitionOptionRowsProps) {
  const words = text.transitions;
  // One transition whose type doesn't take the option hides its row for all, so an edit never
  // offers an option that part of the selection can't use. For an empty list every() is true and
  // each row would show, so callers pass at least one transition.
  const allTake = (option: Parameters<typeof transitionTakes>[1]) =>
    transitions.every(({ type }) => transitionTakes(type, option));
  return (
    <>
      {allTake('direction') && (
        <SelectRow
          label={words.direction.label}
          info={words.direction.info}
          {...shared(transitions.map((each) => each.direction))}
          options={DIRECTIONS.map((value) => ({ value, label: words.direction[value] }))}
          onChange={(value) => void onChange({ direction: value })}
        />
      )}
      {allTake('color') && (
        <ColorRow
          label={words.color.label}
          info={words.color.info}
          {...shared(transitions.map((each) => each.color))}
          roles={roles}
          colorValues={colorValues}
          opaque
          onCommit={(value) => void onChange({ color: value || DEFAULTS.color })}
        />
      )}
      {allTake('interpolation') && (
        <SelectRow
          label={words.interpolation.label}
          info={
            transitions.some(({ type }) => type === 'scroll')
              ? words.interpolation.scrollInfo
              : words.interpolation.info
          }
          {...shared(transitions.map((each) => each.interpolation))}
          options={[
            { value: 'linear', label: words.interpolation.linear },
            { value: 'ease-in', label: words.interpolation.easeIn },
            { value: 'ease-out', label: words.interpolation.easeOut },
            { value: 'ease-in-out', label: words.interpolation.easeInOut },
          ]}
          onChange={(value) => void onChange({ interpolation: value })}
        />
      )}
      {allTake('match') && (
        <SelectRow
          label={words.match.label}
          info={words.match.info}
          infoKeys={words.match.rows}
          {...shared(transitions.map((each) => each.match))}
          options={MATCHES.map((value) => ({ value, label: words.match[value] }))}
          onChange={(value) => void onChange({ match: value })}
        />
      )}
    </>
  );
}

const DIRECTIONS = ['left', 'right', 'up', 'down'] as const;
const MATCHES = ['object', 'word', 'character'] as const;

export interface TransitionDurationRowProps extends Pick<TransitionOptionRowsProps, 'transitions' | 'onChange'> {
  readonly words: { readonly label: string; readonly ariaLabel: string; readonly info: string };
  /**
   * What an emptied field goes back to, and what the duration is compared with to tell whether it
   * was set. The caller chooses it, since it needn't be the standard duration.
   */
  readonly defaultValue: number;
}

export function TransitionDurationRow({ words, transitions, defaultValue, onChange }: TransitionDurationRowProps) {
  // Mixed durations count as authored, even if one of them is the default. With a default of 1, a
  // common duration of 1 isn't authored, while 1.5 is, and so are 1 and 2 together.
  const duration = shared(transitions.map((each) => each.duration));
  return (
    <NumberField
      {...words}
      {...duration}
      defaultValue={defaultValue}
      authored={duration.mixed || duration.value !== defaultValue}
      min={0}
      max={MAX_STEP_DURATION}
      {...SECONDS}
      dragRange={{ min: 0, max: 5 }}
      onCommit={(value) => onChange({ duration: value ?? defaultValue })}
    />
  );
}

/**
 * Shared by the duration and the delay, so that both are shown and stepped alike.
 */
const SECONDS = { unit: 's', digits: 2, step: 0.1 } as const;

export interface TransitionStartRowsProps extends Pick<TransitionOptionRowsProps, 'transitions'> {
  /**
   * The delay is left out when only the start is chosen, and given when the delay field commits. A
   * receiver has to tell a missing delay from a delay of 0.
   */
  readonly onChange: (start: TransitionStart, delay?: number) => CommitAnswer;
}

export function TransitionStartRows({ transitions, onChange }: TransitionStartRowsProps) {
  const words = text.transitions;
  // The delay shows only when all the transitions start automatically. Its field therefore can
  // name 'automatically' in its commit without changing how any of them starts.
  const start = shared(transitions.map((each) => each.start));
  const delay = shared(transitions.map((each) => each.delay));
  return (
    <>
      <SelectRow
        label={words.start.label}
        info={words.start.info}
        infoKeys={words.start.rows}
        {...start}
        options={[
          { value: 'click', label: words.start.onClick },
          { value: 'automatically', label: words.start.automatically },
        ]}
        onChange={(value) => void onChange(value)}
      />
      {start.value === 'automatically' && !start.mixed && (
        <NumberField
          {...words.delay}
          {...delay}
          defaultValue={DEFAULTS.delay}
          authored={delay.mixed || delay.value !== DEFAULTS.delay}
          min={0}
          max={LONGEST_DELAY}
          {...SECONDS}
          dragRange={{ min: 0, max: 30 }}
          onCommit={(value) => onChange('automatically', value ?? DEFAULTS.delay)}
        />
      )}
    </>
  );
}
