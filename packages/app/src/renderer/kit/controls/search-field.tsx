/*
 * Draws a search input in one of two forms and gives both the same key handling and help. The form
 * `field` uses the shared text field with a magnifier and falls back to the label as placeholder;
 * any other form is a plain input. Either way the caller holds the value and gets the new text,
 * not the event.
 */
import { Search } from 'lucide';
import type { KeyboardEvent } from 'react';
import type { SearchFieldProps } from '../control-props.ts';
import { TextField } from '../fields/text-field.tsx';

export function SearchField({
  form,
  value,
  onChange,
  label,
  info,
  infoTitle = label,
  onKeyDown,
  ...others
}: SearchFieldProps) {
  // Return and the arrow keys choose among what an input method offers, as long as it offers something.
  const press = (event: KeyboardEvent<HTMLInputElement>) => event.nativeEvent.isComposing || onKeyDown?.(event);
  const attributes = { ...others, onKeyDown: press };
  // A title without help would say nothing, so it is given only along with `info`.
  const help = { 'data-info': info, 'data-info-title': info && infoTitle };
  if (form === 'field') {
    return (
      <TextField
        {...attributes}
        {...help}
        type="search"
        glyph={Search}
        aria-label={label}
        placeholder={attributes.placeholder ?? label}
        value={value}
        onChange={onChange}
      />
    );
  }
  return (
    <input
      {...attributes}
      {...help}
      type="text"
      className="scene-palette-search"
      aria-label={label}
      value={value}
      onChange={(event) => onChange(event.currentTarget.value)}
    />
  );
}
