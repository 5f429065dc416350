/*
 * Renders a button with nothing but an icon on it, so `label` serves as its accessible name and,
 * unless `infoTitle` is given, as the title of its info. Remaining attributes are spread last and
 * win over those set before them.
 */
import type { IconButtonProps } from '../control-props.ts';
import { Icon } from './icon.tsx';

export function IconButton({
  label,
  icon,
  pressed,
  on,
  disabled = false,
  info,
  infoTitle = label,
  bordered = false,
  className,
  ...attributes
}: IconButtonProps) {
  // The bordered look comes first: such a button gets no `is-active` class, though `aria-pressed`
  // still tells its state.
  const look = bordered ? 'button is-icon' : pressed || on ? 'scene-icon-button is-active' : 'scene-icon-button';
  return (
    <button
      type="button"
      className={className ? `${look} ${className}` : look}
      aria-label={label}
      aria-pressed={pressed}
      data-info-title={infoTitle}
      data-info={info}
      disabled={disabled}
      {...attributes}
    >
      <Icon of={icon} />
    </button>
  );
}
