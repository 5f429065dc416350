import { Play, Square } from 'lucide';
import type { RunningButtonProps } from '../control-props.ts';
import { Icon } from './icon.tsx';

/** Starts something that goes on, such as a playback, and stops it while it does. */
export function RunningButton(props: RunningButtonProps) {
  const { running, icon = Play, iconOnly = false, className, reason } = props;
  const label = running ? props.stopLabel : props.label;
  const look = iconOnly ? 'scene-icon-button' : 'button';
  return (
    <button
      type="button"
      className={className ? `${look} ${className}` : look}
      aria-label={iconOnly ? label : undefined}
      data-info-title={label}
      data-info={running ? props.stopInfo : props.info}
      data-info-reason={running ? undefined : reason}
      disabled={!running && (props.disabled || reason !== undefined)}
      onClick={running ? props.onStop : props.onClick}
    >
      <Icon of={running ? Square : icon} />
      {!iconOnly && label}
    </button>
  );
}
