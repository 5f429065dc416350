import { Square } from 'lucide';
import { text } from '@velmora/core/interface/text/current-text';
import { useLayoutEffect, useRef, type MouseEvent } from 'react';
import type { RunningButtonProps } from '../control-props.ts';
import { Icon } from './icon.tsx';

/** In milliseconds: whoever presses Return twice to start something doesn't mean to stop it. */
const SLIP = 1000;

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
  const began = useRef(-Infinity);
  useLayoutEffect(() => {
    if (running) began.current = performance.now();
  }, [running]);
  const stop = ({ detail: clicks }: MouseEvent) => {
    const isByKey = clicks === 0;
    if (isByKey ? performance.now() - began.current >= SLIP : clicks === 1) onStop();
  };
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
      onClick={running ? stop : onClick}
    >
      {running && <Icon of={Square} />}
      {label}
      {detail !== undefined && <span className="secondary-value"> {detail}</span>}
    </button>
  );
}
