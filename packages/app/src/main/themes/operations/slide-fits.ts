/**
 * How the slides of presentations came from one size to another. Whoever takes them back wants them as they were, which only
 * the other answer gives him. The slides themselves don't tell: so it is written down where it outlasts the run.
 */
import { join } from 'node:path';
import { Turns } from '@velmora/core/base/async';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { type FitPolicy, oppositePolicy } from '@velmora/core/edits/theme-slide-size';
import type { SlideSize } from '@velmora/core/themes/records';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';

const TYPE = 'slide-fits';
/** Of all presentations together. */
const MOST = 500;

interface SlideFitNote {
  readonly presentation: string;
  readonly from: string;
  readonly to: string;
  readonly policy: FitPolicy;
}

/** Presentations in several windows write into one file. */
const turns = new Turns();

export class SlideFits {
  readonly #path: string;
  readonly #presentation: string;
  /** Ways that were gone back in this run. They may be gone again, and what led back may be undone. */
  #closed: readonly SlideFitNote[] = [];

  constructor(stateDirectory: string, presentationId: string) {
    this.#path = join(stateDirectory, `${TYPE}.json`);
    this.#presentation = presentationId;
  }

  /** What gives the slides back as they were in the size `to`. Nothing when they never had it. */
  async known(from: SlideSize, to: SlideSize): Promise<FitPolicy | undefined> {
    const isAbout = (note: SlideFitNote) => this.#isAbout(note, from, to);
    const note = (await this.#read()).findLast(isAbout) ?? this.#closed.findLast(isAbout);
    return note && (note.from === named(from) ? note.policy : oppositePolicy(note.policy));
  }

  async note(from: SlideSize, to: SlideSize, policy: FitPolicy): Promise<void> {
    const write = async () => {
      const notes = await this.#read();
      const way = notes.findLast((note) => this.#isAbout(note, from, to));
      const leadsBack = way?.from === named(to) && way.policy === oppositePolicy(policy);
      const added = { presentation: this.#presentation, from: named(from), to: named(to), policy };
      if (leadsBack) this.#closed = [...this.#closed, way];
      const fits = leadsBack ? notes.filter((note) => note !== way) : [...notes, added].slice(-MOST);
      await writeStateFile(this.#path, TYPE, { fits });
    };
    await turns.take(write).catch(reportUnexpectedError); // the slides have changed all the same
  }

  /** Whether it tells of the way between the two sizes, there or back. */
  #isAbout({ presentation, ...way }: SlideFitNote, one: SlideSize, other: SlideSize): boolean {
    const leads = (from: SlideSize, to: SlideSize) => way.from === named(from) && way.to === named(to);
    return presentation === this.#presentation && (leads(one, other) || leads(other, one));
  }

  async #read(): Promise<readonly SlideFitNote[]> {
    const reading = await readStateFile(this.#path, TYPE);
    const fits = reading.standing === 'readable' ? reading.fields.fits : undefined;
    return Array.isArray(fits) ? fits.filter(isNote) : [];
  }
}

const named = ({ width, height }: SlideSize): string => `${width}x${height}`;

const isNote = (value: unknown): value is SlideFitNote =>
  isRecord(value) && (value.policy === 'fit' || value.policy === 'fill');
