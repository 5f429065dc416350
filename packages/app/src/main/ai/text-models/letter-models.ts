/**
 * The letters of 3D texts, as models in a folder of the application. Each is named by what it was made of: letters that
 * were there before, in whatever presentation, are there at once.
 */
import { randomUUID } from 'node:crypto';
import { mkdirSync, readdirSync, rmSync, statSync } from 'node:fs';
import { rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { isAuthorError } from '@velmora/core/messages/author-message';
import type { RenderFiles } from '@velmora/core/render/files';
import { letterFonts } from '@velmora/core/render/pair-letters';
import type { RenderableJoin } from '@velmora/core/render/join';
import { drawnDeck, type FileAddressing } from '@velmora/core/render/render-resources';
import { renderSlideSections } from '@velmora/core/render/slide-sections';
import type { TextNode } from '@velmora/core/scene/node-types';
import { type LetterModel, type ShownLetters, textModelMark } from '@velmora/core/scene/nodes/text-model-source';
import type { SlideLetterRuns } from '../../../shared/contracts/slides-page.ts';
import type { LetterRun, LetterWords } from '../../../shared/letters/placed-letters.ts';
import type { MeasuringPage } from '../../runtime/text-sizes/measuring-page.ts';
import type { ModelWork } from '../../workers/model-worker/work.ts';
import { TimedWorker } from '../../workers/timed-worker.ts';
import { letterFaces } from './letter-fonts.ts';

export interface LetterSurroundings {
  readonly addressing: FileAddressing;
  readonly files: RenderFiles;
  readonly signal: AbortSignal;
  /** Hears why a text is shown flat. */
  readonly tell: (sentence: string) => void;
}

export class LetterModels {
  readonly folder: string;
  readonly #script: string;
  readonly #measuring: Pick<MeasuringPage, 'letters'>;
  readonly #made: Set<string>;
  /** For each shape of letters the file that showed it last. */
  readonly #lastOf = new Map<string, string>();
  /** What failed once fails again: it isn't tried before the application starts anew. */
  readonly #failed = new Set<string>();

  /** @param script that of the model worker */
  constructor(folder: string, script: string, measuring: Pick<MeasuringPage, 'letters'>) {
    this.folder = folder;
    this.#script = script;
    this.#measuring = measuring;
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    this.#made = new Set(keptFiles(folder));
  }

  readonly has = (file: string): boolean => this.#made.has(file);

  readonly shown: ShownLetters = ({ file, shape }) => {
    if (this.has(file)) this.#lastOf.set(shape, file);
    return this.#lastOf.get(shape);
  };

  /** Makes what a presentation lacks. @returns whether there are new letters to show */
  async make(deck: RenderableJoin, surroundings: LetterSurroundings): Promise<boolean> {
    const wanted = Array.from(deck.assembly.wantedLetters, ([slideId, letters]) => {
      return { slideId, letters: letters.filter(({ file }) => !this.#failed.has(file) && !this.#made.has(file)) };
    }).filter(({ letters }) => letters.length > 0);
    if (wanted.length === 0) return false;
    const { signal } = surroundings;
    const lettersOf = new Map(wanted.map(({ slideId, letters }) => [slideId, letters]));
    const placed = await this.#placed(
      deck,
      new Map(wanted.map(({ slideId, letters }) => [slideId, letters.map(({ objectId }) => objectId)])),
      surroundings,
    );
    const worker = new TimedWorker<ModelWork>(this.#script);
    let isNew = false;
    try {
      for (const [slideId, texts] of placed) {
        for (const letters of lettersOf.get(slideId)!) {
          signal.throwIfAborted();
          const runs = texts[letters.objectId] ?? [];
          isNew = (await this.#makeOne(deck, slideId, { letters, runs, worker, ...surroundings })) || isNew;
        }
      }
    } finally {
      worker.close();
    }
    return isNew;
  }

  /** The words of any text, for code that builds a model of them, and the mark by which that model is known as theirs. */
  async words(
    deck: RenderableJoin,
    slideId: string,
    objectId: string,
    surroundings: Omit<LetterSurroundings, 'tell'>,
  ): Promise<{ readonly words: LetterWords; readonly mark: string } | undefined> {
    const { scene } = deck.slides.find((each) => each.slideId === slideId) ?? {};
    const node = scene?.nodes.find((each): each is TextNode => each.id === objectId && each.type === 'text');
    if (!scene || !node) return undefined;
    const placed = await this.#placed(deck, new Map([[slideId, [objectId]]]), surroundings);
    const runs = coloredRuns(placed.get(slideId)?.[objectId] ?? [], node, scene.colorRoles);
    const worker = new TimedWorker<ModelWork>(this.#script);
    try {
      const faces = await letterFaces(runs, deck.dependencies);
      const letters = await worker.ask('outlineLetters', { runs, faces }, { signal: surroundings.signal });
      const { master } = deck.selectedMaster;
      const fonts = letterFonts(master, deck.assembly.fontDigests ?? {});
      const mark = textModelMark(node, { locale: scene.locale, fonts });
      return { words: { size: node.style.fontSize, letters }, mark };
    } finally {
      worker.close();
    }
  }

  /** Where the letters of these texts stand, by slide and text. */
  async #placed(
    deck: RenderableJoin,
    texts: ReadonlyMap<string, readonly string[]>,
    { addressing, files, signal }: Omit<LetterSurroundings, 'tell'>,
  ): Promise<ReadonlyMap<string, SlideLetterRuns>> {
    const { css, sections } = await renderSlideSections(drawnDeck(deck, addressing, files), {
      surface: 'static',
      state: 'authored',
      slideIds: new Set(texts.keys()),
      includeSkipped: true,
      measureOnly: true,
      signal,
    });
    const slides = sections.map(({ slideId, html }) => ({ html, objectIds: texts.get(slideId)! }));
    const placed = await this.#measuring.letters(css, slides, signal);
    return new Map(sections.map(({ slideId }, index) => [slideId, placed[index]!]));
  }

  async #makeOne(
    deck: RenderableJoin,
    slideId: string,
    { letters, runs, worker, signal, tell }: LetterWork & LetterSurroundings,
  ): Promise<boolean> {
    const { objectId, file, depth, bevel } = letters;
    const { scene, slide } = deck.slides.find((each) => each.slideId === slideId)!;
    const node = scene.nodes.find(({ id }) => id === objectId) as TextNode;
    const colored = coloredRuns(runs, node, scene.colorRoles);
    try {
      const faces = await letterFaces(runs, deck.dependencies);
      const request = { runs: colored, faces, size: node.style.fontSize, depth, bevel };
      const glb = await worker.ask('makeLetters', request, { signal });
      const staged = join(this.folder, `${randomUUID()}.part`);
      await writeFile(staged, glb, { mode: 0o600 });
      await rename(staged, join(this.folder, file));
      this.#made.add(file);
      return true;
    } catch (error) {
      signal.throwIfAborted();
      this.#failed.add(file);
      const missing = isAuthorError(error) && 'letters' in error ? (error.letters as readonly string[]) : [];
      const object = slide.objects.find(({ id }) => id === objectId);
      tell(text.presentationRuntime.textModelFlat(object ? objectDisplayName(object) : objectId, missing));
      return false;
    }
  }
}

/** More than the presentations of a year have. What is gone is made anew when somebody opens its presentation. */
const MOST_FILES = 2000;

/** The newest ones. What a killed process left half written goes, too. */
function keptFiles(folder: string): readonly string[] {
  const names = readdirSync(folder);
  const whole = names.filter((name) => name.endsWith('.glb'));
  const ages =
    whole.length > MOST_FILES ? new Map(whole.map((name) => [name, statSync(join(folder, name)).mtimeMs])) : undefined;
  const kept = ages ? whole.toSorted((a, b) => ages.get(b)! - ages.get(a)!).slice(0, MOST_FILES) : whole;
  const isKept = new Set(kept);
  for (const name of names) if (!isKept.has(name)) rmSync(join(folder, name), { force: true, recursive: true });
  return kept;
}

interface LetterWork {
  readonly letters: LetterModel;
  readonly runs: readonly LetterRun[];
  readonly worker: TimedWorker<ModelWork>;
}

function coloredRuns(runs: readonly LetterRun[], node: TextNode, roles: Readonly<Record<string, string>>) {
  const inRole = <T extends { readonly color: string }>(each: T): T => ({
    ...each,
    color: colorRole(each.color, node, roles),
  });
  return runs.map((run) => ({ ...inRole(run), lines: (run.lines ?? []).map(inRole) }));
}

/** The color of the scheme that the words are shown in: that of the text, if several are the same. */
function colorRole(shown: string, { style }: TextNode, roles: Readonly<Record<string, string>>): string {
  const names = [style.color, ...Object.keys(roles)];
  return names.find((name) => roles[name] !== undefined && rgbOf(roles[name]) === shown) ?? shown;
}

/** As browsers write it. */
function rgbOf(hex: string): string {
  const digits = /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i.exec(hex)?.slice(1) ?? [];
  return `rgb(${digits.map((pair) => Number.parseInt(pair, 16)).join(', ')})`;
}
