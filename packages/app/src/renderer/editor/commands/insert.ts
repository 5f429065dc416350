/** New objects: tools wait for a place on the canvas, tables and charts stand where the slide has room. */
import type { ObjectInput } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { Placed } from '../canvas/ports.ts';
import { insertFrame, newChart, newTable, newToolObject } from '../plans/new-objects.ts';
import { editorSession, runtimeNow } from '../state/editor-page.ts';
import { editorUi, type PlacementTool, putDownTool, setEditorUi } from '../state/editor-ui-store.ts';
import { selectionNow } from '../state/selection.ts';
import { activeSlideOf, slideSizeOf } from '../state/shown-objects.ts';
import { requestTextEdit, textEditRequests } from '../state/text-edit-requests.ts';
import type { CommandHandler } from './command-request.ts';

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

/** @param placed where its author wants it; without it the object stands in the middle of the slide */
export async function insertToolObject(tool: PlacementTool, placed?: Placed): Promise<void> {
  putDownTool();
  const make = (slide: ResolvedSlide) => {
    const { snapshot } = runtimeNow();
    const locale = snapshot?.document.presentation.locale;
    return newToolObject(tool, placed, { size: slideSizeOf(runtimeNow()), locale, objects: slide.objects });
  };
  if (tool === 'text') await insertWords(make);
  else await insert(make);
}

/** A text of code. The inspector shows the language that it can be coloured for. */
export const insertCode: CommandHandler = async () => {
  const { snapshot } = runtimeNow();
  const place = { size: slideSizeOf(runtimeNow()), locale: snapshot?.document.presentation.locale };
  setEditorUi({ inspectorMode: 'selection', inspectorTab: 'text' });
  await insertWords(({ objects }) => newToolObject('text', undefined, { ...place, objects }, EMPTY_CODE));
};

const EMPTY_CODE = '```\n\n```';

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

export const insertTable: CommandHandler = () =>
  insert((slide) => newTable(insertFrame(slide, slideSizeOf(runtimeNow()))));
export const insertChart: CommandHandler = () =>
  insert((slide) => newChart(insertFrame(slide, slideSizeOf(runtimeNow()))));

function insert(make: (slide: ResolvedSlide) => ObjectInput, coalesceKey?: string) {
  return editorSession().submitEdit((snapshot) => {
    const slide = activeSlideOf({ snapshot });
    return slide && { type: 'insertObject', slideId: slide.id, object: make(slide) };
  }, coalesceKey);
}
