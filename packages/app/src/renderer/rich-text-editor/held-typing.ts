/**
 * What is typed while the host moves the presentation onto somebody else's document. The old one takes no letter any
 * more, so they wait and come to the new words in one piece.
 */
import { Extension } from '@tiptap/core';
import { Plugin } from '@tiptap/pm/state';
import { controlKeyText } from './control-keys.ts';

export interface TypingPause {
  isOn(): boolean;
  /** Told of more than its end. */
  subscribe(listener: () => void): () => void;
}

/** @param type as if the keys were pressed now */
export function heldTyping(pause: TypingPause, type: (typed: string) => void): Extension {
  let held = '';
  const hold = (typed: string | undefined): boolean => {
    if (typed === undefined || !pause.isOn()) return false;
    held += typed;
    return true;
  };
  const goOn = (): void => {
    if (held === '' || pause.isOn()) return;
    const typed = held;
    held = '';
    type(typed);
  };
  const plugin = new Plugin({
    props: {
      handleTextInput: (_view, _from, _to, typed) => hold(typed),
      handleKeyDown: (view, press) => !view.composing && hold(controlKeyText(press)),
    },
    view: () => ({ destroy: pause.subscribe(goOn) }),
  });
  return Extension.create({ name: 'heldTyping', priority: 10_000, addProseMirrorPlugins: () => [plugin] });
}
