/*
 * Draws a controlled one-line input, alone or with an icon inside a label, and passes each change
 * on as a plain string.
 */
import type { TextFieldProps } from '../control-props.ts';
import { Icon } from '../controls/icon.tsx';

export function TextField({
  value,
  onChange,
  invalid = false,
  type = 'text',
  glyph,
  authored = false,
  'data-info-title': infoTitle,
  'data-info': info,
  className,
  ...attributes
}: TextFieldProps) {
  // With a glyph the input goes without `scene-field`, since the label around it has a class of
  // its own; an empty list becomes `undefined` below.
  const classes = [!glyph && 'scene-field', authored && 'author-words', className].filter(Boolean).join(' ');
  const input = (
    <input
      {...attributes}
      type={type}
      className={classes || undefined}
      value={value}
      aria-invalid={invalid || undefined}
      data-info-title={infoTitle}
      data-info={info}
      onChange={(event) => onChange(event.currentTarget.value)}
    />
  );
  if (!glyph) return input;
  return (
    <label className="scene-search-field" data-info-title={infoTitle} data-info={info}>
      <Icon of={glyph} />
      {input}
    </label>
  );
}
