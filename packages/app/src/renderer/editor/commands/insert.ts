/** New objects: tools wait for a place on the canvas, tables and charts stand where the slide has room. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { placeholderTakes } from '@velmora/core/edits/landing/fills';
import { DEFAULT_CHART_MARKDOWN } from '@velmora/core/edits/object-input';
import type { ObjectInput } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { emptyTableMarkdown } from '@velmora/core/objects/tables/table-words';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { isUnfilledPlaceholder } from '@velmora/core/scene/slide-facts';
import type { SlideSize } from '@velmora/core/themes/records';
import { takesNoLine } from '../canvas/gestures/place.ts';
import { isLineTool } from '../canvas/gestures/placement-tools.ts';
import type { Placed } from '../canvas/ports.ts';
import {
  droppedPictureFrame,
  freePictureFrame,
  freePictureRoom,
  freeRoom,
  freeTableRoom,
  freeTextFrame,
  isFree,
} from '../plans/free-room.ts';
import { mediaInRows, type NewMedium } from '../plans/media-frames.ts';
import { insetArea } from '../plans/slide-units.ts';
import { joinedEnds, newChart, newImageFrame, newTable, newToolObject } from '../plans/new-objects.ts';
import { freeFrame } from '../../../shared/plans/free-frame.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { type EditTarget, editKindOf } from '../state/edit-kind.ts';
import { windowSession, runtimeNow } from '../state/editor-page.ts';
import { editorUi, type PlacementTool, putDownTool, setEditorUi } from '../state/editor-ui-store.ts';
import { selectionNow, selectObjects } from '../state/selection.ts';
import { activeSlide, activeSlideOf, slideSizeOf } from '../state/shown-objects.ts';
import { requestTextEdit, textEditRequests } from '../state/text-edit-requests.ts';
import type { CommandHandler, CommandRequest } from './command-request.ts';
import { keysAwait } from './keys/new-on-its-way.ts';

/** Takes the tool up, or puts it down again. */
export const armTool =
  (tool: PlacementTool): CommandHandler =>
  () =>
    setEditorUi({ placementTool: editorUi().placementTool === tool ? null : tool, pathDrawing: false });

/** Takes the pen up, or puts it down again. */
export const drawPath: CommandHandler = () =>
  setEditorUi({ pathDrawing: editorUi().pathDrawing === 'pen' ? false : 'pen', placementTool: null });

/** Opens the library of shapes and icons, or closes it. */
export const toggleLibrary =
  (noun: 'shape' | 'icon'): CommandHandler =>
  () =>
    setEditorUi({ primitiveLibrary: editorUi().primitiveLibrary === noun ? null : noun });

/**
 * @param drawn where its author wants it; without it a line joins the two objects that are selected, and all else stands
 *   in the middle of the slide
 */
export async function insertToolObject(tool: PlacementTool, drawn?: Placed): Promise<void> {
  putDownTool();
  const make = (slide: ResolvedSlide) => {
    const placed =
      drawn ?? (isLineTool(tool) ? joinedEnds(slide, selectionNow()?.objectIds ?? [], takesNoLine()) : undefined);
    const { snapshot } = runtimeNow();
    const locale = snapshot?.document.presentation.locale;
    const place = { size: slideSizeOf(runtimeNow()), locale, objects: slide.objects };
    const object = newToolObject(tool, placed, place);
    return placed ? object : besideOthers(object, slide);
  };
  if (tool === 'text') await insertWords(make);
  else await keysAwait(() => insert(make));
}

/** A text of code, which will be several lines long. The inspector shows the language that it can be coloured for. */
export const insertCode: CommandHandler = async () => {
  const place = { size: slideSizeOf(runtimeNow()), locale: undefined }; // code begins on the left in every language
  setEditorUi({ inspectorMode: 'selection', inspectorTab: 'text' });
  await insertWords((slide) => {
    const object = newToolObject('text', undefined, { ...place, objects: slide.objects }, EMPTY_CODE);
    const { x, y } = roomOn(slide);
    return { ...object, frame: { ...(object.frame as Frame), x, y } } as ObjectInput;
  });
};

