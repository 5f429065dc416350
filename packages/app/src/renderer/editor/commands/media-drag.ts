/** What is dragged onto a slide: files of the desktop, files of the media library, and links to videos of the web. */
import type { CanvasDrops } from '../canvas/ports.ts';
import { runtimeNow } from '../state/editor-page.ts';
import { selectSlides } from '../state/selection.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { importGivenFiles } from './media-files.ts';
import {
  type MediaPlacement,
  type MediaTarget,
  mediaTarget,
  placeMedia,
  tellingFailures,
  tellRefused,
} from './place-media.ts';
import { insertWebVideo } from './web-videos.ts';

const takes = (data: DataTransfer): boolean => data.types.includes('Files') && !editingUnavailable(runtimeNow());

const LINK = 'text/uri-list';
/** Lines that begin with a # are remarks. */
const firstLink = (data: DataTransfer): string =>
  data
    .getData(LINK)
    .split(/\r?\n/)
    .find((line) => line !== '' && !line.startsWith('#')) ?? '';
const isLink = (data: DataTransfer): boolean => data.types.includes(LINK) && !data.types.includes('Files');

export const canvasDrops: CanvasDrops = {
  takes: (data) => takes(data) || (isLink(data) && !editingUnavailable(runtimeNow())),
  drop(data, at, objectId) {
    const target = mediaTarget(objectId);
    if (target && isLink(data)) void insertWebVideo(firstLink(data), target, at);
    else dropFiles(data, target, { point: at });
  },
};

/** Onto a slide in a list of slides, which is shown then. */
export const slideDrops = {
  takes,
  drop(data: DataTransfer, slideId: string): void {
    const target = mediaTarget();
    if (!target) return;
    dropFiles(data, { ...target, slideId });
    void selectSlides([slideId]);
  },
};

function dropFiles(data: DataTransfer, target: MediaTarget | null, place?: MediaPlacement): void {
  const files = [...data.files]; // the browser takes them back when the event is over
  if (!target || files.length === 0) return;
  void tellingFailures(async () => {
    const imported = await importGivenFiles(files, target.sessionId);
    tellRefused(imported.refused);
    await placeMedia(imported.files, target, place);
  });
}
