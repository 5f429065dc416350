/** What the host keeps about each editor window, by the id of its page. */
import { resolve } from 'node:path';
import type { Window } from '@velmora/shell/desktop-shell';
import type { Blocking } from './open-presentations.ts';

export interface EditorWindowRecord {
  readonly id: number;
  readonly window: Window;
  /** The host closes the window itself: nobody is asked. */
  allowClose: boolean;
  closing: Promise<Blocking | null> | null;
  agentOpened: boolean;
  /** Why its presentation didn't open. */
  refusedOpen: RefusedOpen | null;
  claim: FolderClaim | null;
}

export interface RefusedOpen {
  readonly root: string;
  readonly message: string;
}

/** A folder that a window is opening. */
export interface FolderClaim {
  /** Where it is now, and where it was when it was asked for. */
  root: string;
  readonly asked: string;
  readonly folder: string | undefined;
}

export class EditorWindowRecords {
  readonly #records = new Map<number, EditorWindowRecord>();

  add(window: Window, agentOpened: boolean): EditorWindowRecord {
    const record: EditorWindowRecord = {
      id: window.page.id,
      window,
      allowClose: false,
      closing: null,
      agentOpened,
      refusedOpen: null,
      claim: null,
    };
    this.#records.set(record.id, record);
    return record;
  }

  get(id: number): EditorWindowRecord | undefined {
    return this.#records.get(id);
  }

  has(id: number): boolean {
    return this.#records.has(id);
  }

  values(): readonly EditorWindowRecord[] {
    return [...this.#records.values()];
  }

  get size(): number {
    return this.#records.size;
  }

  forget(id: number): void {
    this.#records.delete(id);
  }

  reserve(id: number, root: string, folder?: string): FolderClaim {
    const place = resolve(root);
    const claim: FolderClaim = { root: place, asked: place, folder };
    const record = this.get(id);
    if (record) record.claim = claim;
    return claim;
  }

  /** The folder moved while it was being opened. */
  follow(id: number, claim: FolderClaim, root: string): void {
    if (this.get(id)?.claim === claim) claim.root = resolve(root);
  }

  claimFor(id: number, root: string): FolderClaim | null {
    const claim = this.get(id)?.claim;
    return claim?.asked === resolve(root) ? claim : null;
  }

  release(id: number, claim: FolderClaim): void {
    const record = this.get(id);
    if (record?.claim === claim) record.claim = null;
  }

  authorAsked(id: number): void {
    const record = this.get(id);
    if (record) record.agentOpened = false;
  }

  rememberRefusedOpen(id: number, refusal: RefusedOpen): void {
    const record = this.get(id);
    if (record) record.refusedOpen = refusal;
  }

  /**
   * Closes the window once its presentation is. Whoever asks meanwhile shares that close.
   *
   * @returns what stands in the way, or null
   */
  closeOnce(id: number, close: () => Promise<Blocking | null>): Promise<Blocking | null> {
    const record = this.get(id);
    if (!record) return Promise.resolve(null);
    record.closing ??= this.#close(record, close);
    return record.closing;
  }

  async #close(record: EditorWindowRecord, close: () => Promise<Blocking | null>): Promise<Blocking | null> {
    try {
      const blocking = await close();
      if (!blocking) await this.closeUnasked(record.id);
      return blocking;
    } finally {
      record.closing = null;
    }
  }

  async closeUnasked(id: number): Promise<void> {
    const record = this.get(id);
    if (!record) return;
    record.allowClose = true;
    if (!record.window.isDestroyed) await record.window.close();
  }
}
