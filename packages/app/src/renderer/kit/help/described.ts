/**
 * What the info view describes: the element that has the keyboard while the author works with keys, if there is anything
 * to say about it, else the one under the pointer. What was described last stays while it is there, until there is
 * something else to describe.
 */
import { createStore } from 'zustand/vanilla';
import { deepActiveElement } from '../focus/elements.ts';
import { installPointerPlace, lastPointerPlace } from '../page/pointer-place.ts';
import { infoElementAt, infoFor, sameInfo, type InfoRecord } from './info-record.ts';
import { followInputMode } from './input-mode.ts';
import type { Modifier } from './key-caps.ts';

interface Described {
  readonly info: InfoRecord | null;
  /** The modifiers that are held down now, joined in order: "option shift". */
  readonly held: string;
}

export const described = createStore<Described>(() => ({ info: null, held: '' }));

type FindElement = () => Element | null | undefined;

let atFirst: FindElement = () => null;
let lookAgain = (): void => undefined;

/** What is said before the author has pointed at anything, and again when what was described is gone. */
export function describeAtFirst(find: FindElement): void {
  atFirst = find;
  if (described.getState().info) lookAgain();
  else described.setState({ info: infoFor(find() ?? null) });
}

export function followDescribed(page: Window = window): () => void {
  let usesKeys = false;
  let pointed: Element | null = null;
  let shown: Element | null = null;

  const read = () => {
    const info = infoFor(shown, usesKeys);
    if (info && !sameInfo(info, described.getState().info)) described.setState({ info });
  };
  // One element may describe many things, as the canvas does: its attributes change under the pointer.
  const watcher = new MutationObserver(read);
  let [x, y] = [0, 0];
  /** A list keeps the keyboard to itself while its keys go from entry to entry. */
  const entries = new MutationObserver(() => look());
  /** A dialog that was there may be gone by now. */
  const underPointer = () => (pointed?.isConnected === false ? page.document.elementFromPoint(x, y) : pointed);
  const look = () => {
    const holder = usesKeys ? deepActiveElement(page.document) : null;
    entries.disconnect();
    if (holder) entries.observe(holder, { attributeFilter: ['aria-activedescendant'] });
    const focused = infoElementAt(holder, true);
    const next = focused ?? infoElementAt(underPointer()) ?? (shown?.isConnected ? null : atFirst());
    if (!next) {
      if (!shown || shown.isConnected) return;
      shown = null;
      described.setState({ info: null });
      return;
    }
    if (next !== shown) {
      watcher.disconnect();
      watcher.observe(next, { attributes: true });
      const around = next.parentElement?.closest('[data-info]');
      if (around) watcher.observe(around, { attributes: true });
    }
    shown = next;
    read();
  };
  lookAgain = look;
  /** Nothing else tells when a button is gone with the press, or a row with its key. */
  const removals = new MutationObserver(() => {
    if (shown?.isConnected === false) look();
  });
  removals.observe(page.document.documentElement, { childList: true, subtree: true });
  /** Ways from one object of a slide to another are no news to the page, but the pointer has moved. */
  const move = (event: PointerEvent) => {
    [x, y] = [event.clientX, event.clientY];
  };
  const over = (event: PointerEvent) => {
    const [target] = event.composedPath();
    move(event);
    pointed = target instanceof Element ? target : null;
    if (!usesKeys) look();
  };
  const keys = (event: KeyboardEvent) => {
    const held = heldModifiers(event);
    if (held !== described.getState().held) described.setState({ held });
  };
  const released = () => described.setState({ held: '' });
  const ends = [
    installPointerPlace(page, () => {
      const place = lastPointerPlace();
      if (!place) return;
      pointed = page.document.elementFromPoint(place.x, place.y);
      if (!usesKeys) look();
    }),
    followInputMode(
      {
        useKeys(next) {
          if (usesKeys === next) return;
          usesKeys = next;
          look();
        },
      },
      page,
    ),
    () => watcher.disconnect(),
    () => entries.disconnect(),
    () => removals.disconnect(),
  ];
  page.addEventListener('pointermove', move, { capture: true });
  page.addEventListener('pointerover', over, { capture: true });
  page.addEventListener('focusin', look);
  page.addEventListener('keydown', keys, { capture: true });
  page.addEventListener('keyup', keys, { capture: true });
  page.addEventListener('blur', released);
  return () => {
    for (const end of ends) end();
    page.removeEventListener('pointermove', move, { capture: true });
    page.removeEventListener('pointerover', over, { capture: true });
    page.removeEventListener('focusin', look);
    page.removeEventListener('keydown', keys, { capture: true });
    page.removeEventListener('keyup', keys, { capture: true });
    page.removeEventListener('blur', released);
  };
}

/** In the order of their names, as `areHeld` compares them. */
const MODIFIERS = [
  ['ctrlKey', 'control'],
  ['metaKey', 'meta'],
  ['altKey', 'option'],
  ['shiftKey', 'shift'],
] as const;

function heldModifiers(event: KeyboardEvent): string {
  return MODIFIERS.flatMap(([flag, name]) => (event[flag] ? [name] : [])).join(' ');
}

/** Whether just these modifiers are held. The names of rows are the same on all platforms, the keys aren't. */
export function areHeld(modifiers: readonly Modifier[], held: string, mac: boolean): boolean {
  const keys = modifiers.map((name) => (name === 'command' ? (mac ? 'meta' : 'control') : name));
  return keys.length > 0 && [...new Set(keys)].toSorted().join(' ') === held;
}
