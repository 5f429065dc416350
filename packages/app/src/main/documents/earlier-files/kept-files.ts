/**
 * The presentation's files as this window and earlier ones on this computer had them. What a colleague writes may be made
 * from any of them, also after days. Each is kept as what it changes of the one before.
 */
import { appendFile, mkdir, readFile, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import { changedStretch } from '@velmora/core/base/text/changed-stretch';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import type { PairMember } from '../../collaboration/cloud-drives/conflict-names.ts';

interface KeptFile {
  readonly member: PairMember;
  readonly digest: string;
  /** What of the text before is another one now. */
  readonly start: number;
  readonly end: number;
  readonly text: string;
  /** Slides that the presentation showed for the first time. */
  readonly slides?: readonly string[];
}

type Texts = Record<PairMember, string>;

/** An hour of typing. Of the older half every second one goes when there are more. */
const MOST_FILES = 2000;

export class KeptFiles {
  readonly #path: string;
  #files: KeptFile[];
  readonly #last: Texts;
  readonly #slides: Set<string>;

  private constructor(path: string, files: KeptFile[]) {
    this.#path = path;
    this.#files = files;
    this.#last = textsAfter(files);
    this.#slides = new Set(files.flatMap(({ slides = [] }) => slides));
  }

  static async open(path: string): Promise<KeptFiles> {
    const lines = await readFile(path, 'utf8').catch((error: unknown) => {
      if (isMissingPath(error)) return '';
      throw error;
    });
    const files = filesIn(lines);
    const kept = new KeptFiles(path, files);
    if (files.length > MOST_FILES) kept.#thin();
    // A crash may have left half of the last one, and the next would go on in its line.
    if (files.length > MOST_FILES || files.map(lineOf).join('') !== lines) await kept.#write();
    return kept;
  }

  /** @param shown the slides of the presentation now */
  async add(member: PairMember, digest: string, text: string, shown: readonly string[]): Promise<void> {
    const slides = shown.filter((id) => !this.#slides.has(id));
    for (const id of slides) this.#slides.add(id);
    const change = changedFile(member, digest, this.#last[member], text);
    const file = slides.length > 0 ? { ...change, slides } : change;
    this.#files.push(file);
    this.#last[member] = text;
    await mkdir(dirname(this.#path), { recursive: true, mode: 0o700 });
    if (this.#files.length > 2 * MOST_FILES) {
      this.#thin();
      return this.#write();
    }
    await appendFile(this.#path, lineOf(file), { mode: 0o600 });
  }

  /** The oldest first. */
  digests(member: PairMember): readonly string[] {
    return this.#files.flatMap((file) => (file.member === member ? [file.digest] : []));
  }

  /** The file, and the other one as it stood beside it. */
  pairAt(member: PairMember, digest: string): PresentationPair {
    const last = this.#files.findLastIndex((file) => file.member === member && file.digest === digest);
    const { json, markdown } = textsAfter(this.#files.slice(0, last + 1));
    return { jsonText: json, markdownText: markdown };
  }

  /** Whether the presentation has ever shown the slide here. */
  readonly hasShown = (slideId: string): boolean => this.#slides.has(slideId);

  #thin(): void {
    const files: KeptFile[] = [];
    const [now, before]: [Texts, Texts] = [textsAfter([]), textsAfter([])];
    for (const [index, file] of this.#files.entries()) {
      const { member, digest } = file;
      now[member] = changed(now[member], file);
      if (index < this.#files.length / 2 && index % 2 === 1) continue;
      const slides = files.length === 0 ? { slides: [...this.#slides] } : {};
      files.push({ ...changedFile(member, digest, before[member], now[member]), ...slides });
      before[member] = now[member];
    }
    this.#files = files;
  }

  async #write(): Promise<void> {
    await writeFile(this.#path, this.#files.map(lineOf).join(''), { mode: 0o600 });
  }
}

/** Up to one that can't be read: each is made of those before. */
function filesIn(lines: string): KeptFile[] {
  const files: KeptFile[] = [];
  try {
    for (const line of lines.split('\n').slice(0, -1)) files.push(JSON.parse(line) as KeptFile);
  } catch {
    // What follows is lost, and somebody's next file may have to be guessed at.
  }
  return files;
}

const lineOf = (file: KeptFile): string => `${JSON.stringify(file)}\n`;

const changed = (text: string, file: KeptFile): string => text.slice(0, file.start) + file.text + text.slice(file.end);

function textsAfter(files: readonly KeptFile[]): Texts {
  const texts: Texts = { json: '', markdown: '' };
  for (const file of files) texts[file.member] = changed(texts[file.member], file);
  return texts;
}

function changedFile(member: PairMember, digest: string, before: string, now: string): KeptFile {
  const { start, end } = changedStretch(before, now);
  return { member, digest, start, end, text: now.slice(start, now.length - (before.length - end)) };
}
