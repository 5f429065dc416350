/*
 * Follows the turns of two windows through the list of what they were told, with a real gate,
 * queue and clock. `waitFor` bridges the quiet time before a turn.
 */
import { expect, test, vi } from 'vitest';
import { StillWorkQueue } from '../media/movie-stills/work-queue.ts';
import { RestGate } from '../rest-gate.ts';
import { AheadPreparations } from './ahead-preparations.ts';

test('one window after the other has a turn, until it is done or somebody presses a button', async () => {
  const gate = new RestGate();
  const told: string[] = [];
  const tell = (window: number, hasTurn: boolean) => void told.push(`${window} ${hasTurn ? 'on' : 'off'}`);
  const ahead = new AheadPreparations({ gate, turns: new StillWorkQueue(1, gate), tell });
  gate.pressing('a menu', true);
  ahead.ask(1);
  ahead.ask(1);
  ahead.ask(2);
  await Promise.resolve();
  expect(told).toEqual([]);

  gate.pressing('a menu', false);
  await vi.waitFor(() => expect(told).toEqual(['1 on']));
  // Ending aborts the wait inside the turn, so no `1 off` is told.
  ahead.end(1);
  await vi.waitFor(() => expect(told).toEqual(['1 on', '2 on']));
  gate.pressing(2, true);
  await vi.waitFor(() => expect(told).toEqual(['1 on', '2 on', '2 off']));
  gate.pressing(2, false);
  // Losing the turn also used up the request, so the window has to ask again.
  ahead.ask(2);
  await vi.waitFor(() => expect(told.at(-1)).toBe('2 on'));
});
