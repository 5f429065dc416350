/** What a window asks about the layouts of its presentation. */
import { isLayoutKey } from '@velmora/core/base/names/member-paths';
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { layoutsContract, LayoutSchemeRequest, SaveSlideRequest } from '../../shared/contracts/layouts.ts';
import { requestRecord, requireIdText, requireString, sessionRequest } from '../requests/argument-checkers.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { layoutGallery } from './layout-gallery.ts';
import { setLayoutScheme } from './layout-scheme.ts';
import { saveSlideAsLayout } from './save-slide-as-layout.ts';

/**
 * Each handler finds the runtime through the page and its request together. Those that change
 * something answer with the snapshot's sequence, so the window can tell which state contains its
 * change.
 */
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
        // The sequence below is read after this has finished. Read earlier, it would belong to the
        // state before the layout was saved.
        const saved = await saveSlideAsLayout(runtime.session, request);
        return { ...saved, sequence: runtime.snapshot.sequence };
      },
    },
    layoutsSetScheme: {
      validate: [layoutSchemeRequest],
      handle: async (page, request) => {
        const runtime = runtimes.sessionOf(page, request);
        // Awaited for the same reason as in layoutsSaveSlide: the sequence must not be older than
        // the change.
        await setLayoutScheme(runtime.session, request);
        return { sequence: runtime.snapshot.sequence };
      },
    },
  };
}

/**
 * Checks the form alone. Whether the theme has such a scheme turns out in setLayoutScheme, which
 * fails for an unknown one.
 */
function layoutSchemeRequest(value: unknown): LayoutSchemeRequest {
  const { sessionId, layout, scheme } = requestRecord(value, 'Layout scheme request', [
    'sessionId',
    'layout',
    'scheme',
  ]);
  // The key becomes part of a file name later, so it has to have the form of a layout key before
  // it goes further.
  if (!isLayoutKey(layout)) throw new TypeError('Layout is invalid');
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    layout,
    scheme: requireIdText(scheme, 'Scheme'),
  };
}

function saveSlideRequest(value: unknown): SaveSlideRequest {
  const label = 'Save Slide as Layout request';
  const { sessionId, slideId, name } = requestRecord(value, label, ['sessionId', 'slideId', 'name']);
  // Brought to one line before the check for emptiness, so a name of which nothing remains is
  // refused as well. The layout gets this form, not the text as typed.
  const oneLine = oneLineName(requireString(name, 'Layout name'));
  if (oneLine === '') throw new TypeError('Layout name must not be empty');
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    slideId: requireIdText(slideId, 'Slide id'),
    name: oneLine,
  };
}
