/**
 * The line that greets an author. It is written in Markdown, where "==" stands around what is highlighted, and its first
 * showing lets that be seen: slides are written the same way.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { valueInSentence } from '@velmora/core/interface/text/phrases';

export interface GreetingLine {
  readonly id: string;
  readonly markdown: string;
  /** The name of a presentation inside of the line. */
  readonly name?: string;
}

export interface GreetingText {
  readonly text: string;
  /** It is highlighted. */
  readonly point: boolean;
  readonly name: boolean;
}
export interface GreetingMark {
  readonly mark: '==';
}
export type GreetingSegment = GreetingText | GreetingMark;
export type GreetingWord = readonly GreetingSegment[];

const MARK = '==';
/** These stand around a value in any sentence of the interface. */
const [NAME_START, NAME_END] = ['\u2068', '\u2069'];

// ——— Which line

/** The line for the hour; between the hours with a line of their own, one of the candidates. */
export function greetingLine(candidates: readonly GreetingLine[], now: Date): GreetingLine {
  const { lines } = text.welcome;
  const [hour, day] = [now.getHours(), now.getDay()];
  const [monday, friday] = [day === 1, day === 5];
  if (hour >= 1 && hour < 5) return { id: 'tomorrow', markdown: lines.tomorrow };
  if (hour >= 22 || hour < 1) return { id: 'night-owl', markdown: lines.nightOwl };
  if (friday && hour >= 15) return { id: 'friday', markdown: lines.friday };
  if (hour < 8) return { id: 'early-bird', markdown: lines.earlyBird };
  if (hour < 11) return monday ? { id: 'monday', markdown: lines.monday } : { id: 'coffee', markdown: lines.coffee };
  if (hour >= 17) return { id: 'evening', markdown: lines.evening };
  return candidates[now.getDate() % candidates.length] ?? firstLine();
}

export const firstLine = (): GreetingLine => ({ id: 'first', markdown: text.welcome.lines.first });

export function backToLine(name: string): GreetingLine {
  return { id: 'back-to', markdown: backTo(name), name };
}

/** The same line with a shorter form of its name. */
export const withShownName = (line: GreetingLine, shown: string): GreetingLine => ({
  ...line,
  markdown: backTo(shown),
});

const backTo = (name: string) => text.welcome.lines.backTo(valueInSentence(name.replace(/[\\=]/g, '\\$&')));

// ——— What it says

export function greetingWords(markdown: string): readonly GreetingWord[] {
  const words: GreetingSegment[][] = [];
  let word: GreetingSegment[] = [];
  let [run, point, name] = ['', false, false];
  const endRun = () => {
    if (run !== '') word.push({ text: run, point, name });
    run = '';
  };
  const endWord = () => {
    endRun();
    if (word.length > 0) words.push(word);
    word = [];
  };
  for (let index = 0; index < markdown.length; index += 1) {
    const unit = markdown[index]!;
    if (unit === '\\' && index + 1 < markdown.length) {
      index += 1;
      run += markdown[index];
    } else if (unit === NAME_START || unit === NAME_END) {
      endRun();
      name = unit === NAME_START;
    } else if (markdown.startsWith(MARK, index)) {
      endRun();
      word.push({ mark: MARK });
      point = !point;
      index += 1;
    } else if (unit === ' ') {
      endWord();
    } else {
      run += unit;
    }
  }
  endWord();
  return words;
}

/** The line as it is set: without marks, and a name of several words in one piece. */
export function greetingRuns(markdown: string): readonly GreetingText[] {
  return joinedWords(greetingWords(markdown))
    .filter((segment): segment is GreetingText => 'text' in segment)
    .reduce<readonly GreetingText[]>(appended, []);
}

/**
 * The Markdown of the line in rows that break where the set line breaks.
 *
 * @param starts the rows' first characters, counted in what the set line shows
 */
export function greetingSourceRows(markdown: string, starts: ReadonlySet<number>): readonly GreetingWord[] {
  const rows: (readonly GreetingSegment[])[] = [[]];
  let index = 0;
  const add = (segment: GreetingSegment) => {
    rows[rows.length - 1] = appended(rows.at(-1)!, segment);
  };
  for (const segment of joinedWords(greetingWords(markdown))) {
    if ('mark' in segment) {
      add(segment);
      continue;
    }
    for (const character of segment.text) {
      const breaksHere = character === ' ' && starts.has(index + 1);
      if (breaksHere || (index > 0 && starts.has(index) && rows.at(-1)!.length > 0)) rows.push([]);
      if (!breaksHere) add({ text: character, point: false, name: segment.name });
      index += 1;
    }
  }
  return rows;
}

/** One list, with spaces between the words. A space inside of a name belongs to it. */
function joinedWords(words: readonly GreetingWord[]): readonly GreetingSegment[] {
  return words.flatMap((word, index) => {
    const before = words[index - 1]?.at(-1);
    if (!before) return word;
    const [from, to] = [before, word[0]!].map((segment) => ('text' in segment ? segment : null));
    const space = { text: ' ', point: Boolean(from?.point && to?.point), name: Boolean(from?.name && to?.name) };
    return [space, ...word];
  });
}

function appended<Segment extends GreetingSegment>(list: readonly Segment[], next: Segment): readonly Segment[] {
  const last = list.at(-1);
  if (!last || !('text' in last) || !('text' in next) || last.name !== next.name || last.point !== next.point) {
    return [...list, next];
  }
  return [...list.slice(0, -1), { ...last, text: last.text + next.text }];
}
