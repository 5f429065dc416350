/**
 * What each window last told about itself, and which window the application's menus follow. While a window without a
 * presentation has the focus, they follow none.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { DEFAULT_MENU_STATE, type MenuState } from '@velmora/core/interface/commands/menu-state';

export class MenuStates {
  readonly #states = new Map<number, MenuState>();
  readonly #infoViews = new Map<number, boolean>();
  #active: number | undefined;
  #nonDocument = false;
  #nonDocumentWindow: number | undefined;

  /** True when something changed. */
  update(window: number, state: MenuState): boolean {
    if (sameData(this.#states.get(window), state)) return false;
    this.#states.set(window, state);
    this.#active ??= window;
    return true;
  }

  stateOf(window: number): MenuState | undefined {
    return this.#states.get(window);
  }

  focus(window: number): void {
    this.#active = window;
    this.#nonDocument = false;
    this.#nonDocumentWindow = undefined;
  }

  focusNonDocument(window?: number): void {
    this.#nonDocument = true;
    this.#nonDocumentWindow = window;
  }

  /** True when the window had the focus: no window of ours has it now. */
  blur(window: number): boolean {
    if (window !== (this.#nonDocument ? this.#nonDocumentWindow : this.#active)) return false;
    this.focusNonDocument();
    return true;
  }

  /** True when the menus followed the window. */
  remove(window: number): boolean {
    this.#states.delete(window);
    this.#infoViews.delete(window);
    if (this.#nonDocumentWindow === window) this.#nonDocumentWindow = undefined;
    if (this.#active !== window) return false;
    [this.#active] = this.#states.keys();
    return true;
  }

  /** True when the menus must show it. */
  infoViewOpen(window: number, open: boolean): boolean {
    if (this.#infoViews.get(window) === open) return false;
    this.#infoViews.set(window, open);
    return this.#nonDocument && this.#nonDocumentWindow === window;
  }

  showsInfoView(window: number): boolean {
    return this.#infoViews.get(window) ?? false;
  }

  forgetInfoView(window: number): boolean {
    return this.#infoViews.delete(window) && this.#nonDocument && this.#nonDocumentWindow === window;
  }

  get active(): number | undefined {
    return this.#nonDocument ? undefined : this.#active;
  }

  get nonDocument(): boolean {
    return this.#nonDocument;
  }

  /** The focused window without a presentation, when it has an info view of its own. */
  get ownWindow(): number | undefined {
    const window = this.#nonDocument ? this.#nonDocumentWindow : undefined;
    return window !== undefined && this.#infoViews.has(window) ? window : undefined;
  }

  get activeState(): MenuState {
    const { ownWindow, active } = this;
    if (ownWindow !== undefined) return { ...DEFAULT_MENU_STATE, infoViewVisible: this.showsInfoView(ownWindow) };
    return (active === undefined ? undefined : this.#states.get(active)) ?? DEFAULT_MENU_STATE;
  }
}
