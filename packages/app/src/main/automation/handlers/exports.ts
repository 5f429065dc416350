/** Exports for programs: to a new place that they name, and without questions. */
import { rmdir } from 'node:fs/promises';
import { basename } from 'node:path';
import type { MovieExportOptions } from '@velmora/core/automation/movie-options';
import type { ExportedFiles } from '@velmora/core/automation/methods/exports';
import { text } from '@velmora/core/interface/text/current-text';
import { agentIssue } from '@velmora/core/issues/agent-issue';
import { authorMessageOf } from '@velmora/core/messages/author-message';
import { errnoCode, errorMessage } from '@velmora/core/messages/caught-errors';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { LeftOut } from '@velmora/core/render/left-out';
import { pathExists } from '@velmora/storage/files/file-identity';
import { outsidePresentation } from '@velmora/storage/files/output-places';
import type { HiddenWords } from '../../exports/png-folder.ts';
import type { WindowExports } from '../../exports/window-exports.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import type { WindowRuntimes } from '../../runtime/window-runtimes.ts';
import type { MethodHandlers } from '../dispatcher.ts';
import { takeInFiles } from '../slide-inspection/view.ts';

export interface ExportMethodServices {
  readonly exports: Pick<WindowExports, 'runAsked'>;
  readonly runtimes: Pick<WindowRuntimes, 'pageShowing'>;
}

export function agentExportMethods({ exports, runtimes }: ExportMethodServices): Pick<MethodHandlers, 'exports.run'> {
  return {
    'exports.run': async (
      { format, output, confirmHiddenText, movie },
      { runtime, signal },
    ): Promise<ExportedFiles> => {
      const freePlace = () => outsidePresentation(output, format === 'png' ? 'folder' : 'file');
      const place = await freePlace();
      await takeInFiles(runtime.session.host);
      await refuseAmidFigure(runtime, movie?.slides);
      const page = runtimes.pageShowing(runtime);
      if (!page) throw closedMeanwhile();
      if (format === 'png' && (await pathExists(place))) await rmdir(place); // an empty one: the pictures bring their own
      const order = {
        format,
        place,
        movie,
        ...(format === 'movie' && { signal }), // others are soon written, and whoever asked finds them
        ...(!confirmHiddenText && { confirmHiddenWords: refuseHiddenWords }),
        confirmLeftOut: async (leftOut: readonly LeftOut[]) => refuseIncomplete(leftOut, confirmHiddenText),
      };
      const { outputFiles, leftOut, report } = await exports
        .runAsked(page, runtime, order)
        .catch(async (error: unknown) => {
          if (page.isDestroyed) throw closedMeanwhile();
          if (errnoCode(error) === 'EEXIST') await freePlace(); // somebody else wrote there meanwhile
          throw (await unloadedPicture(error, runtime)) ?? error;
        });
      return {
        outputFiles,
        ...(leftOut.length > 0 && { issues: leftOut.map(({ issue }) => agentIssue(issue)) }),
        ...(report && { report }),
      };
    },
  };
}

const closedMeanwhile = () => new AgentError('unavailable', 'The presentation closed before it was exported.');

/** A colleague is changing a figure: what he has typed may be half of it, and what stood there is no longer meant. */
async function refuseAmidFigure(runtime: PresentationRuntime, range?: MovieExportOptions['slides']): Promise<void> {
  const cell = await runtime.session.openCell();
  const { slides } = runtime.session.presentation;
  const index = slides.findIndex(({ id, skipped }) => id === cell?.slideId && !skipped);
  if (!cell || index < 0 || (range && (index + 1 < range.first || range.last <= index))) return;
  const words = `Slide ${index + 1}: somebody is typing in a cell of "${cell.objectId}" in VelMora’s window.`;
  throw new AgentError('busy', `${words} Nothing was exported. Try again when the cell is finished.`);
}

/** The page that draws the slides tells only the name of a picture that it couldn't load. */
async function unloadedPicture(error: unknown, runtime: PresentationRuntime): Promise<AgentError | undefined> {
  const message = authorMessageOf(error);
  if (message?.code !== 'file.unavailable') return undefined;
  const joined = await runtime.joinNow(new AbortController().signal);
  if (joined.status === 'refused') return undefined;
  const { records } = joined.dependencies;
  const uses = records.filter(({ reference }) => basename(reference.path) === message.values.path);
  const shown = new Set(uses.flatMap(({ occurrences }) => occurrences.map((use) => 'slideId' in use && use.slideId)));
  const slides = (joined.pair.presentation?.slides ?? []).flatMap(({ id }, index) => (shown.has(id) ? index + 1 : []));
  return slides.length > 0
    ? new AgentError('refused', `Slide ${slides.join(', ')}: ${errorMessage(error)}`)
    : undefined;
}

/** Whoever looks at no slide himself would send what lacks a photo or a month's figures. */
function refuseIncomplete(leftOut: readonly LeftOut[], mayHideText = false): void {
  const isRefused = ({ what }: LeftOut) => what !== 'words' && !(mayHideText && HIDDEN_TEXT.has(what));
  const refused = leftOut.filter(isRefused);
  if (refused.length === 0) return;
  const found = refused.map(({ slide, issue }) => `Slide ${slide}: ${issue.message}`);
  const isHidden = refused.every(({ what }) => HIDDEN_TEXT.has(what));
  const advice = isHidden ? EXPORT_HIDDEN : 'Nothing was exported. Mend these, or skip the slides.';
  const issues = refused.map(({ issue }) => agentIssue(issue));
  throw new AgentError('refused', [...found, advice].join(' '), { issues });
}

/** Figures without room, and words under a table. */
const HIDDEN_TEXT: ReadonlySet<LeftOut['what']> = new Set(['values', 'covered']);

const EXPORT_HIDDEN = 'To export them as they are, set "confirmHiddenText" to true.';

async function refuseHiddenWords(slides: readonly HiddenWords[] | null): Promise<void> {
  const { hiddenAt, unchecked } = text.agent.textOverflow;
  const found = slides ? slides.map(({ slide, objectIds }) => hiddenAt(slide, null, objectIds)) : [unchecked];
  if (found.length === 0) return;
  throw new AgentError('refused', [...found, EXPORT_HIDDEN].join(' '));
}
