/*
 * Checks the rules by which panes share the window, notices compete for the one card, and slides
 * move across sections. Room for media and layers, the choice of card and the slide moves are
 * tested as plain functions with literal inputs. The test of the narrow window works on the real
 * stores instead: it fakes the window's width, sends resize events and reads the stores back, so
 * its steps build on one another.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { getPaneWidths, setPaneWidth } from '../../kit/stored/pane-widths.ts';
import { storedViewFlag } from '../../kit/stored/view-flags.ts';
import { moveSlidesOperation } from '../commands/slide-moves.ts';
import { editorUi } from '../state/editor-ui-store.ts';
import { viewNow, viewStore } from '../state/view-store.ts';
import { followWindowRoom } from '../state/window-room.ts';
import { workspaceNotice } from './notices/workspace-notice.ts';
import { sidePaneRoom } from './pane-arrangement.ts';

test('media get their room before layers, and the canvas before both', () => {
  const room = (windowWidth: number) => {
    const widths = { leftWidth: 240, inspectorWidth: 308, mediaWidth: 240, layersWidth: 220 };
    const { media, layers, leftRoom } = sidePaneRoom({ ...widths, windowWidth, media: true, layers: true });
    return [media, layers, leftRoom];
  };
  // At 1268 the media's 240 fit exactly, and at 1488 the 220 of the layers fit too. The 12 beyond
  // that go to the left column, whose room grows from 240 to 252.
  expect([room(1000), room(1268), room(1488), room(1500)]).toEqual([
    [false, false, 240],
    [true, false, 240],
    [true, true, 240],
    [true, true, 252],
  ]);
});

test('a narrow window takes room from the side panes and then one of them, until it has room again', () => {
  const panes = () => {
    const [{ slidesVisible }, { inspectorVisible }, { left, right }] = [viewNow(), editorUi(), getPaneWidths()];
    return [slidesVisible && left, inspectorVisible && right];
  };
  // The width has to be replaced before the event is sent, because listeners read it when they
  // hear of the resize.
  const atWidth = (width: number) => {
    vi.stubGlobal('innerWidth', width);
    window.dispatchEvent(new Event('resize'));
    return panes();
  };
  onTestFinished(() => void vi.unstubAllGlobals());
  setPaneWidth('left', { size: 300 });
  setPaneWidth('right', { size: 400 });
  // followWindowRoom returns the function that ends it, which is handed on as the cleanup. The
  // widths are set before it starts.
  onTestFinished(followWindowRoom());
  // The first 60 pixels lost come from the left pane, the next 92 from the right one, down to 308.
  // One pixel less hides the left pane, and the right one has its 400 again. Back at 1180 both
  // return as they were.
  expect([1180, 1120, 1060, 1028, 1027, 1180].map(atWidth)).toEqual([
    [300, 400],
    [240, 400],
    [240, 340],
    [240, 308],
    [false, 400],
    [300, 400],
  ]);

  // Showing the slides by hand in a narrow window hides the inspector in exchange. The stored
  // flags still say that both are wanted, so a wide window brings both back.
  atWidth(960);
  viewStore.setState({ slidesVisible: true });
  expect(panes()).toEqual([300, false]);
  expect([storedViewFlag('slides', true), storedViewFlag('inspector', true)]).toEqual([true, true]);
  expect(atWidth(1500)).toEqual([300, 400]);
});

test('what can’t be saved is told before everything else, and a refusal before a notice', () => {
  const notice = { message: 'Done', warning: false, failure: false, canWait: false, raised: 1 };
  const refusal = { message: 'No', raised: 2 };
  const saved = { status: 'saved', localChanges: false } as const;
  const failed = { status: 'dirty', localChanges: true, saveError: 'The drive is full.' } as const;
  // The base has nothing to tell, so each case names only the sources that matter to it.
  const shown = (sources: Partial<Parameters<typeof workspaceNotice>[0]>) =>
    workspaceNotice({ notice: null, refusal: null, persistence: saved, folderEditing: { mode: 'local' }, ...sources });
  expect(shown({})).toBeNull();
  expect(shown({ notice })).toMatchObject({ kind: 'notice', message: 'Done', retry: false });
  expect(shown({ notice, refusal })).toMatchObject({ kind: 'refusal', message: 'No' });
  const waysOut = { retry: true, salvage: true, discard: true };
  expect(shown({ notice, refusal, persistence: failed })).toMatchObject({ failure: true, ...waysOut });
  const stalled = { status: 'stalled', localChanges: true, message: 'The folder can’t be found.' } as const;
  expect(shown({ notice, refusal, persistence: stalled })).toMatchObject({ warning: true, salvage: true });
  // Without local changes a stalled folder offers no salvage, so an ordinary notice goes before
  // it. A notice that can wait doesn't.
  const nothingLost = { ...stalled, localChanges: false };
  expect(shown({ notice, persistence: nothingLost })).toMatchObject({ message: 'Done' });
  const unread = { ...notice, canWait: true };
  expect(shown({ notice: unread, persistence: nothingLost })).toMatchObject({ message: 'The folder can’t be found.' });
});

test('slides pass the headings of sections on their way', () => {
  const slides = [
    { id: 'a', section: 'first' },
    { id: 'b', section: 'first' },
    { id: 'c', section: 'second' },
  ];
  const deck = { slides, sections: [{ id: 'first' }, { id: 'second' }] };
  expect(moveSlidesOperation(deck, ['a'], -1)).toBeNull();
  expect(moveSlidesOperation(deck, ['b'], -1)).toEqual({ type: 'reorderSlides', order: ['b', 'a', 'c'] });
  // The order of the slides stays a, b, c: the step up only takes c over the heading, to the end
  // of the first section.
  expect(moveSlidesOperation(deck, ['c'], -1)).toEqual({
    type: 'batch',
    operations: [
      { type: 'moveSlides', slideIds: ['c'], sectionId: 'first', beforeSlideId: null },
      { type: 'reorderSlides', order: ['a', 'b', 'c'] },
    ],
  });
});
