/**
 * Menus are drawn by the shell and close before the page hears what was chosen. The script that draws them says so with
 * an event, the only thing that reaches from its world into the page's.
 */
const MENU_CHOSEN = 'velmora-menu-chosen';
const MENU_ANSWERED = 'velmora-menu-answered';

export function announceChosenMenu(): void {
  document.dispatchEvent(new Event(MENU_CHOSEN));
}

/** What was chosen in a menu of the page has come here and is done. Those of the window run commands instead. */
export function announceAnsweredMenu(): void {
  document.dispatchEvent(new Event(MENU_ANSWERED));
}

export function followChosenMenus(chosen: () => void, answered: () => void): () => void {
  document.addEventListener(MENU_CHOSEN, chosen);
  document.addEventListener(MENU_ANSWERED, answered);
  return () => {
    document.removeEventListener(MENU_CHOSEN, chosen);
    document.removeEventListener(MENU_ANSWERED, answered);
  };
}
