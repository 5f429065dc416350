/**
 * Which window has the focus. Pages tell whether they have it, but what two of them say may cross on its way, and
 * without a screen every page believes that it has the focus. Of those that say so, the one that came forward last is
 * right.
 */
export interface FocusClaimant {
  readonly claimsFocus: boolean;
  setFocused(focused: boolean): void;
}

export class WindowFocus {
  /** The foremost last. */
  #order: readonly FocusClaimant[] = [];

  bringForward(window: FocusClaimant): void {
    this.#order = [...this.#others(window), window];
    this.settle();
  }

  addBehind(window: FocusClaimant): void {
    this.#order = [window, ...this.#others(window)];
    this.settle();
  }

  drop(window: FocusClaimant): void {
    this.#order = this.#others(window);
    this.settle();
  }

  /** Called also when a window no longer claims the focus. */
  settle(): void {
    const focused = this.#order.findLast(({ claimsFocus }) => claimsFocus);
    for (const window of this.#order) if (window !== focused) window.setFocused(false);
    focused?.setFocused(true);
  }

  #others(window: FocusClaimant): FocusClaimant[] {
    return this.#order.filter((each) => each !== window);
  }
}
