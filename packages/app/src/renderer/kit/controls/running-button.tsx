import { Square } from 'lucide';
import { text } from '@velmora/core/interface/text/current-text';
import type { RunningButtonProps } from '../control-props.ts';
import { Icon } from './icon.tsx';

/** Starts something that goes on. While it does, the same button stops it, and sends no form. */
export function RunningButton(props: RunningButtonProps) {
  const {
    running,
    label,
    detail,
    info,
    stopInfo,
    onStop,
    className = 'button',
    type = 'button',
    form,
    onClick,
    disabled,
    ...attributes
  } = props;
  const whole = detail === undefined ? label : `${label} ${detail}`;
  return (
    <button
      {...attributes}
      type={running ? 'button' : type}
      form={running ? undefined : form}
      className={running ? `${className} is-running` : className}
      aria-label={running ? text.stopTask(whole) : undefined}
      data-info={running ? stopInfo : info}
      disabled={!running && disabled}
      onClick={running ? onStop : onClick}
    >
      {running && <Icon of={Square} />}
      {label}
      {detail !== undefined && <span className="secondary-value"> {detail}</span>}
    </button>
  );
}
