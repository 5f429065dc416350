/** Exports for programs: to a new place that they name, and without questions. */
import { rmdir } from 'node:fs/promises';
import type { ExportedFiles } from '@velmora/core/automation/methods/exports';
import { text } from '@velmora/core/interface/text/current-text';
import { agentIssue } from '@velmora/core/issues/agent-issue';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { LeftOut } from '@velmora/core/render/left-out';
import { pathExists } from '@velmora/storage/files/file-identity';
import { outsidePresentation } from '@velmora/storage/files/output-places';
import type { HiddenWords } from '../../exports/png-folder.ts';
import type { WindowExports } from '../../exports/window-exports.ts';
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
          throw error;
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
