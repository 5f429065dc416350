/*
 * Draws a loading icon as a status, with its label for screen readers.
 */
import { LoaderCircle } from 'lucide';
import type { SpinnerProps } from '../control-props.ts';
import { Icon } from './icon.tsx';

export function Spinner({ label }: SpinnerProps) {
  return (
    <span className="scene-spinner" role="status" aria-label={label}>
      <Icon of={LoaderCircle} />
    </span>
  );
}
