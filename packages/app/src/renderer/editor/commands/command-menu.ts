/** Menus that open where something was clicked. They offer commands, and other things that can be done there. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { commandShortcut } from '@velmora/core/interface/commands/accelerators';
import { APP_COMMANDS, commandMenuLabel } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import type { MenuPlace } from '@velmora/shell/desktop-shell';
import type { MenuEntryItem } from '../../kit/control-props.ts';
import { shellMenus } from '../../kit/controls/menu-service.ts';
import { followChosenMenus } from '../../kit/focus/chosen-menus.ts';
import { keyboardLayout } from '../../kit/page/page-host.ts';
import type { TableCell } from '../plans/table-tracks.ts';
import { runtimeNow } from '../state/editor-page.ts';
import { editorUi } from '../state/editor-ui-store.ts';
import { selectionNow } from '../state/selection.ts';
import { canRunCommand, offersCommand } from './dispatch.ts';
import { keysAwait } from './keys/new-on-its-way.ts';
import { menuStateNow } from './menu-state/menu-state.ts';

/**
 * Those of the commands that the editor can run at all.
 *
 * @param cell of the selected table, when they are for that
 */
export function commandEntries(ids: readonly AppCommandId[], cell?: TableCell): readonly MenuEntryItem[] {
  const state = menuStateNow();
  return ids.filter(offersCommand).map((id) => {
    const keys = commandShortcut(id, interfacePlatform(), keyboardLayout(), state.spaceObjectSelected);
    const mark = APP_COMMANDS[id].menus?.find((placement) => placement.mark)?.mark;
    return {
      id,
      label: commandMenuLabel(id, state),
      enabled: canRunCommand(id, cell),
      ...(keys && { accelerator: keys.accelerator }),
      ...(mark?.type === 'checkbox' && { checked: mark.checked({ state, fullScreen: false }) }),
    };
  });
}

/**
 * Nothing runs when something else was selected while the menu was open. What is typed right after the choice is meant
 * for what comes of it.
 */
export async function openMenuHere(
  groups: readonly (readonly MenuEntryItem[])[],
  place: MenuPlace,
  run: (id: string, holds: () => boolean) => unknown,
): Promise<void> {
  const meant = selected();
  const holds = (): boolean => sameData(selected(), meant);
  const items = groups.filter((group) => group.length > 0).map((group) => ({ items: group }));
  let letKeysGo = (): void => undefined;
  const isAnswered = new Promise<void>((resolve) => (letKeysGo = resolve));
  const stop = followChosenMenus(
    () => void keysAwait(() => isAnswered),
    () => undefined,
  );
  try {
    await shellMenus.menu(items, place, (id) => {
      if (id !== null && holds()) run(id, holds);
    });
  } finally {
    stop();
    letKeysGo();
  }
}

const selected = () => ({
  session: runtimeNow().snapshot?.sessionId,
  selection: selectionNow(),
  section: editorUi().selectedSectionId,
});
