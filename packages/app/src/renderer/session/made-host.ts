/**
 * A host for tests of pages, in the page itself: it has a real shared document and publishes as the real one does, but
 * knows only a few operations and draws nothing.
 */
import { drained } from '@velmora/core/base/resumable';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { emptyPresentationIdEffects } from '@velmora/core/edits/operation-results';
import { type CompositeSelection, normalizeCompositeSelection, onlySlide } from '@velmora/core/edits/selection';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { resolvedPair } from '@velmora/core/render/resolved-pair';
import { theme } from '@velmora/core/scene/made-slides';
import { applyCheckedUpdate, encodeDocument, newSharedDocument } from '../../shared/document/crdt.ts';
import { buildSharedDocument } from '../../shared/document/build.ts';
import { elementRegistry } from '../../shared/document/element-registry.ts';
import { writeSequenceValues } from '../../shared/document/entity-values.ts';
import { sharedDocumentHandles, type SharedDocumentHandles } from '../../shared/document/layout.ts';
import { ORIGINS } from '../../shared/document/origins.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import type { CommandResult, OperationRequest } from '../../shared/contracts/runtime-edits.ts';
import type { ProjectionSlide, ReadyRender, RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import type { RoomPeer, RoomPointer } from '../../shared/contracts/presence.ts';
import type { DocumentPublication, OpenAnswer, RuntimeNotice } from '../../shared/contracts/runtime.ts';
import type { FlushRequest, FlushResponse } from '../../shared/contracts/flush.ts';
import { LOCAL_EDITING } from '../../shared/folder-editing-notice.ts';
import { encodeSnapshotWire, type PublicationBaseline, type SnapshotWire } from '../../shared/publication/wire.ts';
import type { SessionPort } from './session-port.ts';

/**
 * Stands both in the record and in the front matter of the text, so that the two halves name the
 * same presentation.
 */
const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';

/**
 * Both functions are fields that hold arrows, so `port` can hand out `on` by itself and it still
 * reaches these listeners.
 */
class Channel<Payload> {
  readonly #listeners = new Set<(payload: Payload) => void>();
  readonly on = (listener: (payload: Payload) => void): (() => void) => {
    // A function that is added twice is held once, and the first stop ends it.
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  };
  /** As the socket does: later, and as a copy. */
  readonly tell = (payload: Payload): void => {
    // Copied now and not in the microtask, so nothing that the host changes after telling gets
    // into the message. The listeners of one message share this one copy.
    const sent = structuredClone(payload);
    // Who listens is looked up when the microtask runs: a listener that joins right after `tell`
    // still hears, one that has left by then doesn't. Messages arrive in the order in which they
    // were told.
    queueMicrotask(() => this.#listeners.forEach((listener) => listener(sent)));
  };
}

/**
 * Requests come in through `port` and pass `#answer`, apart from the pointer. What they change
 * lives in the shared document and in a few counters, from which `snapshot` builds the whole state
 * anew. `publish` sends that state over `snapshots`, while changes of the document itself go over
 * `documents`. Tests act as the host or as somebody else through `change`, `replace` and
 * `publish`.
 */
export class MadeHost {
  readonly openings = new Channel<OpenAnswer>();
  readonly snapshots = new Channel<SnapshotWire>();
  readonly documents = new Channel<DocumentPublication>();
  readonly notices = new Channel<RuntimeNotice>();
  readonly peers = new Channel<{ sessionId: string; peers: readonly RoomPeer[] }>();
  readonly pointers = new Channel<{ sessionId: string; pointers: readonly RoomPointer[] }>();
  readonly flushes = new Channel<FlushRequest>();
  readonly responses: FlushResponse[] = [];
  readonly requests: OperationRequest[] = [];
  /** Runs before each answer: a test can hold one back, or refuse. */
  beforeAnswer: (method: string) => Promise<void> | void = () => undefined;
  /**
   * `replace` puts other handles here, so handles that were read before it belong to a document
   * that is no longer published.
   */
  handles: SharedDocumentHandles;
  document = 1;
  /**
   * Counts publications, while `#ordinal` counts states of the document. A selection raises only
   * this one, an update from the page only the ordinal, and `change` raises both.
   */
  #sequence = 0;
  #ordinal = 1;
  /**
   * The last update that was applied to the present document; `replace` starts it again at 0.
   */
  #applied = 0;
  #selection: CompositeSelection;
  /**
   * What the page holds, as far as the host knows. Without it the next publication is encoded with
   * nothing to build on.
   */
  #baseline: PublicationBaseline | undefined;

  /** @param slides of the layout `plain`, with their words by block */
  constructor(slides: Readonly<Record<string, { readonly objects?: readonly object[]; readonly words?: object }>>) {
    const sources = Object.entries(slides).map(([id, { objects = [] }]) => [id, { layout: 'plain', objects }] as const);
    // A slide with the words { title: 'Hi' } becomes its slide marker, a blank line, the text
    // marker for title, a blank line and Hi. A slide without words keeps its marker.
    const pages = Object.entries(slides).map(([id, { words = {} }]) => {
      const blocks = Object.entries(words).map(([name, text]) => `<!-- text: ${name} -->\n\n${text}\n`);
      return [`<!-- slide: ${id} -->`, '', ...blocks].join('\n');
    });
    const record = {
      velmora: '1.0',
      type: 'presentation',
      id: ID,
      theme: 'paper',
      slides: Object.fromEntries(sources),
    };
    const reading = readCompositePresentation({
      root: '/deck',
      jsonText: JSON.stringify(record),
      markdownText: `---\nvelmora: "1.0"\nid: ${ID}\n---\n\n${pages.join('\n')}`,
    });
    this.handles = sharedDocumentHandles(newSharedDocument());
    drained(buildSharedDocument(this.handles, reading as never, { theme }));
    // The first slide is the first key of `slides`. Without slides nothing is active.
    this.#selection = onlySlide(sources[0]?.[0] ?? null);
  }

  snapshot(): RuntimeSnapshot {
    // Read from the shared document each time, so edits of any origin show without a second copy
    // to keep in step.
    const record = readSharedPresentation(this.handles);
    const { presentation } = drained(
      resolvedPair({ root: '/deck', record, issues: [] }, { ...theme, issues: [] } as never),
    );
    const revision = `r${this.#ordinal}`;
    // Each section names the revision of the whole document, so after any change the sections of
    // untouched slides have a new revision, too.
    const section = ({ id }: { readonly id: string }) => ({ slideId: id, sceneRevision: revision }) as ProjectionSlide;
    // The drawing has the ordinal of the document itself: it is ready at once and never lags
    // behind an edit.
    const render = {
      status: 'ready',
      revision,
      ordinal: this.#ordinal,
      projection: { slides: presentation!.slides.map(section) },
    } as unknown as ReadyRender;
    const history = { canUndo: false, canRedo: false };
    return {
      sessionId: 'session',
      sequence: this.#sequence,
      shown: { kind: 'presentation', key: 'deck' },
      document: {
        sessionId: 'session',
        revision,
        ordinal: this.#ordinal,
        theme: 'paper-1',
        name: 'Deck',
        root: '/deck',
        folder: 'deck',
        persistence: { status: 'saved', localChanges: false },
        history,
        selection: this.#selection,
        presentation: presentation!,
        issues: [],
      },
      drawing: 1,
      render,
      master: null,
      layouts: [],
      themeEditable: false,
      history,
    };
  }

  publish(): number {
    this.#sequence += 1;
    // Encoded against what was sent last, which then becomes the new baseline. Skipping a `tell`
    // in between would leave the page without the state that the next message builds on.
    const { wire, baseline } = encodeSnapshotWire(this.snapshot(), this.#baseline);
    this.#baseline = baseline;
    this.snapshots.tell(wire);
    return this.#sequence;
  }

  /** Somebody else changes the document. */
  change(work: (handles: SharedDocumentHandles) => void): void {
    // Only updates that arise while `work` runs are kept, so the page is sent this change and not
    // the whole document.
    const updates: Uint8Array[] = [];
    const keep = (update: Uint8Array): void => void updates.push(update);
    // Read ahead of the work, since a slide that is removed can't be found afterwards, and the
    // selection is moved by comparing both states.
    const before = readSharedPresentation(this.handles);
    this.handles.doc.on('update', keep);
    this.handles.doc.transact(() => work(this.handles), ORIGINS.outside);
    this.handles.doc.off('update', keep);
    const now = readSharedPresentation(this.handles);
    const isShown = now.slides.some(({ id }) => id === this.#selection.activeSlideId);
    // While the active slide is still there, the selection stays as it is.
    if (!isShown) this.#selection = normalizeCompositeSelection(now, this.#selection, before);
    this.#ordinal += 1;
    // The updates are told before the snapshot, so the page has the changed document when the
    // publication about it arrives. From ordinal 1 and sequence 0, a first change leads to
    // revision r2 in publication 1.
    for (const update of updates) this.documents.tell({ ...this.#address(), kind: 'update', update });
    this.publish();
  }

  /** The document is another one, with the same content. */
  replace(): void {
    const state = encodeDocument(this.handles.doc);
    const doc = newSharedDocument();
    applyCheckedUpdate(doc, state, ORIGINS.build);
    this.handles = sharedDocumentHandles(doc);
    this.document += 1;
    this.#applied = 0;
    // Told after the number was raised, so the message names the new document. Neither ordinal nor
    // sequence moves, and no snapshot follows.
    this.documents.tell({ ...this.#address(), kind: 'replaced', state });
  }

  /**
   * Stands below the channels because its initializer reads their `on`, and fields are set in the
   * order in which they are written.
   */
  readonly port: SessionPort = {
    runtimeOpen: () =>
      this.#answer('open', () => {
        const snapshot = this.snapshot();
        // The page begins with this snapshot, so the next publication may be encoded against it.
        // Opening raises no sequence.
        this.#baseline = encodeSnapshotWire(snapshot).baseline;
        return { snapshot, fileKey: 'files' };
      }),
    runtimeClose: () => this.#answer('close', () => ({ status: 'closed' })),
    runtimeSave: () => this.#answer('save', () => ({ status: 'saved', sequence: this.#sequence })),
    runtimeSelect: ({ selection }) =>
      this.#answer('select', () => {
        this.#selection = selection;
        // The publication is queued before the answer resolves, so its listeners run before
        // whoever awaits the answer goes on.
        return { status: 'selected', sequence: this.publish() };
      }),
    runtimeDocumentState: () =>
      this.#answer('state', () => ({ document: this.document, state: encodeDocument(this.handles.doc) })),
    runtimeRepublish: () =>
      this.#answer('republish', () => {
        // Without a baseline the publication is whole, which a page needs when it can't decode the
        // changes. It still takes a new sequence.
        this.#baseline = undefined;
        this.publish();
      }),
    runtimeTextSizes: () => this.#answer('sizes', () => undefined),
    runtimeTableRows: () => this.#answer('rows', () => null),
    runtimeHoldWords: () => this.#answer('hold', () => undefined),
    runtimePointer: () => undefined,
    runtimePublishTyping: () => this.#answer('typing', () => ({ sequence: this.publish() })),
    runtimeDocumentUpdate: ({ sessionId, sequence, update, document }) =>
      this.#answer('update', () => {
        // An update for a document that was replaced is left out but still acknowledged. With
        // document 2 open, update 5 of document 1 is answered with 5, while `#applied` stays 0.
        if (document === this.document) {
          applyCheckedUpdate(this.handles.doc, update, ORIGINS.historyMirror);
          this.#applied = sequence;
          // Nothing is published here: the page hears of the new ordinal with the next
          // publication, for instance from `runtimePublishTyping`.
          this.#ordinal += 1;
        }
        return { sessionId, appliedSequence: Math.max(this.#applied, sequence) };
      }),
    runtimeMutate: (request) => this.#answer('mutate', () => this.#mutate(request)),
    runtimeUndo: () => this.#answer('undo', () => ({ status: 'empty', sequence: this.#sequence })),
    runtimeRedo: () => this.#answer('redo', () => ({ status: 'empty', sequence: this.#sequence })),
    runtimeLostWords: () => this.#answer('lost', () => ({})),
    runtimeCancelEdit: () => this.#answer('cancel', () => ({ status: 'empty', sequence: this.#sequence })),
    runtimeFlushed: (response) => this.#answer('flushed', () => void this.responses.push(response)),
    onRuntimeOpening: this.openings.on,
    onRuntimeSnapshot: this.snapshots.on,
    onRuntimeDocument: this.documents.on,
    onRuntimeNotice: this.notices.on,
    onRuntimePresence: this.peers.on,
    onRuntimePointers: this.pointers.on,
    onRuntimeFolderEditing: (listener) => {
      // Told at once and not through a channel. The state doesn't change later, so there is
      // nothing to stop.
      listener({ sessionId: 'session', state: LOCAL_EDITING });
      return () => undefined;
    },
    onFlush: this.flushes.on,
  };

  #address() {
    return { sessionId: 'session', document: this.document };
  }

  async #answer<Result>(method: string, work: () => Result): Promise<Result> {
    // Awaited before the work: a test that holds an answer back holds its effect back, too, and a
    // refusal leaves the host unchanged. The work then sees the state of that later moment.
    await this.beforeAnswer(method);
    return structuredClone(work());
  }

  #mutate(request: OperationRequest): CommandResult {
    // Recorded before the check, so tests also find requests that turn out stale.
    this.requests.push(request);
    const { unchangedSince } = request;
    // A request made on r1 is stale once the ordinal is 2. One that names no revision is applied
    // to whatever is there.
    if (unchangedSince && unchangedSince.revision !== `r${this.#ordinal}`) {
      return { status: 'stale', sequence: this.#sequence };
    }
    this.change(({ doc }) => this.#apply(request.operation, doc));
    // Made after the change, so the sequence is that of the publication that shows the edit.
    const result = { ids: emptyPresentationIdEffects(), skipped: [], sequence: this.#sequence };
    return { status: 'applied', ordinal: this.#ordinal, ...result };
  }

  #apply(operation: OperationRecord, doc: SharedDocumentHandles['doc']): void {
    // Thrown inside the work of `#answer`, so the request is rejected.
    if (operation.type !== 'transformObjects') throw new Error(`The made host knows no ${operation.type}`);
    for (const transform of operation.transforms) {
      const record = elementRegistry(doc, operation.slideId).own(transform.objectId);
      // Transforms without a frame, and those of objects that the slide doesn't have, change
      // nothing.
      if (record && 'frame' in transform) writeSequenceValues(record, [['frame', transform.frame]]);
    }
  }
}
