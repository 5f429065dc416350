/**
 * The author was writing, and somebody else deleted the slide or the object. Whoever it was, a version keeps the words,
 * and there is a step that brings them back.
 */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { LostWords, LostWordsAnswer, WordsPlace } from '../../../shared/contracts/runtime-edits.ts';
import { elementRegistry, isLive } from '../../../shared/document/element-registry.ts';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import type { Loss, SessionHistory, SlideChanges } from '../../history/session-history.ts';
import { planExternalMerge } from '../../outside-changes/merge-document.ts';

/** Letters may still be on their way to them. */
export function areWordsGone({ doc, slides }: SharedDocumentHandles, { slideId, objectId }: WordsPlace): boolean {
  const slide = slides.get(slideId);
  if (!slide || !isLive(slide)) return true;
  // An object without an entry in the registry doesn't count as gone; its entry must be there and
  // no longer live.
  const own = elementRegistry(doc, slideId).own(objectId);
  return own !== undefined && !isLive(own);
}

/**
 * Asks the history for the deletion that took the words and gives it the function that brings them
 * back. Without such a loss the answer is empty. A version is written only if the history knows of
 * typing on the slide, and it holds the document before the deletion with the window's last
 * letters put in.
 */
export async function keepLostWords(
  host: DocumentHost,
  history: SessionHistory,
  words: LostWords,
  origin: string,
): Promise<LostWordsAnswer> {
  const loss = history.lossOf(words, (lost) => () => bringBack(host, lost, words, origin));
  if (!loss) return {};
  const { step, before, after } = loss;
  const isSlide = after.slides.every(({ id }) => id !== words.slideId);
  if (!history.hasTypedOn(words.slideId)) return { step, isSlide };
  const { number } = await host.keepDeleted(before, (document) => withLostWords(document, words));
  return { step, isSlide, version: number };
}

export function withLostWords(document: PresentationRecord, words: LostWords): PresentationRecord {
  const slides = document.slides.map((slide) => (slide.id === words.slideId ? withWords(slide, words) : slide));
  return { ...document, slides };
}

/**
 * Without an object id the words are the notes. Undefined Markdown leaves the slide alone, whereas
 * an empty string does replace the text.
 */
function withWords(slide: SlideRecord, { objectId, markdown }: LostWords): SlideRecord {
  if (markdown === undefined) return slide;
  return objectId === undefined
    ? { ...slide, notes: markdown }
    : { ...slide, text: { ...slide.text, [objectId]: markdown } };
}

/** Takes a change of slides back, whatever else was changed there since. */
export function takeBack({ core, handles, theme }: DocumentHost, change: SlideChanges, origin: string): void {
  const here = core.document;
  // Both sides are the present document and differ only in the slides of the change, so the merge
  // sees nothing but the way from after to before. A slide that is no longer here isn't added
  // again.
  const [base, file] = [change.after, change.before].map((slides) => {
    const said = new Map(slides.map((slide) => [slide.id, slide]));
    return { ...here, slides: here.slides.map((slide) => said.get(slide.id) ?? slide) };
  });
  const slides = new Set(change.after.map(({ id }) => id));
  planExternalMerge(handles, base!, file!, { theme: theme.resolved, origin, slides, typing: 'mixed' }).commit();
}

/** All that went with the words, into the presentation as it is now. */
function bringBack(host: DocumentHost, loss: Loss, words: LostWords, origin: string): void {
  const { core, handles, theme } = host;
  const here = core.document;
  const was = loss.before.slides.find(({ id }) => id === words.slideId)!;
  const slide = withWords(was, words);
  const isThere = here.slides.some(({ id }) => id === words.slideId);
  // If the slide is still there, only objects were lost and they are put back into it; otherwise
  // the whole slide is inserted.
  const slides = isThere
    ? here.slides.map((each) => (each.id === slide.id ? withLostObjects(each, slide, loss) : each))
    : withSlide(here, slide, loss.before);
  planExternalMerge(handles, here, { ...here, slides }, { theme: theme.resolved, origin }).commit();
}

/** Behind the slide that it followed. */
function withSlide(
  { slides, sections = [] }: PresentationRecord,
  slide: SlideRecord,
  before: PresentationRecord,
): SlideRecord[] {
  const earlier = before.slides.slice(0, before.slides.indexOf(before.slides.find(({ id }) => id === slide.id)!));
  // If c is lost from a, b, c, d and the deck is now b, x, a, d, the last earlier slide is a at 2,
  // so c goes to 3. With no earlier slide left, -1 + 1 puts it first.
  const at = slides.findLastIndex(({ id }) => earlier.some((each) => each.id === id)) + 1;
  const { section: old, ...others } = slide;
  // When its old section is gone, the slide joins that of the slide before it, or of the first
  // slide when it goes to the front.
  const section = sections.some(({ id }) => id === old) ? old : (slides[at - 1] ?? slides[0])?.section;
  return slides.toSpliced(at, 0, { ...others, ...(section !== undefined && { section }) });
}

function withLostObjects(here: SlideRecord, was: SlideRecord, { ids, after }: Loss): SlideRecord {
  // An object that is missing here returns only if this loss took it; one deleted on another
  // occasion stays away.
  const isBack = (id: string) => ownEntry(here.objects, id) !== undefined || ids.has(`${was.id}\0${id}`);
  const both = <Value>(now: Readonly<Record<string, Value>>, before: Readonly<Record<string, Value>>) => {
    const back = Object.entries(before).flatMap(([id, value]) => (isBack(id) ? [[id, now[id] ?? value] as const] : []));
    // Old entries come first to restore their order, and present values win: one, two before and
    // two, three now give one, two, three.
    return { ...Object.fromEntries(back), ...now };
  };
  const left = after.slides.find(({ id }) => id === was.id);
  // The old animation returns only if nobody has changed it since the deletion; otherwise the
  // present one stays.
  const isAnimatedAsLeft = sameData([here.steps, here.initial], [left?.steps, left?.initial]);
  const { steps, initial } = isAnimatedAsLeft ? was : here;
  return {
    ...here,
    objects: both(here.objects, was.objects),
    text: both(here.text, was.text),
    ...(steps && { steps }),
    ...(initial && { initial }),
  };
}
