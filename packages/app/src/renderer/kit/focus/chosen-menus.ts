/**
 * Menus are drawn by the shell and close before the page hears what was chosen. The script that draws them says so with
 * an event, the only thing that reaches from its world into the page's.
 */
const MENU_CHOSEN = 'velmora-menu-chosen';

export function announceChosenMenu(): void {
  document.dispatchEvent(new Event(MENU_CHOSEN));
}

export function followChosenMenus(chosen: () => void): () => void {
  document.addEventListener(MENU_CHOSEN, chosen);
  return () => document.removeEventListener(MENU_CHOSEN, chosen);
}
