/** Tells listeners by name. A listener that throws doesn't keep the others from hearing. */
import type { Unsubscribe } from './desktop-shell.ts';

/**
 * `Events` maps each name to the type of its listener, and both methods take their parameter types
 * from it. Subclasses such as `ProcessApplication` inherit `emit` as a public method, so whoever
 * holds the object can emit too.
 */
export class Emitter<Events> {
  /**
   * Sets, so the same function added twice under one name is called once, and a single unsubscribe
   * removes it. The parameters are `never[]` because listeners of different shapes share the map;
   * `on` and `emit` cast at the edges.
   */
  readonly #listeners = new Map<keyof Events, Set<(...words: never[]) => void>>();

  on<Name extends keyof Events>(name: Name, listener: Events[Name]): Unsubscribe {
    const listeners = this.#listeners.get(name) ?? new Set();
    this.#listeners.set(name, listeners);
    listeners.add(listener as (...words: never[]) => void);
    // Harmless when called again, as deleting an absent listener does nothing. The emptied set
    // stays in the map for the next `on`.
    return () => listeners.delete(listener as (...words: never[]) => void);
  }

  emit<Name extends keyof Events>(
    name: Name,
    ...words: Events[Name] extends (...words: infer Words) => void ? Words : never
  ): void {
    // Listeners run one after another in the order they were added, before `emit` returns. The set
    // is walked live: a listener removed before its turn is skipped, and one added meanwhile still
    // hears this event. A name without listeners does nothing.
    for (const listener of this.#listeners.get(name) ?? []) {
      try {
        listener(...(words as unknown as never[]));
      } catch (error) {
        // Written out and not thrown on, so the caller of `emit` doesn't learn of the failure and
        // the loop goes on to the next listener.
        process.stderr.write(`[shell] A listener of "${String(name)}" failed: ${String(error)}\n`);
      }
    }
  }
}
