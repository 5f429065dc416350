/*
 * Replays key and pointer presses on a faked canvas and checks the order of what lands in one
 * list: the events that reach the document, and the distance handed to run when a held nudge is
 * released.
 */
import { expect, onTestFinished, test } from 'vitest';
import type { Point } from '@velmora/core/objects/records/property-values';
import { LOCAL_EDITING } from '../../../../shared/folder-editing-notice.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { Nudges } from './nudges.ts';

test('what an arrow key moved is written before anything else that its author does', () => {
  const snapshot = { sessionId: 's', shown: {}, document: { presentation: { slides: [] } } };
  const context = {
    session: {
      runtime: { getState: () => ({ snapshot, folderEditing: LOCAL_EDITING }) },
      scopes: { getState: () => ({ editing: {} }) },
      pendingWrites: { open: () => ({ answer: () => undefined }) },
    },
    store: { getState: () => ({ slideId: 'one' }) },
    painter: { preview: () => undefined, together: (run: () => unknown) => run(), drawn: () => null },
  } as unknown as CanvasContext;
  const nudges = new Nudges(context, () => false);
  onTestFinished(() => nudges.dispose());

  const done: unknown[] = [];
  const note = ({ type }: Event): void => void done.push(type);
  for (const type of ['keydown', 'pointerdown']) {
    document.addEventListener(type, note);
    onTestFinished(() => document.removeEventListener(type, note));
  }
  // The push happens as soon as run is called, so the place of the number in the list marks the
  // moment of release.
  const run = (way: Point) => Promise.resolve(done.push(way.x));
  const hold = () => nudges.hold({ key: 'ArrowRight', delta: { x: 1, y: 0 }, holdKey: 'box', objectIds: ['box'], run });
  const press = (key: string) => document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  hold();
  press('ArrowRight');
  hold();
  press('End');
  hold();
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  // The same key doesn't release, so two holds add up to 2, and End writes them before the
  // document hears of it. The next hold starts again at 1, which the pointer press writes first.
  expect(done).toEqual(['keydown', 2, 'keydown', 1, 'pointerdown']);
});
