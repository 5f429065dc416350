/**
 * Everything that the host keeps for the open presentation of one window: the session that edits it, the pipeline that
 * draws it, and the snapshot by which the window knows of both. Each change is published at once, and again when it is
 * drawn.
 */
import { randomUUID } from 'node:crypto';
import type {
  DocumentSnapshot,
  LayoutEntry,
  MasterSnapshot,
  Projection,
  RenderState,
  RuntimeSnapshot,
} from '../../shared/contracts/runtime-snapshot.ts';
import { englishAuthorMessage } from '@velmora/core/messages/author-message';
import { PresentationRuntimeError } from '@velmora/core/messages/request-errors';
import { text } from '@velmora/core/interface/text/current-text';
import type { CompositeRender } from '@velmora/core/render/join';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { MaterializedPage } from '@velmora/core/scene/theme-pages';
import { sameData } from '@velmora/core/base/data/plain-data';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { DocumentHost, type HostClosing, type OpenOptions, type SaveStatus } from '../documents/document-host.ts';
import { editorFileAddressing } from '../output/file-addresses.ts';
import { type BuildInput, BuildPipeline, DRAWING } from './build/pipeline.ts';
import { EditingSession, type EditOutcome, type EditRequest, type SessionHooks } from './editing-session/session.ts';
import { deckTextSizes, type SlideTextSizes } from './text-sizes/applied-sizes.ts';
import { MeasuredTextSizes } from './text-sizes/measured-sizes.ts';
import type { MeasuringPage } from './text-sizes/measuring-page.ts';

export interface RuntimeOptions extends Pick<SessionHooks, 'seal' | 'updated' | 'replaced'> {
  readonly document?: OpenOptions;
  readonly measuring?: Pick<MeasuringPage, 'measure'> | undefined;
  readonly bundledFontsRoot: string;
  /** Failures of work that nobody waits for. */
  readonly report: (error: unknown) => void;
}

export class PresentationRuntime {
  readonly session: EditingSession;
  /** Names the presentation's files in their addresses. */
  readonly fileKey: string;
  readonly textSizes = new MeasuredTextSizes();
  readonly #pipeline: BuildPipeline;
  readonly #listeners = new Set<(snapshot: RuntimeSnapshot) => void>();
  readonly #unsubscribe: readonly (() => void)[];
  #snapshot: RuntimeSnapshot;
  #theme: ThemeFacts | undefined;
  #isClosed = false;

