/**
 * What was drawn before, kept on the records that it was drawn from: a slide that hasn't changed is the same record,
 * and finds its drawing there. When a record is gone, so is everything that was kept for it.
 *
 * One memo serves everything that resolves or draws the same presentation. Each kind of result has a name of its own,
 * and a context: a short text of all else that the result depends on.
 */
import { KeptList } from '../base/caches/kept-list.ts';
import { sameData } from '../base/data/plain-data.ts';
import { RecentSlides } from './recent-slides.ts';

interface Kept {
  readonly context: string;
  readonly value: unknown;
  /** The slides that were asked for while it was made, with the answers. */
  readonly answers: ReadonlyMap<string, boolean>;
}

/** A slide, as a presentation holds it or laid over its theme. */
interface NotedSlide {
  readonly id: string;
  readonly notes?: string;
}

/** Which slides links can lead to. */
export interface SlideSet {
  has(slideId: string): boolean;
}

const NO_ANSWERS: ReadonlyMap<string, boolean> = new Map();

export class RenderMemo {
  readonly recent = new RecentSlides();
  readonly #lists = new Map<string, KeptList<unknown, unknown>>();
  readonly #kept = new WeakMap<object, Map<string, Kept>>();
  readonly #tokens = new WeakMap<object, string>();
  #nextToken = 1;
  readonly #drawnAs = new WeakMap<NotedSlide, NotedSlide>();
  readonly #lastSlides = new Map<string, WeakRef<NotedSlide>>();

  /** The value that was made for the carrier in the same context, or a new one. */
  remember<Value>(carrier: object, kind: string, context: string, make: () => Value): Value {
    const kept = this.#kindsOf(carrier).get(kind);
    if (kept?.context === context) return kept.value as Value;
    const value = make();
    this.#kindsOf(carrier).set(kind, { context, value, answers: NO_ANSWERS });
    return value;
  }

  /** What is made of each slide of a presentation, under this name. */
  list<Item, Made>(name: string): KeptList<Item, Made> {
    let list = this.#lists.get(name);
    if (!list) this.#lists.set(name, (list = new KeptList()));
    return list as KeptList<Item, Made>;
  }

  /** The same for work that follows links: it is done again when one of its links would lead elsewhere now. */
  async rememberAsking<Value>(
    carrier: object,
    kind: string,
    context: string,
    slides: SlideSet,
    make: (slides: SlideSet) => Promise<Value>,
  ): Promise<Value> {
    const kept = this.#kindsOf(carrier).get(kind);
    const isSame = kept?.context === context && Array.from(kept.answers).every(([id, has]) => slides.has(id) === has);
    if (isSame) return kept.value as Value;

    const answers = new Map<string, boolean>();
    const value = await make({
      has(slideId) {
        const answer = slides.has(slideId);
        answers.set(slideId, answer);
        return answer;
      },
    });
    this.#kindsOf(carrier).set(kind, { context, value, answers });
    return value;
  }

  /** A short name for an object in contexts. No two objects share one. */
  token(carrier: object | undefined): string {
    if (!carrier) return '-';
    let token = this.#tokens.get(carrier);
    if (token === undefined) {
      token = String(this.#nextToken);
      this.#nextToken += 1;
      this.#tokens.set(carrier, token);
    }
    return token;
  }

  /**
   * The record under which drawings of the slide are kept. Notes aren't drawn: a slide whose notes alone have changed
   * is still the one before.
   */
  asDrawn<Slide extends NotedSlide>(slide: Slide): Slide {
    const known = this.#drawnAs.get(slide) as Slide | undefined;
    if (known) return known;
    const last = this.#lastSlides.get(slide.id)?.deref() as Slide | undefined;
    const drawn = last && drawsTheSame(last, slide) ? this.asDrawn(last) : slide;
    this.#drawnAs.set(slide, drawn);
    this.#lastSlides.set(slide.id, new WeakRef(slide));
    return drawn;
  }

  #kindsOf(carrier: object): Map<string, Kept> {
    let kinds = this.#kept.get(carrier);
    if (!kinds) this.#kept.set(carrier, (kinds = new Map()));
    return kinds;
  }
}

function drawsTheSame(last: NotedSlide, slide: NotedSlide): boolean {
  return sameData(withoutNotes(last), withoutNotes(slide));
}

function withoutNotes(slide: NotedSlide): Omit<NotedSlide, 'notes'> {
  const { notes: _, ...drawn } = slide;
  return drawn;
}
