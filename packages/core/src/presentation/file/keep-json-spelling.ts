/**
 * Saving JSON without respelling what nobody changed.
 *
 * Three texts meet: `disk` is the file as its author or another program laid it out; `base` is what we would have
 * written for what was read of it; `next` is what we want to save. Where `base` and `next` agree, the file keeps its
 * own spelling. What only the disk has was never read. It stays where nothing around it changed, and beyond that
 * where reading refused it: a mistake in one object must not delete that object with the next edit of its slide.
 */
import { lazily } from '../../base/caches/carried.ts';
import { objectAt, whitespaceEnd, type MemberSpan, type ObjectScan } from '../../base/json/scan-json.ts';
import { LongText } from '../../base/text/long-text.ts';
import { withoutByteOrderMark } from '../../base/text/utf8.ts';
import type { Issue } from '../../issues/issue.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import {
  filePlaces,
  fileText,
  isJson,
  isKnownJson,
  memberOf,
  cutAtSlides,
  slidesOf,
  type PlacedMember,
  type ScannedObject,
  withSlides,
} from './json-places.ts';
import { withUsualLineEnds } from './line-ends.ts';
import {
  alignedMembers,
  joinedMembers,
  keySpelling,
  membersById,
  mergeJsonObject,
  placeTree,
  type PlaceTree,
} from './merge-json-text.ts';
import { changedSlides, type JsonMemberPieces, type WrittenJson } from './write-json-member.ts';

export interface KeptSpelling {
  readonly text: string;
  /** Why the spelling of the file could not be kept: the text is the new one then. */
  readonly refused?: string;
}

export interface KeptFileSpelling extends KeptSpelling {
  /** The slides and comments whose text is still that of the file, by id. */
  readonly kept?: ReadonlySet<string>;
}

const NOT_JSON = 'the kept spelling did not read as JSON';

/** `refused` are the places that `refusedPlaces` finds in the issues of the last reading. */
export function retainPresentationFileSpelling(
  disk: string,
  base: string,
  next: string,
  refused: readonly KeyPath[] = [],
): KeptFileSpelling {
  return new JsonKeeper(disk, base, refused).retain(next);
}

/** Keeps the spelling of one file through many saves. A slide is put together again only once it has changed again. */
export class JsonKeeper {
  readonly #disk: string;
  readonly #base: string;
  readonly #refused: PlaceTree;
  readonly #slides = new Map<string, MergedSlide>();
  /** Where the members of both texts stand, looked for once. */
  readonly #places = lazily(() => [filePlaces(this.#disk), filePlaces(this.#base)] as const);
  readonly #isJson = lazily(() => isKnownJson(this.#disk));
  readonly #isOurs: boolean;
  #last: SavedFile | undefined;

  constructor(disk: string, base: string, refused: readonly KeyPath[] = []) {
    this.#disk = disk;
    this.#base = withUsualLineEnds(disk, base);
    this.#isOurs = disk === this.#base;
    this.#refused = placeTree(refused);
  }

  /** The same for saves. Most change a slide or two, which then take the place of what the text before had of them. */
  save(written: WrittenJson): { readonly text: LongText; readonly refused?: string } {
    const changed = this.#last && changedSlides(this.#last.written, written.pieces);
    const next = changed && this.#withSlides(this.#last!, changed);
    if (next) {
      this.#last = { ...next, written: written.pieces };
      const { whole, slides, pieces } = next;
      return { text: new LongText(pieces, () => fileText(withSlides(whole, slides))) };
    }
    const { text, refused } = this.retain(written.text);
    const scan = refused === undefined ? filePlaces(text) : undefined;
    const pieces = scan && cutAtSlides({ text, scan });
    this.#last = pieces && { whole: { text, scan }, slides: new Map(), pieces, written: written.pieces };
    return { text: new LongText(pieces ?? [text], () => text), ...(refused !== undefined && { refused }) };
  }

  #withSlides(last: SavedFile, changed: JsonMemberPieces['slides']): Omit<SavedFile, 'written'> | undefined {
    const places = new Map(slidesOf(last.whole.scan)!.members.map(({ id }, index) => [id, 2 * index + 1]));
    const slides = new Map(last.slides);
    const pieces = [...last.pieces];
    for (const [id, value] of changed) {
      const [slide, place] = [this.#slide(id, value), places.get(id)];
      if (!slide || place === undefined) return undefined;
      slides.set(id, slide);
      pieces[place] = slide.text.slice(slide.span.start, slide.span.end);
    }
    return { whole: last.whole, slides, pieces };
  }

