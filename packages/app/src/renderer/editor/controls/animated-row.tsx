/**
 * The place of a property that may be animated: its control, and the button that keys it. What animates the property is
 * known to the inspector around it; without one there is just the control.
 */
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { text } from '@velmora/core/interface/text/current-text';
import {
  createContext,
  Fragment,
  memo,
  type ReactNode,
  type Ref,
  useContext,
  useState,
  useSyncExternalStore,
} from 'react';
import type { KeyframeState, PlayedObject } from '../plans/keyframes.ts';
import { BaseKeyframeButton, KeyframeToggleButton } from './keyframe-button.tsx';

export type PropertyAnimation = BaseAnimation | ScopeAnimation;

export interface BaseAnimation {
  readonly scope: 'base';
  /** Something of the selection can animate it. */
  readonly available: boolean;
  readonly animated: boolean;
  readonly startTakesEdit: boolean;
  readonly disabled: boolean;
}

export interface ScopeAnimation {
  /** `start`: the values before the first step. */
  readonly scope: 'start' | 'step';
  readonly available: boolean;
  readonly state: KeyframeState;
  readonly played?: PlayedObject;
  /** It can be changed here but takes no keyframes of its own, or is the same in every scope. */
  readonly keyless: boolean;
  /** Only locked objects have it. */
  readonly locked: boolean;
  readonly disabled: boolean;
}

export interface RowAnimations {
  subscribe(listener: () => void): () => void;
  /** The very same record for as long as nothing of it changes; null where nothing animates. */
  describe(property: string): PropertyAnimation | null;
  /** Keys the property at the playhead, or takes the keyframes there out. */
  toggle(property: string): void;
  /** Goes to where the property is animated. */
  show(property: string): void;
  /** Whether a value that the objects have of their own can be taken back where their author edits. */
  takesReset(property: ObjectProperty, part?: string): boolean;
}

const NOTHING_ANIMATES: RowAnimations = {
  subscribe: () => () => undefined,
  describe: () => null,
  toggle: () => undefined,
  show: () => undefined,
  takesReset: () => true,
};

export const RowAnimationsContext = createContext<RowAnimations>(NOTHING_ANIMATES);

export interface AnimatedPropertyRowProps {
  /** Also one number of its record: `frame.x`. */
  readonly property: ObjectProperty | `${string}.${string}` | 'rotation' | 'scale';
  /** What the button calls it. */
  readonly label: string;
  /** The objects whose value the control shows, or what follows them by itself. */
  readonly of?: string | RowControl;
  readonly children: ReactNode;
  readonly ref?: Ref<HTMLDivElement>;
}

export function AnimatedPropertyRow({ property, label, of, children, ref }: AnimatedPropertyRowProps) {
  const animations = useContext(RowAnimationsContext);
  const animation = useSyncExternalStore(animations.subscribe, () => animations.describe(property));
  const { place, use } = useControlOf(of);
  const isConstant = animation !== null && animation.scope !== 'base' && !animation.available && !animation.keyless;
  return (
    <div ref={ref} className={rowLook(animation)} data-property={property}>
      <fieldset
        role="none"
        className="scene-animation-property-value"
        disabled={isConstant}
        data-info-reason={isConstant ? text.animation.keyframe.constant(label) : undefined}
        onFocus={use}
        onPointerDown={use}
      >
        <Fragment key={place}>{children}</Fragment>
      </fieldset>
      {animation && <RowButton animation={animation} animations={animations} property={property} label={label} />}
    </div>
  );
}

/**
 * A control goes on with the objects that are selected next. Once somebody has used it they get a new one: what was typed
 * and not yet written belongs to those before.
 */
export interface RowControl {
  /** Another one for another control. */
  readonly place: number;
  readonly use: () => void;
}

function useControlOf(objects: string | RowControl | undefined): RowControl {
  const [used, setUsed] = useState<{ readonly objects: string | undefined; readonly place: number }>();
  if (typeof objects === 'object') return objects;
  const place = used ? used.place + Number(used.objects !== objects) : 0;
  return { place, use: () => used?.objects !== objects && setUsed({ objects, place }) };
}

function rowLook(animation: PropertyAnimation | null): string {
  const look = ['scene-animation-property'];
  if (animation?.scope === 'base') {
    look.push('is-at-rest');
    if (animation.available && animation.animated) look.push('is-animated');
  } else if (animation?.available && !animation.keyless) {
    const { state, locked, disabled } = animation;
    if (state !== 'effect' && !locked && !disabled) look.push('is-keyed');
    if (state === 'elsewhere' || state === 'here') look.push('is-animated');
  }
  return look.join(' ');
}

interface RowButtonProps extends Pick<AnimatedPropertyRowProps, 'property' | 'label'> {
  readonly animation: PropertyAnimation;
  readonly animations: RowAnimations;
}

/** Most objects that are selected next are animated in the same way. */
const RowButton = memo(function RowButton({ animation, animations, property, label }: RowButtonProps) {
  if (!animation.available) return null;
  if (animation.scope === 'base') {
    const { animated, startTakesEdit, disabled } = animation;
    return (
      <BaseKeyframeButton
        {...{ label, animated, startTakesEdit, disabled }}
        onClick={() => animations.show(property)}
      />
    );
  }
  const { scope, state, played, keyless, locked, disabled } = animation;
  if (keyless) return null;
  return (
    <KeyframeToggleButton
      {...{ label, state, played }}
      initial={scope === 'start'}
      disabled={disabled || locked}
      onClick={() => animations.toggle(property)}
    />
  );
});
