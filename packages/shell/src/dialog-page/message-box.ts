/** A message with buttons. It also asks inside a file dialog, whether a file may be replaced. */
import type { QuestionAnswer } from '../desktop-shell.ts';
import type { DrawnMessage } from '../questions/drawn-questions.ts';
import { element } from './elements.ts';
import { icon } from './icons.ts';
import { moveAmong, showDialog } from './modal.ts';

export function showMessage(
  stage: HTMLElement,
  question: DrawnMessage,
  answer: (answer: QuestionAnswer) => void,
): HTMLDialogElement {
  const { type, title, message, detail, checkboxLabel, defaultId, cancelId, losesId } = question;
  const checkbox = element('input', { type: 'checkbox' });
  const press = (response: number) => {
    dialog.close();
    dialog.remove();
    answer({ response, checkboxChecked: checkbox.checked });
  };
  // Only an answer that goes on is filled, whatever Enter does.
  const meaning = defaultId === cancelId ? 'default' : 'primary';
  const buttons = question.buttons.map((label, index) => {
    const look = index === defaultId ? meaning : index === losesId ? 'loses' : '';
    return element('button', { class: `button ${look}`, click: () => press(index) }, label);
  });
  const row = element('div', { class: 'buttons' }, ...buttons);
  const dialog = element(
    'dialog',
    { class: 'message', role: 'alertdialog', 'aria-labelledby': 'message', 'aria-describedby': 'detail' },
    element(
      'div',
      { class: 'said' },
      type && icon(type),
      element(
        'div',
        {},
        title && element('p', { class: 'title' }, title),
        element('h1', { id: 'message' }, message),
        detail && element('p', { class: 'detail', id: 'detail' }, detail),
        checkboxLabel && element('label', { class: 'check' }, checkbox, checkboxLabel),
      ),
    ),
    row,
  );
  showDialog(stage, dialog, {
    focus: buttons[defaultId],
    enter: () => press(defaultId),
    escape: () => press(cancelId),
  });
  // Buttons that don't fit stick out at the beginning of their row.
  if (buttons[0]!.offsetLeft < row.offsetLeft) row.classList.add('stacked');
  row.addEventListener('keydown', (event) => moveAmong(buttons, event));
  return dialog;
}

/** How high the box is when all its words are in sight. */
export function fullHeight(box: HTMLElement): number {
  const said = box.querySelector('.said')!;
  return box.offsetHeight + said.scrollHeight - said.clientHeight;
}
