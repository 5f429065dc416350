/** A button that opens a menu. */
import { ChevronDown } from 'lucide';
import type { MouseEvent, ReactNode } from 'react';
import type { MenuButtonProps, MenuEntryItem } from '../control-props.ts';
import { useGiveFocusBack } from '../focus/return-focus.ts';
import { Icon } from './icon.tsx';
import { placeBelow, useMenus } from './menu-service.ts';
import { PreviewingMenuButton } from './previewing-menu-button.tsx';

const NO_ITEMS: readonly MenuEntryItem[] = [];

export function MenuButton(props: MenuButtonProps) {
  const { items = NO_ITEMS, sections, loadItems, disabled = false, reason, onChoose } = props;
  const menus = useMenus();
  const giveFocusBack = useGiveFocusBack();
  const all = sections ? sections.flatMap((section) => section.items) : items;
  const isUsable = loadItems !== undefined || all.some((item) => item.type !== 'separator' && item.enabled !== false);
  const isDisabled = disabled || reason !== undefined || !isUsable;

  if (props.onPreview) return <PreviewingMenuButton {...props} onPreview={props.onPreview} disabled={isDisabled} />;

  const open = async (event: MouseEvent) => {
    const place = placeBelow(event);
    await menus.after(
      () => (loadItems ? loadItems() : (sections ?? items)),
      (shown) => shown.length > 0 && menus.menu(shown, place, (id) => id !== null && onChoose(id)),
    );
    if (!place.fromKeys) giveFocusBack();
  };
  return (
    <button {...menuButtonAttributes(props)} disabled={isDisabled} onClick={(event) => void open(event)}>
      <MenuButtonContent {...props} />
    </button>
  );
}

/** What both kinds of menu buttons have on them. */
export function menuButtonAttributes({
  label,
  ariaLabel = label,
  iconOnly = false,
  className,
  info,
  infoTitle,
  reason,
}: MenuButtonProps) {
  const look = iconOnly ? 'scene-icon-button' : 'scene-popup-button';
  return {
    type: 'button',
    className: className ? `${look} ${className}` : look,
    'aria-label': ariaLabel,
    'aria-haspopup': 'menu',
    'data-info-title': infoTitle ?? (iconOnly || info ? ariaLabel : undefined),
    'data-info': info,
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
  if (iconOnly) return icon && <Icon of={icon} />;
  const shown = <span className={authored ? 'author-words' : undefined}>{label}</span>;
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
