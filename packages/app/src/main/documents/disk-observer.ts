/**
 * Looks at the presentation's two files and decides what to make of them.
 *
 * What isn't the last known text is an outside change and is merged. Files that give no sound presentation stall saving
 * until they do, and those that another program is still writing are looked at again. All of it runs while the files are
 * held by the caller.
 */
import { stat } from 'node:fs/promises';
import { join } from 'node:path';
import { sameData } from '@velmora/core/base/data/plain-data';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { inSlices } from '@velmora/core/base/resumable';
import { text } from '@velmora/core/interface/text/current-text';
import { isMissingPath, reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { refusedPlaces } from '@velmora/core/presentation/file/keep-json-spelling';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { PairDiscoveryError } from '@velmora/storage/store/presentation-folders';
import {
  type ObservationView,
  type PairSnapshot,
  type PresentView,
  PresentationFolderChangedError,
  type StoreCallOptions,
} from '@velmora/storage/store/types';
import { ORIGINS } from '../../shared/document/origins.ts';
import { findSharedForm, inSharedForm, withKnownSlides } from '../outside-changes/shared-form.ts';
import type { PairMember } from '../collaboration/cloud-drives/conflict-names.ts';
import { slidesOf } from './earlier-files/changes-since.ts';
import { isOfColleague } from './colleagues-files.ts';
import { AddedCopies } from './added-copies.ts';
import { ConflictedCopies } from './conflicted-copies.ts';
import { isInCloudDrive } from './copying-service.ts';
import type { DeliveredHalves } from './delivered-halves.ts';
import {
  halvesIn,
  joinHalves,
  type JoinedHalves,
  type KnownParts,
  lacksHalvesOnly,
  withoutUnknownHalves,
} from './half-pairs.ts';
import type { SaidBy } from './earlier-files/earlier-pair.ts';
import type { EarlierFiles } from './earlier-files/earlier-pairs.ts';
import { presentationIn } from './earlier-files/one-merge.ts';
import type { HostContext } from './host-context.ts';
import { Lasting } from './lasting.ts';
import { blockingIssues, encodingProblem, isBlocking, missingHalves } from './open-refusals.ts';
import { OthersFiles } from './others-files.ts';
import { mergeFiles } from './outside-merge.ts';
import { type PairReader, readPresentationPair } from './pair-reader.ts';
import type { PairOnDisk } from './pair-state.ts';
import { saveFailureMessage } from './save-failures.ts';
import type { Stall } from './save-state.ts';
import { missingFolder, unsoundFiles } from './stalls.ts';
import { LONGEST_REST, ProgramAtWork } from './program-at-work.ts';
import { renamedSlides } from './renamed-slides.ts';
import type { SaveStamps } from './save-stamps.ts';
import { type ToldReading, ToldReadings } from './told-readings.ts';

export type ObservedChange = 'imported' | 'unchanged' | 'stalled';

/** Somebody else is saving: they are done in a moment, and nothing reports it then. */
export const SOON = 250;

/** How long a program may take to write the new ids of slides into the other file, too. Nothing else is missing then. */
const RENAMING = 1000;

/** In milliseconds. */
export interface FilePatience {
  /** How long one file may lack slides that the other one has: a program may still be writing it. */
  readonly half: number;
  /** How long files may wait for others of the same save, which a cloud drive brings one by one. */
  readonly arrival: number;
  /** How long the file may be on its way that tells what a colleague had read. */
  readonly lists: number;
}

export const PATIENCE: FilePatience = { half: 5000, arrival: 60_000, lists: 30_000 };

/** Both files are there. */
interface PresentFiles extends PairSnapshot {
  readonly json: PresentView;
  readonly markdown: PresentView;
}

/** Files that give a presentation. */
interface FoundFiles {
  readonly reading: CompositeReading;
  readonly disk: PairOnDisk;
  readonly known: KnownParts;
  readonly joined: JoinedHalves;
  /** Slides of which a file with the other half is on its way. */
  readonly late: DeliveredHalves['coming'] | undefined;
  /** Which of the files a colleague has written. */
  readonly isBrought: Readonly<Record<PairMember, boolean>>;
  /** A cloud drive brings the files. */
  readonly isDelivered: boolean;
  /** What their writers had read, where they have told. */
  readonly told?: ToldReading | undefined;
  /** They tell it otherwise, and haven't yet. */
  readonly isUntold?: boolean;
}

/** Which of the files were saved here, or by a program on this computer. */
type Own = Readonly<Record<PairMember, boolean>>;

export class DiskObserver {
  readonly #host: HostContext;
  readonly #reader: PairReader;
  readonly #patience: FilePatience;
  readonly #copies: ConflictedCopies;
  readonly #others: OthersFiles;
  /** Which slides stand in one of the files only. */
  readonly #halves = new Lasting();
  readonly #program: ProgramAtWork;
  readonly #told: ToldReadings;
  #awaitsRest = false;
  #awaitsHalves = false;
  #awaitsReading = false;
  /** Slides of which half was here, and that nobody here had ever seen whole. */
  readonly #awaited = new Set<string>();
  #toldAwaited = -Infinity;
  /** What was read last: unsound files are looked at every few seconds, and mostly stay as they are. */
  #prior: { readonly token: string; readonly reading: CompositeReading } | undefined;
  /** A program on this computer has put a file there, and nobody has taken that in yet. */
  #isDrafted = false;
  /** The files are there, and couldn't be read the last time. */
  #isHeldUp = false;
  /** The files that were read last gave a whole presentation. */
  #isSound = true;

  constructor(host: HostContext, reader: PairReader, stamps: SaveStamps, patience?: Partial<FilePatience>) {
    this.#host = host;
    this.#reader = reader;
    this.#patience = { ...PATIENCE, ...patience };
    this.#program = new ProgramAtWork(host.pair, this.#patience.half);
    this.#others = new OthersFiles(host, stamps, this.#patience.arrival);
    this.#told = new ToldReadings(host, (read) => this.#inForm(read), this.#patience.lists);
    const added = new AddedCopies({
      host,
      told: this.#told,
      others: this.#others,
      whole: (reading) => this.#whole(reading),
      inForm: (read) => this.#inForm(read),
    });
    this.#copies = new ConflictedCopies(host, (...copy) => added.add(...copy), this.#patience.arrival);
  }

  /** How the files are asked for. */
  get call(): StoreCallOptions {
    return { folder: this.#host.folder.key, beside: this.#copies.isLeft };
  }

  /** The files were saved here. */
  async saved(root: string, snapshot: PairSnapshot): Promise<void> {
    const { json, markdown } = snapshot;
    if (await this.#isDelivered()) {
      // Where that can't be written down, a copy of them waits for the author after a new start.
      await this.#host.ownSaves.add([json.sha256, markdown.sha256]).catch(reportUnexpectedError);
    }
    await this.held(root, snapshot, { json: true, markdown: true });
    await this.#copies.saved();
  }

  /** A cloud drive may not have sent what was saved here in earlier runs. */
  async opened(root: string, { jsonPath, markdownPath, json, markdown }: PairSnapshot): Promise<void> {
    const { arrivals, core, ownSaves, pair, typed, unseen } = this.#host;
    const unsent: PairMember[] = [];
    if (await ownSaves.has(json.sha256)) unsent.push('json');
    if (await ownSaves.has(markdown.sha256)) unsent.push('markdown');
    const files: EarlierFiles[] = [];
    for (const { arrived, ...texts } of await arrivals.read()) {
      const reading = await readPresentationPair(root, { jsonPath, markdownPath, ...texts });
      if (reading.record?.id !== pair.base.id) continue;
      const joined = this.#whole(reading) ?? wholeRecord(reading.record);
      files.push({ ...texts, arrived, record: this.#inForm(joined.record), saidBy: this.#saidBy(joined) });
    }
    pair.openedAfter(files, unsent);
    const last = files.find(({ arrived }) => arrived.includes('markdown'));
    if (!last || !unsent.includes('markdown')) return;
    typed.note(last.record, core.document);
    unseen.met(last.record);
  }

  /** The files hold what the document says. */
  async held(
    root: string,
    snapshot: Omit<PairSnapshot, 'token'>,
    isOurs: Own = { json: false, markdown: false },
    isOfProgram = false,
  ): Promise<void> {
    const { arrivals, core, marks, ownSaves, persistence, readings, room } = this.#host;
    this.#copies.held(snapshot);
    if (!persistence.localChanges) await this.#copies.saved();
    await readings.stand(root, snapshot, isOfProgram);
    if (room.roomed() || !(await this.#isDelivered())) return;
    await arrivals.note(snapshot, (file) => ownSaves.has(file.sha256)).catch(reportUnexpectedError);
    const shown = core.document.slides.map(({ id }) => id);
    await marks.note(root, snapshot, isOurs, shown).catch(reportUnexpectedError);
  }

  /**
   * Reads the files now.
   *
   * @param isRested nobody is writing what one of them lacks
   */
  async look(isRested = false): Promise<ObservedChange> {
    const { disk, folder, pair, persistence } = this.#host;
    this.#isHeldUp = false;
    const root = await folder.availableRoot();
    if (root === null) return this.folderMissing();
    try {
      const seen = await disk.observe(root, this.call);
      const isNews = seen.token !== pair.disk.token && (await this.#isDelivered());
      // A drive puts its copy there just before the file: the folder's names may have been read before both.
      return await this.take(isNews ? await disk.observe(root, this.call) : seen, isRested);
    } catch (error) {
      if (isRetryableRead(error) || error instanceof PresentationFolderChangedError || (await this.#hasMoved(root))) {
        return this.#looksAgain();
      }
      if (isMissingPath(error) && (await folder.availableRoot()) === null) return this.folderMissing();
      if (error instanceof PairDiscoveryError && error.state.kind === 'many') {
        const outcome = await this.#copies.settle(root);
        if (outcome === 'cleared') return this.look(isRested);
        if (outcome === 'passing') return this.#looksAgain();
        if (outcome === 'left') {
          persistence.leaveStalled();
          return 'unchanged';
        }
      }
      if (this.#isOthersWork) return 'unchanged';
      const problem = encodingProblem(error);
      if (problem !== undefined) return this.#stall({ message: text.presentationFolder.invalidFiles(problem) });
      return this.#stall({ message: saveFailureMessage(error, root) });
    }
  }

  /** The files are being changed: what they say now counts for nothing. */
  #looksAgain(): ObservedChange {
    const { persistence } = this.#host;
    this.#isHeldUp = true;
    persistence.lookAgain(SOON);
    return persistence.stall ? 'stalled' : 'unchanged';
  }

  /** Somebody gave the folder another name just now. */
  async #hasMoved(root: string): Promise<boolean> {
    const now = await this.#host.folder.availableRoot();
    return now !== null && now !== root;
  }

  /** Somebody else writes the files, and sees to what is wrong with them. */
  get #isOthersWork(): boolean {
    const { room } = this.#host;
    return room.roomed() && !room.writes();
  }

  /** Whether a cloud drive brings what somebody else has saved, file by file. */
  #isDelivered(): Promise<boolean> {
    return isInCloudDrive(this.#host);
  }

  /** How long a file may lack what another one names. */
  async arrivalTime(): Promise<number> {
    return (await this.#isDelivered()) ? this.#patience.arrival : this.#patience.half;
  }

  async folderMissing(): Promise<ObservedChange> {
    const { core, folder } = this.#host;
    return this.#stall(await missingFolder(folder, core.document));
  }

  /** A save found these files in place of those that it would have written over. */
  async met(files: ObservationView): Promise<ObservedChange> {
    return (await this.#isDelivered()) ? this.look() : this.take(files);
  }

  /** Takes in the files as they were observed. */
  async take(
    { root, jsonPath, markdownPath, json, markdown, token }: ObservationView,
    isRested = false,
  ): Promise<ObservedChange> {
    const { core, pair, persistence } = this.#host;
    if (json.status !== 'present' || markdown.status !== 'present') {
      if (this.#isOthersWork) return 'unchanged';
      if (await this.#hasMoved(root)) return this.#looksAgain();
      const missing = json.status === 'present' ? PRESENTATION_MARKDOWN_FILE : PRESENTATION_FILE;
      return this.#stall({ message: text.presentationFolder.problem.fileMissing(missing) });
    }
    const snapshot = { jsonPath, markdownPath, json, markdown, token };
    const origin = this.#others.originOf(snapshot);
    this.#awaitsHalves = false;
    this.#awaitsReading = false;
    this.#awaitsRest = !isRested && this.#program.isAmid(markdown.text);
    if (token === pair.disk.token && this.#isSound) {
      persistence.leaveStalled();
      this.#isDrafted = false;
      await this.held(root, snapshot);
      return 'unchanged';
    }
    if (origin === 'left') {
      persistence.leaveStalled();
      return 'unchanged';
    }
    if (this.#awaitsRest) return this.#looksAgain();

    const found = await this.#read(root, snapshot, isRested || origin === 'saved');
    if (typeof found === 'string') return found;
    const { disk, known, joined } = found;
    const { id } = joined.record;
    if (id !== core.document.id) {
      if (!this.#hasNewIdOnly(joined.record)) {
        return this.#stall({ message: text.presentationFolder.anotherPresentation(id, core.document.id) });
      }
      await this.#takeNewId(id);
    }
    this.#tellAwaited(known.awaited, found);
    if (origin !== 'saved') return this.#merge(root, snapshot, found);
    this.#accept(known, joined, disk);
    this.#others.noteSaved(snapshot, pair.base);
    core.documentChanged();
    await this.held(root, snapshot);
    return 'unchanged';
  }

  /**
   * What the files say. While they give no presentation, the answer is what has been done about that.
   *
   * @param isRested nobody is writing what one of them lacks
   */
  async #read(root: string, snapshot: PresentFiles, isRested: boolean): Promise<FoundFiles | ObservedChange> {
    const { core, pair, persistence } = this.#host;
    const { jsonPath, markdownPath, json, markdown, token } = snapshot;
    const texts = { jsonText: json.text, markdownText: markdown.text };
    const reading =
      this.#prior?.token === token
        ? this.#prior.reading
        : await this.#reader.read(root, { jsonPath, markdownPath, ...texts });
    this.#prior = { token, reading };
    const isDelivered = await this.#isDelivered();
    const lacking = this.#lackingFor(reading);
    const arrival = { isDelivered, isDrafted: this.#isDrafted };
    const isBrought = { json: isOfColleague(json, arrival), markdown: isOfColleague(markdown, arrival) };
    const told = await this.#told.before(root, texts, isBrought);
    if (told === 'untold' && !isRested) {
      this.#awaitsHalves = true;
      this.#awaitsReading = true;
      persistence.lookAgain(SOON);
      return 'unchanged';
    }
    if (typeof told === 'object' && reading.record && lacksHalvesOnly(reading)) {
      const found = presentationIn(reading, told, core.document);
      return { reading, disk: { ...texts, token }, ...found, late: undefined, isBrought, isDelivered, told };
    }
    const isUntold = typeof told === 'string';
    const halves = isDelivered && lacking !== undefined ? pair.halvesIn(texts, reading, isBrought) : undefined;
    const isLeft = isRested || lacking === undefined || halves?.coming.size === 0;
    const shown = slidesOf(core.document); // some may have come through the room
    const isKnown = (id: string) => {
      if (isUntold && this.#told.isHidden(id)) return false;
      return shown.has(id) || pair.lastKnown(id) !== undefined || halves?.wordless.has(id) === true;
    };
    const renamed = isDelivered ? undefined : renamedSlides(reading, shown);
    const known = withoutUnknownHalves(reading, (id) => isKnown(id) || renamed?.has(id) === true);
    const whole = this.#whole(known.reading, halves, renamed);
    // What a drive brings is soon whole, or comes after days. Nothing that can be saved waits so long for it.
    const mayWait = isDelivered && known.awaited.length > 0 && !persistence.localChanges;
    const isRenaming = renamed !== undefined && blockingIssues(reading).length === renamed.size * 2;
    const half = isRenaming ? Math.min(this.#patience.half, RENAMING) : this.#patience.half;
    const patience = mayWait ? this.#patience.arrival : half;
    const wait = isLeft ? 0 : patience - lacking;
    if (wait > 0 && (isDelivered || isRenaming) && !persistence.stall) {
      this.#awaitsHalves = true;
      persistence.lookAgain(wait);
      return 'unchanged';
    }
    const joined = wait > 0 ? undefined : whole;
    if (!joined) return this.#isOthersWork ? 'unchanged' : this.#stall(unsoundFiles(reading));
    return {
      reading,
      disk: { ...texts, token },
      known,
      joined,
      late: halves?.coming,
      isBrought,
      isDelivered,
      isUntold,
    };
  }

  /** Takes in what somebody else has written. */
  async #merge(root: string, snapshot: PairSnapshot, found: FoundFiles): Promise<ObservedChange> {
    const { pair, persistence, readings, theme } = this.#host;
    const { disk, known, joined, late, isBrought, isDelivered } = found;
    const { token, ...texts } = disk;
    const areSaved =
      (texts.jsonText === pair.disk.jsonText || isBrought.json) &&
      (texts.markdownText === pair.disk.markdownText || isBrought.markdown);
    const isSavedOver = areSaved && !isDelivered;
    if (isSavedOver) readings.savedOver();
    const record = await inSlices(findSharedForm(joined.record, pair.base.slides, pair.forms, theme.resolved));
    const isChanged = await mergeFiles(this.#host, this.#others, {
      files: { ...texts, record, saidBy: this.#saidBy(joined) },
      reading: known.reading,
      told: found.told,
      isUntold: found.isUntold === true,
      late,
      areSaved,
      isSavedOver,
      accept: (isUntouched) => {
        const isTheirs = isUntouched && isDelivered && !late?.size;
        this.#accept(known, joined, disk, { isTheirs, isSavedOver });
        this.#others.noteMerged(snapshot, pair.base, halvesIn(joined));
        this.#isDrafted = false;
        this.#program.wrote(token, texts.markdownText);
      },
    });
    await this.held(root, snapshot, { json: !isBrought.json, markdown: !isBrought.markdown }, !areSaved);
    // Where two type without a pause, the drive takes the file of whoever saves first, and puts the other one aside.
    if (isDelivered && areSaved) persistence.hurry();
    return isChanged ? 'imported' : 'unchanged';
  }

  /** A program on this computer had written a file beside the presentation's own, and has put it in their place. */
  drafted(): void {
    this.#isDrafted = true;
  }

  /** A cloud drive has brought one of the files, and the other one is still on its way. */
  get awaitsHalves(): boolean {
    return this.#awaitsHalves;
  }

  /** A colleague has written one of the files, and tells in a moment what he had read. */
  get awaitsReading(): boolean {
    return this.#awaitsReading;
  }

  /** Another program seems to be still writing the files: they end amid the words, or have just become unsound. */
  get awaitsRest(): boolean {
    const { stall, stalledFor } = this.#host.persistence;
    return this.#awaitsRest || (stall !== undefined && !stall.folderMissing && stalledFor < LONGEST_REST);
  }

  /** Nothing is known of what the files say now: another program holds them, or goes on changing them. */
  get isHeldUp(): boolean {
    return this.#isHeldUp;
  }

  /** A program that wrote a moment ago may have read the files before they were saved here, and write them once more. */
  get mayBeOverwritten(): boolean {
    return this.#program.mayRepeat !== undefined;
  }

  /**
   * Somebody opened a copy of the folder, and then this one. On his computer this one was taken for the copy, and got an
   * id of its own. See `PresentationFolderClaims`.
   */
  #hasNewIdOnly(read: PresentationRecord): boolean {
    const { base } = this.#host.pair;
    return sameData(this.#inForm({ ...read, id: base.id }), base);
  }

  async #takeNewId(id: string): Promise<void> {
    const { handles, lane } = this.#host;
    await lane.enqueueAccepted('system', () => {
      handles.doc.transact(() => handles.meta.set('id', id), ORIGINS.newId);
    });
  }

  /** The files were saved here. What was wrong in them may be mended by that, and nobody reads them for it. */
  async tellMended(): Promise<void> {
    const { core, folder, pair } = this.#host;
    if (!core.mayBeMended) return;
    const { root } = folder;
    const { jsonText, markdownText } = pair.disk;
    const [jsonPath, markdownPath] = [join(root, PRESENTATION_FILE), join(root, PRESENTATION_MARKDOWN_FILE)];
    const { issues } = await this.#reader.read(root, { jsonPath, markdownPath, jsonText, markdownText });
    core.accepted(issues.filter((issue) => !isBlocking(issue)));
  }

  /** The presentation was opened from files that don't give all of it. */
  openedUnsound(reading: CompositeReading): void {
    this.#isSound = false;
    this.#stall(unsoundFiles(reading));
  }

  /** These slides aren't shown yet: somebody else has the rest of them. */
  openedWithout(slides: readonly string[]): void {
    this.#told.hide(slides);
  }

  /** The same files, looked at when all is set up: halves that nobody has written for a while stay alone. */
  async mendRested(): Promise<void> {
    const files = [PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE].map((name) => join(this.#host.folder.root, name));
    const written = await Promise.all(files.map(async (file) => (await stat(file)).mtimeMs));
    if (Date.now() - Math.max(...written) > (await this.arrivalTime())) await this.look(true);
  }

  /** How long the halves of the same slides have been missing, if nothing else is wrong with the files. */
  #lackingFor(reading: CompositeReading): number | undefined {
    if (!lacksHalvesOnly(reading)) return undefined;
    // The same ones go on missing while another program writes again and again.
    const slides = blockingIssues(reading).map(({ code, subject }) => `${code} ${subject}`);
    const lasting = this.#halves.for(slides.join() || undefined);
    return slides.length > 0 ? lasting : undefined;
  }

  /** The presentation that the files give; none while something is wrong with them. */
  #whole(
    reading: CompositeReading,
    halves?: DeliveredHalves,
    renamed: ReadonlyMap<string, SlideRecord> = new Map(),
  ): JoinedHalves | undefined {
    const { record } = reading;
    if (record && blockingIssues(reading).length === 0) return wholeRecord(record);
    if (!lacksHalvesOnly(reading)) return undefined;
    const { core, pair } = this.#host;
    const shown = new Map(slidesOf(core.document));
    const had = halves || !this.#host.readings.knew('markdown') ? undefined : slidesOf(pair.wordsSaid);
    for (const { code, subject: id } of had ? blockingIssues(reading) : []) {
      // Whoever had read the newest file has deleted what he leaves out, and wants back what he puts in again.
      if (id === undefined) continue;
      const known = pair.lastKnown(id);
      if (code === 'missing-slide-marker' && had!.has(id)) shown.delete(id);
      else if (code === 'missing-slide' && known && !shown.has(id)) shown.set(id, known);
    }
    for (const id of halves?.deleted ?? []) shown.delete(id);
    for (const id of halves?.coming ?? []) {
      const bare = halves?.wordless.has(id) ? record?.slides.find((slide) => slide.id === id) : undefined;
      const known = pair.lastKnown(id) ?? bare;
      if (known && !shown.has(id)) shown.set(id, known);
    }
    for (const [id, slide] of renamed) {
      shown.delete(slide.id);
      shown.set(id, { ...slide, id });
    }
    return joinHalves(reading, (slideId) => shown.get(slideId) ?? pair.lastKnown(slideId), shown);
  }

  /**
   * The presentation closes, and unsound files stay as they are, or another program writes them without what it hasn't
   * read. Words from here would be nowhere then, also when they were saved before.
   */
  async keepWhatIsNowhereElse(): Promise<void> {
    const { core, kept, folder, pair, persistence, typed } = this.#host;
    const unsound = persistence.stall && (this.#prior?.reading.markdownText ?? '');
    const markdown = unsound ?? this.#program.mayRepeat;
    if (markdown === undefined || !typed.isMissingIn(markdown, core.document)) return;
    const [root, texts] = [await folder.availableRoot(), pair.sources(core.document)];
    // What a program at work could take away mostly stays in the files.
    const version = await (unsound === undefined ? kept.keep(root, texts) : kept.keepUnsaved(root, texts));
    this.#host.wordsKept(version);
  }

  #stall(stall: Stall): ObservedChange {
    this.#host.persistence.enterStalled(stall);
    return 'stalled';
  }

  /** Of slides that come one after the other, nobody needs to hear one by one. */
  #tellAwaited(slides: readonly string[], { reading, isDelivered }: FoundFiles): void {
    if (!isDelivered) return this.#host.slidesLacking(missingHalves(reading, slides));
    const isNews = slides.some((id) => !this.#awaited.has(id));
    for (const id of slides) this.#awaited.add(id);
    const now = performance.now();
    if (!isNews || now - this.#toldAwaited < this.#patience.arrival) return;
    this.#toldAwaited = now;
    this.#host.slidesAwaited();
  }

  #inForm(read: PresentationRecord): PresentationRecord {
    const { pair, theme } = this.#host;
    return inSharedForm(read, pair.base.slides, pair.forms, theme.resolved);
  }

  /**
   * The document has what the files say, or had it before.
   *
   * @param how `isTheirs`: whatever else it says now only follows from that, and whoever saved them sees to it
   */
  #accept(
    { reading: { issues }, awaited }: KnownParts,
    { record, saidBy }: JoinedHalves,
    disk: PairOnDisk,
    { isTheirs = false, isSavedOver = false } = {},
  ): void {
    const { core, pair, persistence, room, theme } = this.#host;
    pair.accept({
      disk,
      record: withKnownSlides(this.#inForm(record), core.document.slides),
      saidBy: this.#saidBy({ record, saidBy }),
      refused: [...refusedPlaces(issues), ...awaited.map((id) => ['slides', id])],
      isSavedOver,
    });
    this.#told.hide(awaited);
    this.#isSound = true;
    this.#prior = undefined;
    core.accepted(issues.filter((issue) => !isBlocking(issue))); // halves were joined
    // Whoever changed something here meanwhile learns only from our next save that the files have it.
    const isAwaited = room.writes() && room.others() && persistence.localChanges;
    const isSaid = !isAwaited && (isTheirs || pair.says(core.document));
    if (isSaid) persistence.saved(core.ordinal);
    if (!isSaid || theme.pending.length > 0) persistence.unsaved();
    persistence.leaveStalled();
  }

  /** What each file says by itself, where that isn't the record. */
  #saidBy({ record, saidBy: { json, markdown } }: JoinedHalves): SaidBy | undefined {
    return json === record ? undefined : { json: this.#inForm(json), markdown: this.#inForm(markdown) };
  }
}

const wholeRecord = (record: PresentationRecord): JoinedHalves => ({
  record,
  saidBy: { json: record, markdown: record },
});
