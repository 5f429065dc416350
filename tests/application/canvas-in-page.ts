/** What a test runs in a window's page: the canvas alone, on the presentation of the window. */
import { PageConnection } from '../../packages/app/src/bridge/page-bridge.ts';
import { createCanvas } from '../../packages/app/src/renderer/editor/canvas/create-canvas.ts';
import { fitCanvas } from '../../packages/app/src/renderer/editor/commands/views.ts';
import { addPlannedSides } from '../../packages/app/src/renderer/editor/plans/animation/recording/planned-sides.ts';
import { resolveAimedOperation } from '../../packages/app/src/renderer/editor/plans/animation/recording/resolve.ts';
import { seenSlide } from '../../packages/app/src/renderer/editor/plans/animation/seen-slide.ts';
import {
  type EditorBridge,
  installEditorPageServices,
} from '../../packages/app/src/renderer/editor/state/editor-page.ts';
import { setEditorUi } from '../../packages/app/src/renderer/editor/state/editor-ui-store.ts';
import { propertyDraftsOf } from '../../packages/app/src/renderer/editor/state/property-drafts.ts';
import { selectObjects, selectSlides } from '../../packages/app/src/renderer/editor/state/selection.ts';
import { viewStore } from '../../packages/app/src/renderer/editor/state/view-store.ts';
import { zoomStore, zoomTo } from '../../packages/app/src/renderer/editor/state/zoom-store.ts';
import { noticeState } from '../../packages/app/src/renderer/session/notices.ts';
import { createWindowSession } from '../../packages/app/src/renderer/session/window-session.ts';
import { flushContract } from '../../packages/app/src/shared/contracts/flush.ts';
import { pageHostContract } from '../../packages/app/src/shared/contracts/page-host.ts';
import { runtimeEditsContract } from '../../packages/app/src/shared/contracts/runtime-edits.ts';
import { runtimeContract } from '../../packages/app/src/shared/contracts/runtime.ts';

/**
 * Builds an editor session without the editor's own window around it, and puts its parts on
 * `globalThis` for scripts that run in the page. `openCanvas` must run first: it opens the folder
 * in the session and creates the canvas, after which `placeOf` and `slideRoot` have something to
 * find. Edits pass through `slowHost`, whose delay can be changed at any time.
 */
const bridge = new PageConnection().bridge({
  ...pageHostContract,
  ...runtimeContract,
  ...runtimeEditsContract,
  ...flushContract,
});
let hostDelay = 0;
const slowHost: typeof bridge = {
  ...bridge,
  // The delay is read at each edit, so a change applies to the next one and not to those already
  // waiting. Other requests pass undelayed.
  async runtimeMutate(request) {
    await new Promise((settle) => setTimeout(settle, hostDelay));
    return bridge.runtimeMutate(request);
  },
};
/** How long edits are on their way, in milliseconds. */
const setHostDelay = (delay: number): void => void (hostDelay = delay);

const session = createWindowSession(slowHost, {
  resolve: resolveAimedOperation,
  seen: seenSlide,
  planned: addPlannedSides,
});
// There is nothing else here that would have to be written first, so each flush is reported as
// done.
session.runtime.bindFlush(() => true);
const keepsNoStills = { spaceStill: async () => null, keepSpaceStill: async () => undefined };
// The editor's services get the undelayed bridge, without stored stills: asking for one yields
// null and keeping one does nothing. The casts are needed because this bridge has only part of
// what `EditorBridge` names.
installEditorPageServices({
  session,
  bridge: { ...bridge, ...keepsNoStills } as Partial<EditorBridge> as EditorBridge,
});

/**
 * The order matters: the styles and the opened presentation are in place, and the container is in
 * the document with its full size, before the canvas is created in it.
 */
async function openCanvas(folder: string, css: string): Promise<void> {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(css);
  document.adoptedStyleSheets = [sheet];
  await session.runtime.open(folder);
  const container = document.createElement('div');
  container.className = 'materialized-canvas';
  container.style.cssText = 'position:fixed;inset:0';
  document.body.replaceChildren(container);
  createCanvas(container);
}

/**
 * Looked up at every call rather than kept, so it finds the present slide's host, and gives null
 * while there is none.
 */
const root = (): ShadowRoot | null => document.querySelector('.materialized-slide-host')?.shadowRoot ?? null;

/** The middle of an object by its id, or of an element over the slide by its selector. */
function placeOf(what: string): { x: number; y: number } | null {
  // Objects of the slide win over elements of the page. The id is escaped, so any characters may
  // stand in it.
  const element = root()?.querySelector(`[data-vq-object="${CSS.escape(what)}"]`) ?? overTheSlide(what);
  if (!element) return null;
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
}

function overTheSlide(selector: string): Element | null {
  // Only a class or attribute selector is tried, so a mistyped id such as `heading` gives null
  // instead of matching some tag of the page.
  return /^[.[]/.test(selector) ? document.querySelector(selector) : null;
}

Object.assign(globalThis, {
  openCanvas,
  session,
  selectObjects,
  selectSlides,
  zoomStore,
  zoomTo,
  fitCanvas,
  noticeState,
  placeOf,
  slideRoot: root,
  setHostDelay,
  propertyDraftsOf,
  setEditorUi,
  viewStore,
});
