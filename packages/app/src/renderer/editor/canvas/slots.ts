/** What commands, keys and panes ask of the canvas. */
import { enclosing } from '@velmora/core/geometry/plane';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { registerCanvasSlot } from '../state/canvas-slots.ts';
import { selectionNow } from '../state/selection.ts';
import type { CanvasContext } from './canvas-context.ts';
import type { GestureController } from './gestures/controller.ts';
import { mayEditNow } from './gestures/edits.ts';
import { type CanvasModes, canvasModeKey } from './gestures/mode-keys.ts';
import type { Nudges } from './gestures/nudges.ts';
import { CameraGesture } from './gestures/space-moves.ts';
import { withOverflowingWords } from './overflowing-words.ts';
import type { PointerListener } from './pointer/listener.ts';
import { seenBounds, selectionBounds, selectionRoom } from './seen-places.ts';
import { shownPictures, shownPictureSize } from './shown-picture.ts';
import { fitObjectToText } from './text/fit-object.ts';
import type { SpacePan } from './viewport/pan.ts';
import { shownWordSizes } from './word-sizes.ts';

/**
 * The canvas's working parts that the slots pass requests on to. They are only borrowed: ending
 * the slots doesn't end them.
 */
export interface SlotParts {
  readonly nudges: Nudges;
  readonly pan: SpacePan;
  readonly listener: PointerListener;
  readonly modes: CanvasModes;
  readonly gestures: GestureController;
}

/**
 * Registers every slot and returns what ends them all. The handlers read the store, the selection
 * and the viewport when they are called, so they needn't be registered anew when those change.
 */
export function fillCanvasSlots(
  context: CanvasContext,
  { nudges, pan, listener, modes, gestures }: SlotParts,
): () => void {
  const { elements, painter, store, viewport } = context;
  // The slide itself is always part of the box, so fitting to the content never shows less than
  // the slide. On a slide 1920 wide, an object that starts at -100 makes the box 2020 wide. Hidden
  // objects and floors don't count.
  const content = (): Frame => {
    const { objects, space } = store.getState();
    const visible = objects.objects.filter(({ id }) => objects.isVisible(id));
    const models = space?.nodes.filter(({ type }) => type !== 'floor') ?? [];
    const slide = { x: 0, y: 0, ...viewport.slideSize };
    // Flat objects and models can go in one list, because an id that the flat objects don't know
    // is looked up in the slide's space.
    const seen = seenBounds(
      context,
      [...visible, ...models].map(({ id }) => id),
    );
    return withOverflowingWords(context, seen ? enclosing(slide, seen) : slide);
  };
  const ends = [
    registerCanvasSlot('viewport', {
      // Anything but 'content' means the selection. With nothing selected there is no box, and the
      // view stays as it is.
      fit(what) {
        const box = what === 'content' ? content() : selectionRoom(context);
        if (box) viewport.fit(box);
      },
      recenter: () => viewport.recenter(),
      bounds: () => ({ slide: elements.size.getBoundingClientRect(), visible: viewport.clearBox }),
      // Turns the selection's box from units of the slide into pixels of the window. At a scale of
      // 0.5, with the slide's left edge at 100, an x of 200 lands at 100 + 200 * 0.5 = 200. Null
      // when nothing selected has a place.
      selection() {
        const frames = selectionBounds(context);
        if (!frames) return null;
        const ids = selectionNow()?.objectIds ?? [];
        const box = withOverflowingWords(context, frames, (id) => ids.includes(id));
        const { left, top } = elements.size.getBoundingClientRect();
        const { scale } = viewport;
        return new DOMRect(left + box.x * scale, top + box.y * scale, box.width * scale, box.height * scale);
      },
      // Without `preventScroll` the browser could scroll the pane into view as it takes the focus.
      takeKeys: () => elements.viewport.focus({ preventScroll: true }),
    }),
    registerCanvasSlot('overSlide', {
      element: elements.overlays,
      place: (event) => viewport.slidePoint(event),
      // The middle of the part of the slide that the pane shows, not of the whole slide. If the
      // slide spans 100 to 1000 and the pane 0 to 800, it is (100 + 800) / 2 = 450, which is then
      // turned into a point on the slide.
      middle() {
        const [slide, pane] = [elements.size, elements.viewport].map((element) => element.getBoundingClientRect());
        const middle = (start: 'left' | 'top', end: 'right' | 'bottom'): number =>
          (Math.max(slide![start], pane![start]) + Math.min(slide![end], pane![end])) / 2;
        return viewport.slidePoint({ clientX: middle('left', 'right'), clientY: middle('top', 'bottom') });
      },
      size: () => viewport.slideSize,
      // Null takes the words away. The place stays in window coordinates, unlike what `place`
      // answers.
      tell: (words, { clientX: x, clientY: y }) =>
        store.setState({ readout: words === null ? null : { text: words, at: { x, y } } }),
    }),
    registerCanvasSlot('wordSizes', () => shownWordSizes(context)),
    registerCanvasSlot('drawn', (slideId) => (painter.page?.slideId === slideId ? painter.drawn() : null)),
    registerCanvasSlot('stepPreparation', (plan, stepId) => context.space.stepPreparation(plan, stepId)),
    registerCanvasSlot('painted', {
      objects: () => painter.painted?.objects ?? null,
      plan: () => painter.painted?.plan ?? null,
      // Compares by identity, so the listener runs only when the objects or the space have been
      // replaced, and not for other changes of the store such as the readout.
      subscribe: (listener) =>
        store.subscribe((now, before) => (now.objects !== before.objects || now.space !== before.space) && listener()),
    }),
    registerCanvasSlot('nudges', nudges),
    registerCanvasSlot('fitWords', (objectId) => void fitObjectToText(context, objectId)),
    registerCanvasSlot('optionKey', (event) => listener.takesOption(event)),
    registerCanvasSlot('modeKeys', (event) => canvasModeKey(context, modes, event)),
    registerCanvasSlot('tryWords', (words) => painter.preview(words)),
    registerCanvasSlot('pathPoints', { open: (objectId) => void modes.path.open(objectId) }),
    registerCanvasSlot('pathEdit', modes.path),
    registerCanvasSlot('crop', { enter: (objectId) => modes.crop.enter(objectId) }),
    registerCanvasSlot('pictureSize', (objectId) => shownPictureSize(shownPictures(context, objectId)[0])),
    registerCanvasSlot('panKey', (event) => pan.takesKey(event)),
    registerCanvasSlot('camera', {
      // Only the main button starts a drag, and only while editing is allowed. Each drag gets a
      // gesture of its own.
      drag(tool, event) {
        if (event.button !== 0 || !mayEditNow(context)) return;
        gestures.start(event, new CameraGesture(context, tool));
      },
    }),
    registerCanvasSlot('entering', {
      // A getter, so that each reading follows the current selection. Null when nothing is
      // selected or the primary object has no ancestor.
      get group() {
        const primary = selectionNow()?.primaryObjectId;
        return (primary && store.getState().objects.ancestorChain(primary)[0]?.id) || null;
      },
      // The box takes in the copies that repeaters draw. An object that isn't drawn has none, and
      // the view doesn't move.
      bringIn(objectId) {
        const box = seenBounds(context, [objectId]);
        if (box) viewport.bringIn(box);
      },
    }),
  ];
  return () => {
    for (const end of ends) end();
  };
}
