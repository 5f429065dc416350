/** The name of what is selected, and the menu of what its layout can do for it. */
import { readableLines } from '@velmora/core/base/text/writing-direction';
import { commandEnabled } from '@velmora/core/interface/commands/command-catalogue';
import { text } from '@velmora/core/interface/text/current-text';
import { Ellipsis } from 'lucide';
import type { MenuEntryItem } from '../../../kit/control-props.ts';
import { MenuButton } from '../../../kit/controls/menu-button.tsx';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import { dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { resetOperation } from '../../plans/slide-resets.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { useInspector } from './context.ts';
import { type InspectorHead, type MenuTarget, resetLabel } from './head.ts';

export interface InspectorHeaderProps extends Pick<InspectorHead, 'menuTarget' | 'lockReason'> {
  readonly heading: string;
}

export function InspectorHeader({ heading, menuTarget, lockReason }: InspectorHeaderProps) {
  return (
    <header className="scene-inspector-head">
      <h2 className="author-words">{readableLines(heading)}</h2>
      {menuTarget && <ObjectActions target={menuTarget} reason={lockReason} />}
    </header>
  );
}

/**
 * These ids serve three ends: as commands to dispatch, as keys of their labels and as entries of
 * the menu, which keeps this order.
 */
const PROMOTIONS = ['add-to-layout-as-artwork', 'add-to-layout-as-placeholder'] as const;
/**
 * Shares the menu with property names as ids, and `choose` tells it from them by comparison.
 */
const ALL = 'all';

function ObjectActions({ target, reason }: { readonly target: MenuTarget; readonly reason: string | undefined }) {
  const { onEdit } = useInspector();
  const { label, info, addInfo } = text.inspector.heading.objectActions;
  const isReadOnly = useRuntime(isRuntimeReadOnly);
  // What the layout can't take over at all isn't offered for this object.
  const promotions = useMenuState((state) => PROMOTIONS.filter((id) => commandEnabled(id, state)).join()).split(',');
  // Governs the resets only. The additions below depend on their commands and not on this.
  const editable = !isReadOnly && reason === undefined;
  // Two changed properties make four entries: the two, a separator and the one for all. Without
  // changes there is not even a separator.
  const resets: readonly MenuEntryItem[] =
    target.resets.length === 0
      ? []
      : [
          ...target.resets.map((id) => ({ id, label: resetLabel(id, target.type), enabled: editable })),
          { type: 'separator' },
          { id: ALL, label: text.layouts.reset.all, enabled: editable },
        ];
  // The enabled ids come as one string because equal strings compare as equal, while `filter`
  // makes a new array each time. With none enabled, splitting gives one empty string, which
  // matches no id.
  const additions = PROMOTIONS.filter((id) => offersCommand(id) && promotions.includes(id)).map((id) => ({
    id,
    label: text.commands[id].label,
  }));
  const items: readonly MenuEntryItem[] =
    resets.length > 0 && additions.length > 0
      ? [...resets, { type: 'separator' }, ...additions]
      : [...resets, ...additions];
  // Returns only after all hooks have run, since React needs the same hooks in each render.
  if (items.length === 0) return null;
  const choose = (id: string): void => {
    // An id that is no promotion must be a reset, so the commands are tried first.
    const command = PROMOTIONS.find((each) => each === id);
    if (command) void dispatchCommand(command, { surface: 'objects' });
    else {
      // For a single entry the filter gives a list of just that property. For the entry of all, no
      // list is handed over.
      const properties = id === ALL ? undefined : target.resets.filter((each) => each === id);
      void onEdit((slide) => resetOperation(slide, [target.id], properties), { stepName: 'resetToLayout' });
    }
  };
  // The lock's reason is passed on only when the menu has nothing but resets. Additions don't
  // depend on the lock, so beside them the reason is left out.
  return (
    <MenuButton
      iconOnly
      icon={Ellipsis}
      label={label}
      info={resets.length > 0 ? info : addInfo}
      reason={additions.length > 0 ? undefined : reason}
      items={items}
      onChoose={choose}
    />
  );
}
