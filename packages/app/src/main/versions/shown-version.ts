/** The saved version that a window shows in place of the presentation. Its author can look around in it. */
import { type CompositeSelection, normalizeCompositeSelection } from '@velmora/core/edits/selection';
import { sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { DocumentState } from '../../shared/contracts/runtime.ts';
import type { DocumentUpdate } from '../../shared/contracts/runtime-edits.ts';
import type { DocumentSnapshot, ShownContent } from '../../shared/contracts/runtime-snapshot.ts';
import { selectableSlides } from '../../shared/selectable-slides.ts';
import type { HistoryOutcome } from '../history/session-history.ts';
import type { BuildInput } from '../runtime/build/build-host.ts';
import type { VersionSnapshot } from '../runtime/build/version-snapshot.ts';
import type { EditedDocument } from '../runtime/edited-document.ts';
import type { EditingSession, EditOutcome } from '../runtime/editing-session/session.ts';
import type { CopiedPresentation } from '../slide-copies/slide-clipboard.ts';
import type { Stage } from '../runtime/stage.ts';

/**
 * The input is a function because the version can be replaced later: each call gives the build
 * input of the version held at that moment.
 */
export type NewStage = (shown: ShownContent, document: DocumentSnapshot, input: () => BuildInput) => Stage;

/**
 * Keeps a version and a selection of its own beside the session. Both change after construction
 * only on the way through `publish`, which hands the stage a fresh document. Edits are refused
 * here, while document updates and typing are passed on to the session.
 */
export class ShownVersion implements EditedDocument {
  readonly stage: Stage;
  readonly #session: EditingSession;
  #version: VersionSnapshot;
  #selection: CompositeSelection;

  constructor(session: EditingSession, version: VersionSnapshot, selection: CompositeSelection, newStage: NewStage) {
    this.#session = session;
    this.#version = version;
    // Needs `#version` to be set already, since the selection is fitted to the slides of the
    // version. The stage comes last, because its first document reads both fields.
    this.#selection = this.#selectionLike(selection);
    const { id, number } = version;
    const shown = { kind: 'version', key: `version ${id}`, number } as const;
    this.stage = newStage(shown, this.#document, () => this.#buildInput);
  }

  get version(): VersionSnapshot {
    return this.#version;
  }

  get selection(): CompositeSelection {
    return this.#selection;
  }

  /** What copies are made of. */
  get presentation(): CopiedPresentation {
    const { parsed, theme } = this.#version;
    const { found, theme: resolved } = theme;
    return { core: { document: parsed.record! }, folder: this.#session.host.folder, theme: { found, resolved } };
  }

  get refusal(): string {
    return text.presentationRuntime.versionReadOnly(this.#version.number);
  }

  /** The version, the presentation's name or what is saved of it may be another one now. */
  publish(version: VersionSnapshot = this.#version): void {
    this.#version = version;
    // A newly read version may lack the slide that was selected, so the selection is fitted again
    // before the stage sees it. Without an argument the same version goes out again, with whatever
    // the session's snapshot says by now.
    this.#selection = this.#selectionLike(this.#selection);
    this.stage.publish(this.#document);
  }

  close(): void {
    // Ends only what was made for this version. The session stays open, since the window goes back
    // to it.
    this.stage.pipeline.dispose();
  }

  get #document(): DocumentSnapshot {
    const { id, revision, theme, document } = this.#version;
    const { presentation, issues } = document;
    // The session's snapshot is the base, without its `spellings`, and the fields of the version
    // are laid over it. The spread must come first, or the live revision, theme and slides would
    // replace those of the version.
    const { spellings: _spellings, ...presented } = this.#session.snapshot;
    const selection = this.#selection;
    return { ...presented, version: id, revision, theme: theme.revision, selection, presentation, issues };
  }

  get #buildInput(): BuildInput {
    // Pair, revision and theme are taken from one snapshot, so that a build never mixes two
    // readings of the version.
    const { revision, theme, document: pair } = this.#version;
    return { pair, revision, ordinal: null, themeRevision: theme.revision, theme: theme.found, masterStamp: null };
  }

  /** The same slide, or the first. */
  #selectionLike(selection: CompositeSelection): CompositeSelection {
    const selectable = selectableSlides(this.#version.document.presentation.slides);
    const found = normalizeCompositeSelection(selectable, selection);
    // A selection from the presentation may name a slide that the version doesn't have. With
    // slides a and b here and c selected there, no active slide is found and a becomes active. A
    // version without selectable slides keeps null.
    if (found.activeSlideId !== null) return found;
    const first = selectable.slides[0]?.id ?? null;
    return normalizeCompositeSelection(selectable, { ...found, activeSlideId: first });
  }

  // What a window does to whatever it shows

  select(selection: CompositeSelection): void {
    const next = this.#selectionLike(selection);
    // Selecting the same again, also as an equal copy, must not publish: the stage would get a
    // document in which nothing has changed.
    if (sameData(next, this.#selection)) return;
    this.#selection = next;
    this.publish();
  }

  /** The words that the window holds are still those of the presentation. */
  get documentState(): DocumentState {
    return this.#session.documentState;
  }

  mutate(): Promise<EditOutcome> {
    // A rejected promise rather than a throw, so that callers meet the refusal where they await
    // the outcome.
    return Promise.reject(new AuthorError(this.refusal));
  }

  applyDocumentUpdate(update: Omit<DocumentUpdate, 'sessionId' | 'theme'>): Promise<number> {
    // Goes to the presentation and not to the version, in line with `documentState`, which is the
    // session's as well.
    return this.#session.applyDocumentUpdate(update);
  }

  cancelEdit(): Promise<HistoryOutcome> {
    // Since `mutate` takes nothing, there is never an edit of the version to cancel.
    return Promise.resolve({ status: 'empty' });
  }

  showTyping(): void {
    this.#session.showTyping();
  }

  replaceCopy(above: number): void {
    this.#session.replaceCopy(above);
  }
}
