/** What is dragged onto the slide: files of the desktop, and files of the media library. */
import type { CanvasDrops } from '../canvas/ports.ts';
import { runtimeNow } from '../state/editor-page.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { importGivenFiles } from './media-files.ts';
import { mediaTarget, placeMedia, tellingFailures, tellRefused } from './place-media.ts';

export const canvasDrops: CanvasDrops = {
  takes: (data) => data.types.includes('Files') && !editingUnavailable(runtimeNow()),
  drop(data, at, objectId) {
    const files = [...data.files]; // the browser takes them back when the event is over
    const target = mediaTarget(objectId);
    if (!target || files.length === 0) return;
    void tellingFailures(async () => {
      const imported = await importGivenFiles(files, target.sessionId);
      tellRefused(imported.refused);
      await placeMedia(imported.files, target, { point: at });
    });
  },
};
