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
  /** Ways that were gone back, which can be undone in this run. */
  #returned: readonly SlideFitNote[] = [];

  constructor(stateDirectory: string, presentationId: string) {
    this.#path = join(stateDirectory, `${TYPE}.json`);
    this.#presentation = presentationId;
  }

  /** What gives the slides back as they were in the size `to`. Nothing when they didn't come from there. */
  async wayBack(from: SlideSize, to: SlideSize): Promise<FitPolicy | undefined> {
    const way = [...(await this.#read()), ...this.#returned].findLast((note) => this.#leads(note, to, from));
    return way && oppositePolicy(way.policy);
  }

  async note(from: SlideSize, to: SlideSize, policy: FitPolicy): Promise<void> {
    const write = async () => {
      const notes = await this.#read();
      const way = notes.findLast((note) => this.#leads(note, to, from));
      const isBack = way?.policy === oppositePolicy(policy);
      this.#returned = isBack ? [...this.#returned, way] : [];
      const added = { presentation: this.#presentation, from: named(from), to: named(to), policy };
      const fits = isBack ? notes.filter((note) => note !== way) : [...notes, added].slice(-MOST);
      await writeStateFile(this.#path, TYPE, { fits });
    };
    await turns.take(write).catch(reportUnexpectedError); // the slides have changed all the same
  }

  #leads({ presentation, ...way }: SlideFitNote, from: SlideSize, to: SlideSize): boolean {
    return presentation === this.#presentation && way.from === named(from) && way.to === named(to);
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
