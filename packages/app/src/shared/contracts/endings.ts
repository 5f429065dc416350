/** How windows and the application end: what a page asks for, and what its author chose for unsaved changes. */
import { event, send } from './contract.ts';

export interface UnsavedChoiceEvent {
  readonly choice: 'save' | 'discard';
  readonly ending: 'quit' | 'close' | 'reopen';
}

export const endingsContract = {
  /** Like the window's own close button: the author may be asked. */
  closeWindow: send<[]>('close-window'),
  quit: send<[]>('quit'),
  /** The presentation stays open after all: what was to follow the quit, such as a restart, is given up. */
  giveUpQuit: send<[]>('give-up-quit'),
  /** The page saves or discards, then asks for the ending again. */
  onUnsavedChoice: event<UnsavedChoiceEvent>('unsaved-choice'),
};
