/** Exports for programs: to a new place that they name, and without questions. */
import { rmdir } from 'node:fs/promises';
import type { ExportedFiles } from '@velmora/core/automation/methods/exports';
import { agentIssue } from '@velmora/core/issues/agent-issue';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { LeftOut } from '@velmora/core/render/left-out';
import { pathExists } from '@velmora/storage/files/file-identity';
import { outsidePresentation } from '@velmora/storage/files/output-places';
import type { WindowExports } from '../../exports/window-exports.ts';
import type { WindowRuntimes } from '../../runtime/window-runtimes.ts';
import type { MethodHandlers } from '../dispatcher.ts';
import { takeInFiles } from '../slide-inspection/view.ts';
import { refuseAmidFigure, refuseHiddenWords, refuseIncomplete, unloadedPicture } from './export-refusals.ts';

export interface ExportMethodServices {
  readonly exports: Pick<WindowExports, 'runAsked'>;
  readonly runtimes: Pick<WindowRuntimes, 'pageShowing'>;
}

/**
 * The place, the files on disk, the movie's slides and the page are settled in that order, and the
 * export starts only when none of these steps has thrown.
 */
export function agentExportMethods({ exports, runtimes }: ExportMethodServices): Pick<MethodHandlers, 'exports.run'> {
  return {
    'exports.run': async (
      { format, output, confirmHiddenText, movie },
      { runtime, signal },
    ): Promise<ExportedFiles> => {
      // Kept as a function because it is asked twice: before the export, and again after an
      // EEXIST. Pictures go into a folder, the other formats into one file.
      const freePlace = () => outsidePresentation(output, format === 'png' ? 'folder' : 'file');
      const place = await freePlace();
      await takeInFiles(runtime.session.host);
      await refuseAmidFigure(runtime, movie?.slides);
      const page = runtimes.pageShowing(runtime);
      if (!page) throw closedMeanwhile();
      // rmdir takes away only an empty folder and rejects on one with content, so files that
      // arrive there after the check aren't deleted.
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
          // Tested before the error itself: once the page is destroyed, whatever the export threw
          // is told as a closed presentation.
          if (page.isDestroyed) throw closedMeanwhile();
          // Awaited for the refusal it may throw. If it resolves, the next line still throws: the
          // error about an unloaded picture, or else the first one.
          if (errnoCode(error) === 'EEXIST') await freePlace(); // somebody else wrote there meanwhile
          throw (await unloadedPicture(error, runtime)) ?? error;
        });
      // Issues and report are left out when there is nothing to tell, instead of standing there
      // empty.
      return {
        outputFiles,
        ...(leftOut.length > 0 && { issues: leftOut.map(({ issue }) => agentIssue(issue)) }),
        ...(report && { report }),
      };
    },
  };
}

const closedMeanwhile = () => new AgentError('unavailable', 'The presentation closed before it was exported.');
