/*
 * Lets a component throw inside the window boundary and follows the failure to its end: the
 * message shows, a dialog counts as standing, and a key press starts the reload. The handover and
 * the host's reload write into one list, so its order proves that the page's work goes out before
 * the window is loaded anew.
 */
import { useState } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { dialogStands } from '../dialogs/dialog-stack.ts';
import { show, type Shown } from '../testing/show.ts';
import { installPageHost, noHost } from './page-host.ts';
import { WindowBoundary } from './window-boundary.tsx';

let shown: Shown;
afterEach(() => shown.hide());

function Fragile() {
  const [isBroken, setBroken] = useState(false);
  if (isBroken) throw new Error('Broken on purpose');
  return <button onClick={() => setBroken(true)}>Break</button>;
}

test('a window that fails says so, hands over its work and loads anew', async () => {
  const done: string[] = [];
  const removeHost = installPageHost({ ...noHost, reloadWindow: async () => void done.push('loads anew') });
  // The error is thrown on purpose, so its report is kept out of the test's output.
  const silenced = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const beforeReload = async () => void done.push('hands over');
  shown = show(
    <WindowBoundary beforeReload={beforeReload}>
      <Fragile />
    </WindowBoundary>,
  );
  await userEvent.click(shown.find('button'));
  await expect.poll(() => shown.find('main').textContent).toContain('The window stopped working.');
  expect(dialogStands()).toBe(true);
  // Enter needs no click first, as the reload button takes the focus when it appears.
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => done).toEqual(['hands over', 'loads anew']);
  silenced.mockRestore();
  removeHost();
});