const EMPTY_CODE = '```\n\n```';

/** A frame that waits for its picture: the inspector asks what it is to show. */
export const insertImageFrame: CommandHandler = async () => {
  setEditorUi({ inspectorMode: 'selection' });
  await insert((slide) => besideOthers(newImageFrame(slideSizeOf(runtimeNow())), slide));
};

/** Its author goes on with typing at once. */
async function insertWords(make: (slide: ResolvedSlide) => ObjectInput): Promise<void> {
  await textEditRequests.prepare(async (preparation) => {
    const coalesceKey = `new-text-${crypto.randomUUID()}`;
    const result = await insert(make, coalesceKey);
    const { activeSlideId, objectIds } = selectionNow() ?? {};
    if (preparation.canceled || result?.status !== 'applied' || !activeSlideId || objectIds?.length !== 1) return;
    requestTextEdit({ slideId: activeSlideId, objectId: objectIds[0]! }, { abandonIfEmpty: { coalesceKey } });
  });
}

/** Its author goes on with the first cell. */
export const insertTable = async ({ words }: Pick<CommandRequest, 'words'>): Promise<void> => {
  await textEditRequests.prepare(async (preparation) => {
    const target = await insertWithWords('table', tableFor, (frame) =>
      newTable(frame, runtimeNow().snapshot?.document.presentation.locale),
    );
    if (!target || preparation.canceled) return;
    const { input } = preparation;
    const typed = typeof words?.typed === 'string' ? words.typed : '';
    requestTextEdit(target, { focus: { kind: 'start' }, input: { ...input, text: typed + input.text } });
  });
};

/** With the columns that the layout has measured out. */
const tableFor = (place: SlideObject): string =>
  emptyTableMarkdown(place.type === 'table' ? place.columnWidths?.length : undefined);

/** The inspector shows what there is to choose, and texts go on opening on their own tab. */
export const insertChart = async (): Promise<void> => {
  const target = await insertWithWords(
    'chart',
    () => DEFAULT_CHART_MARKDOWN,
    (frame) => newChart(frame, slideSizeOf(runtimeNow())),
  );
  if (target) setEditorUi({ inspectorMode: 'selection', inspectorTab: null });
};

/** A table or a chart: in an empty place of the layout, or by itself where the slide has room. */
async function insertWithWords(
  fill: 'table' | 'chart',
  wordsFor: (place: SlideObject) => string,
  make: (frame: Frame) => ObjectInput,
): Promise<EditTarget | null> {
  let filled: string | undefined;
  const result = await windowSession().submitEdit(
    (snapshot) => {
      const slide = activeSlideOf({ snapshot });
      if (!slide) return null;
      const { id: slideId } = slide;
      const place = emptyPlaceholder(slide, fill);
      filled = place?.id;
      if (place) return { type: 'setText', slideId, objectId: place.id, value: wordsFor(place), fill };
      return { type: 'insertObject', slideId, object: make(roomOn(slide)) };
    },
    undefined,
    undefined,
    { unchangedAtTurn: true, stepName: text.historySteps.insert(fill) },
  );
  if (result?.status !== 'applied') return null;
  if (filled !== undefined) await selectObjects([filled]);
  const { activeSlideId, objectIds } = selectionNow() ?? {};
  const [objectId, ...more] = objectIds ?? [];
  return activeSlideId && objectId !== undefined && more.length === 0 ? { slideId: activeSlideId, objectId } : null;
}

/** For a table, a chart, or a picture whose size isn't known yet. */
export const roomOn = (slide: ResolvedSlide): Frame => freeRoom(slide, slideSizeOf(runtimeNow()), wordSizesOf(slide));

export const tableRoomOn = (slide: ResolvedSlide, wanted: SlideSize): Frame =>
  freeTableRoom(wanted, slide, slideSizeOf(runtimeNow()), wordSizesOf(slide), areaBetweenMargins());

