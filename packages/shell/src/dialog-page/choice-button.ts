/** A button that shows one of several choices; its menu offers the others. */
import { element } from './elements.ts';
import { icon } from './icons.ts';
import { MenuPanel } from './menu.ts';

/**
 * Makes a button that opens a radio menu of the choices and keeps the chosen index in its closure.
 * A click or an up or down arrow builds a new menu with the current choice marked. Choosing closes
 * it, returns the focus, changes the label and only then tells the caller.
 */
export function choiceButton(
  label: string,
  choices: readonly string[],
  onChoice: (index: number) => void,
): HTMLButtonElement {
  let current = 0;
  let menu: MenuPanel | undefined;
  let pressedWhileOpen = false;
  const text = element('span', { dir: 'auto' }, choices[0]);
  const close = () => {
    const open = menu;
    menu = undefined; // closing takes the focus away, which closes too
    open?.close();
  };
  const leave = () => {
    close();
    button.focus();
  };
  const open = () => {
    const entries = choices.map((choice, number) => ({
      type: 'radio' as const,
      number,
      label: choice,
      accessKey: -1,
      checked: number === current,
      enabled: true,
    }));
    menu = new MenuPanel(entries, { below: button.getBoundingClientRect() }, label, {
      stage: button.closest('dialog')!, // beside the dialog it would be dead
      choose: ({ number }) => {
        leave();
        current = number;
        text.textContent = choices[number]!;
        onChoice(number);
      },
      leave,
      showsAccessKeys: false,
    });
    menu.mark(current);
    const panel = menu.element;
    // With no next focus target `relatedTarget` is null and `contains` gives false, so the menu
    // closes then too.
    panel.addEventListener('focusout', ({ relatedTarget }) => !panel.contains(relatedTarget as Node | null) && close());
    panel.addEventListener('keydown', (event) => {
      event.stopPropagation();
      event.preventDefault();
      menu?.press(event);
    });
  };
  const button = element(
    'button',
    {
      class: 'button choice',
      title: label,
      'aria-haspopup': 'menu',
      // Pressing the button while the menu is open moves the focus out and closes it before the
      // click arrives; without this note the click would open it again. A click from the keyboard
      // brings no press and opens.
      pointerdown: () => (pressedWhileOpen = menu !== undefined),
      click: () => {
        if (!pressedWhileOpen) open();
        pressedWhileOpen = false;
      },
      keydown: (event: KeyboardEvent) => {
        if (!/^Arrow(Up|Down)$/.test(event.key)) return;
        event.preventDefault();
        open();
      },
    },
    text,
    icon('down'),
  );
  return button;
}
