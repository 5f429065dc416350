/**
 * The crop of a picture or a video while it is open. The slide shows what is tried out, and the canvas the rest of the
 * picture around it; written is what stands there when the crop ends.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { pictures } from '@velmora/core/objects/catalogue/pictures';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ImageObject, VideoObject } from '@velmora/core/objects/records/object-record';
import type { Crop, Frame, Point } from '@velmora/core/objects/records/property-values';
import type { HistoryDirection } from '../../../../shared/history-step-names.ts';
import { type EditorSession, editorSessions } from '../../../kit/editor-sessions.ts';
import type { EditAim } from '../../../session/submit-edit.ts';
import type { CroppedPicture } from '../../../../shared/plans/crop-frame.ts';
import { panCrop, trimCrop } from '../../geometry/crop.ts';
import type { ResizeHandle } from '../../geometry/resize.ts';
import { leastFrameSide } from '../../geometry/screen-distances.ts';
import { cropOperation } from '../../plans/crop.ts';
import { isStillEditable, sameGeometry } from '../../plans/transforms.ts';
import type { CropControls } from '../../state/editor-ui-store.ts';
import { selectionKey, selectionNow, selectObjects } from '../../state/selection.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { rotationOf } from '../rotation-of.ts';
import { shownPictures, shownPictureSize } from '../shown-picture.ts';
import type { GestureController } from './controller.ts';
import { aimNow, type GestureEdit, mayEditNow, plannedOperation, seenObjects, submitEdit } from './edits.ts';
import type { PointerPlace } from './gesture.ts';

export interface CropPresses {
  /** Without a handle the picture moves behind its frame. */
  drag(handle: ResizeHandle | null, event: PointerEvent): void;
}

/**
 * One state of the crop that was tried out. Drafts are replaced and not changed, so the history
 * can hold the same objects that were shown, and they are compared by content.
 */
interface Draft {
  readonly crop: Crop;
  readonly scaleMode: CroppedPicture['scaleMode'];
  readonly frame: Frame;
}

/**
 * Everything that lives from enter to the end of one crop. The aim, the object as found and the
 * entry stay as they were at the start, so the end can be compared with it; only draft, past and
 * future move on. The picture holds the entry's values, and a current draft is spread over it
 * wherever geometry is worked out.
 */
interface OpenedCrop {
  readonly aim: EditAim;
  readonly found: CanvasObject;
  readonly picture: CroppedPicture;
  readonly entry: Draft;
  draft: Draft;
  /** What undo goes back to, the last one first; the first one is what stands there when nothing is tried out. */
  past: readonly Draft[];
  /**
   * Drafts that were undone, the next one to redo first. A newly settled change empties it.
   */
  future: readonly Draft[];
}

const WHOLE_PICTURE: Crop = pictures.crop.defaultValue;
const ARROWS: ReadonlyMap<string, Point> = new Map([
  ['ArrowLeft', { x: -1, y: 0 }],
  ['ArrowRight', { x: 1, y: 0 }],
  ['ArrowUp', { x: 0, y: -1 }],
  ['ArrowDown', { x: 0, y: 1 }],
]);

export class CropEditor implements CropPresses {
  readonly #context: CanvasContext;
  readonly #gestures: GestureController;
  readonly #session: EditorSession;
  readonly #unsubscribe: () => void;
  /**
   * Undefined while no crop is open. Each opening makes a new object, so a drag can tell by
   * identity whether its own crop is still there.
   */
  #open: OpenedCrop | undefined;

