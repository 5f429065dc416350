/**
 * The letters of 3D texts, as models in a folder of the application. Each is named by what it was made of: letters that
 * were there before, in whatever presentation, are there at once.
 */
import { randomUUID } from 'node:crypto';
import { mkdirSync, readdirSync } from 'node:fs';
import { rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { isAuthorError } from '@velmora/core/messages/author-message';
import type { RenderFiles } from '@velmora/core/render/files';
import type { RenderableJoin } from '@velmora/core/render/join';
import { drawnDeck, type FileAddressing } from '@velmora/core/render/render-resources';
import { renderSlideSections } from '@velmora/core/render/slide-sections';
import type { TextNode } from '@velmora/core/scene/node-types';
import type { LetterModel } from '@velmora/core/scene/nodes/text-model-source';
import type { LetterRun } from '../../../shared/placed-letters.ts';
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
  /** What failed once fails again: it isn't tried before the application starts anew. */
  readonly #failed = new Set<string>();

  /** @param script that of the model worker */
  constructor(folder: string, script: string, measuring: Pick<MeasuringPage, 'letters'>) {
    this.folder = folder;
    this.#script = script;
    this.#measuring = measuring;
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    this.#made = new Set(readdirSync(folder).filter((name) => name.endsWith('.glb')));
  }

  readonly has = (file: string): boolean => this.#made.has(file);

  /** Makes what a presentation lacks. @returns whether there are new letters to show */
  async make(deck: RenderableJoin, surroundings: LetterSurroundings): Promise<boolean> {
    const wanted = Array.from(deck.assembly.wantedLetters, ([slideId, letters]) => {
      return { slideId, letters: letters.filter(({ file }) => !this.#failed.has(file) && !this.#made.has(file)) };
    }).filter(({ letters }) => letters.length > 0);
    if (wanted.length === 0) return false;
    const { addressing, files, signal } = surroundings;
    const { css, sections } = await renderSlideSections(drawnDeck(deck, addressing, files), {
      surface: 'static',
      state: 'authored',
      slideIds: new Set(wanted.map(({ slideId }) => slideId)),
      includeSkipped: true,
      measureOnly: true,
      signal,
    });
    const lettersOf = new Map(wanted.map(({ slideId, letters }) => [slideId, letters]));
    const slides = sections.map(({ slideId, html }) => {
      return { html, objectIds: lettersOf.get(slideId)!.map(({ objectId }) => objectId) };
    });
    const placed = await this.#measuring.letters(css, slides, signal);
    const worker = new TimedWorker<ModelWork>(this.#script);
    let isNew = false;
    try {
      for (const [index, { slideId }] of sections.entries()) {
        for (const letters of lettersOf.get(slideId)!) {
          signal.throwIfAborted();
          const runs = placed[index]![letters.objectId] ?? [];
          isNew = (await this.#makeOne(deck, slideId, { letters, runs, worker, ...surroundings })) || isNew;
        }
      }
    } finally {
      worker.close();
    }
    return isNew;
  }

  async #makeOne(
    deck: RenderableJoin,
    slideId: string,
    { letters, runs, worker, signal, tell }: LetterWork & LetterSurroundings,
  ): Promise<boolean> {
    const { objectId, file, depth, bevel } = letters;
    const { scene, slide } = deck.slides.find((each) => each.slideId === slideId)!;
    const node = scene.nodes.find(({ id }) => id === objectId) as TextNode;
    const colored = runs.map((run) => ({ ...run, color: colorRole(run.color, node, scene.colorRoles) }));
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

interface LetterWork {
  readonly letters: LetterModel;
  readonly runs: readonly LetterRun[];
  readonly worker: TimedWorker<ModelWork>;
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
