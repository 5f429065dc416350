/**
 * Saving the Markdown of a presentation without respelling what nobody changed.
 *
 * Three texts meet: `disk` is the file as its author or another program wrote it; `saved` is what we would have written
 * for what was read of it; `planned` is what we want to save. Where `saved` and `planned` agree, the file keeps its own
 * spelling. What only the disk has was never read, such as the words of a slide whose other file holds a mistake: it
 * stays where it was. So `saved` must never be the text of the disk: then all that would count as deleted.
 *
 * Blocks are compared as texts. What words say depends on what holds them: a table reads otherwise than a text. `saved`
 * was made by whoever read the file, and so its blocks say what those of the file say. In a block that was changed, the
 * lines that weren't stay as they are.
 */
import { sameData } from '../../base/data/plain-data.ts';
import { drained, type Resumable } from '../../base/resumable.ts';
import { normalizePresentationSource } from '../../base/text/lines.ts';
import { LongText } from '../../base/text/long-text.ts';
import { withoutByteOrderMark } from '../../base/text/utf8.ts';
import { closeOpenMarkdown } from '../../words/markdown/fence-scanner.ts';
import { ownKeyOf, type OwnKey } from './front-matter.ts';
import { withKeptLines } from './keep-line-spelling.ts';
import { withLineEndsOf } from './line-ends.ts';
import {
  cutPage,
  isSection,
  isSlide,
  markdownPartsOf,
  markdownPartsSteps,
  type MarkdownBlock,
  type MarkdownPart,
  type MarkdownParts,
} from './markdown-pages.ts';
import type { MarkdownPiece, WrittenMarkdown } from './write-markdown-member.ts';

export interface KeptMarkdown {
  readonly text: string;
  /** The slides whose text is still that of the file, by id, and such texts of other slides as `slide/object`. */
  readonly kept?: ReadonlySet<string>;
  /** Why the spelling of the file could not be kept: the text is the planned one then. */
  readonly refused?: string;
}

/**
 * Keeps the spelling of one file. Give the keeper of the last save along: what lies around the author's last edits is
 * then all that has to be read again.
 */
export function retainMarkdownSpelling(disk: string, saved: string, last?: MarkdownKeeper): MarkdownKeeper {
  return new MarkdownKeeper(disk, saved, last);
}

export class MarkdownKeeper {
  readonly #disk: string;
  readonly #saved: string;
  #cut: { readonly onDisk: MarkdownParts | undefined; readonly saved: MarkdownParts | undefined } | undefined;
  /** The texts that were cut last, for what we write and for what the file holds. */
  #planned: MarkdownParts | undefined;
  #written: MarkdownParts | undefined;
  #last: SavedMarkdown | undefined;

  constructor(disk: string, saved: string, last?: MarkdownKeeper) {
    this.#disk = disk;
    this.#saved = saved;
    if (!last) return;
    this.#planned = last.#planned;
    this.#written = last.#written;
  }

