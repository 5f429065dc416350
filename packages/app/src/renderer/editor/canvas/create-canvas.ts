/**
 * The canvas: the slide that stands there, and everything that an author does on it. It is an island without React: what
 * follows the pointer writes its own elements. This is the one place that puts its parts together.
 */
import { text } from '@velmora/core/interface/text/current-text';
import type { RuntimeState } from '../../session/runtime-state.ts';
import { stopTransport } from '../../session/step-transport.ts';
import { SlideSurface } from '../../slide-surface/materializer.ts';
import { reloadUnreadPictures } from '../../slide-surface/picture-reloads.ts';
import { canvasEditController } from '../state/canvas-open.ts';
import { hasSpace } from '../plans/in-space.ts';
import { windowSession } from '../state/editor-page.ts';
import { selectObjects } from '../state/selection.ts';
import { activeSlideOf, titleOf } from '../state/shown-objects.ts';
import { themePageName } from '../state/theme-editing.ts';
import type { CanvasContext } from './canvas-context.ts';
import { createCanvasElements } from './canvas-elements.ts';
import { createCanvasStore } from './canvas-store.ts';
import { installDrops } from './drops.ts';
import { GestureController } from './gestures/controller.ts';
import { CropEditor } from './gestures/crop-editor.ts';
import { DrawingTools } from './gestures/drawing-tools.ts';
import { handlePresses } from './gestures/handle-presses.ts';
import type { CanvasModes } from './gestures/mode-keys.ts';
import { Nudges } from './gestures/nudges.ts';
import { PathEditing } from './gestures/path-editing.ts';
import { spacePresses } from './gestures/space-presses.ts';
import { markFoundWords } from './overlays/found-words.ts';
import { createOverlays } from './overlays/overlays.ts';
import { createRulerFrame } from './overlays/ruler-frame.ts';
import { LiveSpace } from './painting/live-space.ts';
import { CanvasPainter, type OwnWords } from './painting/painter.ts';
import { ShownScope } from './painting/shown-scope.ts';
import { CanvasVideo } from './painting/played-video.ts';
import { installContextMenu } from './pointer/context-menu.ts';
import { PointerListener } from './pointer/listener.ts';
import type { CanvasPorts } from './ports.ts';
import { prepareNearbySlides } from './nearby-slides.ts';
import { showOthers } from './presence/others.ts';
import { isSamePage, type ShownPage, shownPage } from './shown-page.ts';
import { mendText } from './text/mend-text.ts';
import { watchOverflow } from './text/overflow-watch.ts';
import { measureShownTextSizes, sceneInOwnSizes } from './text/shown-text-sizes.ts';
import { selectionBounds } from './seen-places.ts';
import { fillCanvasSlots } from './slots.ts';
import { TextEditBinding } from './text/edit-binding.ts';
import { TextEditing } from './text/mount-text-editor.ts';
import { SpacePan } from './viewport/pan.ts';
import { CanvasViewport } from './viewport/viewport.ts';

export interface Canvas {
  /**
   * Runs what every part left to be ended, in the order of `ends`, and then empties the container.
   */
  readonly dispose: () => void;
}

/**
 * The parts know each other in circles, so several of them get functions that name constants
 * declared further down: `context`, `edits`, `words`, `video`, `nameCanvas`. That holds only while
 * none of these functions is called before the constants have their values; an earlier call would
 * throw. Whoever moves a line here or calls something sooner has to keep this in mind.
 */
