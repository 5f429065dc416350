/**
 * The saved versions of an open presentation. A window shows one of them in place of the presentation, which can't be
 * edited meanwhile, and takes it back as one step.
 */
import { Turns } from '@velmora/core/base/async';
import { compareText } from '@velmora/core/base/data/lists';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import {
  deleteVersions,
  readVersions,
  readVersionTexts,
  rootOfVersion,
  type SavedVersions,
  saveVersion,
} from '@velmora/storage/versions/saved-versions';
import type { VersionRow } from '../../shared/contracts/runtime-snapshot.ts';
import { blockingIssues } from '../documents/open-refusals.ts';
import { readVersionSnapshot, type VersionSnapshot } from '../runtime/build/version-snapshot.ts';
import type { EditingSession } from '../runtime/editing-session/session.ts';
import { planRestoring } from './restored-state.ts';
import { type NewStage, ShownVersion } from './shown-version.ts';

export interface PresentationVersionsOptions {
  readonly session: EditingSession;
  readonly newStage: NewStage;
  /** Another version is shown, or none. */
  readonly showing: () => void;
  /** There are others now. */
  readonly listed: () => void;
  readonly report: (error: unknown) => void;
}

export class PresentationVersions {
  readonly #options: PresentationVersionsOptions;
  readonly #reads = new Turns();
  readonly #unsubscribe: () => void;
  #saved: SavedVersions | undefined;
  /** Versions whose files turned out to hold no presentation. */
  readonly #damaged = new Set<string>();
  /** Those that the folder doesn't take. */
  #elsewhere: ReadonlySet<string> = new Set();
  #rows: readonly VersionRow[] | undefined;
  #shown: ShownVersion | undefined;

  constructor(options: PresentationVersionsOptions) {
    this.#options = options;
    const { session, report } = options;
    const read = () => void this.read().catch(report);
    this.#unsubscribe = session.host.onFilesChanged(({ versions, dependencies }) => {
      if (versions || (this.#shown && dependencies.length > 0)) read();
    });
    read();
  }

  /** The newest first. Missing until they have been read. */
  get rows(): readonly VersionRow[] | undefined {
    return this.#rows;
  }

  get shown(): ShownVersion | undefined {
    return this.#shown;
  }

