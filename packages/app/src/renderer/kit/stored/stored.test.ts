/*
 * Runs view flags, pane widths and the info view against the real settings store, with a host that
 * only records what it is told. Each test first installs its own stored texts, which replace the
 * page's whole copy. From there the tests read what the page sees and compare it with the calls
 * that reached the host, so they show both the value and the moment at which it is remembered.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { WindowCommand } from '../../../shared/contracts/window-commands.ts';
import { infoViewStore, installInfoViewCommands } from './info-view-state.ts';
import { getPaneWidths, loadPaneWidths, setPaneWidth } from './pane-widths.ts';
import { applyKeptSetting, installStoredSettingStore, keptSetting, rememberKeptSetting } from './stored-settings.ts';
import { storedViewFlag, storeViewFlag } from './view-flags.ts';

const rememberSetting = vi.fn();
const open = (storedSettings: Record<string, string>) =>
  installStoredSettingStore({
    storedSettings: () => storedSettings,
    rememberSetting,
    // This host never reports a change; a test that needs one calls `applyKeptSetting` itself.
    onStoredSettingChanged: () => () => undefined,
  });
beforeEach(() => rememberSetting.mockClear());

test('a setting changes in the page at once and in the host after it', () => {
  open({ 'velmora.view.rulersVisible': 'TRUE' });
  // Only the exact text "true" counts as true, so "TRUE" reads as false. The slides have no stored
  // text and take the fallback.
  expect([storedViewFlag('rulers', true), storedViewFlag('slides', true)]).toEqual([false, true]);
  storeViewFlag('rulers', true);
  expect(keptSetting('velmora.view.rulersVisible')).toBe('true');
  expect(rememberSetting.mock.calls).toEqual([['velmora.view.rulersVisible', 'true']]);
  applyKeptSetting({ key: 'velmora.view.rulersVisible', value: null });
  // A key named like a member of every object must still be an ordinary key, which the store's map
  // ensures.
  rememberKeptSetting('constructor', 'x');
  expect([keptSetting('velmora.view.rulersVisible'), keptSetting('constructor')]).toEqual([null, 'x']);
});

test('pane widths stay in their limits and are remembered once a drag is over', () => {
  open({
    'velmora.panes.inspectorWidth': '600',
    'velmora.panes.layersWidth': '-5',
    'velmora.panes.mediaWidth': 'wide',
  });
  loadPaneWidths();
  // 600 is cut to the inspector's 480, while a negative number, a word and a missing text each
  // give the initial width.
  expect(getPaneWidths()).toEqual({ left: 240, right: 480, layers: 220, media: 240 });
  setPaneWidth('left', { size: 300.4, dragging: true });
  // A drag moves the pane, rounded to whole pixels, without a call to the host.
  expect([getPaneWidths().left, rememberSetting.mock.calls.length]).toEqual([300, 0]);
  setPaneWidth('left', { size: 300.4 });
  setPaneWidth('left', { reset: true });
  expect(rememberSetting.mock.calls.map(([, value]) => value)).toEqual(['300', '240']);
});

test('the info view answers its command and reports whether it is open', () => {
  open({ 'velmora.infoView.open': 'false' });
  let command: (event: WindowCommand) => void = () => undefined;
  const updateInfoViewOpen = vi.fn();
  const remove = installInfoViewCommands({
    updateInfoViewOpen,
    onCommand(listener) {
      command = listener;
      return () => undefined;
    },
  });
  command({ command: 'toggle-info-view', activationId: '1' });
  command({ command: 'undo', activationId: '2' });
  command({});
  // The stored "false" is reported at installation, and the toggle reports true. Neither the
  // unknown command nor the event without one adds a call.
  expect(updateInfoViewOpen.mock.calls).toEqual([[false], [true]]);
  expect([infoViewStore.getState().open, keptSetting('velmora.infoView.open')]).toEqual([true, 'true']);
  remove();
});
