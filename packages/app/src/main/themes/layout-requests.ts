/** What a window asks about the layouts of its presentation. */
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { layoutsContract, SaveSlideRequest } from '../../shared/contracts/layouts.ts';
import { requestRecord, requireIdText, requireString, sessionRequest } from '../requests/argument-checkers.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { layoutGallery } from './layout-gallery.ts';
import { saveSlideAsLayout } from './save-slide-as-layout.ts';

export function layoutHandlers(runtimes: Pick<WindowRuntimes, 'sessionOf'>): HandlersOf<typeof layoutsContract, Page> {
  return {
    layoutsGallery: {
      validate: [sessionRequest],
      handle: (page, request) => layoutGallery(runtimes.sessionOf(page, request)),
    },
    layoutsSaveSlide: {
      validate: [saveSlideRequest],
      handle: async (page, request) => {
        const runtime = runtimes.sessionOf(page, request);
        const saved = await saveSlideAsLayout(runtime.session, request);
        return { ...saved, sequence: runtime.snapshot.sequence };
      },
    },
  };
}

function saveSlideRequest(value: unknown): SaveSlideRequest {
  const label = 'Save Slide as Layout request';
  const { sessionId, slideId, name } = requestRecord(value, label, ['sessionId', 'slideId', 'name']);
  const oneLine = oneLineName(requireString(name, 'Layout name'));
  if (oneLine === '') throw new TypeError('Layout name must not be empty');
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    slideId: requireIdText(slideId, 'Slide id'),
    name: oneLine,
  };
}
