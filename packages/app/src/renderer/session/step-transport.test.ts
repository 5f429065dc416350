/*
 * Drives the transport and the notice watcher through their module-wide stores and checks what
 * those stores hold afterwards. The transport tests control preparation with promises that they
 * settle by hand, so the order of start, stop and readiness is fixed. Since the stores outlive a
 * test, each one has to leave them empty: a playback left over would make the next start do
 * nothing.
 */
import { expect, test } from 'vitest';
import type { RuntimeNotice } from '../../shared/contracts/runtime.ts';
import { noticeState, showNotice } from './notices.ts';
import { waitingNotices, watchRuntimeNotices } from './runtime-notices.ts';
import { animationView, startTransport, stopTransport, transportState } from './step-transport.ts';

const source = { slideId: 'one', stepId: 'a' };
const plan = () => ({ hasStep: (stepId: string) => stepId === 'a' });

test('a step plays to its end once it is ready, and nothing else begins meanwhile', async () => {
  let ready = () => {};
  const prepare = () => new Promise<void>((resolve) => (ready = resolve));
  startTransport({ source, mode: 'preview', plan, end: 0.05, prepare });
  // Ignored, because the first start has already put its playback in the store, even though it is
  // still preparing.
  startTransport({ source: { ...source, slideId: 'two' }, mode: 'preview', plan, end: 9 });
  const { playback } = transportState.getState();
  expect(playback).toMatchObject({ source, preparing: true, time: 0 });
  const editing = { slideId: 'one', scope: { kind: 'base' }, steps: [] } as const;
  expect(animationView('one', editing, playback)).toMatchObject({ previewing: true, activeStepId: 'a' });
  ready();
  await expect.poll(() => transportState.getState().playback).toBe(null);
});

test('a preparation that ends late doesn’t start what was stopped', async () => {
  let ready = () => {};
  const prepare = () => new Promise<void>((resolve) => (ready = resolve));
  startTransport({ source, mode: 'preview', plan, end: 9, prepare });
  stopTransport();
  // This preparation never settles, so only the late answer of the first one could end
  // `preparing`.
  startTransport({ source, mode: 'preview', plan, end: 9, prepare: () => new Promise<void>(() => {}) });
  ready();
  // Lets the callback of the first preparation run before the check; it finds another controller
  // in place and returns.
  await Promise.resolve();
  expect(transportState.getState().playback?.preparing).toBe(true);
  stopTransport();
});

test('a notice that no longer holds leaves those that wait and the one that is shown', () => {
  let tell = (_notice: RuntimeNotice) => {};
  const stop = watchRuntimeNotices({ onRuntimeNotice: (listener) => ((tell = listener), () => undefined) });
  const notice = (message: string, sessionId = 'one') => ({ sessionId, message });
  for (const each of [notice('Away'), notice('Full'), notice('Away'), notice('Away', 'two')]) tell(each);
  showNotice('Away', 'persistent');
  // Withdraws both waiting copies for session `one`; the same message for session `two` stays.
  tell({ ...notice('Away'), withdrawn: true });
  expect(waitingNotices.getState().waiting).toEqual([notice('Full'), notice('Away', 'two')]);
  expect(noticeState.getState().notice).toBe(null);
  stop();
  waitingNotices.setState({ waiting: [] });
});
