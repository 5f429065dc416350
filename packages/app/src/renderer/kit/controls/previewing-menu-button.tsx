/**
 * A menu that tells which item is pointed at, so that its effect can be seen before it is chosen. The shell's menus
 * can't, so the page draws this one, with the same look.
 */
import { Menu } from '@base-ui/react/menu';
import { Check, ChevronRight } from 'lucide';
import { useState } from 'react';
import type { MenuButtonProps, MenuEntryItem, MenuItem } from '../control-props.ts';
import { useGiveFocusBack } from '../focus/return-focus.ts';
import { Icon } from './icon.tsx';
import { menuButtonAttributes, MenuButtonContent } from './menu-button-content.tsx';

/**
 * The ordinary menu button's props plus a callback that gets the id of the item pointed at, or
 * null when there is nothing to preview.
 */
type Props = MenuButtonProps & { readonly onPreview: (id: string | null) => void };

export function PreviewingMenuButton(props: Props) {
  const { disabled = false, onPreview } = props;
  const giveFocusBack = useGiveFocusBack();
  return (
    <Menu.Root
      modal={false}
      onItemHighlighted={(item) => onPreview(item?.dataset['item'] ?? null)}
      onOpenChange={(open, { reason }) => {
        // Opening previews nothing by itself; the first call comes when an item is highlighted.
        if (open) return;
        // Whatever closed the menu, the preview is withdrawn here, so that an effect that was only
        // looked at doesn't stay behind.
        onPreview(null);
        // Focus is handed back only after an item or a press outside closed the menu. The timeout
        // of 0 lets the handlers of the current event finish first. Other reasons, such as a key,
        // don't come through this path.
        if (reason === 'item-press' || reason === 'outside-press') setTimeout(giveFocusBack, 0);
      }}
    >
      <Menu.Trigger {...menuButtonAttributes(props)} disabled={disabled}>
        <MenuButtonContent {...props} />
      </Menu.Trigger>
      <Menu.Portal>
        <Menu.Positioner className="menu-layer" align="start" sideOffset={4} collisionPadding={8}>
          <Menu.Popup className="menu" data-floating="">
            <Sections {...props} />
          </Menu.Popup>
        </Menu.Positioner>
      </Menu.Portal>
    </Menu.Root>
  );
}

/** They are there while the menu is open, and show what could be chosen when it opened. */
function Sections({ items = [], sections = [{ items }], loadSections = () => sections, onChoose }: MenuButtonProps) {
  // The loader is passed as the initial state, so its first result is kept for as long as this
  // component is mounted. Later changes to the props don't alter the rows under the pointer.
  // Without a loader the given sections are used, and without sections a single untitled one made
  // of `items`.
  const [shown] = useState(loadSections);
  return shown.map((section, index) => (
    <Menu.Group key={index}>
      {index > 0 && <Menu.Separator render={<hr />} />}
      {section.title !== undefined && <Menu.GroupLabel className="menu-heading">{section.title}</Menu.GroupLabel>}
      <Items items={section.items} onChoose={onChoose} />
    </Menu.Group>
  ));
}

/**
 * Draws one level of entries and calls itself for a submenu, so menus can nest to any depth with
 * the same `onChoose`.
 */
function Items({
  items,
  onChoose,
}: {
  readonly items: readonly MenuEntryItem[];
  readonly onChoose: Props['onChoose'];
}) {
  return items.map((item, index) => {
    // A separator is keyed by its place, while the other entries are keyed by their id, which must
    // therefore be unique within one level.
    if (item.type === 'separator') return <Menu.Separator key={index} render={<hr />} />;
    if (!item.submenu) return <Item key={item.id} item={item} onChoose={onChoose} />;
    return (
      <Menu.SubmenuRoot key={item.id}>
        <Menu.SubmenuTrigger disabled={item.enabled === false}>
          <span>{item.label}</span>
          <Icon of={ChevronRight} />
        </Menu.SubmenuTrigger>
        <Menu.Portal>
          <Menu.Positioner className="menu-layer" collisionPadding={8}>
            <Menu.Popup className="menu" data-floating="">
              <Items items={item.submenu} onChoose={onChoose} />
            </Menu.Popup>
          </Menu.Positioner>
        </Menu.Portal>
      </Menu.SubmenuRoot>
    );
  });
}

function Item({ item, onChoose }: { readonly item: MenuItem; readonly onChoose: Props['onChoose'] }) {
  const isChecked = item.checked === true;
  // An undefined `checked` means an item that can't be checked. False still makes it a checkbox,
  // announced as not checked and drawn without the sign.
  const role = item.checked === undefined ? {} : ({ role: 'menuitemcheckbox', 'aria-checked': isChecked } as const);
  return (
    <Menu.Item {...role} data-item={item.id} disabled={item.enabled === false} onClick={() => onChoose(item.id)}>
      {isChecked && <Icon of={Check} />}
      <span className={item.authored ? 'author-words' : undefined}>{item.label}</span>
    </Menu.Item>
  );
}
