/**
 * Emphasis by CommonMark's rules, for a whole text at once: first every run of `*` and `_`, then the pairs that they
 * make.
 *
 * The dialect's own constructs (highlights, strikes, spans, baselines) hold words and so hold such runs too. Whichever
 * closes first wins. Emphasis that opens before a construct may close inside it, and cuts it there; emphasis that opens
 * inside a whole construct can't leave it.
 */
import type { TextRange } from '../../base/text/lines.ts';

export type CharacterKind = 'space' | 'punct' | 'other';

const SPACE = /\s/;
const PUNCTUATION = /[\p{P}\p{S}]/u;

/** The kind of the character at the offset. Read backwards, the second half of a pair stands for the whole pair. */
export function characterKind(text: string, offset: number, direction: number): CharacterKind {
  let codePoint = text.codePointAt(offset);
  if (codePoint === undefined || offset < 0) return 'space';
  if (direction < 0 && codePoint >= 0xdc_00 && codePoint <= 0xdf_ff) {
    const pair = text.codePointAt(offset - 1);
    if (pair !== undefined && pair > 0xff_ff) codePoint = pair;
  }
  const character = String.fromCodePoint(codePoint);
  if (SPACE.test(character)) return 'space';
  return PUNCTUATION.test(character) ? 'punct' : 'other';
}

/** A text of the same length in which only the stars and underscores that may delimit emphasis are left. */
export interface MaskedText {
  readonly masked: string;
  /** The constructs with words in it, in order. */
  readonly containers: readonly TextRange[];
}

export interface DelimiterRun {
  readonly start: number;
  readonly length: number;
  readonly char: '*' | '_';
  /** How many of its characters close or open emphasis so far. */
  closed: number;
  opened: number;
  /** The index of the construct that holds the run; -1 outside of all. */
  readonly address: number;
  readonly canOpen: boolean;
  readonly canClose: boolean;
}

export interface Emphasis {
  /** After its closing delimiter. */
  readonly end: number;
  readonly strong: boolean;
}

const CONTAINERS: ReadonlySet<string> = new Set(['vq_highlight', 'vq_strike', 'vq_span', 'vq_baseline']);

/**
 * Masks a text by its tokens, which were made without emphasis.
 *
 * @param sealedEnd the end of what begins at an offset of the text and can't be cut: code, a link and the like
 */
export function maskForEmphasis(
  tokens: readonly { readonly type: string; readonly raw: string }[],
  sealedEnd: (offset: number) => number | undefined,
): MaskedText {
  let masked = '';
  const containers: TextRange[] = [];
  for (const { type, raw } of tokens) {
    const start = masked.length;
    if (type === 'text') masked += raw;
    else if (!CONTAINERS.has(type)) masked += withoutDelimiters(raw);
    else {
      containers.push({ start, end: start + raw.length });
      let at = 0;
      while (at < raw.length) {
        const sealed = sealedEnd(start + at);
        const end = sealed === undefined ? at + 1 : Math.min(sealed - start, raw.length);
        const piece = raw.slice(at, end);
        masked += sealed === undefined ? piece : withoutDelimiters(piece);
        at = end;
      }
    }
  }
  return { masked, containers };
}

/** Punctuation takes their place, so that neighbouring runs open and close as before. */
function withoutDelimiters(raw: string): string {
  return raw.replace(/[*_]/g, '+');
}

/** The runs of a text in which everything that emphasis can't enter is masked. */
export function emphasisDelimiters(masked: string, containers: readonly TextRange[]): DelimiterRun[] {
  let address = 0;
  return Array.from(masked.matchAll(/\*+|_+/g), ({ 0: run, index: start }) => {
    while (address < containers.length && (containers[address]?.end ?? 0) <= start) address++;
    const container = containers[address];
    const before = characterKind(masked, start - 1, -1);
    const after = characterKind(masked, start + run.length, 1);
    return {
      start,
      length: run.length,
      char: run.startsWith('*') ? '*' : '_',
      closed: 0,
      opened: 0,
      address: container && container.start < start ? address : -1,
      ...flanking(run.startsWith('*'), before, after),
    };
  });
}

function flanking(star: boolean, before: CharacterKind, after: CharacterKind) {
  const left = after !== 'space' && (after !== 'punct' || before !== 'other');
  const right = before !== 'space' && (before !== 'punct' || after !== 'other');
  if (!star)
    return { canOpen: left && (!right || before === 'punct'), canClose: right && (!left || after === 'punct') };
  // Between a letter and a punctuation mark a star may do either: scripts without blanks need it.
  const both = (before === 'punct' && after === 'other') || (before === 'other' && after === 'punct');
  return { canOpen: left || both, canClose: right || both };
}

/** The emphasis that the runs make, by the offset where each opens. */
export function matchEmphasisDelimiters(runs: readonly DelimiterRun[]): Map<number, Emphasis> {
  const found = new Map<number, Emphasis>();
  const openers: DelimiterRun[] = [];
  // Where emphasis first closed inside each construct: what follows there belongs to the words outside.
  const cuts = new Map<number, number>();
  const reaches = (opener: DelimiterRun, closer: DelimiterRun) =>
    opener.address < 0 || opener.address === closer.address || opener.start >= (cuts.get(opener.address) ?? Infinity);
  // Before these offsets nothing opens for a closer of that kind. They keep the search from starting over.
  const bottoms = new Map<string, number>();

  for (const run of runs) {
    while (run.canClose && remaining(run) > 0) {
      const kind = `${run.char}${run.length % 3}${run.canOpen}`;
      const bottom = bottoms.get(kind) ?? 0;
      const index = openers.findLastIndex(
        (opener) => opener.start < bottom || (opens(opener, run) && reaches(opener, run)),
      );
      const opener = openers[index];
      if (!opener || opener.start < bottom) {
        bottoms.set(kind, run.start);
        break;
      }

      const width = remaining(opener) >= 2 && remaining(run) >= 2 ? 2 : 1;
      if (run.address >= 0 && run.address !== opener.address && !cuts.has(run.address))
        cuts.set(run.address, run.start);
      opener.opened += width;
      run.closed += width;
      found.set(opener.start + opener.length - opener.opened, { end: run.start + run.closed, strong: width === 2 });
      openers.length = remaining(opener) > 0 ? index + 1 : index;
    }
    if (run.canOpen && remaining(run) > 0) openers.push(run);
  }
  return found;
}

function opens(opener: DelimiterRun, closer: DelimiterRun): boolean {
  if (opener.char !== closer.char || !opener.canOpen) return false;
  const eitherDoesBoth = closer.canOpen || opener.canClose;
  return !(eitherDoesBoth && closer.length % 3 !== 0 && (opener.length + closer.length) % 3 === 0);
}

function remaining(run: DelimiterRun): number {
  return run.length - run.closed - run.opened;
}
