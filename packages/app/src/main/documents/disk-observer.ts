/**
 * Looks at the presentation's two files and takes in what other programs wrote.
 *
 * What isn't the last known text is an outside change and is merged slide by slide: the document is never read anew over
 * somebody's typing. Files that give no sound presentation stall saving until they do. All of it runs while the files
 * are held by the caller.
 */
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { refusedPlaces } from '@velmora/core/presentation/file/keep-json-spelling';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { PairDiscoveryError } from '@velmora/storage/store/presentation-folders';
import { type ObservationView, type PairSnapshot, PresentationFolderChangedError } from '@velmora/storage/store/types';
import { ORIGINS } from '../../shared/document/origins.ts';
import { planExternalMerge } from '../outside-changes/merge-document.ts';
import { inSharedForm } from '../outside-changes/shared-form.ts';
import { settledSlides } from '../outside-slides/settled-slides.ts';
import { type PairTexts, readPresentationPair } from './build-from-pair.ts';
import { ConflictedCopies } from './conflicted-copies.ts';
import { additionsOf } from './copy-additions.ts';
import { joinHalves, type JoinedHalves, lacksHalvesOnly } from './half-pairs.ts';
import type { HostContext } from './host-context.ts';
import { blockingIssues, pairFileProblem, pairProblemMessage } from './open-refusals.ts';
import { saveFailureMessage } from './save-failures.ts';

export type ObservedChange = 'imported' | 'unchanged' | 'stalled';

/** Somebody else is saving: they are done in a moment, and nothing reports it then. */
const SOON = 250;
/** How long a file may wait for the other one, which a program or a cloud drive may still be writing. */
const HALF_PATIENCE = 5000;
/** How many problems a message names. */
const TOLD_PROBLEMS = 3;

export class DiskObserver {
  readonly #host: HostContext;
  readonly #halfPatience: number;
  readonly #copies: ConflictedCopies;
  /** Since when halves of slides have been missing. */
  #halvesMissing: { readonly token: string; readonly since: number } | undefined;

  constructor(host: HostContext, halfPatience = HALF_PATIENCE) {
    this.#host = host;
    this.#halfPatience = halfPatience;
    this.#copies = new ConflictedCopies({ ...host, add: (root, texts) => this.#add(root, texts) });
  }

  /** The files hold what the document says. */
  held(snapshot: Pick<PairSnapshot, 'json' | 'markdown'>): void {
    this.#copies.held(snapshot);
  }

  /**
   * Reads the files now.
   *
   * @param halfPatience how long one file may lack slides that the other one has
   */
  async look(halfPatience = this.#halfPatience): Promise<ObservedChange> {
    const { disk, folder, persistence } = this.#host;
    const root = await folder.availableRoot();
    if (root === null) return this.folderMissing();
    try {
      return await this.take(await disk.observe(root, { folder: folder.key }), halfPatience);
    } catch (error) {
      if (isRetryableRead(error) || error instanceof PresentationFolderChangedError) {
        persistence.lookAgain(SOON);
        return persistence.stall ? 'stalled' : 'unchanged';
      }
      if (isMissingPath(error) && (await folder.availableRoot()) === null) return this.folderMissing();
      if (error instanceof PairDiscoveryError && error.state.kind === 'many') {
        const outcome = await this.#copies.settle(root);
        if (outcome === 'cleared') return this.look(halfPatience);
        if (outcome === 'left') {
          persistence.leaveStalled();
          return 'unchanged';
        }
      }
      return this.#stall(isAuthorError(error) ? error.message : saveFailureMessage(error, root));
    }
  }

  folderMissing(): ObservedChange {
    const { folder, persistence } = this.#host;
    persistence.enterStalled({ message: text.presentationFolder.folderMissing(folder.name), folderMissing: true });
    return 'stalled';
  }

  /** Takes in the files as they were observed. */
  async take(
    { root, jsonPath, markdownPath, json, markdown, token }: ObservationView,
    halfPatience = this.#halfPatience,
  ): Promise<ObservedChange> {
    const { pair, persistence } = this.#host;
    if (json.status !== 'present' || markdown.status !== 'present') {
      const missing = json.status === 'present' ? PRESENTATION_MARKDOWN_FILE : PRESENTATION_FILE;
      return this.#stall(text.presentationFolder.problem.fileMissing(missing));
    }
    const texts = { jsonText: json.text, markdownText: markdown.text };
    const snapshot = { json, markdown };
    const isKnown = texts.jsonText === pair.disk.jsonText && texts.markdownText === pair.disk.markdownText;
    if (isKnown && this.#isSound) {
      pair.retoken(token);
      persistence.leaveStalled();
      this.held(snapshot);
      return 'unchanged';
    }

    const reading =
      this.#prior?.token === token
        ? this.#prior.reading
        : await readPresentationPair(root, { jsonPath, markdownPath, ...texts });
    this.#prior = { token, reading };
    const joined = this.#whole(reading, token, halfPatience);
    if (!joined) return this.#stallFor(reading);
    const { id } = joined.record;
    if (id !== pair.base.id) return this.#stall(text.presentationFolder.anotherPresentation(id, pair.base.id));
    const change = await this.#import(reading, joined, { ...texts, token });
    this.held(snapshot);
    return change;
  }

  /** What was read last: unsound files are looked at every few seconds, and mostly stay as they are. */
  #prior: { readonly token: string; readonly reading: CompositeReading } | undefined;