  constructor(context: CanvasContext, gestures: GestureController) {
    this.#context = context;
    this.#gestures = gestures;
    this.#session = this.#newSession();
    // An object that disappears from the canvas takes its open crop with it. Cancelling clears
    // #open before it writes to the store, so this listener doesn't start a second cancel.
    this.#unsubscribe = context.store.subscribe(({ objects }) => {
      if (this.#open && !objects.get(this.#open.found.id)) this.cancel();
    });
  }

  dispose(): void {
    this.cancel();
    this.#unsubscribe();
  }

  /** False for what has no picture on the slide that could be cropped. */
  enter(objectId: string): boolean {
    // Entering the same object again keeps the draft and its history.
    if (this.#open?.found.id === objectId) return true;
    const { edits, store } = this.#context;
    const found = store.getState().objects.get(objectId);
    const record = seenObjects(this.#context).find(({ id }) => id === objectId);
    const images = shownPictures(this.#context, objectId);
    const natural = shownPictureSize(images[0]);
    const aim = aimNow(this.#context);
    const isPicture = record?.type === 'image' || record?.type === 'video';
    if (!aim || !isPicture || !found || !('frame' in found) || !mayEditNow(this.#context)) return false;
    // Without a natural size there is nothing to reckon the crop with. True means here that the
    // crop will be tried again on load, not that it is open.
    if (!natural) return this.#awaitPicture(objectId, images[0]);
    // The session may be refused, so it is asked for before anything else is touched: a false
    // leaves neither an open crop nor a changed selection.
    if (!editorSessions.publish(this.#session)) return false;
    edits.openCrop();
    const selected = selectionNow()?.objectIds ?? [];
    if (selected.length !== 1 || selected[0] !== objectId) void selectObjects([objectId]);

    // A record without a crop counts as showing the whole picture, so opening it and closing it
    // again unchanged writes nothing.
    const { crop = WHOLE_PICTURE, scaleMode = pictures.scaleMode.defaultValue, flip, scale } = record;
    // The frame comes from the object as the canvas has it, not from the record, and a later trim
    // is measured against it.
    const entry: Draft = { crop, scaleMode, frame: found.frame };
    this.#open = {
      aim,
      found,
      picture: {
        ...entry,
        rotation: rotationOf(found),
        natural,
        ...(flip && { flip }),
        ...(scale && { scale }),
      },
      entry,
      draft: entry,
      past: [],
      future: [],
    };
    // The store needs its crop before the first try: #try only updates a crop that is already
    // there.
    this.#show(images, record);
    this.#publish();
    return true;
  }

  /** Who is quicker than the picture gets its crop once it is there, unless he has gone on. */
  #awaitPicture(objectId: string, picture: HTMLImageElement | undefined): boolean {
    if (!picture || picture.complete) return false; // it can't be shown
    // The selection is remembered at the request. If it differs when the picture has loaded, or
    // another editor session is open by then, the late entry is dropped.
    const asked = selectionKey();
    const enter = () => editorSessions.session === null && sameData(selectionKey(), asked) && this.enter(objectId);
    picture.addEventListener('load', enter, { once: true });
    return true;
  }

  /**
   * Fills the store with what stays the same during the crop, along with the first picture. Needs
   * #open to be set; later drafts replace only the picture in it.
   */
  #show(images: readonly Element[], record: ImageObject | VideoObject): void {
    const { id: objectId, type, cornerRadius = 0 } = record;
    const mask = record.type === 'image' ? record.mask : undefined;
    const name = objectDisplayName(record);
    const { picture } = this.#open!;
    this.#context.store.setState({ crop: { objectId, picture, mask, cornerRadius, images, name, type } });
  }

  // Changing it

  drag(handle: ResizeHandle | null, event: PointerEvent): void {
    event.preventDefault();
    const open = this.#open;
    if (!open || event.button !== 0) return;
    // The draft at the press is the base for the whole drag. Each move applies its full distance
    // from the press to it: moves to 5 and then to 12 units shift the picture by 12, not by 17.
    const { draft: before } = open;
    const at = this.#gestures.place(event).slide;
    this.#gestures.start(event, {
      begin: () => {
        this.#context.store.setState({ gesture: { kind: 'adjust', handle: handle ?? 'crop' } });
        return true;
      },
      drag: (to) => this.#drag(before, handle, { x: to.slide.x - at.x, y: to.slide.y - at.y }, to),
      // Compared by identity, so a crop that was closed and opened again on the same object
      // doesn't go on with an old drag.
      stillApplies: () => this.#open === open,
      // However many moves a drag had, it becomes one step of the history.
      commit: () => this.#settle(),
      // When the crop itself is closing, #open is already empty and nothing is restored; otherwise
      // the draft goes back to where the press found it.
      cancel: () => void (this.#open === open && this.#try(before)),
    });
  }

  /**
   * Turns the distance from the press into a draft. Without a handle only the crop changes and the
   * frame stays; with one, the trim's values replace those of the draft at the press.
   */
  #drag(before: Draft, handle: ResizeHandle | null, offset: Point, { client, shift, alt }: PointerPlace): void {
    const { store, viewport } = this.#context;
    // The draft comes last in the spread, so its crop, scale mode and frame win over those from
    // the opening.
    const picture = { ...this.#open!.picture, ...before };
    if (!handle) {
      this.#try({ ...before, crop: panCrop(picture, offset) });
      return;
    }
    const minimum = leastFrameSide(viewport.slideSize.height);
    const trimmed = trimCrop(picture, offset, { handle, keepAspect: shift, fromCenter: alt, minimum });
    this.#try({ ...before, ...trimmed });
    const { width, height } = trimmed.frame;
    store.setState({ readout: { text: text.canvas.readout.size(width, height), at: client } });
  }

  /** Arrow keys move the picture; Escape and Return end the crop. */
  takesKey({ key, shiftKey, ctrlKey, metaKey, altKey }: KeyboardEvent): boolean {
    const open = this.#open;
    // With one of these keys held the press is left to others; Shift only makes the step longer.
    if (!open || ctrlKey || metaKey || altKey) return false;
    const arrow = ARROWS.get(key);
    if (arrow) {
      // In units of the slide: Shift with the left arrow gives an offset of x -10 and y 0.
      const step = shiftKey ? 10 : 1;
      const picture = { ...open.picture, ...open.draft };
      this.#try({ ...open.draft, crop: panCrop(picture, { x: arrow.x * step, y: arrow.y * step }) });
      // Each key press is settled at once, a held key's repeats too, so undo goes back one press
      // at a time.
      this.#settle();
    } else if (key === 'Escape' || key === 'Enter') this.commit();
    else return false;
    return true;
  }

  /**
   * Makes a draft the current one and shows it in the painter, on the canvas and in the controls.
   * It adds nothing to the history; that is left to #settle. Needs an open crop.
   */
  #try(draft: Draft): void {
    const open = this.#open!;
    if (sameData(draft, open.draft)) return;
    // Has to come before editOf, which reads the draft when it is called.
    open.draft = draft;
    const { painter, store } = this.#context;
    // Back at the entry nothing is held, so the slide is painted without any try of this crop.
    painter.hold(sameData(draft, open.entry) ? null : plannedOperation(this.#context, editOf(open), open.aim));
    const { crop } = store.getState();
    if (crop) store.setState({ crop: { ...crop, picture: { ...open.picture, ...draft } } });
    // The controls carry the crop and scale mode as values, so they are handed out anew after each
    // change.
    this.#publish();
  }

  /**
   * Makes the current draft a step of the history, unless it equals the last settled one. From
   * entry A, settling B and then C leaves past as C, B: its first item is what stands there now,
   * not what came before.
   */
  #settle(): void {
    const open = this.#open;
    const settled = open && (open.past[0] ?? open.entry);
    if (!open || sameData(open.draft, settled)) return;
    open.past = [open.draft, ...open.past];
    open.future = [];
    editorSessions.historyChanged();
  }

  /**
   * Moves one step between past and future and shows what is then first in past. With past C, B an
   * undo puts C into future and shows B; the next one empties past and shows the entry.
   */
  #turn(direction: HistoryDirection): boolean {
    const open = this.#open;
    if (!open || !this.#canTurn(direction)) return false;
    const [last, ...rest] = direction === 'undo' ? open.past : open.future;
    if (direction === 'undo') [open.past, open.future] = [rest, [last!, ...open.future]];
    else [open.past, open.future] = [[last!, ...open.past], rest];
    this.#try(open.past[0] ?? open.entry);
    return true;
  }

  #canTurn(direction: HistoryDirection): boolean {
    // Without an open crop the length is undefined, which also differs from 0; the second test
    // turns that into false.
    return (direction === 'undo' ? this.#open?.past : this.#open?.future)?.length !== 0 && this.#open !== undefined;
  }

  // Ending it

  /** False: it can't be written, and stays open. */
  commit(): boolean {
    const open = this.#open;
    if (!open) return true;
    // Measured against the entry and not the history, so a draft that was never settled is written
    // too, and one that came back to its start is not.
    const isChanged = !sameData(open.draft, open.entry);
    const edit = editOf(open);
    // Planned once just to see whether it can be. If not, the method ends before anything is
    // closed, and the draft stays as it is.
    if (isChanged && !plannedOperation(this.#context, edit, open.aim)) return false;
    this.#open = undefined; // whoever hears of the edit finds the crop closed
    // Goes before #close: the edit is registered as a pending write within this call, while the
    // painter still holds the draft. The other way round the slide could fall back to the old crop
    // in between.
    if (isChanged) void submitEdit(this.#context, edit, open.aim, { step: 'crop', besideEdit: true });
    this.#close();
    return true;
  }

  /**
   * Nothing was sent to the host while trying, so forgetting the draft and its hold is enough. A
   * second call does nothing.
   */
  cancel(): void {
    if (!this.#open) return;
    this.#open = undefined;
    this.#close();
  }

  /**
   * Shared by commit and cancel, which both clear #open first. A running drag that is cancelled
   * here therefore can't bring its draft back.
   */
  #close(): void {
    const { edits, painter, store } = this.#context;
    this.#gestures.cancel();
    store.setState({ crop: null });
    painter.hold(null);
    edits.showCrop(null);
    editorSessions.publish(null, this.#session);
  }

  // What others see of it

  #publish(): void {
    const { crop, scaleMode } = this.#open!.draft;
    // For changes made in one go: tried and settled together, so each is one step to undo.
    const settled = (change: Partial<Draft>): void => {
      if (this.#open) this.#try({ ...this.#open.draft, ...change });
      this.#settle();
    };
    const commit = (): boolean => this.commit();
    const cancel = (): void => this.cancel();
    const controller: CropControls = {
      objectId: this.#open!.found.id,
      scaleMode,
      crop,
      canReset: !sameData(crop, WHOLE_PICTURE),
      // Another scale mode starts from the whole picture again; both changes are undone together.
      setScaleMode: (mode) => settled({ scaleMode: mode, crop: WHOLE_PICTURE }),
      // Only tried, so that a control can send many values on the way; settle then makes one step
      // of them and revert goes back to the last settled draft.
      setScale: (scale) => void (this.#open && this.#try({ ...this.#open.draft, crop: { ...crop, scale } })),
      settle: () => this.#settle(),
      revert: () => void (this.#open && this.#try(this.#open.past[0] ?? this.#open.entry)),
      reset: () => settled({ crop: WHOLE_PICTURE }),
      cancel,
      commit,
    };
    this.#context.edits.showCrop({ controller, commit, cancel });
  }

  /**
   * Made once, in the constructor. Its functions read #open when they are asked, so the same
   * session object serves one crop after another.
   */
  #newSession(): EditorSession {
    const isDirty = (): boolean => this.#open !== undefined && !sameData(this.#open.draft, this.#open.entry);
    return {
      get dirty() {
        return isDirty();
      },
      holdsNoWords: true,
      controlsInInspector: true,
      ownsHistory: true,
      commit: () => this.commit(),
      flush: () => true,
      cancel: () => this.cancel(),
      history: (direction) => this.#turn(direction),
      canHistory: (direction) => this.#canTurn(direction),
      historyName: () => text.historySteps.crop,
      delete: () => true, // the picture isn't meant while its crop is open
      toggleFormat: () => false,
    };
  }
}

/**
 * Takes the draft's values out at once, so the returned edit stays the same whatever is tried
 * later. It is run for the preview and again when its turn to be written comes, each time on the
 * objects of that moment.
 */
function editOf({ aim: { slideId }, found, picture, entry, draft }: OpenedCrop): GestureEdit {
  const { crop, scaleMode, frame } = draft;
  const isTrimmed = !sameData(frame, entry.frame);
  return (now) => {
    const object = now.get(found.id);
    // A trim writes a whole frame and would overwrite a move or resize made meanwhile, so it needs
    // the geometry unchanged. Without a trim no frame is written, and that test is left out.
    if (!object || !isStillEditable(found, now) || (isTrimmed && !sameGeometry(found, object))) return null;
    // The crop is always passed on, the scale mode and the frame only if they differ from the
    // entry.
    return cropOperation(slideId, {
      objectId: found.id,
      crop,
      ...(scaleMode !== entry.scaleMode && { scaleMode }),
      ...(isTrimmed && { placed: { frame, rotation: picture.rotation } }),
    });
  };
}
