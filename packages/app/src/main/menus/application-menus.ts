/** Keeps the application's menus as the focused window has them, and does what is chosen there. */
import { isCommandId } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import type { KeyboardLayout } from '@velmora/core/interface/commands/accelerators';
import { DEFAULT_MENU_STATE } from '@velmora/core/interface/commands/menu-state';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import type { FieldMenuRequest, Questions, Window, Windows } from '@velmora/shell/desktop-shell';
import type { Dispatch } from '../commands/dispatch.ts';
import type { RestGate } from '../rest-gate.ts';
import type { RecentPresentations, ShownRecent } from '../stores/recent-presentations.ts';
import {
  applicationMenuTemplate,
  deletedThemeOf,
  menuRoleOf,
  recentRootOf,
  type MenuRole,
} from './application-menu.ts';
import { MenuStates } from './menu-states.ts';
import { textContextMenu } from './text-field-menu.ts';

/**
 * What the menus need from the rest of the application. `isEditor` divides the windows in two:
 * those whose own state the menus show and whose commands carry a window id, and the others.
 * `layout` is a function because the keyboard layout may differ from one build to the next, while
 * `installed` is fixed.
 */
export interface ApplicationMenusHost {
  readonly questions: Questions;
  readonly windows: Pick<Windows, 'focused'>;
  readonly recents: RecentPresentations;
  readonly restGate: RestGate;
  readonly installed: boolean;
  readonly layout: () => KeyboardLayout;
  readonly isEditor: (window: number) => boolean;
  readonly offers: (id: AppCommandId) => boolean;
  readonly dispatch: Dispatch;
  readonly closeWindow: (window: Window) => Promise<unknown>;
  readonly quit: () => void;
}

export class ApplicationMenus {
  readonly states = new MenuStates();
  readonly #host: ApplicationMenusHost;
  /**
   * Replaced as a whole by each refresh, so a menu on the screen may still show entries of the
   * list before.
   */
  #recents: readonly ShownRecent[] = [];
  #isDue = false;

  constructor(host: ApplicationMenusHost) {
    this.#host = host;
    const { questions, restGate } = host;
    // Built at once and not through `changed()`, whose build would wait for `setImmediate` while
    // the menu is already being asked for.
    questions.on('menusAsked', (window) => {
      this.#focused(window); // not every system says which window has come to the front
      this.#build();
    });
    questions.on('menuChosen', (window, id) => this.#choose(window, id));
    questions.on('menuOpen', (window, open) => restGate.pressing(`menu ${window.page.id}`, open));
    questions.on('fieldMenuAsked', (window, field) => {
      void this.#showFieldMenu(window, field).catch(reportUnexpectedError);
    });
    // Also brings the first build, once the list has come.
    this.refreshRecents();
  }

  /** The menus follow the window while it has the focus. */
  follow(window: Window): void {
    const { id } = window.page;
    const focused = () => {
      this.#focused(window);
      this.changed();
    };
    if (window.isFocused) focused(); // a new window has the focus before anybody hears of it
    window.on('focus', focused);
    window.on('blur', () => {
      // A blur counts only when it comes from the window that the states hold as focused. One that
      // arrives after another window took the focus therefore leaves the menus alone.
      if (interfacePlatform() === 'macos' && !window.isDestroyed && this.states.blur(id)) this.changed();
    });
    window.on('fullScreen', () => this.changed());
    window.on('closed', () => this.forget(id));
  }

  #focused({ page: { id } }: Window): void {
    if (this.#host.isEditor(id)) this.states.focus(id);
    else this.states.focusNonDocument(id);
  }

  /**
   * The info view has to be forgotten first: `remove` clears the same entry and the window it
   * belongs to, and `forgetInfoView` would then answer false. `remove` stands to the left of `||`
   * so that it runs in either case.
   */
  forget(window: number): void {
    const wasShown = this.states.forgetInfoView(window);
    if (this.states.remove(window) || wasShown) this.changed();
  }

  /** Builds the menus anew. Windows report at every selection, so what changes at once is built once. */
  changed(): void {
    if (this.#isDue) return;
    this.#isDue = true;
    setImmediate(() => {
      // Reset before the build, so a change reported during it, or after one that threw, can
      // schedule the next.
      this.#isDue = false;
      this.#build();
    });
  }

  refreshRecents(): void {
    // When the list can't be read, the error is reported and the recents shown so far stay.
    this.#host.recents.shown().then((recents) => {
      this.#recents = recents;
      this.changed();
    }, reportUnexpectedError);
  }

  #build(): void {
    const { questions, windows, layout, installed, offers } = this.#host;
    const template = applicationMenuTemplate({
      state: this.states.activeState,
      fullScreen: windows.focused()?.isFullScreen ?? false,
      platform: interfacePlatform(),
      layout: layout(),
      recents: this.#recents,
      nonDocument: this.states.nonDocument,
      installed,
      offers,
    });
    questions.setApplicationMenu(template);
  }

  /**
   * The id alone tells what was chosen. `delete-theme:basic` becomes the command `delete-theme`
   * with the key `basic`, an id with the role prefix is performed on the window, and a command's
   * own id is dispatched as it is. An id that fits none of these does nothing.
   */
  #choose(window: Window, id: string): void {
    const { dispatch, isEditor } = this.#host;
    const role = menuRoleOf(id);
    const recentRoot = recentRootOf(id);
    const themeKey = deletedThemeOf(id);
    const from = isEditor(window.page.id) ? window.page.id : null;
    if (role) {
      this.#perform(window, role).catch(reportUnexpectedError);
    } else if (recentRoot !== undefined) {
      // The root comes from the id, the folder from the present list. If the entry has left the
      // list since the menu was built, the command goes out with the root alone.
      const recentFolder = this.#recents.find(({ root }) => root === recentRoot)?.folder;
      dispatch({ command: 'open-recent', recentRoot, ...(recentFolder !== undefined && { recentFolder }) }, from);
    } else if (themeKey !== undefined) {
      dispatch({ command: 'delete-theme', themeKey }, from);
    } else if (isCommandId(id)) {
      dispatch({ command: id }, from);
    }
  }

  async #perform(window: Window, role: MenuRole): Promise<void> {
    if (role === 'close') await this.#host.closeWindow(window);
    else if (role === 'quit') this.#host.quit();
    else if (role === 'minimize') await window.minimize();
    else if (role === 'toggleDevTools') await window.toggleDevTools();
    else await window.page.performEdit(role);
  }

  async #showFieldMenu(window: Window, request: FieldMenuRequest): Promise<void> {
    const { questions, layout, isEditor } = this.#host;
    const { x, y, fromKeys = false } = request;
    const { id } = window.page;
    // A window that hasn't reported yet has no state, so its field menu starts from the default
    // one.
    const state = this.states.stateOf(id) ?? DEFAULT_MENU_STATE;
    const context = { state, platform: interfacePlatform(), layout: layout(), inEditor: isEditor(id) };
    const chosen = await questions.popupMenu(window, textContextMenu(request, context), { x, y, fromKeys });
    // Takes the same way as a choice in the application's menus, so role ids and command ids work
    // alike in both.
    if (chosen !== null) this.#choose(window, chosen);
  }
}
