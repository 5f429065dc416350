/**
 * What is typed right after something new was asked for is meant for that: a new slide, a copy, a shape and its words.
 * Such keys wait until it is there and selected, and come then in their order, as if they had just been pressed.
 */
import { COMMAND_KEYS } from '@velmora/core/interface/commands/command-keys';
import { matchesAccelerator } from '@velmora/core/interface/commands/key-presses';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { dialogStands } from '../../../kit/dialogs/dialog-stack.ts';
import { deepActiveElement } from '../../../kit/focus/elements.ts';
import { focusKind } from '../../../kit/focus/focus-kind.ts';
import { type PlacementTool, setEditorUi } from '../../state/editor-ui-store.ts';
import { textEditRequests } from '../../state/text-edit-requests.ts';
import { typedCharacter } from '../../state/typed-keys.ts';

const awaited = new Set<symbol>();
let held: KeyboardEvent[] = [];
let followers: (() => void)[] = [];

/**
 * Runs what makes something new and selects it.
 *
 * @param work may let the keys go before it ends, when it turns out to take long
 */
export async function keysAwait<Result>(work: (letKeysGo: () => void) => Result): Promise<Awaited<Result>> {
  const id = Symbol('new');
  awaited.add(id);
  const letKeysGo = (): void => {
    awaited.delete(id);
    setTimeout(release); // whoever asked for it goes on first
  };
  try {
    return await work(letKeysGo);
  } finally {
    letKeysGo();
  }
}

/**
 * For who has keys wait for a field of his own.
 *
 * @param isThere called once nothing is awaited any more
 * @returns false when nothing new is awaited
 */
export function followNew(isThere: () => void): boolean {
  if (awaited.size > 0) followers.push(isThere);
  return awaited.size > 0;
}

export function holdKeysBehindNew(): () => void {
  const names = ['keydown', 'keyup'] as const;
  for (const name of names) window.addEventListener(name, hold, { capture: true });
  window.addEventListener('pointerdown', forget, { capture: true });
  return () => {
    for (const name of names) window.removeEventListener(name, hold, { capture: true });
    window.removeEventListener('pointerdown', forget, { capture: true });
  };
}

function hold(event: KeyboardEvent): void {
  const isAwaited = held.length > 0 || (awaited.size > 0 && event.type === 'keydown');
  if (!isAwaited || !event.isTrusted || event.isComposing || belongsElsewhere(event)) return;
  held.push(event);
  event.preventDefault();
  event.stopImmediatePropagation();
}

/** What a control does with a key by itself: the browser does it only for real ones. */
const OF_CONTROLS = /^(Enter| |Tab|Escape|Home|End|Arrow.+|Page.+)$/;

function belongsElsewhere({ key, ctrlKey, metaKey }: KeyboardEvent): boolean {
  const element = deepActiveElement();
  const { text, scope, keepsKeys } = focusKind(element);
  if (text !== null || keepsKeys || dialogStands()) return true; // the outline has keys wait for its next field
  if (ctrlKey || metaKey) return false;
  const { current, preparing } = textEditRequests.gate;
  const isOnControl = scope === null && element !== null && element !== document.body;
  return current !== null || preparing !== null || (isOnControl && OF_CONTROLS.test(key));
}

function release(): void {
  if (awaited.size === 0) {
    const told = followers;
    followers = [];
    for (const isThere of told) isThere();
  }
  while (awaited.size === 0 && held.length > 0) {
    const event = held.shift()!;
    const modifierAltGraph = event.getModifierState('AltGraph');
    const { type, key, code, location, repeat, ctrlKey, shiftKey, altKey, metaKey } = event;
    const pressed = { key, code, location, repeat, ctrlKey, shiftKey, altKey, metaKey, modifierAltGraph };
    const again = new KeyboardEvent(type, { ...pressed, bubbles: true, cancelable: true, composed: true });
    (deepActiveElement() ?? document.body).dispatchEvent(again);
  }
}

/**
 * Its author goes on with what he sees: nothing that was typed before may reach that. Only the tool that he took up last
 * is for this very press.
 */
function forget({ target }: PointerEvent): void {
  const placementTool = heldTool();
  awaited.clear();
  held = [];
  const isOnCanvas = target instanceof Element && target.closest('.materialized-canvas-viewport') !== null;
  if (placementTool && isOnCanvas) setEditorUi({ placementTool, pathDrawing: false });
}

const TOOLS = [
  ['insert-text', 'text'],
  ['insert-rectangle', 'rectangle'],
  ['insert-ellipse', 'ellipse'],
] as const;

/** The one whose letter came last, unless that ends a word. */
function heldTool(): PlacementTool | undefined {
  const [last, before] = held.filter(({ type }) => type === 'keydown').toReversed();
  if (!last || (before && typedCharacter(before) !== undefined)) return undefined;
  return TOOLS.find(([id]) => matchesAccelerator(last, COMMAND_KEYS[id].page!, interfacePlatform()))?.[1];
}