  /** What a merge of the whole file would make of the slide. */
  #slide(id: string, value: string): PlacedMember | undefined {
    const written = memberOf(id, `${JSON.stringify(id)}: `, { text: withUsualLineEnds(this.#disk, value) });
    if (this.#isOurs) return written;
    const [held, read] = this.#places().map((file) => slidesOf(file)?.members.findLast((slide) => slide.id === id));
    const merge = new FileMerge(this.#disk, this.#base, written.text, this.#refused, this.#slides);
    const member = merge.member('slides', held, read, written.span);
    return merge.isJson ? member : undefined;
  }

  retain(written: string): KeptFileSpelling {
    const [disk, base] = [this.#disk, this.#base];
    const next = withUsualLineEnds(disk, written);
    if (this.#isOurs) return { text: next };
    const after = filePlaces(next); // before the others are looked for: it was written last
    const [onDisk, before] = this.#places();
    if (!onDisk || !before || !after) {
      return { text: next, refused: "the presentation file's values could not be told apart" };
    }
    if (!this.#isJson()) return { text: next, refused: NOT_JSON };

    const merge = new FileMerge(disk, base, next, this.#refused, this.#slides);
    const merged = merge.file(onDisk, before, after);
    if (!merge.isJson) return { text: next, refused: NOT_JSON };
    return { text: fileText(merged, disk.slice(0, onDisk.start), disk.slice(onDisk.end)), kept: merge.kept };
  }
}

/** The file as it was saved last. */
interface SavedFile {
  /** As it was put together last, with the slides that took the place of others since. */
  readonly whole: ScannedObject;
  readonly slides: ReadonlyMap<string, PlacedMember>;
  /** Each slide is one, and what stands between two. */
  readonly pieces: readonly string[];
  /** What was to be written then. */
  readonly written: JsonMemberPieces;
}

/** The same for any other file that holds one object, such as those of themes. */
export function retainJsonSpelling(
  disk: string,
  base: string,
  written: string,
  refused: readonly KeyPath[] = [],
): KeptSpelling {
  const next = withUsualLineEnds(disk, written);
  const [onDisk, before, after] = [disk, withUsualLineEnds(disk, base), next].map(wholeObject);
  if (!onDisk || !before || !after || whitespaceEnd(disk, onDisk.scan.end) < disk.length) {
    return { text: next, refused: "the document's values could not be told apart" };
  }
  if (!isJson(disk)) return { text: next, refused: NOT_JSON };
  const rules = { keeps: Infinity, holdsItems: true, refused: placeTree(refused) };
  const merged = mergeJsonObject(onDisk, before, after, rules).text;
  const text = disk.slice(0, onDisk.scan.start) + merged + disk.slice(onDisk.scan.end);
  return isJson(text) ? { text } : { text: next, refused: NOT_JSON };
}

function wholeObject(text: string): ScannedObject | undefined {
  const scan = objectAt(text, whitespaceEnd(text, text.length - withoutByteOrderMark(text).length));
  return scan && { text, scan };
}

/**
 * Where a reading left something out that the next saves must keep. Keys that a slide can't have are not among it:
 * they go when their slide changes.
 */
export function refusedPlaces(issues: readonly Issue[]): KeyPath[] {
  return issues.flatMap(({ severity, source, code, at }) => {
    const isRefused = severity === 'error' && (source === 'velc' || source === 'theme') && at !== undefined;
    return !isRefused || (code === 'unknown-key' && at[0] === 'slides' && at.length === 3) ? [] : [at];
  });
}

/** Save stamps belong to the save that writes them. */
const STAMPS: ReadonlySet<string> = new Set(['save-id', 'md-save-id']);

const NOTHING: ObjectScan = { start: 0, end: 0, members: [] };

/** One merge of `presentation.velc`, whose slides and comments are merged one by one. */
class FileMerge {
  readonly kept = new Set<string>();
  /** Whether all that was put together is JSON. */
  isJson = true;

  constructor(
    readonly disk: string,
    readonly base: string,
    readonly next: string,
    readonly refused: PlaceTree,
    readonly slides: Map<string, MergedSlide>,
  ) {}

  file(onDisk: ObjectScan, before: ObjectScan, after: ObjectScan): ScannedObject {
    const known = membersById(before);
    const pairs = alignedMembers(onDisk, before, after, ({ id, object }) =>
      known.has(id) ? id === 'comments' && object !== undefined : !STAMPS.has(id),
    );
    const members = pairs.flatMap(({ id, onDisk: held, written }): PlacedMember[] => {
      const read = known.get(id);
      if (held?.object && (read || written)) {
        const map = this.map(id, held.object, read?.object ?? NOTHING, written?.object ?? NOTHING);
        return written || map.scan.members.length > 0 ? [memberOf(id, keySpelling(this.disk, held), map)] : [];
      }
      const isKept = !written || (held !== undefined && this.stands(read, written));
      return [isKept ? { text: this.disk, span: held! } : { text: this.next, span: written }];
    });
    return joinedMembers({ text: this.disk, scan: onDisk }, { text: this.next, scan: after }, members);
  }

  private map(key: string, onDisk: ObjectScan, before: ObjectScan, after: ObjectScan): ScannedObject {
    const known = membersById(before);
    const pairs = alignedMembers(onDisk, before, after, ({ id }) => !known.has(id));
    const members = pairs.map(({ id, onDisk: held, written }) => this.member(key, held, known.get(id), written));
    return joinedMembers({ text: this.disk, scan: onDisk }, { text: this.next, scan: after }, members);
  }

  /** A slide or a comment. It stands on disk, or it is to be written. */
  member(
    key: string,
    held: MemberSpan | undefined,
    read: MemberSpan | undefined,
    written: MemberSpan | undefined,
  ): PlacedMember {
    if (held && (!written || this.stands(read, written))) {
      this.kept.add(held.id);
      return { text: this.disk, span: held };
    }
    const slide = key === 'slides' && held && read && this.slide(held, read, written!);
    return slide || { text: this.next, span: written! };
  }

  /** What wasn't changed stays, however it is spelled and whatever else it holds: all of it was read, or reported. */
  private stands(read: MemberSpan | undefined, written: MemberSpan): boolean {
    return read !== undefined && this.base.slice(read.start, read.end) === this.next.slice(written.start, written.end);
  }

  /** A changed slide. In another layout it is written anew, but for what could not be read of it. */
  private slide(held: MemberSpan, read: MemberSpan, written: MemberSpan): PlacedMember | undefined {
    const wanted = this.next.slice(written.valueStart, written.end);
    const known = this.slides.get(held.id);
    if (known?.wanted === wanted) return known.member;

    const slides = [valueAt(this.disk, held), valueAt(this.base, read), valueAt(wanted)] as const;
    const [onDisk, before, after] = slides;
    if (!onDisk || !before || !after) return undefined;
    const refused = this.refused.get('slides')?.get(held.id);
    const anew = memberText(before, 'layout') !== memberText(after, 'layout');
    if (anew && !refused) return undefined;
    const { text } = mergeJsonObject(onDisk, before, after, { anew, holdsItems: true, standsAlone: true, refused });
    if (!isJson(text)) {
      this.isJson = false;
      return undefined;
    }
    const member = memberOf(held.id, keySpelling(this.disk, held), { text });
    this.slides.set(held.id, { wanted: ownText(wanted), member });
    return member;
  }
}

/** A changed slide as it was put together last, for the text that we wanted to write. */
interface MergedSlide {
  readonly wanted: string;
  readonly member: PlacedMember;
}

/** A part of a text holds on to all of it in memory. This one doesn't. */
function ownText(part: string): string {
  return JSON.parse(JSON.stringify(part)) as string;
}

function valueAt(text: string, { valueStart } = { valueStart: 0 }): ScannedObject | undefined {
  const scan = objectAt(text, valueStart);
  return scan && { text, scan };
}

function memberText({ text, scan }: ScannedObject, key: string): string | undefined {
  const member = scan.members.find(({ id }) => id === key);
  return member && text.slice(member.valueStart, member.end);
}