  static async open(root: string, options: RuntimeOptions): Promise<PresentationRuntime> {
    const { report } = options;
    const host = await DocumentHost.open(root, { onBackgroundError: report, ...options.document });
    try {
      const relay: { runtime?: PresentationRuntime } = {};
      const session = await EditingSession.open(host, randomUUID(), {
        ...options,
        published: (document) => {
          if (relay.runtime) relay.runtime.#documentPublished(document);
        },
        textSizes: () => (relay.runtime ? relay.runtime.#drawnTextSizes() : new Map()),
      });
      relay.runtime = new PresentationRuntime(session, options);
      return relay.runtime;
    } catch (error) {
      await host.close({ discard: true }).catch(report);
      throw error;
    }
  }

  private constructor(session: EditingSession, { measuring, bundledFontsRoot, report }: RuntimeOptions) {
    this.session = session;
    this.fileKey = randomUUID();
    const { host } = session;
    this.#pipeline = new BuildPipeline({
      input: () => this.#buildInput(),
      activeSlideId: () => this.session.snapshot.selection.activeSlideId,
      publish: (render) => this.#publish(this.session.snapshot, render),
      refreshTheme: () => host.theme.refresh(),
      folderStands: async () => (await host.folder.availableRoot()) !== null,
      report,
      addressing: editorFileAddressing(this.fileKey),
      textSizes: this.textSizes,
      measuring,
      bundledFontsRoot,
    });
    this.#snapshot = this.#snapshotOf(session.snapshot, pendingRender(session.snapshot), 1);
    this.#unsubscribe = [
      host.folder.onRelocated(() => {
        session.publish();
        this.#pipeline.filesChanged();
      }),
      host.onFilesChanged(({ dependencies }) => dependencies.length > 0 && this.#pipeline.filesChanged()),
    ];
    this.#pipeline.request();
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
    this.#publish(this.session.snapshot, this.#snapshot.render);
  }

  // Edits

  mutate(request: EditRequest): Promise<EditOutcome> {
    this.assertOpen();
    return this.session.mutate(request);
  }

  save(): Promise<SaveStatus> {
    this.assertOpen();
    return this.session.host.save();
  }

  /** What an output is made from: the presentation as it stands now, whatever is edited meanwhile. */
  joinForOutput(signal: AbortSignal): Promise<CompositeRender> {
    this.assertOpen();
    return this.#pipeline.joinForOutput(signal);
  }

  /** The theme's master and layouts as slides. Nothing while there is no theme. */
  drawThemePages(pages: readonly MaterializedPage[]): Promise<Projection | undefined> {
    this.assertOpen();
    return this.#pipeline.drawThemePages(pages);
  }

  assertOpen(): void {
    if (this.#isClosed) throw new PresentationRuntimeError('unavailable', text.presentationRuntime.noLongerOpen);
  }

  /** Nobody sees the presentation any more. */
  stopDrawing(): void {
    this.#pipeline.dispose();
  }

  async close(options: { readonly discard?: boolean } = {}): Promise<HostClosing> {
    const closing = await this.session.close(options);
    if (closing.status === 'blocked' || this.#isClosed) return closing;
    this.#isClosed = true;
    for (const end of this.#unsubscribe) end();
    this.#pipeline.dispose();
    this.#listeners.clear();
    return closing;
  }

  // Publishing

  #documentPublished(document: DocumentSnapshot): void {
    const { render, document: before } = this.#snapshot;
    const { ordinal, revision } = document;
    if (before.revision === revision && before.theme === document.theme && before.root === document.root) {
      this.#publish(document, render);
    } else if (render.status === 'ready' && isDrawnTheSame(before, document)) {
      this.#publish(document, { ...render, ordinal, revision });
    } else {
      this.#publish(document, pendingRender(document));
      this.#pipeline.request();
    }
  }

  #publish(document: DocumentSnapshot, render: RenderState): void {
    if (this.#isClosed) return;
    this.#snapshot = this.#snapshotOf(document, render, this.#snapshot.sequence + 1);
    for (const listener of this.#listeners) listener(this.#snapshot);
  }

  #snapshotOf(document: DocumentSnapshot, render: RenderState, sequence: number): RuntimeSnapshot {
    const { master, layouts } = this.#themeFacts();
    return {
      sessionId: this.sessionId,
      sequence,
      shown: PRESENTATION_SHOWN,
      document,
      drawing: DRAWING,
      render,
      master,
      layouts,
      themeEditable: false,
      history: document.history,
    };
  }

  #drawnTextSizes(): ReadonlyMap<string, SlideTextSizes> {
    const { join } = this.#pipeline;
    return join ? deckTextSizes(join) : new Map();
  }

  #themeFacts(): ThemeFacts {
    const { revision, resolved, root } = this.session.host.theme;
    if (this.#theme?.of !== resolved) {
      const stamp = (this.#theme?.stamp ?? 0) + 1;
      const { master: document, layouts, refusal } = resolved;
      const { themeKey } = document;
      const isThere = !refusal && root !== undefined;
      this.#theme = {
        of: resolved,
        stamp,
        master: isThere ? { themeKey, themeRoot: root, revision, stamp, document, layouts } : null,
        layouts: layoutEntries(resolved),
      };
    }
    return this.#theme;
  }

  #buildInput(): BuildInput {
    const { snapshot, published: pair, host } = this.session;
    const { revision, ordinal } = snapshot;
    const { master } = this.#themeFacts();
    return {
      pair,
      revision,
      ordinal,
      themeRevision: host.theme.revision,
      theme: host.theme.found,
      masterStamp: master && master.stamp,
    };
  }
}

interface ThemeFacts {
  readonly of: ResolvedTheme;
  readonly stamp: number;
  readonly master: MasterSnapshot | null;
  readonly layouts: readonly LayoutEntry[];
}

const PRESENTATION_SHOWN = { kind: 'presentation', key: 'presentation' } as const;

function pendingRender({ revision }: DocumentSnapshot): RenderState {
  return { status: 'pending', revision, drawing: DRAWING };
}

/** In the order of the master, then those that it doesn't name. */
function layoutEntries({ master, layouts, layoutErrors = new Map() }: ResolvedTheme): readonly LayoutEntry[] {
  const known = new Set([...layouts.keys(), ...layoutErrors.keys()]);
  const ordered = new Set([...(master.layoutOrder ?? []).filter((key) => known.has(key)), ...[...known].sort()]);
  return Array.from(ordered, (key) => {
    const reason = layoutErrors.get(key)?.reason;
    const error =
      layoutErrors.has(key) && (reason ? englishAuthorMessage(reason) : text.presentationRuntime.theme.unresolved);
    return { key, name: layouts.get(key)?.name ?? key, ...(error !== false && { error }) };
  });
}

/** Whether a drawing of one is one of the other: notes and comments aren't drawn. */
function isDrawnTheSame(before: DocumentSnapshot, after: DocumentSnapshot): boolean {
  if (before.theme !== after.theme || before.root !== after.root) return false;
  const [old, now] = [before.presentation, after.presentation];
  const isSameSlide = (slide: ResolvedSlide, index: number) =>
    old.slides[index] === slide || sameData(withoutNotes(old.slides[index]), withoutNotes(slide));
  return (
    old.slides.length === now.slides.length &&
    now.slides.every(isSameSlide) &&
    sameData(settingsOf(old), settingsOf(now)) &&
    sameData(before.issues, after.issues)
  );
}

function withoutNotes(slide: ResolvedSlide | undefined) {
  const { notes: _, ...drawn } = slide ?? {};
  return drawn;
}

function settingsOf({ slides: _slides, comments: _comments, standIns, ...settings }: ResolvedPresentation) {
  return { ...settings, standIns: [...standIns] };
}
