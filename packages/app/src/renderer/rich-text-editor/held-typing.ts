/**
 * What is typed while the host moves the presentation onto somebody else's document, or undoes a step. The old words take
 * no letter any more, so they wait and come to the new ones in one piece.
 */
import { Extension } from '@tiptap/core';
import { Plugin } from '@tiptap/pm/state';
import { isTurning } from '../kit/history-turn.ts';
import { controlKeyText } from './control-keys.ts';

export interface TypingPause {
  isOn(): boolean;
  /** Told of more than its end. */
  subscribe(listener: () => void): () => void;
}

export interface HeldTyping {
  readonly extension: Extension;
  /** What still waits, for who closes the editor before the pause ends. */
  take(): string;
}

/** @param type as if the keys were pressed now */
export function heldTyping(pause: TypingPause, type: (typed: string) => void): HeldTyping {
  let held = '';
  const hold = (typed: string | undefined): boolean => {
    if (typed === undefined || !pause.isOn()) return false;
    held += typed;
    return true;
  };
  const take = (): string => {
    const typed = held;
    held = '';
    return typed;
  };
  const goOn = (): void => {
    if (held !== '' && !pause.isOn()) type(take());
  };
  const plugin = new Plugin({
    props: {
      // What an input method puts together meanwhile stays: until it has ended no undone step arrives.
      handleTextInput: (view, _from, _to, typed) => !(view.composing && isTurning()) && hold(typed),
      handleKeyDown: (view, press) => !view.composing && hold(controlKeyText(press)),
    },
    view: () => ({ destroy: pause.subscribe(goOn) }),
  });
  const extension = Extension.create({
    name: 'heldTyping',
    priority: 10_000,
    addProseMirrorPlugins: () => [plugin],
  });
  return { extension, take };
}
