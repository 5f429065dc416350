/** A button that opens a menu. */
import type { MouseEvent } from 'react';
import type { MenuButtonProps, MenuEntryItem } from '../control-props.ts';
import { useGiveFocusBack } from '../focus/return-focus.ts';
import { menuButtonAttributes, MenuButtonContent } from './menu-button-content.tsx';
import { placeBelow, useMenus } from './menu-service.ts';
import { PreviewingMenuButton } from './previewing-menu-button.tsx';

const NO_ITEMS: readonly MenuEntryItem[] = [];

export function MenuButton(props: MenuButtonProps) {
  const { items = NO_ITEMS, sections, loadItems, disabled = false, reason, onChoose } = props;
  const menus = useMenus();
  const giveFocusBack = useGiveFocusBack();
  const all = sections ? sections.flatMap((section) => section.items) : items;
  const isLoaded = loadItems !== undefined || props.loadSections !== undefined;
  // Items that are loaded on opening aren't known yet, so such a button counts as usable.
  // Otherwise at least one item must be neither a separator nor disabled.
  const isUsable = isLoaded || all.some((item) => item.type !== 'separator' && item.enabled !== false);
  const isDisabled = disabled || reason !== undefined || !isUsable;

  // This return stands after the hooks, so their order is the same whether or not `onPreview` is
  // given. `disabled` follows the spread so that the computed value replaces the caller's.
  if (props.onPreview) return <PreviewingMenuButton {...props} onPreview={props.onPreview} disabled={isDisabled} />;

  const open = async (event: MouseEvent) => {
    // The place must be taken before anything is awaited, because React clears `currentTarget`
    // once the handler has returned.
    const place = placeBelow(event);
    const before = document.activeElement;
    // When loading brings an empty list, no menu is shown, and a menu closed without a choice
    // leaves `onChoose` uncalled.
    await menus.after(
      () => (loadItems ? loadItems() : (sections ?? items)),
      (shown) => shown.length > 0 && menus.menu(shown, place, (id) => id !== null && onChoose(id)),
    );
    // The answer comes late: a shortcut may have opened a field meanwhile, and what is typed belongs there.
    const { activeElement } = document;
    if (!place.fromKeys && (activeElement === before || activeElement === document.body)) giveFocusBack();
  };
  return (
    <button {...menuButtonAttributes(props)} disabled={isDisabled} onClick={(event) => void open(event)}>
      <MenuButtonContent {...props} />
    </button>
  );
}