export function createCanvas(container: HTMLElement, ports: CanvasPorts = {}): Canvas {
  const session = windowSession();
  const elements = createCanvasElements(container);
  const store = createCanvasStore();
  // Made ahead of the context because two sides share it: the painter asks it through `ownWords`,
  // and `TextEditing` gets the same binding below.
  const typedWords = new TextEditBinding(() => session.runtime.mirror);
  const ownWords: OwnWords = {
    typedOver: typedWords.over,
    // The sizes are read anew at each call, so a scene asked for later has the sizes known by
    // then. The surface, the painter and the preparing of nearby slides all go through here and so
    // reckon with the same ones.
    sceneOf: (section) => sceneInOwnSizes(section, session.runtime.textSizes),
    openText: () => edits.text.now(),
  };
  const viewport = new CanvasViewport(elements, () => selectionBounds(context));
  const space = new LiveSpace(elements, store, viewport);
  const painter = new CanvasPainter(store, session.pendingWrites, ownWords, new ShownScope(session), space);
  const edits = canvasEditController(null);
  // `adopted` takes over a page with its elements, `rewritten` a page whose elements were written
  // again. Both let the painter work first, then measure the words, and tell the text editing
  // last, which so finds the painted state.
  const surface = new SlideSurface<ShownPage>(elements.slideHost, {
    comesFirst: true,
    showsBeside: true,
    ready: ({ section }) => space.prepare(section && ownWords.sceneOf(section)),
    adopted(page, dom) {
      viewport.showSlide(page);
      painter.adopt(page, dom);
      // The mark goes before the canvas is named again, as `nameCanvas` reads it: the other way
      // round the name would go on saying that the slide is loading until the next change of
      // state. A page that comes without elements leaves the mark alone.
      if (dom && elements.card.dataset.awaiting !== undefined) {
        delete elements.card.dataset.awaiting;
        nameCanvas(page);
      }
      // A page taken over ends what plays; one that is only rewritten tells the video that it was
      // painted and lets it decide.
      video.stop();
      sizeWords();
      words.painted();
    },
    rewritten(page) {
      painter.rewrite(page);
      video.painted();
      sizeWords();
      words.painted();
    },
  });
  // The caller's ports with `openObject` replaced: words, links, paths and media open in the
  // canvas's own editors, every other kind goes on to the caller. Where the caller has no such
  // port, the answer is false. The spread has to stand first, or the caller's function would win.
  const opens: CanvasPorts = {
    ...ports,
    openObject(id, kind, event) {
      if (kind === 'text' || kind === 'link') return words.openAt(id, event, kind === 'link');
      if (kind === 'path') return modes.path.open(id);
      if (kind === 'media') return modes.crop.enter(id);
      return ports.openObject?.(id, kind, event) ?? false;
    },
  };
  // Carries `opens`, not `ports`, so that a part which opens an object gets to the canvas's own
  // editors.
  const context: CanvasContext = { session, elements, store, surface, painter, space, viewport, edits, ports: opens };
  const words = new TextEditing(context, typedWords);
  const sizeWords = (): void => measureShownTextSizes(context, edits.text.now());
  // Another font can give the same words another size, so they are measured before the painter
  // hears of it.
  const fontsCame = (): void => {
    sizeWords();
    painter.fontsCame();
  };
  document.fonts.addEventListener('loadingdone', fontsCame);
  const video = new CanvasVideo(context);
  const gestures = new GestureController(context);
  const modes: CanvasModes = {
    drawing: new DrawingTools(context, gestures),
    path: new PathEditing(context, gestures),
    crop: new CropEditor(context, gestures),
  };
  const listener = new PointerListener(context, gestures, modes.drawing);
  // A function and not a value: whether a gesture runs has to be asked at the time of the key, and
  // it counts from the press on, before anything is dragged.
  const nudges = new Nudges(context, () => gestures.isActive);
  const pan = new SpacePan(elements);

  // The name of a theme page goes first, then that of a slide still awaited, then number and
  // title. It is written only where it differs, because this runs at every change of the runtime's
  // state.
  const nameCanvas = ({ number }: ShownPage): void => {
    const state = session.runtime.getState();
    const slide = activeSlideOf(state);
    const { label, loading } = text.canvas.slide;
    const isAwaited = elements.card.dataset.awaiting !== undefined;
    const name =
      themePageName(state) ?? (isAwaited ? loading(number) : label(number, slide ? titleOf(slide) : undefined));
    if (name !== elements.viewport.ariaLabel) elements.viewport.ariaLabel = name;
  };
  let shown: ShownPage | null = null;
  // Without a page, what stood last stays. The name comes before the comparison, since a title can
  // change while the page remains the same. `shown` is set before the surface is called, so that a
  // change of state during that call doesn't show the same page twice.
  const show = (): void => {
    const state = session.runtime.getState();
    const page = shownPage(state);
    if (!page) return;
    nameCanvas(page);
    if (shown && isSamePage(shown, page)) return;
    edits.showSlide(page.slideId);
    shown = page;
    surface.show(page);
  };
  // Before anybody looks at what the press is for: what plays would take it away without a word.
  elements.viewport.addEventListener('pointerdown', stopTransport, { capture: true });
  // The calls in this list install their parts now, from top to bottom, and `dispose` ends them in
  // the same order. The modes end before the gestures they were built on, and the gestures before
  // the painter, because cancelling a running gesture still clears its preview there.
  const ends = [
    showOthers(context), // what they have selected lies under this author's handles
    createOverlays(context, {
      badges: {
        select: (objectId) => void selectObjects([objectId]),
        toggleVideo: () => video.toggle(),
        editLink(objectId) {
          // The port gets no id: the selection tells which object's link is meant, so it is set
          // first.
          void selectObjects([objectId]);
          ports.editLink?.();
        },
        mend: (overflow) => mendText(context, overflow),
      },
      handles: handlePresses(context, gestures),
      path: modes.path,
      crop: modes.crop,
      space: spacePresses(context, gestures),
    }),
    watchOverflow(context),
    createRulerFrame(context),
    markFoundWords(context),
    session.runtime.subscribe(show),
    prepareNearbySlides(session.runtime, {
      standsInSpace: (slide) => hasSpace(ownWords.sceneOf(slide)?.objects ?? []),
      // A slide without a scene adds nothing to the list: of three slides with one such, two
      // scenes are prepared.
      prepareAhead: (slides, signal) =>
        space.prepareAhead(
          slides.flatMap((slide) => ownWords.sceneOf(slide) ?? []),
          signal,
        ),
    }),
    session.runtime.subscribe((state, before) => {
      // No snapshot counts as a folder that is there. Pictures are read again only at the change
      // from missing to not missing, not at each state after it.
      const isAway = ({ snapshot }: RuntimeState) => snapshot?.document.persistence.folderMissing === true;
      if (isAway(before) && !isAway(state)) reloadUnreadPictures();
    }),
    store.subscribe((state, before) => {
      // Compared by identity, so that what a drag itself writes to the store, such as its readout,
      // doesn't set off the check.
      if (state.objects !== before.objects) gestures.cancelStale();
    }),
    fillCanvasSlots(context, { nudges, pan, listener, modes, gestures }),
    installContextMenu(context),
    installDrops(context),
    () => document.fonts.removeEventListener('loadingdone', fontsCame),
    () => video.dispose(),
    () => words.dispose(),
    () => nudges.dispose(),
    () => pan.dispose(),
    () => listener.dispose(),
    () => modes.crop.dispose(),
    () => modes.path.dispose(),
    () => modes.drawing.dispose(),
    () => gestures.dispose(),
    () => painter.dispose(),
    () => space.dispose(),
    () => viewport.dispose(),
    () => surface.close(),
  ];
  // The subscription tells only of changes, so the first page is shown by hand, after everything
  // that the surface calls back exists.
  show();
  return {
    dispose() {
      for (const end of ends) end();
      container.replaceChildren();
    },
  };
}
