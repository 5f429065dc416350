/** Menus that pop up at a place, and the application's menus in a bar at the top of the window. */
import type { DrawnMenu, DrawnMenuBar } from '../questions/drawn-questions.ts';
import { element } from './elements.ts';
import { labelParts, MenuPanel, TypedLetters } from './menu.ts';
import { openStage, type Stage } from './stage.ts';

/** Takes the number of the chosen entry, or nothing. */
type Answer = (number?: number) => void;

export function openPopupMenu(question: DrawnMenu, language: string, answer: Answer): Stage {
  const { entries, place } = question;
  const stage = openStage({ language, quiet: true });
  const panel = new MenuPanel(entries, place, '', {
    stage: stage.element,
    choose: ({ number }) => answer(number),
    leave: () => answer(),
    showsAccessKeys: place.fromKeys ?? false,
  });
  if (place.fromKeys) panel.markFirst();
  stage.element.addEventListener('keydown', (event) => {
    event.preventDefault();
    if (isShortcut(event)) answer();
    else panel.press(event);
  });
  leaveByPressingOutside(stage, answer);
  return stage;
}

export function openMenuBar({ menus, label, opens }: DrawnMenuBar, language: string, answer: Answer): Stage {
  const stage = openStage({ language, quiet: true });
  const titles = menus.map((menu) =>
    element(
      'div',
      {
        role: 'menuitem',
        tabindex: -1,
        'aria-haspopup': 'menu',
        'aria-expanded': 'false',
        'aria-keyshortcuts': menu.label[menu.accessKey]?.toUpperCase(),
      },
      ...labelParts(menu, true),
    ),
  );
  stage.element.append(element('div', { class: 'bar', role: 'menubar', tabindex: -1, 'aria-label': label }, ...titles));
  const names = menus.map((menu) => menu.label);
  const typed = new TypedLetters();
  let marked = -1;
  let panel: MenuPanel | undefined;

  const mark = (index: number) => {
    titles[marked]?.classList.remove('marked');
    marked = (index + titles.length) % titles.length;
    titles[marked]!.classList.add('marked');
    titles[marked]!.focus();
  };
  const close = () => {
    panel?.close();
    panel = undefined;
    titles[marked]?.setAttribute('aria-expanded', 'false');
  };
  const open = (index: number, fromKeys: boolean) => {
    close();
    mark(index);
    const title = titles[marked]!;
    title.setAttribute('aria-expanded', 'true');
    const { submenu = [], label } = menus[marked]!;
    panel = new MenuPanel(submenu, { below: title.getBoundingClientRect() }, label, {
      stage: stage.element,
      choose: ({ number }) => answer(number),
      leave: () => answer(), // a bar that stayed would take the words that its author goes on with
      beside: (step) => open(marked + step, true),
      showsAccessKeys: true,
    });
    if (fromKeys) panel.markFirst();
  };

  /** The pointer came over from another menu: a press on the title means the menu that just opened by that. */
  let isOpenByMove = false;
  titles.forEach((title, index) => {
    title.addEventListener('pointerdown', () => {
      if (!panel || index !== marked) open(index, false);
      else if (!isOpenByMove) close();
      isOpenByMove = false;
    });
    title.addEventListener('click', () => {
      if (!panel) answer();
    });
    // The bar may have come up under a pointer at rest, while its author uses the keys.
    title.addEventListener('pointermove', () => {
      if (index === marked) return;
      isOpenByMove = panel !== undefined;
      if (isOpenByMove) open(index, false);
      else mark(index);
    });
  });
  stage.element.addEventListener('keydown', (event) => {
    event.preventDefault();
    const { key } = event;
    if (key === 'F10' || key === 'Alt' || isShortcut(event)) answer();
    else if (panel) panel.press(event);
    else if (key === 'ArrowRight') mark(marked + 1);
    else if (key === 'ArrowLeft') mark(marked - 1);
    else if (key === 'Escape') answer();
    else if (/^(ArrowDown|ArrowUp|Enter| )$/.test(key)) open(marked, true);
    else if (key.length === 1) {
      const keyed = menus.findIndex(({ label, accessKey }) => label[accessKey]?.toLowerCase() === key.toLowerCase());
      const found = keyed >= 0 ? keyed : typed.find(key, marked, names);
      if (found >= 0) open(found, true);
    }
  });
  leaveByPressingOutside(stage, answer);
  if (opens) open(0, false);
  else mark(0);
  return stage;
}

/** Whoever presses one is done with the menu, and its letter is no entry's. */
const isShortcut = ({ key, ctrlKey, metaKey }: KeyboardEvent): boolean => key.length === 1 && (ctrlKey || metaKey);

/**
 * A click outside only closes the menu. The secondary button, pressed elsewhere, goes on to what lies there and may
 * bring up another menu.
 */
function leaveByPressingOutside(stage: Stage, answer: Answer): void {
  const isOutside = (event: Event) => !(event.target as Element).closest?.('.menu, .bar');
  stage.element.addEventListener('mousedown', (event) => {
    if (!isOutside(event) || event.button !== 2) return;
    event.preventDefault(); // else the stage takes the focus that the page just got back
    answer();
  });
  stage.element.addEventListener('click', (event) => isOutside(event) && answer());
  stage.element.addEventListener('contextmenu', (event) => event.preventDefault());
  stage.onLeave(() => answer());
}
