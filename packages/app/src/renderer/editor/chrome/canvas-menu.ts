/** The menu of what was clicked on the canvas. It offers what can be done with that, and leaves out the rest. */
import { commandMenuLabel } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import type { MenuEntryItem } from '../../kit/control-props.ts';
import { shellMenus } from '../../kit/controls/menu-service.ts';
import type { CanvasMenuTarget } from '../canvas/ports.ts';
import { canRunCommand, dispatchCommand, offersCommand } from '../commands/dispatch.ts';
import { menuStateNow } from '../commands/menu-state/menu-state.ts';

/**
 * Each inner list becomes one group of the menu, in this order. The last one is also read by its
 * index below, so a group put in before it must move that index along.
 */
const OBJECT_MENU: readonly (readonly AppCommandId[])[] = [
  ['cut', 'copy', 'paste', 'duplicate-slide', 'delete'],
  ['edit-text', 'edit-link', 'ask-agent'],
  ['bring-to-front', 'bring-forward', 'send-backward', 'send-to-back'],
  ['group-objects', 'ungroup-objects', 'toggle-object-lock', 'toggle-object-hidden'],
  ['copy-style', 'paste-style', 'copy-animation', 'paste-animation'],
  ['use-as-mask', 'convert-chart', 'reveal-in-media', 'reset-to-layout'],
];
const SLIDE_MENU: readonly (readonly AppCommandId[])[] = [
  ['paste', 'select-all'],
  ['new-slide', 'toggle-skipped', 'delete-slide'],
  ['toggle-rulers', 'toggle-guides', 'toggle-grid'],
];
/** Of these an object has only what its kind can do. */
const OF_ITS_KIND: ReadonlySet<AppCommandId> = new Set(OBJECT_MENU[5]!);

/**
 * Labels and enabled states are worked out once, as the menu opens.
 */
export function openCanvasMenu({ clientX: x, clientY: y }: MouseEvent, target: CanvasMenuTarget): void {
  const isObject = target.kind === 'object';
  const state = menuStateNow();
  // A command that isn't offered is left out, and one from the kind-dependent group also when it
  // can't run now. The others stay in the menu, disabled. Groups left empty go before separators
  // are placed, so none stands first or doubled: if only the first and third groups keep commands,
  // one separator lies between them.
  const groups = (isObject ? OBJECT_MENU : SLIDE_MENU)
    .map((ids) => ids.filter((id) => offersCommand(id) && (!OF_ITS_KIND.has(id) || canRunCommand(id))))
    .filter((ids) => ids.length > 0);
  const items = groups.flatMap((ids, index): readonly MenuEntryItem[] => [
    ...(index > 0 ? [{ type: 'separator' } as const] : []),
    ...ids.map((id) => ({ id, label: commandMenuLabel(id, state), enabled: canRunCommand(id) })),
  ]);
  // A null id runs nothing. Commands picked for an object are told to act on objects, which
  // matters for those in both menus, such as paste; from the slide menu they go out without a
  // surface.
  void shellMenus.menu(items, { x, y }, (id) => {
    if (id !== null) void dispatchCommand(id as AppCommandId, isObject ? { surface: 'objects' } : {});
  });
}
