/** Says whether a property is keyed where its author looks, and puts a keyframe there or takes it out. */
import './keyframe-button.css';
import { text } from '@velmora/core/interface/text/current-text';
import type { KeyframeState, PlayedObject } from '../plans/keyframes.ts';

export interface KeyframeToggleButtonProps {
  /** What the property is called. */
  readonly label: string;
  readonly state: KeyframeState;
  readonly played?: PlayedObject | undefined;
  /** Values before the first step, in place of keyframes. */
  readonly initial?: boolean;
  readonly disabled?: boolean;
  readonly onClick: () => void;
}

export function KeyframeToggleButton({ label, state, played, initial = false, ...props }: KeyframeToggleButtonProps) {
  const { action, info } = text.animation.keyframe;
  const isPlayed = state === 'effect';
  return (
    <KeyframeMark
      {...props}
      state={state}
      title={label}
      name={isPlayed ? playedSentence(label, played) : action(label, state, initial)}
      info={isPlayed ? played?.refusal : info(label, state, initial)}
    />
  );
}

function playedSentence(label: string, played: PlayedObject | undefined): string {
  const { entrance, effect } = text.animation.keyframe;
  if (!played) return label;
  return played.enters === undefined ? effect(label, played.effect) : entrance(label, played.effect, played.enters);
}

export interface BaseKeyframeButtonProps {
  readonly label: string;
  readonly animated: boolean;
  /** An edit before the first step would set its initial value. */
  readonly startTakesEdit: boolean;
  readonly disabled?: boolean;
  readonly onClick: () => void;
}

/** In Base it leads to where the property is animated. */
export function BaseKeyframeButton({ label, animated, startTakesEdit, ...props }: BaseKeyframeButtonProps) {
  const { action, info } = text.animation.keyframe.base;
  return (
    <KeyframeMark
      {...props}
      state={animated ? 'here' : 'none'}
      title={label}
      name={action(label, animated)}
      info={info(animated, startTakesEdit)}
      skipped={!animated}
    />
  );
}

interface KeyframeMarkProps {
  readonly state: KeyframeState;
  readonly title: string;
  readonly name: string;
  readonly info: string | undefined;
  readonly disabled?: boolean;
  /** The Tab key passes it by: it only leads where the list of steps does. */
  readonly skipped?: boolean;
  readonly onClick: () => void;
}

function KeyframeMark({ state, title, name, info, disabled = false, skipped = false, onClick }: KeyframeMarkProps) {
  return (
    <button
      type="button"
      className="scene-animation-keyframe"
      data-animation-state={state}
      aria-label={name}
      data-info-title={title}
      data-info={info}
      disabled={disabled}
      tabIndex={skipped ? -1 : undefined}
      onClick={onClick}
    >
      <svg viewBox="0 0 24 24" aria-hidden="true">
        <path d="m12 3.9 8.1 8.1-8.1 8.1L3.9 12Z" />
        {state === 'effect' && <circle className="scene-animation-keyframe-mark" cx="12" cy="12" r="3.5" />}
      </svg>
    </button>
  );
}
