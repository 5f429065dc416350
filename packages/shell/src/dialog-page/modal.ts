/** What message boxes and file dialogs share: they hold the keyboard, and Enter and Escape answer from anywhere. */

export interface DialogKeys {
  /** What has the focus at first. */
  readonly focus: HTMLElement | undefined;
  /** Enter, unless a button has the focus, which it then presses. */
  readonly enter: () => void;
  readonly escape: () => void;
}

export function showDialog(stage: HTMLElement, dialog: HTMLDialogElement, { focus, enter, escape }: DialogKeys): void {
  dialog.tabIndex = -1; // a click beside its controls leaves the keyboard with the dialog
  stage.append(dialog);
  dialog.addEventListener('cancel', (event) => event.preventDefault());
  dialog.addEventListener('keydown', (event) => {
    event.stopPropagation(); // a box inside a file dialog keeps its keys
    if (event.defaultPrevented || event.isComposing) return;
    if (event.repeat && /^(Enter|Escape| )$/.test(event.key)) {
      event.preventDefault(); // the key that brought the question up may still be down
      return;
    }
    const onButton = (event.target as HTMLElement).closest('button, select') !== null;
    if (event.key === 'Escape') escape();
    else if (event.key === 'Enter' && !onButton) enter();
    else if (event.key === 'Tab') moveOn(dialog, event.shiftKey);
    else return;
    event.preventDefault();
  });
  dialog.showModal();
  focus?.focus({ focusVisible: false } as FocusOptions); // the keyboard shows where it is once it is used
}

/** The arrow keys go from one element of a row to the next. */
export function moveAmong(row: readonly HTMLElement[], event: KeyboardEvent): void {
  const step = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1 }[event.key];
  const at = row.indexOf(event.target as HTMLElement);
  if (step === undefined || at < 0) return;
  row[(at + step + row.length) % row.length]!.focus();
  event.preventDefault();
}

/** Tab stays inside the dialog: beyond its last control there is only the page that waits. */
function moveOn(dialog: HTMLElement, backwards: boolean): void {
  const controls = [...dialog.querySelectorAll<HTMLElement>('button, input, select, [tabindex="0"]')].filter(
    (control) => control.tabIndex >= 0 && !control.matches(':disabled') && control.checkVisibility(),
  );
  const at = controls.indexOf(dialog.ownerDocument.activeElement as HTMLElement);
  const next = backwards ? (at <= 0 ? controls.length - 1 : at - 1) : (at + 1) % controls.length;
  controls[next]?.focus();
}
