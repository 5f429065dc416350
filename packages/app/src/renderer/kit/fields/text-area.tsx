/*
 * Draws a controlled multi-line text box that hands its owner the new text at each change and
 * keeps no draft itself.
 */
import type { TextAreaProps } from '../control-props.ts';

export function TextArea({ value, onChange, invalid = false, className, ...attributes }: TextAreaProps) {
  return (
    <textarea
      {...attributes}
      className={['scene-field scene-field-wrap', className].filter(Boolean).join(' ')}
      value={value}
      aria-invalid={invalid || undefined}
      onChange={(event) => onChange(event.currentTarget.value)}
    />
  );
}