  /** Looks at the folder again. */
  read(): Promise<void> {
    return this.#reads.take(async () => {
      const { host } = this.#options.session;
      const { folder, lane } = host;
      const root = await folder.availableRoot();
      if (root === null || lane.disposed) return;
      const [saved, elsewhere] = [await readVersions(root), await host.versionsElsewhere()];
      this.#saved = { ...saved, versions: [...elsewhere, ...saved.versions] };
      this.#elsewhere = new Set(elsewhere.map(({ id }) => id));
      this.#damaged.clear();
      if (this.#shown) await this.#show(this.#shown.version.id);
      this.#list();
    });
  }

  #list(): void {
    const { versions, unreadable } = this.#saved!;
    const readable = versions.map(({ id, number, created, name }): VersionRow => {
      const isDamaged = this.#damaged.has(id);
      return {
        id,
        number,
        created,
        ...(name !== undefined && { name }),
        ...(isDamaged && { unreadable: true }),
        ...(this.#elsewhere.has(id) && { elsewhere: true }),
      };
    });
    const others = unreadable.map((version): VersionRow => ({ ...version, unreadable: true }));
    this.#rows = [...readable, ...others].sort((a, b) => compareText(b.id, a.id));
    this.#options.listed();
  }

  // Showing

  /** Shows the presentation as it is now when there is no id, or when the version can't be read. */
  show(id: string | null): Promise<void> {
    return this.#reads.take(async () => {
      if (id === null) this.#hide();
      else await this.#show(id);
    });
  }

  async #show(id: string): Promise<void> {
    const { session, newStage, showing } = this.#options;
    const version = await this.#snapshotOf(id);
    if (session.host.lane.disposed) return;
    if (!version) {
      this.#hide();
      if (this.#saved?.versions.some((each) => each.id === id)) {
        this.#damaged.add(id);
        this.#list();
      }
      return;
    }
    if (this.#shown?.version.id === id) {
      if (this.#shown.version !== version) this.#shown.publish(version);
      return;
    }
    const { selection } = this.#shown ?? session.snapshot;
    this.#shown?.close();
    this.#shown = new ShownVersion(session, version, selection, newStage);
    this.#shown.stage.show();
    showing();
  }

  async #snapshotOf(id: string): Promise<VersionSnapshot | null> {
    const { session } = this.#options;
    if (!this.#saved) return null;
    const context = { host: session.host, sessionId: session.id, saved: this.#saved };
    return readVersionSnapshot(context, id, this.#shown?.version);
  }

  /** Only in a turn: a read that is under way would show the version again. */
  #hide(): void {
    if (!this.#shown) return;
    this.#shown.close();
    this.#shown = undefined;
    this.#options.showing();
  }

  /** The presentation was published: its theme may be another one, which the version has as well. */
  published(): void {
    if (!this.#shown) return;
    const { core, theme } = this.#options.session.host;
    const { parsed, theme: own } = this.#shown.version;
    this.#shown.publish();
    const isFollowing = parsed.record?.theme === core.document.theme;
    if (isFollowing && own.revision !== theme.revision) void this.read().catch(this.#options.report);
  }

  // Changing

  /** Saves the presentation as it is now. */
  async save(name = ''): Promise<void> {
    await this.#options.session.host.lane.enqueue('external', () => this.#save(name));
    await this.read();
  }

  async #save(name = ''): Promise<void> {
    const { core, folder, pair } = this.#options.session.host;
    const root = await folder.availableRoot();
    if (root === null) throw new AuthorError(text.presentationFolder.folderMissing(folder.name));
    const { document } = core;
    const { jsonText, markdownText } = pair.copied(document, document.id);
    await writingInto(root, () => saveVersion(root, { presentation: jsonText, slides: markdownText }, { name }));
  }

  /** @param remove gets the folders of the versions */
  async delete(ids: readonly string[], remove: (folder: string) => Promise<unknown>): Promise<void> {
    const { host } = this.#options.session;
    const own = this.#saved?.versions.filter(({ id }) => this.#elsewhere.has(id)) ?? [];
    for (const root of new Set([host.folder.root, ...own.map(({ jsonPath }) => rootOfVersion(jsonPath)!)])) {
      await deleteVersions((work) => host.lane.enqueue('external', work), root, ids, remove);
    }
    await this.read();
  }

  /** The presentation becomes what the version says. What it said before is saved as a version, unless it is one. */
  async restore(id: string): Promise<boolean> {
    const { session } = this.#options;
    await this.read();
    const version = await this.#reads.take(() => this.#snapshotOf(id));
    const record = version?.parsed.record;
    if (!version || !record || blockingIssues(version.parsed).length > 0) {
      const number = this.#rows?.find((row) => row.id === id)?.number ?? 0;
      throw new AuthorError(text.presentationRuntime.versionUnreadable(number));
    }
    const { theme } = version.theme;
    if (theme.refusal) throw new AuthorError(theme.refusal);
    const selection = this.#shown?.selection ?? session.snapshot.selection;
    const step = await session.restore(selection, async () => {
      const { core, access } = session.host;
      const isOtherTheme = record.theme !== core.document.theme;
      if (isOtherTheme && access.themeHeld()) throw new AuthorError(text.folderEditing.themeHeld);
      const write = planRestoring(session.host, record, { theme, origin: session.id });
      if (write && !(await this.#isSaved())) await this.#save();
      return write;
    });
    await this.show(null);
    await this.read();
    return step !== undefined;
  }

  /** Whether the newest version says what the presentation says now. */
  async #isSaved(): Promise<boolean> {
    const [newest] = this.#saved?.versions ?? [];
    if (!newest) return false;
    const { core, pair } = this.#options.session.host;
    const saved = await readVersionTexts(newest).catch(() => null);
    const now = pair.copied(core.document, core.document.id);
    return saved?.jsonText === now.jsonText && saved.markdownText === now.markdownText;
  }

  close(): void {
    this.#unsubscribe();
    this.#shown?.close();
    this.#shown = undefined;
  }
}
