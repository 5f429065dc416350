/**
 * The script that stands in every window of ours before the page's own: it draws what the host asks the author, and
 * runs the application's menus by their keys where the page leaves that to the shell.
 */
import { matchesAccelerator } from '@velmora/core/interface/commands/key-presses';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { startDialogPage } from '@velmora/shell/dialog-page/start';
import { announceChosenMenu } from './kit/focus/chosen-menus.ts';

const platform = interfacePlatform();

startDialogPage({
  menuChosen: announceChosenMenu,
  matchesAccelerator: (press, accelerator) =>
    matchesAccelerator(press, accelerator, platform, { inField: isField(press.composedPath()[0]) }),
});

function isField(target: EventTarget | undefined): boolean {
  return target instanceof HTMLElement && (target.matches('input, textarea') || target.isContentEditable);
}