  /** Cuts both texts. Long ones take a while; who has others waiting does it in slices before the first save. */
  *prepare(): Resumable<void> {
    if (this.#cut) return;
    const text = normalizePresentationSource(this.#disk);
    const saved = yield* markdownPartsSteps(this.#saved, this.#planned);
    const onDisk = text === this.#saved ? saved : yield* markdownPartsSteps(text, this.#written);
    this.#cut = { onDisk, saved };
    this.#planned = saved;
    this.#written = onDisk;
  }

  /** The same as `retain` for saves. After most of them, one page takes the place of what the text before had of it. */
  save({ pieces, text: planned }: WrittenMarkdown): { readonly text: LongText; readonly refused?: string } {
    const known = this.#last && this.#withPages(this.#last, pieces);
    if (known) {
      this.#last = known;
      return { text: textOf(known.merged) };
    }
    const { text, refused } = this.retain(String(planned));
    const merged = this.#written;
    const isPlain = refused === undefined && merged?.text === text;
    this.#last = isPlain ? { planned: pieces, merged } : undefined;
    return isPlain
      ? { text: textOf(merged, text) }
      : { text: new LongText([text]), ...(refused !== undefined && { refused }) };
  }

  /** Nothing when more than words of a slide changed. */
  #withPages({ planned, merged }: SavedMarkdown, pieces: readonly MarkdownPiece[]): SavedMarkdown | undefined {
    const isSameOrder = planned.length === pieces.length && planned.every(({ page }, at) => page === pieces[at]!.page);
    if (!isSameOrder) return undefined;
    const parts = [...merged.parts];
    for (const [at, { page, text }] of pieces.entries()) {
      if (text === planned[at]!.text) continue;
      const place = page === undefined ? -1 : parts.findIndex(({ id }) => id === `slide:${page}`);
      const part = place >= 0 && this.#page(merged, place, text);
      if (!part) return undefined;
      parts[place] = part;
    }
    return { planned: pieces, merged: { ...merged, parts } };
  }

  /** What the merge of the whole file would make of the page. */
  #page(merged: MarkdownParts, place: number, text: string): MarkdownPart | undefined {
    const [before, next] = [merged.parts[place]!, merged.parts[place + 1]];
    const { onDisk, saved } = this.#cut!;
    const planned = next && cutPage(merged, text, next);
    if (!planned) return undefined;
    const disk = onDisk!.parts.find(({ id }) => id === planned.id);
    // Such a block is told from its like by what it follows in the whole file.
    if ([planned, disk ?? planned].some(({ blocks }) => blocks.some(isUnread))) return undefined;
    const merge = new MarkdownMerge(onDisk!, saved!, merged);
    const part = { ...merge.part({ planned, ...(disk && { disk }) }, false), before: before.before };
    // What stands behind it was spaced for a text with that end.
    if (part.text.endsWith('\n') !== before.text.endsWith('\n')) return undefined;
    const read = cutPage(merged, part.before + part.text, next);
    return read?.text === part.text && isSamePart(read, part) ? part : undefined;
  }

  retain(planned: string): KeptMarkdown {
    drained(this.prepare());
    const { onDisk, saved } = this.#cut!;
    this.#planned = markdownPartsOf(planned, this.#planned);
    if (!onDisk || !saved || !this.#planned) {
      return { text: planned, refused: 'the slides and blocks could not be told apart' };
    }
    const merge = new MarkdownMerge(onDisk, saved, this.#planned);
    const merged = merge.result();
    this.#written = markdownPartsOf(merged.text, this.#written);
    if (!this.#written || !readsAs(this.#written, merged)) {
      return { text: planned, refused: 'the kept spelling did not read back as the planned blocks' };
    }
    const text = merged.text === onDisk.text ? this.#disk : inStyleOf(this.#disk, merged.text);
    return { text, kept: merge.kept };
  }
}

/** The file as it was saved last, where it is spelled with line feeds alone. */
interface SavedMarkdown {
  readonly planned: readonly MarkdownPiece[];
  /** Its text may be that of an earlier save. */
  readonly merged: MarkdownParts;
}

const isUnread = ({ id }: MarkdownBlock) => id.startsWith('unread:');

function textOf({ frontMatter, parts, tail }: MarkdownParts, text?: string): LongText {
  const pieces = [frontMatter, ...parts.flatMap((part) => [part.before, part.text]), tail];
  return new LongText(pieces, text === undefined ? undefined : () => text);
}

/** The same line ends and byte order mark as in the file. */
function inStyleOf(disk: string, text: string): string {
  const file = withoutByteOrderMark(disk);
  return disk.slice(0, disk.length - file.length) + withLineEndsOf(file, text);
}

// The merge

class MarkdownMerge {
  readonly kept = new Set<string>();
  readonly #disk: MarkdownParts;
  readonly #planned: MarkdownParts;
  readonly #saved: MarkdownParts;
  readonly #savedParts: ReadonlyMap<string, MarkdownPart>;

  constructor(disk: MarkdownParts, saved: MarkdownParts, planned: MarkdownParts) {
    this.#disk = disk;
    this.#saved = saved;
    this.#planned = planned;
    this.#savedParts = byId(saved.parts);
  }

  result(): MarkdownParts {
    const [disk, planned] = [this.#disk, this.#planned];
    const isUnread = (part: MarkdownPart) => isSlide(part) && !this.#savedParts.has(part.id);
    const entries = behindFirstSection(mergeEntryOrder(planned.parts, disk.parts, isUnread, 'planned'));
    const onDisk = emptyLines(disk);
    const [top, ...others] = disk.parts;
    const usual = commonest(others.filter((_, at) => isSlide(disk.parts[at]!)).map(({ id }) => onDisk.get(id)!));
    const ours = emptyLines(planned);
    const parts: MarkdownPart[] = [];
    for (const entry of entries) {
      const part = this.part(entry, parts.length === entries.length - 1);
      const { before } = (entry.disk ?? entry.planned)!;
      const above = parts.at(-1)?.text ?? disk.frontMatter;
      const stood = parts.length === 0 ? top : entry.disk !== top && entry.disk;
      const empty = (stood ? onDisk.get(stood.id) : usual) ?? ours.get(part.id) ?? 1;
      const stands = emptyLinesIn(before, above) === empty;
      parts.push({ ...part, before: stands ? before : '\n'.repeat(above.endsWith('\n') ? empty : empty + 1) });
    }
    const frontMatter = mergeFrontMatter(disk.frontMatter, this.#saved.frontMatter, planned.frontMatter);
    const end = parts.at(-1)?.text;
    // Blanks of an empty last line would stand behind the words that come in front of it.
    const isOwnLine = end === undefined || end.endsWith('\n') || end === disk.parts.at(-1)?.text;
    return joined({ ...planned, frontMatter }, parts, isOwnLine ? disk.tail : disk.tail.replace(/^[ \t]+/, ''));
  }

  /** @param isLast a code block may be left open there */
  part({ disk, planned }: MergeEntry<MarkdownPart>, isLast: boolean): MarkdownPart {
    const id = (disk ?? planned)!.id;
    const slide = id.slice(id.indexOf(':') + 1);
    if (!disk) return planned!;
    const saved = this.#savedParts.get(id);
    if (!planned || saved?.text === planned.text) {
      if (isSlide(disk)) this.kept.add(slide);
      return isLast ? disk : withClosedEnd(disk);
    }
    if (!isSlide(disk)) return planned;

    const savedBlocks = byId(saved?.blocks ?? []);
    const isUnread = (block: MarkdownBlock) => !savedBlocks.has(block.id);
    const stands = (block: MarkdownBlock) => savedBlocks.get(block.id)?.text === block.text;
    const onDisk = byId(disk.blocks);
    // Empty words are written for some objects. Their author left out the whole block.
    const wanted = planned.blocks.filter((block) => onDisk.has(block.id) || !stands(block));
    const entries = mergeEntryOrder(wanted, disk.blocks, isUnread, 'disk');
    const blocks = entries.map((entry) => {
      const { before } = (entry.disk ?? entry.planned)!;
      if (!entry.disk) return { ...entry.planned!, before };
      if (entry.planned && !stands(entry.planned)) {
        const read = savedBlocks.get(entry.planned.id);
        return { ...(read ? withKeptLines(entry.disk, read, entry.planned) : entry.planned), before };
      }
      if (entry.disk.id.startsWith('text:')) this.kept.add(`${slide}/${entry.disk.id.slice('text:'.length)}`);
      return { ...entry.disk, before };
    });
    const merged = withBlocks(disk, blocks);
    return isLast ? merged : withClosedEnd(merged);
  }
}

function byId<Block extends MarkdownBlock>(blocks: readonly Block[]): ReadonlyMap<string, Block> {
  return new Map(blocks.map((block) => [block.id, block]));
}

// Order

export interface MergeEntry<Item> {
  readonly disk?: Item;
  readonly planned?: Item;
}

/**
 * One order for what the two lists hold. What both have stands in the order of `leader`. Whatever else stays follows
 * what it followed in its own list.
 */
function mergeEntryOrder<Item extends { readonly id: string }>(
  planned: readonly Item[],
  disk: readonly Item[],
  keeps: (diskOnly: Item) => boolean,
  leader: 'planned' | 'disk',
): MergeEntry<Item>[] {
  const isPlanned = new Map(planned.map((item) => [item.id, item]));
  const isOnDisk = new Map(disk.map((item) => [item.id, item]));
  const followers = new Map<string | undefined, string>(); // by what they follow: a chain from the first one on
  const placed = new Set<string>();
  const place = (id: string, after: string | undefined) => {
    const next = followers.get(after);
    if (next !== undefined) followers.set(id, next);
    followers.set(after, id);
    placed.add(id);
  };
  const placeAll = (items: readonly Item[], isWanted: (item: Item) => boolean) => {
    let last: string | undefined;
    for (const item of items) {
      if (!placed.has(item.id) && isWanted(item)) place(item.id, last);
      if (placed.has(item.id)) last = item.id;
    }
  };
  const isShared = ({ id }: Item) => isPlanned.has(id) && isOnDisk.has(id);
  placeAll(leader === 'planned' ? planned : disk, isShared);
  placeAll(disk, (item) => !isPlanned.has(item.id) && keeps(item));
  placeAll(planned, () => true);

  const entries: MergeEntry<Item>[] = [];
  for (let id = followers.get(undefined); id !== undefined; id = followers.get(id)) {
    const [onDisk, wanted] = [isOnDisk.get(id), isPlanned.get(id)];
    entries.push({ ...(onDisk && { disk: onDisk }), ...(wanted && { planned: wanted }) });
  }
  return entries;
}

/** No slide may stand before the first section, and one that only the file has may have stood there. */
function behindFirstSection(entries: readonly MergeEntry<MarkdownPart>[]): readonly MergeEntry<MarkdownPart>[] {
  const section = entries.findIndex(({ disk, planned }) => isSection((disk ?? planned)!));
  const early = entries.slice(0, Math.max(0, section)).filter(({ disk, planned }) => isSlide((disk ?? planned)!));
  if (early.length === 0) return entries;
  const others = entries.filter((entry) => !early.includes(entry));
  const at = others.indexOf(entries[section]!) + 1;
  return [...others.slice(0, at), ...early, ...others.slice(at)];
}

// The space between slides

/** How many empty lines stand in front of each part. */
function emptyLines({ frontMatter, parts }: MarkdownParts): ReadonlyMap<string, number> {
  const above = (index: number) => parts[index - 1]?.text ?? frontMatter;
  return new Map(parts.map(({ id, before }, index) => [id, emptyLinesIn(before, above(index))]));
}

function emptyLinesIn(space: string, above: string): number {
  const breaks = space.split('\n').length - 1;
  return Math.max(0, above.endsWith('\n') ? breaks : breaks - 1);
}

/** What most have: a new slide takes the space that its author gives to others. */
function commonest(numbers: readonly number[]): number | undefined {
  const counts = new Map<number, number>();
  for (const number of numbers) counts.set(number, (counts.get(number) ?? 0) + 1);
  return [...counts].sort(([, a], [, b]) => b - a)[0]?.[0];
}

// Putting together

function withBlocks(part: MarkdownPart, given: readonly MarkdownBlock[]): MarkdownPart {
  const { text, blocks } = inOneText(part.opener, given);
  return { ...part, text, blocks };
}

function joined(whole: MarkdownParts, given: readonly MarkdownPart[], tail: string): MarkdownParts {
  const { text, blocks: parts } = inOneText(whole.frontMatter, given);
  return { ...whole, text: text + tail, parts, tail };
}

/** The blocks behind an opening that ends its line, each with the white space that it needs there. */
function inOneText<Block extends MarkdownBlock>(
  opening: string,
  given: readonly Block[],
): { readonly text: string; readonly blocks: readonly Block[] } {
  const pieces = [opening];
  const blocks = given.map((block) => {
    const before = separated(pieces.at(-1)!, block.before);
    pieces.push(before, block.text);
    return before === block.before ? block : { ...block, before };
  });
  return { text: pieces.join(''), blocks };
}

/** A marker begins its line, and blanks in front of it are no part of the words before, whatever stands there now. */
function separated(text: string, before: string): string {
  return text.endsWith('\n') || before.startsWith('\n') ? before : `\n${before}`;
}

/** A code block may be left open at the end of the file only. */
function withClosedEnd(part: MarkdownPart): MarkdownPart {
  const last = part.blocks.at(-1);
  const words = last?.text.slice(last.text.indexOf('\n') + 1) ?? '';
  const closed = closeOpenMarkdown(words);
  if (!last || closed === words) return part;
  const closer = closed.slice(words.length);
  return withBlocks(part, [
    ...part.blocks.slice(0, -1),
    { ...last, text: last.text + closer, value: last.value + closer },
  ]);
}

/** Whether the text reads as the parts that it was put together of. */
function readsAs(read: MarkdownParts, meant: MarkdownParts): boolean {
  return (
    sameData(read.values, meant.values) &&
    read.parts.length === meant.parts.length &&
    read.parts.every((part, index) => part === meant.parts[index] || isSamePart(part, meant.parts[index]!))
  );
}

function isSamePart(part: MarkdownPart, other: MarkdownPart): boolean {
  const isSame = (a: MarkdownBlock, b: MarkdownBlock | undefined) => a.id === b?.id && a.value === b.value;
  const isAlike = isSame(part, other) && part.blocks.length === other.blocks.length;
  return isAlike && part.blocks.every((block, at) => isSame(block, other.blocks[at]));
}

// The front matter

interface FrontMatterLine {
  /** A key of ours, and whatever goes on with its value. */
  readonly id: OwnKey | undefined;
  readonly text: string;
}

function frontMatterLines(frontMatter: string): FrontMatterLine[] {
  const lines: FrontMatterLine[] = [];
  for (const text of frontMatter.split('\n')) {
    const last = lines.at(-1);
    if (last?.id && /^[ \t]+[^ \t#]/.test(text)) lines[lines.length - 1] = { ...last, text: `${last.text}\n${text}` };
    else lines.push({ id: ownKeyOf(text), text });
  }
  return lines;
}

/** Our keys keep their spelling while their values stay. The lines of others only change when they were changed here. */
function mergeFrontMatter(disk: string, saved: string, planned: string): string {
  if (saved === planned) return disk;
  const [before, after] = [frontMatterLines(saved), frontMatterLines(planned)];
  const foreign = (lines: readonly FrontMatterLine[]) => lines.filter(({ id }) => !id).map(({ text }) => text);
  if (!sameData(foreign(before), foreign(after))) return planned;

  const lineOf = (lines: readonly FrontMatterLine[], key: OwnKey) => lines.find(({ id }) => id === key)?.text;
  const merged = frontMatterLines(disk).flatMap((line): FrontMatterLine[] => {
    if (!line.id) return [line];
    const [read, wanted] = [lineOf(before, line.id), lineOf(after, line.id)];
    if (read === wanted) return [line]; // also a footer that couldn't be read
    return wanted === undefined ? [] : [{ id: line.id, text: wanted }];
  });
  let last = 0; // the fence
  for (const line of after) {
    if (!line.id) continue;
    const present = merged.findIndex(({ id }) => id === line.id);
    last = present < 0 ? last + 1 : present;
    if (present < 0) merged.splice(last, 0, line);
  }
  return merged.map(({ text }) => text).join('\n');
}
