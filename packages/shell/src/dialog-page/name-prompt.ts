/** Asks for the name of a new folder. It stays until the folder is there, and says what is wrong with a name. */
import type { DrawnFileWords } from '../questions/drawn-questions.ts';
import { element } from './elements.ts';
import { showDialog } from './modal.ts';
import { showRefusal } from './refusal.ts';

export interface NamePrompt {
  readonly isOpen: boolean;
  /**
   * Shows the reason and leaves the prompt open for another try.
   */
  refuse(reason: string): void;
  close(): void;
}

/**
 * Accepting a name only hands it to create, trimmed; the caller then calls refuse or close.
 */
export function askForName(stage: HTMLElement, words: DrawnFileWords, create: (name: string) => void): NamePrompt {
  const refusal = element('p', { class: 'refusal', role: 'alert' });
  const button = element('button', { class: 'button primary', disabled: true, click: () => accept() }, words.create);
  const field = element('input', {
    class: 'field',
    id: 'folder',
    spellcheck: 'false',
    // Typing takes back the last refusal, and a name of nothing but spaces keeps the button
    // disabled.
    input: () => {
      showRefusal(refusal, '', [field]);
      button.disabled = field.value.trim() === '';
    },
  });
  const accept = () => {
    // Enter in the field comes here without the button, so the button's state is checked again.
    if (!button.disabled) create(field.value.trim());
  };
  const close = () => {
    dialog.close(); // gives the focus back
    dialog.remove();
  };
  const dialog = element(
    'dialog',
    { class: 'message', 'aria-labelledby': 'new-folder' },
    element(
      'div',
      { class: 'prompt' },
      element('h1', { id: 'new-folder' }, words.newFolder),
      element('label', { for: 'folder' }, words.folderName),
      field,
      refusal,
    ),
    element('div', { class: 'buttons' }, element('button', { class: 'button', click: close }, words.cancel), button),
  );
  showDialog(stage, dialog, { focus: field, enter: accept, escape: close });
  return {
    // Read from the document at each access, so it turns false after Cancel and Escape too.
    get isOpen() {
      return dialog.isConnected;
    },
    refuse: (reason) => {
      // The next key replaces the refused name. Selecting fires no input event, so the reason
      // stays until then.
      field.select();
      showRefusal(refusal, reason, [field]);
    },
    close,
  };
}
