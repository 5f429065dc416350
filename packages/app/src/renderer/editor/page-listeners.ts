/** What the page follows from its start on, also while no presentation is open. */
import { keepSecondClicksFromPage } from '../kit/dialogs/second-click.ts';
import { followInputMethods } from './commands/keys/composed-words.ts';
import { holdKeysBehindMenus } from './commands/keys/keys-behind-command.ts';
import { holdWaitingInput } from './commands/keys/waiting-input.ts';
import { installKeyRouter } from './commands/keys/router.ts';
import { followLostWords } from './commands/lost-words.ts';
import { followMenuState } from './commands/menu-state/menu-state.ts';
import { followUnsavedChoice } from './commands/unsaved-changes.ts';
import { wayToVersion } from './commands/versions.ts';
import { followRuntimeNotices } from './state/host-notices.ts';

/** @returns what ends all of it, the last one first */
export function installEditorPage(): () => void {
  const ends = [
    keepSecondClicksFromPage(),
    followRuntimeNotices(wayToVersion),
    followUnsavedChoice(),
    followMenuState(),
    followLostWords(),
    installKeyRouter(),
    followInputMethods(),
    holdKeysBehindMenus(),
    holdWaitingInput(),
  ];
  return () => {
    for (const end of ends.toReversed()) end();
  };
}
