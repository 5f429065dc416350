/**
 * Everything that the host keeps for the open presentation of one window: the session that edits it, the pipeline that
 * draws it, and the snapshot by which the window knows of both. Each change is published at once, and again when it is
 * drawn.
 */
import { randomUUID } from 'node:crypto';
import type { DocumentSnapshot, Projection, RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import type { HeldWords, TextMeasure } from '../../shared/contracts/runtime.ts';
import type { Promotion } from '../../shared/contracts/theme-editing.ts';
import { PresentationRuntimeError } from '@velmora/core/messages/request-errors';
import { text } from '@velmora/core/interface/text/current-text';
import type { ObjectInput } from '@velmora/core/edits/operations';
import type { DiscoveredThemeMaster } from '@velmora/core/render/files';
import { sameSlides } from '@velmora/core/presentation/file/same-scene';
import type { CompositeRender } from '@velmora/core/render/join';
import type { ReadPair } from '@velmora/core/render/resolved-pair';
import type { MaterializedPage } from '@velmora/core/scene/theme-pages';
import { sharedTable } from '@velmora/core/words/rich-text/semantic-tree';
import { DocumentHost, type HostClosing, type OpenOptions, type SaveStatus } from '../documents/document-host.ts';
import type { VideoStills } from '../media/movie-stills/video-stills.ts';
import type { ShownPictures } from '../media/shown-pictures.ts';
import type { WebVideoPosters } from '../media/web-video-posters.ts';
import type { LetterModels } from '../ai/text-models/letter-models.ts';
import { editorFileAddressing } from '../output/file-addresses.ts';
import type { Direction, HistoryOutcome, Standpoint, TurnableStep } from '../history/session-history.ts';
import { ThemeEditing, type ShowThemePage } from '../themes/editing/edits-service.ts';
import type { ThemeSettingsRequest } from '../themes/editing/page-steps.ts';
import type { ThemeEditSession } from '../themes/editing/session.ts';
import { sharedHistory } from '../themes/editing/undo-routing.ts';
import { PresentationVersions } from '../versions/presentation-versions.ts';
import type { BuildInput } from './build/build-host.ts';
import { DRAWING } from './build/pipeline.ts';
import { clashesSince } from './clashing-words.ts';
import type { EditedDocument } from './edited-document.ts';
import {
  EditingSession,
  type EditOutcome,
  type EditRequest,
  type SessionHooks,
  type WordsLook,
} from './editing-session/session.ts';
import type { KeptReason, KeptVersion } from '../documents/kept-words.ts';
import { RuntimeNotices } from './notices.ts';
import { Stage, type StageHost } from './stage.ts';
import { MeasuredTextSizes } from './text-sizes/measured-sizes.ts';
import type { MeasuringPage } from './text-sizes/measuring-page.ts';
import { type ThemeFacts, themeFacts } from './theme-facts.ts';

/** What a window calls its open presentation. */
export interface SessionNames {
  readonly sessionId: string;
  /** Names the presentation's files in their addresses. */
  readonly fileKey: string;
}

export interface RuntimeOptions extends Pick<SessionHooks, 'seal' | 'updated' | 'replaced'> {
  readonly names?: SessionNames;
  readonly document?: OpenOptions;
  readonly measuring?: Pick<MeasuringPage, 'measure' | 'wordClashes'> | undefined;
  readonly letterModels?: LetterModels | undefined;
  readonly stills?: Pick<VideoStills, 'peek'> | undefined;
  readonly posters?: Pick<WebVideoPosters, 'peek'> | undefined;
  readonly shownPictures?: Pick<ShownPictures, 'peek'> | undefined;
  readonly bundledFontsRoot: string;
  /** Failures of work that nobody waits for. */
  readonly report: (error: unknown) => void;
}

export interface DrawnThemePages extends Projection {
  /** False while stills of movies, or smaller copies of pictures, are missing that are being made. */
  readonly isWhole: boolean;
}

function tellOfWords(notices: RuntimeNotices, { id, number }: KeptVersion, reason: KeptReason): void {
  const { wordsKept, wordsFound, wordsApart, wordsChangedByOthers } = text.presentationRuntime;
  if (reason === 'apart') return notices.tell(wordsApart(number)); // the version changes with each word until they meet
  const sentence = { changed: wordsKept, unsaved: wordsFound, others: wordsChangedByOthers }[reason];
  notices.tellOfVersion(sentence(number), id);
}

export class PresentationRuntime {
  readonly session: EditingSession;
  readonly notices: RuntimeNotices;
  readonly fileKey: string;
  readonly textSizes = new MeasuredTextSizes();
  readonly versions: PresentationVersions;
  readonly #options: RuntimeOptions;
  readonly #slides: Stage;
  readonly #theme: ThemeEditing;
  readonly #listeners = new Set<(snapshot: RuntimeSnapshot) => void>();
  readonly #unsubscribe: readonly (() => void)[];
  #snapshot: RuntimeSnapshot;
  #facts: ThemeFacts | undefined;
  readonly #over = new AbortController();
  /** How often a drawing asked for a picture that is still being made. */
  #awaited = 0;
  #heldWords: HeldWords | undefined;

  static async open(root: string, options: RuntimeOptions): Promise<PresentationRuntime> {
    const { report, names = newSessionNames() } = options;
    const notices = new RuntimeNotices();
    const host = await DocumentHost.open(root, {
      onBackgroundError: report,
      onWordsKept: (version, reason) => tellOfWords(notices, version, reason),
      onWordsFound: (version) => tellOfWords(notices, version, 'unsaved'),
      onSlidesAwaited: () => notices.tell(text.presentationRuntime.slideArriving),
      onSlidesLacking: (advice) => notices.advise(advice),
      ...options.document,
    });
    try {
      const relay: { runtime?: PresentationRuntime } = {};
      const session = await EditingSession.open(host, names.sessionId, {
        ...options,
        seal: async (reason) => {
          const sealed = await options.seal(reason);
          return sealed && relay.runtime ? relay.runtime.#theme.sealed(sealed) : sealed;
        },
        published: (document) => {
          if (!relay.runtime) return;
          relay.runtime.#slides.publish(document);
          relay.runtime.versions.published();
        },
        refusal: () => relay.runtime?.versions.shown?.refusal,
        stepped: () => {
          if (relay.runtime) relay.runtime.#theme.discardRedo();
        },
        layingAnew: () => (relay.runtime ? relay.runtime.#watchWords() : undefined),
        textSizes: () => (relay.runtime ? relay.runtime.#slides.pipeline.textSizes : new Map()),
      });
      relay.runtime = new PresentationRuntime(session, notices, { ...options, names });
      return relay.runtime;
    } catch (error) {
      await host.close({ discard: true }).catch(report);
      throw error;
    }
  }

  private constructor(
    session: EditingSession,
    notices: RuntimeNotices,
    options: RuntimeOptions & { readonly names: SessionNames },
  ) {
    this.session = session;
    this.notices = notices;
    this.fileKey = options.names.fileKey;
    this.#options = options;
    const { host } = session;
    const changed = () => this.#publish();
    this.#slides = new Stage(PRESENTATION_SHOWN, session.snapshot, {
      ...this.#stageHost(() => this.#buildInput(session.published, session.snapshot)),
      forgetsTextSizes: true,
      changed: (stage) => {
        if (this.#shown === stage) changed();
        else this.#theme.publish(); // whether everything is saved concerns it, too
      },
    });
    this.#theme = new ThemeEditing({
      session,
      hooks: options,
      textSizes: ({ pipeline }) => pipeline.textSizes,
      newStage: (theme) =>
        new Stage({ kind: 'theme', key: `theme ${theme.themeKey}` }, theme.snapshot, {
          ...this.#stageHost(() => this.#buildInput(theme.published, theme.snapshot)),
          changed,
        }),
    });
    this.versions = new PresentationVersions({
      session,
      newStage: (shown, document, input) =>
        new Stage(shown, document, { ...this.#stageHost(input), refreshTheme: () => this.versions.read(), changed }),
      showing: () => {
        if (this.#shown === this.#slides) this.#slides.show();
        else this.#slides.hide();
        changed();
      },
      listed: changed,
      report: options.report,
    });
    this.#snapshot = this.#newSnapshot(1);
    const filesChanged = () => this.#drawn.forEach((stage) => stage.filesChanged());
    const takeInCopies = () => void this.#theme.takeInCopies().catch(options.report);
    this.#unsubscribe = [
      host.folder.onRelocated(() => {
        session.publish();
        filesChanged();
      }),
      host.onFilesChanged(({ dependencies }) => {
        if (dependencies.length === 0) return;
        filesChanged();
        takeInCopies();
      }),
    ];
    takeInCopies();
    this.#slides.show();
  }

  #stageHost(input: () => BuildInput): Omit<StageHost, 'changed'> {
    const { measuring, letterModels, stills, posters, shownPictures, bundledFontsRoot, report } = this.#options;
    const redraw = () => this.#drawn.forEach((stage) => stage.pictureCame());
    const { host } = this.session;
    const noted = <Found>(found: Found): Found => {
      if (found === undefined) this.#awaited += 1;
      return found;
    };
    return {
      input,
      filesRead: (dependencies) => host.rigs.take(dependencies),
      refreshTheme: () => host.theme.refresh(),
      folderStands: async () => (await host.folder.availableRoot()) !== null,
      filesArriveWithin: () => host.filesArriveWithin(),
      report,
      addressing: editorFileAddressing(this.fileKey, {
        still: (movie, time) => noted(stills?.peek(movie, time, redraw)),
        poster: (url) => noted(posters?.peek(url, redraw)),
        copy: shownPictures && ((picture, part) => noted(shownPictures.peek(picture, part, redraw))),
      }),
      textSizes: this.textSizes,
      heldWords: () => this.#heldWords,
      measuring,
      letterModels,
      tell: (sentence) => this.notices.tell(sentence),
      bundledFontsRoot,
    };
  }

  /** Tells on which slides words lie on others after a change. */
  #watchWords(): WordsLook | undefined {
    const { measuring: page, report } = this.#options;
    if (!page) return undefined;
    const { pipeline } = this.#slides;
    const look = clashesSince({ page, pipeline, addressing: editorFileAddressing(this.fileKey), signal: this.closed });
    // Nobody waits for it: keys that follow the change, such as Undo, would be lost meanwhile.
    return (stands) => {
      void look().then(
        (slides) => slides.length > 0 && stands() && this.notices.tell(text.presentationRuntime.wordsClash(slides)),
        (error: unknown) => this.closed.aborted || report(error),
      );
    };
  }

  get sessionId(): string {
    return this.session.id;
  }

  get root(): string {
    return this.session.root;
  }

  get snapshot(): RuntimeSnapshot {
    return this.#snapshot;
  }

  subscribe(listener: (snapshot: RuntimeSnapshot) => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  /** The same again under a new number, for a window that lost something. */
  republish(): void {
    this.#publish();
  }

  // What is shown

  get #shown(): Stage {
    return this.versions.shown?.stage ?? this.#theme.stage ?? this.#slides;
  }

  /** What is drawn anew when something outside of it changes: the slides too, once they are shown again. */
  get #drawn(): ReadonlySet<Stage> {
    return new Set([this.#shown, this.#slides]);
  }

  /** The document that the window shows and edits. */
  get edited(): EditedDocument {
    return this.versions.shown ?? this.#theme.shown ?? this.session;
  }

  /** The theme while its pages are shown instead of the slides. */
  get shownTheme(): ThemeEditSession | undefined {
    return this.versions.shown ? undefined : this.#theme.shown;
  }

  /** Shows the pages of the theme instead of the slides. */
  async showTheme(request: ShowThemePage = {}): Promise<void> {
    await this.versions.show(null);
    this.assertOpen();
    await this.#theme.show(request);
    this.#slides.hide();
    this.#publish();
  }

  showSlides(): void {
    this.#theme.hide();
    this.#slides.show();
    this.#publish();
  }

  /** Shows a saved version instead, or without an id the presentation as it is now. */
  async showVersion(id: string | null): Promise<void> {
    this.assertOpen();
    if (this.#theme.shown) this.showSlides();
    await this.versions.show(id);
  }

  /** What the window measured where the drawing had no size. Another signature than it asked for is from before. */
  takeTextSizes(measures: readonly TextMeasure[]): void {
    const { render, pipeline } = this.#shown;
    const drawn = render.status === 'ready' ? render : render.status === 'pending' ? render.early : undefined;
    const wanted = new Set(drawn?.projection.slides.flatMap(({ unmeasured }) => Object.values(unmeasured ?? {})));
    const given = measures.filter(({ signature }) => wanted.has(signature));
    if (given.length === 0) return;
    this.textSizes.accept(given);
    pipeline.sized();
  }

  /** What the author types into stands as his window shows it. Once he is done it is measured like all else. */
  holdWords(words: HeldWords | null): void {
    const before = this.#heldWords;
    this.#heldWords = words ?? undefined;
    if (before && !words) this.#shown.pipeline.typed();
  }

  /** How high the rows of a table would be on the slide. Null when it can't stand there or can't be measured. */
  async tableRows(slideId: string, table: ObjectInput): Promise<readonly number[] | null> {
    const isShown = !this.closed.aborted && this.#shown === this.#slides;
    if (!isShown || !sharedTable(table.text ?? '').table) return null;
    let planned;
    try {
      planned = this.session.planned({ type: 'insertObject', slideId, object: table });
    } catch {
      return null; // to insert it tells why
    }
    const [{ id } = { id: '' }] = planned.ids.objects.created;
    return this.#slides.pipeline.asked.tableRows(planned.slide(slideId), id).catch((error: unknown) => {
      this.#options.report(error);
      return null;
    });
  }

  // Edits

  async mutate(request: EditRequest): Promise<EditOutcome> {
    this.assertOpen();
    return this.edited.mutate(request);
  }

  changeTheme(request: ThemeSettingsRequest): Promise<EditOutcome> {
    this.assertOpen();
    return this.#theme.change(request);
  }

  /** The theme takes over something of a slide. Gives the step, when anything changed. */
  promote(promotion: Promotion): Promise<string | undefined> {
    this.assertOpen();
    return this.#theme.promote(promotion);
  }

  /** The newest step that the window shows goes first, be it one of the slides or of their theme. */
  async turnHistory(direction: Direction, from?: Standpoint): Promise<HistoryOutcome> {
    const theme = this.#theme.turning(direction, from);
    if (theme) return theme.turn(direction);
    const { core } = this.session.host;
    const { slides } = core.document;
    const outcome = await this.session[direction](from);
    const isOnSlides = outcome.status === 'applied' && !sameSlides(slides, core.document.slides);
    if (isOnSlides && this.#theme.shown) this.showSlides(); // where it can be seen
    return outcome;
  }

  /** What Undo takes back next, the newest first, until a step that the author made in the theme. */
  get undoableSteps(): readonly TurnableStep[] {
    const ofTheme = this.#theme.history?.undoStamp ?? 0;
    const steps = this.session.steps('undo');
    const end = steps.findIndex(({ stamp }) => stamp < ofTheme);
    return end < 0 ? steps : steps.slice(0, end);
  }

  /** Takes back this step of the slides, if nothing came after it. */
  async undoStep(step: string): Promise<HistoryOutcome> {
    this.assertOpen();
    if (this.undoableSteps[0]?.id !== step) return { status: 'stale' };
    const outcome = await this.session.undo({ step });
    if (outcome.status === 'applied' && this.#theme.shown) this.showSlides(); // where it can be seen
    return outcome;
  }

  save(): Promise<SaveStatus> {
    this.assertOpen();
    return this.session.host.save();
  }

  /** What an output is made from: the presentation as it stands now, or the version that is shown instead. */
  joinForOutput(signal: AbortSignal): Promise<CompositeRender> {
    this.assertOpen();
    this.session.showTyping(); // the last letters are published a little later
    return (this.versions.shown?.stage ?? this.#slides).pipeline.asked.joinForOutput(signal);
  }

  /** The presentation as it stands now, whatever the window shows. */
  joinNow(signal: AbortSignal): Promise<CompositeRender> {
    this.assertOpen();
    this.session.showTyping();
    return this.#slides.pipeline.asked.joinForOutput(signal);
  }

  /**
   * A theme's master and layouts as slides. Nothing while there is no theme.
   *
   * @param theme another one than the presentation's
   */
  async drawThemePages(
    pages: readonly MaterializedPage[],
    theme?: DiscoveredThemeMaster,
  ): Promise<DrawnThemePages | undefined> {
    this.assertOpen();
    const awaited = this.#awaited;
    const drawn = await this.#slides.pipeline.asked.themePages(pages, theme);
    return drawn && { ...drawn, isWhole: this.#awaited === awaited };
  }

  /** Aborts when it closes, while its window may go on with another one. */
  get closed(): AbortSignal {
    return this.#over.signal;
  }

  assertOpen(): void {
    if (this.closed.aborted) throw new PresentationRuntimeError('unavailable', text.presentationRuntime.noLongerOpen);
  }

  /** Nobody sees the presentation any more. */
  stopDrawing(): void {
    this.#slides.pipeline.dispose();
    this.#theme.stage?.pipeline.dispose();
    this.versions.close();
  }

  async close(options: { readonly discard?: boolean } = {}): Promise<HostClosing> {
    const closing = await this.session.close(options);
    if (closing.status === 'blocked' || this.closed.aborted) return closing;
    this.#over.abort();
    for (const end of this.#unsubscribe) end();
    this.stopDrawing();
    this.#theme.close();
    this.#listeners.clear();
    return closing;
  }

  // Publishing

  #publish(): void {
    if (this.closed.aborted) return;
    this.#snapshot = this.#newSnapshot(this.#snapshot.sequence + 1);
    for (const listener of this.#listeners) listener(this.#snapshot);
  }

  #newSnapshot(sequence: number): RuntimeSnapshot {
    const { master, layouts } = this.#themeFacts();
    const { shown, document, render } = this.#shown;
    const theme = this.#theme.shown;
    const { access } = this.session.host;
    const { rows: versions, shown: version } = this.versions;
    const history = sharedHistory(this.#slides.document.history, this.#theme.history);
    return {
      sessionId: this.sessionId,
      sequence,
      shown,
      document: {
        ...document,
        history,
        ...(versions && { versions }),
        ...(access.writesPair() && { renamable: true }),
      },
      drawing: DRAWING,
      render,
      master,
      layouts,
      themeEditable: master !== null && !version && !access.viewing() && !access.themeHeld(),
      ...(theme && { editedTheme: { master: theme.master, previewScheme: theme.previewScheme } }),
      history,
    };
  }

  #themeFacts(): ThemeFacts {
    const theme = this.versions.shown?.version.theme ?? this.session.host.theme.current;
    if (this.#facts?.of !== theme.theme) this.#facts = themeFacts(theme, (this.#facts?.stamp ?? 0) + 1);
    return this.#facts;
  }

  #buildInput(pair: ReadPair, { revision, ordinal }: DocumentSnapshot): BuildInput {
    const { theme } = this.session.host;
    const { master } = this.#themeFacts();
    return {
      pair,
      revision,
      ordinal,
      themeRevision: theme.revision,
      theme: theme.found,
      isThemeAwaited: theme.isAwaited,
      masterStamp: master && master.stamp,
    };
  }
}

export const newSessionNames = (): SessionNames => ({ sessionId: randomUUID(), fileKey: randomUUID() });

export const PRESENTATION_SHOWN = { kind: 'presentation', key: 'presentation' } as const;
