/**
 * Where an undo or redo has changed the words of the object that is selected since. What is typed next comes behind them,
 * though the text has been closed meanwhile.
 */
import { type ObjectType, presentationTextSchema } from '@velmora/core/objects/object-types';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { velMoraSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { textSearchBlocks } from '@velmora/core/words/rich-text/text-ranges';
import type { WordsPlace } from '../../kit/editor-sessions.ts';
import type { BehindWords, FoundRange } from '../../rich-text-editor/editor-options.ts';
import { runtimeNow, windowSession } from './editor-page.ts';

type Slides = readonly Pick<ResolvedSlide, 'id' | 'objects'>[];

interface TurnedWords extends WordsPlace {
  readonly type: ObjectType;
  readonly was: string;
  readonly is: string;
}

let turned: TurnedWords | undefined;

/**
 * @param before the slides as they were shown until then
 * @returns whether words on the slide have changed
 */
export function keepTurnedWords(before: Slides): boolean {
  turned = turnedWords(before);
  return turned !== undefined;
}

function turnedWords(before: Slides): TurnedWords | undefined {
  const { presentation, selection } = runtimeNow().snapshot?.document ?? {};
  const [objectId, ...more] = selection?.objectIds ?? [];
  const slideId = selection?.activeSlideId;
  if (!presentation || !slideId || objectId === undefined || more.length > 0) return undefined;
  const objectIn = (slides: Slides) =>
    slides.find(({ id }) => id === slideId)?.objects.find(({ id }) => id === objectId);
  const { text: is, type } = objectIn(presentation.slides) ?? {};
  const was = objectIn(before)?.text ?? '';
  return type && is && is !== was ? { slideId, objectId, type, was, is } : undefined;
}

/** Its author goes elsewhere. */
export const forgetTurnedWords = (): void => void (turned = undefined);

export function turnedWordsIn({ slideId, objectId }: WordsPlace): BehindWords | undefined {
  if (turned?.slideId !== slideId || turned.objectId !== objectId) return undefined;
  const { type, was, is } = turned;
  if (windowSession().runtime.mirror.markdownFor({ slideId, objectId }) !== is) return undefined;
  const range = behindChange(blocksOf(was, type), blocksOf(is, type));
  return range && { kind: 'behind', before: is, range };
}

function blocksOf(words: string, type: ObjectType): readonly string[] {
  try {
    return textSearchBlocks(velMoraSemanticTree(words, presentationTextSchema(type))).map(({ text }) => text);
  } catch {
    return []; // a table that can't be read has no cells
  }
}

/** Behind which word the first change ends; where a whole block has gone, behind the one before it. */
export function behindChange(before: readonly string[], now: readonly string[]): FoundRange | undefined {
  const [head, tail] = sameEnds(before, now);
  if (head === now.length && head === before.length) return undefined;
  const isGone = head + tail >= now.length && before.length > now.length;
  const block = isGone ? Math.max(0, head - 1) : head;
  const is = now[block] ?? '';
  const end = isGone ? is.length : behindWord(before[block] ?? '', is);
  return end > 0 ? { block, start: end - 1, end } : undefined;
}

/** Of several places at which the same letters may have come or gone, the last one behind a whole word. */
function behindWord(was: string, is: string): number {
  const [head, tail] = sameEnds(was, is);
  // Several words from the first one on: all of them were written anew, though the last ones may be the same.
  const isAnew = head === 0 && [was, is].every((words) => /\S\s+\S/.test(words.slice(0, words.length - tail)));
  if (isAnew) return is.length;
  const isInWord = (place: number): boolean => /[\p{L}\p{N}]/u.test(is[place] ?? '');
  const first = is.length - tail;
  for (let place = head + Math.max(0, is.length - was.length); place >= first; place--) {
    if (!isInWord(place)) return place;
  }
  let end = first;
  while (isInWord(end)) end += 1; // two words may end alike
  return end;
}

/** How much is the same from the beginning, and how much from the end. */
function sameEnds(a: ArrayLike<string>, b: ArrayLike<string>): readonly [head: number, tail: number] {
  const most = Math.min(a.length, b.length);
  let [head, tail] = [0, 0];
  while (head < most && a[head] === b[head]) head += 1;
  while (tail < most && a[a.length - 1 - tail] === b[b.length - 1 - tail]) tail += 1;
  return [head, tail];
}
