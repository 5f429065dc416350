/** Takes in what the host publishes, and brings it into the store in one step. */
import type { DocumentSnapshot, RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import { keptWhereEqual } from '../../shared/publication/changes.ts';
import {
  decodePublication,
  publicationBaseline,
  type PublicationBaseline,
  type SnapshotWire,
} from '../../shared/publication/wire.ts';
import { DisplayedDocument, type TextMeasurer } from './displayed-document.ts';
import type { LocalSelection } from './local-selection.ts';
import { earlyRenderAfter, surfaceAfter } from './render-state.ts';
import type { RuntimeState, RuntimeStateStore } from './runtime-state.ts';
import type { SessionPort } from './session-port.ts';

export interface PublicationReceiverParts {
  readonly port: Pick<SessionPort, 'runtimeRepublish'>;
  readonly store: RuntimeStateStore;
  readonly measurer: TextMeasurer;
  readonly selection: LocalSelection;
}

/**
 * What `#show` writes into the store, all of it in one step.
 */
type Shown = Pick<RuntimeState, 'snapshot' | 'surfaceRender' | 'earlyRender' | 'root'>;

/**
 * Compares by identity. It finds nothing new only because the steps before it hand back the same
 * records where nothing changed.
 */
const isShown = (next: Shown, before: Shown): boolean =>
  (Object.keys(next) as (keyof Shown)[]).every((key) => next[key] === before[key]);

/**
 * `install` begins a session with a whole snapshot, and `accept` decodes later publications
 * against the last one. Both keep the snapshot as the host published it and leave it to `#show` to
 * add sizes and selection. Those must never get into the baseline, since the host encodes its next
 * changes against its own state.
 */
export class PublicationReceiver {
  readonly #parts: PublicationReceiverParts;
  readonly #displayed = new DisplayedDocument();
  #baseline: PublicationBaseline | undefined;
  /** The session that was asked for a whole snapshot. */
  #asked: string | undefined;

  constructor(parts: PublicationReceiverParts) {
    this.#parts = parts;
  }

  /** The document as it was published last, without the window's own sizes and selection. */
  get authored(): DocumentSnapshot | null {
    return this.#baseline?.snapshot.document ?? null;
  }

  /** A whole snapshot, as a session begins with it. */
  install(snapshot: RuntimeSnapshot): void {
    const { snapshot: held } = this.#parts.store.getState();
    // A publication may have overtaken the opening: with sequence 6 shown, a snapshot of sequence
    // 4 would take the window back.
    if (held?.sessionId === snapshot.sessionId && held.sequence >= snapshot.sequence) return;
    if (held?.sessionId !== snapshot.sessionId) this.#forgetSizes();
    this.#baseline = publicationBaseline(snapshot);
    this.#show(snapshot);
  }

  /** Whether the publication was taken. */
  accept(wire: SnapshotWire): boolean {
    const { sessionId } = wire;
    // Before the first `install` there is no session, so nothing is taken.
    if (this.#parts.store.getState().snapshot?.sessionId !== sessionId) return false;
    const decoded = decodePublication(wire, this.#baseline);
    // Not awaited, as the whole snapshot comes as a publication of its own. Until then the old
    // state stays shown.
    if (decoded.status === 'mismatch') void this.#askForWhole(sessionId);
    if (decoded.status !== 'decoded') return false;
    this.#baseline = decoded.baseline;
    if (wire.baseSequence === undefined) this.#asked = undefined;
    this.#show(decoded.snapshot);
    return true;
  }

  /** Brings a change of the selection or of measured sizes into what is shown. */
  showAgain(): void {
    if (this.#baseline && this.#parts.store.getState().snapshot) this.#show(this.#baseline.snapshot);
  }

  forget(): void {
    this.#baseline = this.#asked = undefined;
    this.#forgetSizes();
  }

  #forgetSizes(): void {
    this.#parts.measurer.forget();
    this.#displayed.forget();
  }

  async #askForWhole(sessionId: string): Promise<void> {
    // Further publications may mismatch before the whole one arrives, and they don't ask again.
    if (this.#asked === sessionId) return;
    this.#asked = sessionId;
    try {
      await this.#parts.port.runtimeRepublish({ sessionId });
    } catch {
      this.#asked = undefined; // the next publication asks again
    }
  }

  #show(published: RuntimeSnapshot): void {
    const { store, measurer, selection } = this.#parts;
    const before = store.getState();
    // The drawings and document from before count only within the same session and the same thing
    // shown. Otherwise the new one starts without them.
    const isSameShow =
      before.snapshot?.sessionId === published.sessionId && before.snapshot.shown.key === published.shown.key;
    const { render, sequence } = published;
    const surfaceRender = surfaceAfter(render, isSameShow ? before.surfaceRender : null);
    const earlyRender = earlyRenderAfter(render, isSameShow ? before.earlyRender : null);
    // The measurer hears of other drawings before it is asked for their sizes below.
    if (surfaceRender !== before.surfaceRender || earlyRender !== before.earlyRender) {
      measurer.renderedEdit(surfaceRender, earlyRender);
    }
    const sized = this.#displayed.of(published.document, measurer.of(surfaceRender, earlyRender));
    // Sizes come first, then the selection. The sequence tells whether the host knows the author's
    // choice by now.
    const document = selection.shownIn(sized, sequence, isSameShow ? before.snapshot?.document : undefined);
    const shown = document === published.document ? published : { ...published, document };
    // `showAgain` brings the same sequence again. If sizes and selection are as before, the held
    // record is kept and the store isn't told. A newer sequence makes a new snapshot anyway.
    const snapshot = before.snapshot?.sequence === sequence ? keptWhereEqual(before.snapshot, shown) : shown;
    const next = { snapshot, surfaceRender, earlyRender, root: document.root };
    if (!isShown(next, before)) store.setState(next); // everything in the window looks again when it is told
  }
}
