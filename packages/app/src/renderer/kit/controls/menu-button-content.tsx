/** What every button that opens a menu has on it: its words, its icon and the arrow. */
import { ChevronDown } from 'lucide';
import type { ReactNode } from 'react';
import type { MenuButtonProps } from '../control-props.ts';
import { encodeInfoRows } from '../help/info-rows.ts';
import { Icon } from './icon.tsx';

/** What both kinds of menu buttons have on them. */
export function menuButtonAttributes({
  label,
  ariaLabel = label,
  iconOnly = false,
  className,
  info,
  infoTitle,
  infoKeys,
  reason,
}: MenuButtonProps) {
  const look = iconOnly ? 'scene-icon-button' : 'scene-popup-button';
  // The info title falls back to the accessible name only for an icon without words or when there
  // is info to head; otherwise it stays undefined. `disabled` and the click handler aren't among
  // these attributes, so the button that spreads them has to add both.
  return {
    type: 'button',
    className: className ? `${look} ${className}` : look,
    'aria-label': ariaLabel,
    'aria-haspopup': 'menu',
    'data-info-title': infoTitle ?? (iconOnly || info ? ariaLabel : undefined),
    'data-info': info,
    'data-info-keys': encodeInfoRows(infoKeys),
    'data-info-reason': reason,
  } as const;
}

export function MenuButtonContent({
  label,
  icon,
  iconOnly = false,
  mark,
  authored = false,
}: MenuButtonProps): ReactNode {
  // Without an icon this leaves the button empty, and only its `aria-label` names it.
  if (iconOnly) return icon && <Icon of={icon} />;
  const shown = <span className={authored ? 'author-words' : undefined}>{label}</span>;
  // A mark is wrapped together with the words so that both form one value between the icon and the
  // arrow.
  return (
    <>
      {icon && <Icon of={icon} />}
      {mark ? (
        <span className="scene-popup-value">
          {shown}
          {mark}
        </span>
      ) : (
        shown
      )}
      <Icon of={ChevronDown} className="scene-popup-chevron" />
    </>
  );
}