/** Whether nothing would be hidden there. */
export const isRoomFree = (slide: ResolvedSlide, frame: Frame): boolean =>
  isFree([frame], slide, slideSizeOf(runtimeNow()), wordSizesOf(slide));

/** For a picture of this size, which may have been dropped somewhere. */
export function pictureRoomOn(slide: ResolvedSlide, wanted: Frame, at?: Point): Frame {
  const place = [slide, slideSizeOf(runtimeNow()), wordSizesOf(slide)] as const;
  return at ? droppedPictureFrame(wanted, at, ...place) : freePictureFrame(wanted, ...place);
}

/** Pictures that come together, smaller and in the free room where they would hide something. */
export function picturesBesideOthers(
  media: readonly NewMedium[],
  slide: ResolvedSlide,
  near?: Point,
): readonly ObjectInput[] {
  const size = slideSizeOf(runtimeNow());
  const usual = mediaInRows(media, size, areaBetweenMargins(), near);
  const frames = usual.flatMap(({ frame }) => (frame ? [frame as Frame] : []));
  const words = wordSizesOf(slide);
  return isFree(frames, slide, size, words) ? usual : mediaInRows(media, size, freePictureRoom(slide, size, words));
}

/** The outer guides of a theme are its margins. */
function areaBetweenMargins(): Frame {
  const size = slideSizeOf(runtimeNow());
  const area = insetArea(size);
  const guides = runtimeNow().snapshot?.master?.document.guides ?? [];
  const across = guides.flatMap(({ axis, offset }) => (axis === 'x' ? [offset] : []));
  const [left, right] = [Math.min(...across), Math.max(...across)];
  return left < size.width / 2 && right > size.width / 2 ? { ...area, x: left, width: right - left } : area;
}

const wordSizesOf = ({ id }: ResolvedSlide) => (id === activeSlide()?.id ? canvasSlot('wordSizes')?.() : undefined);

/** The selected place of the layout, the one that it has for such an object, or else one for a picture. */
function emptyPlaceholder(slide: ResolvedSlide, fill: 'table' | 'chart'): SlideObject | undefined {
  const empty = emptyPlaces(slide).filter(({ type }) => placeholderTakes(type, fill));
  const selected = selectionNow()?.objectIds ?? [];
  return empty.find(({ id }) => selected.includes(id)) ?? empty.find(({ type }) => type === fill) ?? empty[0];
}

/** The places of the layout that wait for something other than words. */
export function emptyPlaces(slide: ResolvedSlide): readonly SlideObject[] {
  const { objects, provenance } = slide;
  const hierarchy = slideHierarchy(slide);
  return objects.filter((object) => {
    const { level, placeholder } = ownEntry(provenance.objects, object.id) ?? {};
    const isEmpty = isUnfilledPlaceholder(object) || editKindOf(object) === 'fill';
    const isOpen = hierarchy.isVisible(object.id) && !hierarchy.hasFlag(object.id, 'locked');
    return level === 'layout' && placeholder === true && isEmpty && isOpen;
  });
}

/** For what nobody has placed. */
function besideOthers(object: ObjectInput, slide: ResolvedSlide): ObjectInput {
  const frame = 'frame' in object ? (object.frame as Frame | undefined) : undefined;
  if (!frame) return object;
  const size = slideSizeOf(runtimeNow());
  const isText = object.type === 'text';
  const free = isText ? freeTextFrame(frame, slide, size, wordSizesOf(slide)) : freeFrame(frame, slide, size);
  return { ...object, frame: free } as ObjectInput;
}

function insert(make: (slide: ResolvedSlide) => ObjectInput, coalesceKey?: string) {
  return windowSession().submitEdit((snapshot) => {
    const slide = activeSlideOf({ snapshot });
    return slide && { type: 'insertObject', slideId: slide.id, object: make(slide) };
  }, coalesceKey);
}