  /** The files that were read last gave a whole presentation. */
  #isSound = true;

  /** The presentation was opened from files that don't give all of it. */
  openedUnsound(reading: CompositeReading): void {
    this.#isSound = false;
    this.#stallFor(reading);
  }

  /** The presentation that the files give; none while something is wrong with them. */
  #whole(reading: CompositeReading, token: string, halfPatience: number): JoinedHalves | undefined {
    const { record } = reading;
    if (record && blockingIssues(reading).length === 0) {
      this.#halvesMissing = undefined;
      return { record, saidBy: { json: record, markdown: record } };
    }
    if (!lacksHalvesOnly(reading)) return undefined;
    if (this.#halvesMissing?.token !== token) this.#halvesMissing = { token, since: Date.now() };
    if (Date.now() - this.#halvesMissing.since < halfPatience) return undefined;
    const { core, pair } = this.#host;
    const shown = new Map(core.document.slides.map((slide) => [slide.id, slide]));
    return joinHalves(
      reading,
      (slideId) => shown.get(slideId) ?? pair.lastKnown(slideId),
      (slideId) => shown.has(slideId),
    );
  }

  /**
   * The presentation closes, and unsound files stay as they are. Words from here that they lack would be nowhere then,
   * also when they were saved before.
   */
  async keepWhatIsNowhereElse(): Promise<void> {
    const { core, kept, folder, pair, persistence, typed } = this.#host;
    const markdown = this.#prior?.reading.markdownText ?? '';
    if (!persistence.stall || !typed.isMissingIn(markdown, core.document)) return;
    this.#host.wordsKept(await kept.keep(await folder.availableRoot(), pair.sources(core.document), true));
  }

  #stallFor(reading: CompositeReading): ObservedChange {
    const issues = blockingIssues(reading);
    const problems = issues.slice(0, TOLD_PROBLEMS).map(pairProblemMessage);
    const told = problems.length > 0 ? problems : [pairFileProblem(reading) ?? ''];
    return this.#stall(text.presentationFolder.invalidFiles(told.join(' ')), issues);
  }

  #stall(message: string, issues: CompositeReading['issues'] = []): ObservedChange {
    this.#host.persistence.enterStalled({ message, ...(issues.length > 0 && { issues }) });
    return 'stalled';
  }

  async #import(
    reading: CompositeReading,
    { record, saidBy }: JoinedHalves,
    disk: { readonly jsonText: string; readonly markdownText: string; readonly token: string },
  ): Promise<ObservedChange> {
    const { core, folder, handles, kept, lane, pair, persistence, theme, typed } = this.#host;
    const resolved = theme.resolved;
    const inForm = (read: typeof record) => inSharedForm(read, pair.base.slides, pair.forms, resolved);
    const file = inForm(record);
    const isWhole = saidBy.json === record;
    // A word on its way would be lost when its slide goes. A window that can't be paused doesn't hold up the merge.
    const resume = await this.#host.pause();
    try {
      const changed = await lane.enqueueAccepted('system', async () => {
        const here = core.document;
        typed.note(pair.base, here);
        const plan = () =>
          planExternalMerge(handles, pair.base, file, {
            theme: resolved,
            overlaps: 'apart',
            origin: ORIGINS.outside,
            settled: settledSlides(here, resolved),
          });
        let merge = plan();
        if (typed.wouldGo(here, merge.rewritten)) {
          this.#host.wordsKept(await kept.keep(folder.root, pair.sources(here), false));
          kept.settle();
          typed.kept();
          merge = plan(); // a plan stands for the very document that it was made for
        }
        const before = core.ordinal;
        const { overwrites } = merge.commit();
        if (overwrites) handles.doc.transact(overwrites, ORIGINS.overwrite);

        pair.accept({
          disk,
          record: file,
          refused: refusedPlaces(reading.issues),
          ...(!isWhole && { saidBy: { json: inForm(saidBy.json), markdown: inForm(saidBy.markdown) } }),
        });
        this.#isSound = true;
        this.#prior = undefined;
        core.accepted(reading.issues);
        if (pair.isWritten(pair.sources(core.document))) persistence.saved(core.ordinal);
        else persistence.unsaved();
        persistence.leaveStalled();
        return core.ordinal !== before;
      });
      if (changed) this.#host.importedOutsideChange();
      core.documentChanged();
      return changed ? 'imported' : 'unchanged';
    } finally {
      await resume();
    }
  }

  /** Adds what only a copy of the presentation has. False when it can't be read whole. */
  async #add(root: string, texts: PairTexts): Promise<boolean> {
    const { core, handles, lane, pair, theme } = this.#host;
    const reading = await readPresentationPair(root, texts);
    const { record } = reading;
    if (record?.id !== pair.base.id || blockingIssues(reading).length > 0) return false;
    const resolved = theme.resolved;
    const copy = inSharedForm(record, pair.base.slides, pair.forms, resolved);
    const resume = await this.#host.pause();
    try {
      await lane.enqueueAccepted('system', () => {
        const here = core.document;
        const { base, file } = additionsOf(copy, here, (slideId) => pair.lastKnown(slideId));
        const settled = settledSlides(here, resolved);
        planExternalMerge(handles, base, file, { theme: resolved, origin: ORIGINS.outside, settled }).commit();
      });
      this.#host.importedOutsideChange();
      core.documentChanged();
      return true;
    } finally {
      await resume();
    }
  }
}
