/*
 * Checks the rules of a show as plain steps from state to state, with every moment passed in, so
 * no timers run. The helper played turns a line of key presses into signals, then commands, then
 * states, and the tables compare parts of the last state with what is expected. Moments go in as
 * milliseconds, while places on a slide's clock, such as stepAt, come out as seconds counted from
 * its start.
 */
import type { SlideSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { describe, expect, it, test } from 'vitest';
import { applyShowCommand, beginShow, type ShowBeginning, showAfter } from './running-show.ts';
import { commandOfSignal, keyCommandInContext, showKeyOf } from './show-keys.ts';
import type { ShowState } from './show-state.ts';
import { showKeyRows } from './shortcut-sheet.ts';

/** With the lengths of its steps. */
const slide = (steps: Readonly<Record<string, number>> = {}, changes: Partial<SlideSchedule> = {}): SlideSchedule => ({
  transitionDuration: 0,
  steps: Object.entries(steps).map(([id, duration]) => ({ id, duration })),
  ...changes,
});

/** Two clicks, then a slide that starts itself behind a transition, then an empty one. */
const slides = [
  slide({ a: 1, b: 2 }, { transitionDuration: 0.5 }),
  slide({ c: 1, d: 3 }, { autoStart: true }),
  slide(),
];

/** A show on which somebody presses keys, such as `3:Shift+ArrowLeft`, after so many seconds. */
function played(presses: string, beginning: Partial<ShowState> = {}, reducedMotion = false): ShowState {
  const course = { slides, reducedMotion };
  // The given fields are laid over a show that has already begun, so they set the state directly
  // and no rule of beginning applies to them.
  let state = { ...beginShow({ slide: 0 }, course, 0), ...beginning };
  for (const press of presses.split(' ').filter(Boolean)) {
    // Shift has to be written before Control, and whatever follows is the key. So "1:Control++" is
    // the plus key with Control held, and "1:+" is plus alone. Presses are split at spaces, so the
    // space bar can't be written as a space.
    const [, seconds, shift, control, key = ''] = /^([\d.]+):(Shift\+)?(Control\+)?(.+)$/.exec(press)!;
    const modifiers = { shiftKey: Boolean(shift), ctrlKey: Boolean(control), altKey: false, metaKey: false };
    // A key that no show knows gives nothing, and the next line then throws, so a misspelt key
    // can't pass as a press without effect.
    const pressed = showKeyOf({ key, code: '', ...modifiers }, { mac: false })!;
    const signal = pressed.signal === 'key' ? keyCommandInContext(pressed.value, state) : pressed;
    // A key without a meaning in the present state gives no signal and is skipped, such as plus
    // while no slide number is being typed.
    const command = signal && commandOfSignal(signal, slides.length);
    if (command) ({ state } = applyShowCommand(state, command, course, Number(seconds) * 1000));
  }
  return state;
}

test('a show that begins in the middle of a slide has the steps before behind it', () => {
  const begun = (place: ShowBeginning) => beginShow(place, { slides }, 5000);
  // The second step lasts 2 seconds. Placed at -2, it is just over when the show begins.
  expect(begun({ slide: 0, step: 2 })).toMatchObject({ step: 2, stepAt: -2, shownAtEnd: true, entry: 1 });
  // A step past the last counts as the last one, here 2, which lasts 3 seconds and so starts at
  // -3.
  expect(begun({ slide: 1, step: 9 })).toMatchObject({ step: 2, stepAt: -3, shownAtEnd: true });
  // The slide starts itself, so its first step runs even though none was asked for.
  expect(begun({ slide: 1, step: 0 })).toMatchObject({ step: 1, stepAt: 0 });
  const playing = begun({ slide: 1, step: 2, stepStartedAt: 3500 });
  // 3500 - 5000 milliseconds is -1.5 seconds. Half of the 3 seconds are still to play, so the step
  // doesn't show its end.
  expect([playing.step, playing.stepAt, playing.shownAtEnd]).toEqual([2, -1.5, undefined]);
  const hidden = beginShow({ slide: 0, blankScreen: 'black' }, { slides }, 5000);
  // The clock is held at 0, so the slide has played nothing when the black screen goes.
  expect(hidden).toMatchObject({ blankScreen: 'black', clockHeld: 0 });
});

test.each([true, false])('keys without Latin letters count by their place, on a Mac: %s', (mac) => {
  const modifiers = { shiftKey: false, ctrlKey: false, altKey: false, metaKey: false };
  const signalOf = (key: string, code: string) => showKeyOf({ key, code, ...modifiers }, { mac })?.signal;
  const russian = [signalOf('и', 'KeyB'), signalOf('ю', 'Period')];
  // The first of these keys types two characters at once, so a rule for single characters would
  // miss it.
  const arabic = [signalOf('لا', 'KeyB'), signalOf('ض', 'KeyQ'), signalOf('٣', 'Digit3')];
  expect([...russian, ...arabic]).toEqual(['black', 'black', 'black', 'quit', 'go-to-digit']);
  expect(signalOf('v', 'Period')).toBeUndefined(); // it types a letter that another key is named by
});

// Each row has presses, the expected part of the state and, where needed, fields to begin with.
// The number entry counts how often a slide began: 2 after End and Enter means that Enter began
// nothing, and 3 means that the loop did. Black at 1 second and a press at 4 hold the clock for 3
// seconds, so its start moves from 0 to 3000 milliseconds.
describe('the keys of a presenter', () => {
  it.each<[string, string, Partial<ShowState>, Partial<ShowState>?]>([
    ['play the steps first', '1:ArrowRight 2:PageDown', { slide: 0, step: 2, stepAt: 2 }],
    ['stop at the last slide', '1:End 2:Enter', { slide: 2, entry: 2 }],
    ['unless the show loops', '1:End 2:Enter', { slide: 0, entry: 3 }, { loops: true }],
    ['lead back to the start of the slide', '1:ArrowRight 2:ArrowLeft', { slide: 0, step: 0, advancePaused: true }],
    ['and then to the slide before', '1:2 1:Enter 2:ArrowLeft 3:Backspace', { slide: 0, step: 0 }],
    ['or to its end', '1:Shift+ArrowDown 2:Shift+ArrowLeft', { slide: 0, step: 2, stepAt: -2, shownAtEnd: true }],
    ['type up to four digits', '1:1 1:2 1:3 1:4 1:5', { goTo: '2345' }],
    ['and erase them', '1:1 1:2 1:Backspace 1:Delete', { slide: 0, entry: 1 }],
    ['find the nearest slide to a number', '1:9 1:9 1:Enter', { slide: 2 }],
    ['count no further than the slides', '1:3 1:+ 1:=', { goTo: '3' }],
    ['close the switcher with anything else', '1:3 1:N', { notesVisible: true }],
    ['do nothing without it', '1:+ 1:-', { slide: 0, step: 0 }],
    ['turn black into white', '1:b 2:w', { blankScreen: 'white', clockHeld: 1 }],
    [
      'go on behind a blank screen where it began',
      '1:b 4:ArrowRight',
      { blankScreen: null, step: 0, clock: { startedAt: 3000 } },
    ],
    ['or on another slide', '1:b 4:2 4:Enter', { blankScreen: null, slide: 1 }],
    ['make notes larger', '1:Control+=', { notesSize: 24 }],
    ['or smaller by a size that exists', '1:Control+-', { notesSize: 20 }, { notesSize: 22 }],
    ['up to the largest', '1:Control++', { notesSize: 48 }, { notesSize: 60 }],
  ])('%s', (_, presses, expected, beginning) => {
    const state = played(presses, beginning);
    expect(state).toMatchObject(expected);
    // The match above overlooks fields that a row doesn't name. Here a row without goTo demands
    // that the slide switcher is closed.
    expect(state.goTo).toBe(expected.goTo);
  });

  it('close with Escape one thing after the other', () => {
    const open = played('1:l 1:?');
    expect(open).toMatchObject({ laser: true, keysVisible: true });
    expect(played('1:l 1:? 1:Escape').keysVisible).toBeUndefined();
    // The first Escape closes the list of keys and the second puts out the laser. With nothing
    // left open, the next one means quit.
    const closed = played('1:l 1:? 1:Escape 1:Escape');
    expect(closed.laser).toBeUndefined();
    expect(keyCommandInContext('escape', closed)).toEqual({ signal: 'quit' });
  });

  it('are told in one list for each thing they do', () => {
    const { nextStep, goToSlide, notesSize, firstOrLast, shortcuts } = showKeyRows();
    // The minus in the third row is the typographic sign, not the hyphen of the keyboard, and the
    // comparison is exact.
    expect([nextStep, goToSlide, notesSize, firstOrLast, shortcuts].map(({ keys }) => keys)).toEqual([
      '→, ↓, Space, Page Down, or Enter',
      'Its number, then Enter',
      'Ctrl++ or Ctrl+−',
      'Home or End',
      '? or /',
    ]);
  });
});

// The first step starts at 1 and is over at 2, so a press at 5 records a wait of 3 seconds.
// Leaving at 9 starts a new clock, on which the half-second transition puts the first step at 0.5.
// A press at 9.2 cuts that short to 0.2 and starts the same step, not the second one. With less
// motion, a step of one second pressed at 1 is placed at 0, so it is already over.
describe('the clock of a slide', () => {
  const atTheEnd = '1:ArrowRight 5:ArrowRight';
  it.each<[string, string, Partial<ShowState>, boolean?]>([
    ['tells how long the show waited after each step', atTheEnd, { stepAt: 5, waited: { a: 3 } }],
    ['starts the first step once the slide is shown', `${atTheEnd} 9:Enter`, { leftAt: 9, shownAt: 0.5, stepAt: 0.5 }],
    ['or when the presenter is faster', `${atTheEnd} 9:Enter 9.2:Enter`, { step: 1, shownAt: 0.2, stepAt: 0.2 }],
    ['ends steps that aren’t to play', `${atTheEnd} 9:Shift+ArrowRight`, { shownAt: 0, stepAt: -1, shownAtEnd: true }],
    ['and all where less motion is wanted', '1:ArrowRight', { step: 1, stepAt: 0, shownAtEnd: true }, true],
    ['starts no step while the presenter leads', '1:Shift+ArrowDown', { slide: 1, step: 0, shownAt: 0 }],
  ])('%s', (_, presses, expected, reducedMotion) => {
    expect(played(presses, {}, reducedMotion)).toMatchObject(expected);
  });

  it('gives the first step to a transition that scrolls', () => {
    // The second slide doesn't start itself. Its step begins at 0, together with the 2 seconds of
    // scrolling, only because the slide before it scrolls.
    const scrolling = { slides: [slide({}, { scroll: true, transitionDuration: 2 }), slide({ c: 1 })] };
    const { state } = applyShowCommand(beginShow({ slide: 0 }, scrolling, 0), { type: 'next' }, scrolling, 1000);
    expect(state).toMatchObject({ slide: 1, step: 1, stepAt: 0, shownAt: 2 });
  });
});

test('a show is over until somebody goes back', () => {
  const course = { slides };
  const last = { state: beginShow({ slide: 2 }, course, 0) };
  const ended = showAfter(last, { type: 'next' }, course, 1000);
  // Going on from the last slide leaves its state as it was and only adds the mark that the show
  // has ended.
  expect(ended).toEqual({ ...last, ended: true });
  expect(showAfter(ended, { type: 'reset-timer' }, course, 2000).ended).toBe(true);
  // Going back only takes the mark away. The command itself isn't applied, or the show would move
  // on from its last slide.
  expect(showAfter(ended, { type: 'previous' }, course, 2000)).toEqual(last);
  const again = showAfter(ended, { type: 'slide', slide: 1 }, course, 2000);
  // Entering any slide ends the ended state, and the last slide is kept as the one that was left.
  expect(again).toMatchObject({ state: { slide: 1 }, left: { slide: 2 } });
  expect(again.ended).toBeUndefined();
});
