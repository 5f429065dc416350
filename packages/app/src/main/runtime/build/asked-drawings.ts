/**
 * Drawings that somebody waits for: outputs, pages of the theme, a slide that isn't there yet. They are made of the
 * presentation as it stood when they were asked for, whatever is edited meanwhile, and no window shows them.
 */
import type { DiscoveredThemeMaster } from '@velmora/core/render/files';
import { type CompositeRender, JoinStaleError, type RenderableJoin } from '@velmora/core/render/join';
import type { RenderMemo } from '@velmora/core/render/render-memo';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { MaterializedPage } from '@velmora/core/scene/theme-pages';
import { renderFiles } from '@velmora/storage/resources/render-files';
import type { Projection } from '../../../shared/contracts/runtime-snapshot.ts';
import { appliedSignatures, measuredJoin } from '../text-sizes/measure-join.ts';
import type { BuildInput, BuildPipelineHost } from './build-host.ts';
import { drawProjection } from './draw-projection.ts';

/** Files may change while they are read. After so many tries the author is told. */
export const MOST_TRIES = 5;

export interface AskedDrawingsParts {
  readonly host: BuildPipelineHost;
  readonly memo: RenderMemo;
  /** Joins it with its files as they are now. Throws a `JoinStaleError` when these change meanwhile. */
  readonly join: (input: BuildInput, signal: AbortSignal) => Promise<CompositeRender>;
  /** Aborts when the presentation is closed. */
  readonly closed: AbortSignal;
}

export class AskedDrawings {
  readonly #parts: AskedDrawingsParts;

  constructor(parts: AskedDrawingsParts) {
    this.#parts = parts;
  }

  /** Windows show 3D texts flat until their letters are there; an output waits for them. */
  async joinForOutput(given: AbortSignal): Promise<CompositeRender> {
    const { host, closed } = this.#parts;
    const signal = AbortSignal.any([given, closed]);
    let taken = host.input();
    const join = await this.#joined((input) => (taken = input), signal, taken);
    if (join.status === 'refused' || !(await this.#hasNewLetters(join, signal))) return join;
    return this.#joined((input) => input, signal, taken);
  }

  async #hasNewLetters(join: RenderableJoin, signal: AbortSignal): Promise<boolean> {
    const { letterModels, addressing, tell = () => undefined } = this.#parts.host;
    const wanted = Array.from(join.assembly.wantedLetters.values()).flat();
    if (!letterModels || wanted.length === 0) return false;
    await letterModels.make(await this.#measured(join, signal), { addressing, files: renderFiles, signal, tell });
    return wanted.some(({ file }) => letterModels.has(file));
  }

  /** The slides in the size of their words. Nothing when they can't be drawn. */
  async slidesNow(given: AbortSignal): Promise<RenderableJoin | undefined> {
    const signal = AbortSignal.any([given, this.#parts.closed]);
    const join = await this.#joined((input) => input, signal);
    return join.status === 'refused' ? undefined : this.#measured(join, signal);
  }

  /**
   * Draws pages of a theme, with the fields of the presentation. Nothing when there is no theme.
   *
   * @param theme another one than the presentation's. Whoever read it reads it again after a `JoinStaleError`
   */
  async themePages(pages: readonly MaterializedPage[], theme?: DiscoveredThemeMaster): Promise<Projection | undefined> {
    const { host, memo, closed: signal } = this.#parts;
    const { addressing, textSizes } = host;
    const ofPages = ({ pair, ...input }: BuildInput): BuildInput => {
      const { soundtrack: _soundtrack, ...settings } = pair.record!;
      const record = { ...settings, slides: pages.map((page) => page.record) };
      const presentation = { ...record, slides: pages.map((page) => page.slide), standIns: new Set<string>() };
      return { ...input, ...(theme && { theme }), pair: { root: pair.root, record, issues: [], presentation } };
    };
    const join = await (theme ? this.#parts.join(ofPages(host.input()), signal) : this.#joined(ofPages, signal));
    if (join.status === 'refused') return undefined;
    const measured = await this.#measured(join, signal);
    textSizes.stood(appliedSignatures(measured));
    return drawProjection(measured, { addressing, memo, signal });
  }

  /** How high the rows of a table are on a slide that isn't drawn. Null when nobody can measure them. */
  async tableRows(slide: ResolvedSlide, tableId: string): Promise<readonly number[] | null> {
    const { host, closed: signal } = this.#parts;
    if (!host.measuring) return null;
    const objects = slide.objects.filter(({ id }) => id === tableId);
    const { initial: _, ...alone } = { ...slide, objects, steps: [] };
    const join = await this.#joined(({ pair, ...input }) => {
      return { ...input, pair: { ...pair, issues: [], presentation: { ...pair.presentation!, slides: [alone] } } };
    }, signal);
    if (join.status === 'refused') return null;
    const measured = await this.#measured(join, signal);
    const rows = measured.textSizes.applied.get(slide.id)?.get(tableId)?.measure;
    return rows && !('height' in rows) ? rows : null;
  }

  async #joined(
    chosen: (input: BuildInput) => BuildInput,
    signal: AbortSignal,
    input = this.#parts.host.input(),
  ): Promise<CompositeRender> {
    const { host, join } = this.#parts;
    for (let tries = 1; ; tries += 1) {
      try {
        return await join(chosen(input), signal);
      } catch (error) {
        if (!(error instanceof JoinStaleError) || tries === MOST_TRIES) throw error;
        await host.refreshTheme();
        input = host.input();
      }
    }
  }

  async #measured(join: RenderableJoin, signal: AbortSignal): Promise<RenderableJoin> {
    const { measuring: page, textSizes: sizes, addressing } = this.#parts.host;
    return page ? measuredJoin(join, { page, sizes, addressing, files: renderFiles, signal }) : join;
  }
}
