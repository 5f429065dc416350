/**
 * What stands open for editing on the canvas: words, a crop or the points of a path, one at a time. Whoever opens
 * something is its owner and can neither see nor close what another one opened.
 */
import {
  type CanvasOpen,
  type CanvasOwner,
  editorUi,
  type EndEdit,
  type OpenCrop,
  setEditorUi,
} from './editor-ui-store.ts';

type Opened<Kind extends CanvasOpen['kind']> = Extract<CanvasOpen, { readonly kind: Kind }>;
type PathEdit = Opened<'path'>['edit'];

export interface CanvasEditController {
  readonly slide: string | null;
  /** False when it was shown already. */
  showSlide(slide: string | null): boolean;
  readonly text: {
    /** The object whose words are open. */
    now(): string | null;
    edit(objectId: string, end: EndEdit): void;
    close(): void;
  };
  /** Comes before words open: a crop ends as if its object were no longer selected. */
  openText(): void;
  openCrop(): void;
  showCrop(crop: OpenCrop | null): void;
  readonly pathEdit: PathEdit | null;
  /** False while words are open, or a crop that can't end. */
  openPath(objectId: string): boolean;
  selectPathPoint(objectId: string, point: PathEdit['selected']): void;
  closePath(): void;
  holdDrawing(end: EndEdit | null): void;
  /** A press on an object, or on none. */
  pressAway(objectId: string | null): void;
  /** The canvas has another size. */
  resize(): void;
}

export function canvasEditController(shownSlide: string | null): CanvasEditController {
  const by: CanvasOwner = {};
  let slide = shownSlide;
  const own = <Kind extends CanvasOpen['kind']>(kind: Kind): Opened<Kind> | null => {
    const { canvasOpen } = editorUi();
    return canvasOpen?.by === by && canvasOpen.kind === kind ? (canvasOpen as Opened<Kind>) : null;
  };
  const close = (kind: CanvasOpen['kind']): void => {
    if (own(kind)) setEditorUi({ canvasOpen: null });
  };
  const endCrop = (how: 'commit' | 'cancel'): boolean => {
    const open = own('crop');
    return !open || open.crop[how]() !== false;
  };

  return {
    get slide() {
      return slide;
    },
    showSlide(next) {
      if (next === slide) return false;
      endCrop('cancel');
      slide = next;
      return true;
    },
    text: {
      now: () => own('text')?.id ?? null,
      edit: (id, end) => setEditorUi({ canvasOpen: { kind: 'text', id, end, by } }),
      close: () => close('text'),
    },
    openText: () => void endCrop('commit'),
    openCrop: () => void endCrop('cancel'),
    showCrop(crop) {
      if (!crop) {
        close('crop');
        return;
      }
      const isOther = own('crop')?.crop.controller.objectId !== crop.controller.objectId;
      if (isOther && editorUi().inspectorTab !== 'animate') setEditorUi({ inspectorTab: 'media' });
      setEditorUi({ canvasOpen: { kind: 'crop', crop, by } });
    },
    get pathEdit() {
      return own('path')?.edit ?? null;
    },
    openPath(objectId) {
      if (editorUi().canvasOpen?.kind === 'text' || !endCrop('commit')) return false;
      setEditorUi({ canvasOpen: { kind: 'path', edit: { objectId, selected: null }, by } });
      return true;
    },
    selectPathPoint(objectId, selected) {
      if (own('path')?.edit.objectId === objectId) {
        setEditorUi({ canvasOpen: { kind: 'path', edit: { objectId, selected }, by } });
      }
    },
    closePath: () => close('path'),
    holdDrawing(end) {
      if (end) setEditorUi({ drawing: { end, by } });
      else if (editorUi().drawing?.by === by) setEditorUi({ drawing: null });
    },
    pressAway(objectId) {
      const edited = own('path')?.edit.objectId;
      if (edited !== undefined && edited !== objectId) close('path');
      endCrop('commit');
    },
    resize: () => void endCrop('cancel'),
  };
}
