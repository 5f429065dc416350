/**
 * What the outputs of one window share. The next one finds most of its work done: the markup of slides that haven't
 * changed since, which only counts under the same addresses, and copies of files that haven't either.
 */
import { randomUUID } from 'node:crypto';
import { join } from 'node:path';
import { RenderMemo } from '@velmora/core/render/render-memo';
import { KeptCopies } from './kept-copies.ts';
import { type OutputHold, OutputStore, type StoreServices } from './output-store.ts';

export interface HeldStore {
  readonly store: OutputStore;
  readonly hold: OutputHold;
}

export class SharedOutputs {
  readonly memo = new RenderMemo();
  readonly kept: KeptCopies;
  readonly #services: StoreServices;
  readonly #key = randomUUID();
  #store: Promise<OutputStore> | undefined;

  constructor(services: StoreServices) {
    this.#services = services;
    this.kept = new KeptCopies(join(services.scratch.folder, `kept-${this.#key}`));
  }

  /** Outputs that are made at the same time hold one store, and the next ones another under the same key. */
  async hold(): Promise<HeldStore> {
    for (;;) {
      const opened = (this.#store ??= OutputStore.open(this.#services, this.#key));
      const store = await opened.catch(() => undefined);
      if (store && !store.isClosed) return { store, hold: store.hold() };
      if (this.#store === opened) this.#store = undefined;
      if (!store) await opened; // tells why
    }
  }

  /** The window is gone, or shows another presentation. */
  close(): Promise<void> {
    return this.kept.clear();
  }
}
