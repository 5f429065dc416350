/** Help for what a press would do at the pointer. The canvas has no controls there that could describe themselves. */
import { text } from '@velmora/core/interface/text/current-text';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { iconLabel } from '@velmora/core/interface/icons/labels';
import { isTiltedGroup } from '@velmora/core/objects/geometry/standing-planes';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import type { PlacementTool } from '../../state/editor-ui-store.ts';
import { isLineTool } from '../gestures/placement-tools.ts';
import type { ObjectIntent, PointerIntent } from './intent.ts';
import { openKindOf } from './open-kind.ts';

export interface CanvasHelp {
  readonly title: string;
  readonly info: string;
  /**
   * Empty where the sentence says it all, as for a locked object.
   */
  readonly rows: readonly InfoRow[];
}

export interface HelpContext {
  /** What stands on the canvas: a slide, or a page of the theme. */
  readonly page: string;
  readonly objects: DrawnObjects;
  readonly tool: PlacementTool | null;
  readonly drawing: false | 'pen' | 'pencil';
  /** A line that is placed by key would connect them. */
  readonly connects: boolean;
  /**
   * Asked only for empty frames: their rows are shown once the pressed object is selected.
   */
  readonly selected: readonly string[];
  /** Objects that take no edit, because words of an earlier layout stand in for them. */
  readonly keptWordsIds: ReadonlySet<string>;
  /** What an object in space is called. */
  readonly spaceNames: (id: string) => string;
  /** Why nothing can be changed at all. */
  readonly readOnlyReason: string | null;
}

/**
 * The first branch that fits wins, so their order matters. Drawing is explained even when a
 * read-only reason is given; that reason then outranks all the rest. Whatever fits nowhere, such
 * as the bare stage or a place intent without a tool, gets the help of the page.
 */
export function canvasHelp(intent: PointerIntent, context: HelpContext): CanvasHelp {
  const { canvas, layers } = text;
  const { tool, drawing, objects } = context;
  if (intent.kind === 'draw' && drawing) {
    return { title: text.shapeLibrary.shapes[drawing], ...canvas.drawing[drawing] };
  }
  if (context.readOnlyReason !== null) return { title: context.page, info: context.readOnlyReason, rows: [] };
  if (intent.kind === 'place' && tool) return placementHelp(tool, context.connects);
  if (intent.kind === 'space') return spaceHelp(intent, context);
  if (intent.kind === 'object') return objectHelp(intent, context);
  if (intent.kind === 'words') {
    const type = objects.get(intent.id)?.type ?? 'text';
    return { title: layers.kinds[type], info: canvas.object.editing, rows: [] };
  }
  return { title: context.page, info: canvas.slide.info, rows: text.infoView.rows.canvasSlide };
}

/**
 * A tool is the word 'text', an object with an icon, or the name of a shape. The first two must be
 * sorted out before the name is looked up among the shapes. `connects` matters for line tools
 * alone.
 */
export function placementHelp(tool: PlacementTool, connects: boolean): CanvasHelp {
  const { placement } = text.canvas;
  if (tool === 'text') return { title: text.canvasTools.text.title, ...placement.text };
  if (typeof tool === 'object') return { title: iconLabel(tool.icon), ...placement.icon };
  const title = text.shapeLibrary.shapes[tool];
  if (!isLineTool(tool)) return { title, ...placement.shape };
  const { info, rows, connectRows } = placement.line;
  return { title, info, rows: connects ? connectRows : rows };
}

/** Objects in space are moved by their handles. */
function spaceHelp(
  { id, type, locked }: Extract<PointerIntent, { readonly kind: 'space' }>,
  { keptWordsIds, spaceNames }: HelpContext,
): CanvasHelp {
  const { canvas, infoView, layers } = text;
  const title = layers.kinds[type as keyof typeof layers.kinds];
  // A locked object loses the rows about tools but keeps the others.
  if (!locked) return { title, info: canvas.slide.info, rows: [...canvas.space.rows, ...canvas.space.toolRows] };
  const { besideKeptWords, lockedSpace } = infoView.reasons;
  // Kept words are the more exact reason, so they are looked for before the lock is named.
  const info = keptWordsIds.has(id) ? besideKeptWords(spaceNames(id)) : lockedSpace;
  return { title, info, rows: canvas.space.rows };
}

/** An empty frame asks to be filled. */
function fillHelp({ type }: CanvasObject, rows: CanvasHelp['rows']): CanvasHelp {
  const { commands, inspector } = text;
  const { choose, fillChart, fillTable } = inspector.media;
  if (type === 'chart') return { title: commands['insert-chart'].label, info: fillChart, rows };
  if (type === 'table') return { title: commands['insert-table'].label, info: fillTable, rows };
  return { title: choose.title, info: choose.info, rows };
}

/**
 * Goes from the narrowest case to the widest: no edit, selection only, an empty frame, a line held
 * by its ends, a tilted group, and then the plain move.
 */
function objectHelp(
  { id, does, beneath, clicked, fills }: ObjectIntent,
  { objects, selected, keptWordsIds }: HelpContext,
): CanvasHelp {
  const { canvas, infoView, layers } = text;
  // The intent must have been made from the same objects, or this lookup finds nothing and the
  // next line throws.
  const object = objects.get(id)!;
  const title = layers.kinds[object.type];
  if (does === 'nothing') {
    const name = objectDisplayName(object as SlideObject);
    const { besideKeptWords, locked } = infoView.reasons;
    return { title, info: keptWordsIds.has(id) ? besideKeptWords(name) : locked, rows: [] };
  }
  const { canvasObject, canvasClickBehind, canvasOpen } = infoView.rows;
  // Rows are picked by position here and below, so a changed order in the texts changes which ones
  // are shown. Of 7 rows, this leaves the last 3.
  if (does === 'select') return { title, info: canvas.object.readOnly, rows: canvasObject.slice(4) };
  // A double click opens what the click selects, which may lie behind the pressed object. Null
  // stands for the empty slide, where nothing opens.
  const open = clicked === null ? undefined : openKindOf(objects.get(clicked) as SlideObject | undefined);
  // Without a press on the icon, a frame counts as empty only for itself: an empty chart behind a
  // line doesn't turn the line's help into its own.
  const filled = fills ?? (open === 'fill' && clicked === id ? id : null);
  // The frame can be a member while `id` is its group, so the words come from the one and the
  // selection is checked for the other.
  if (filled !== null) return fillHelp(objects.get(filled)!, selected.includes(id) ? infoView.rows.canvasFill : []);

  const rows = [
    ...(beneath && clicked !== null && clicked !== id ? canvasClickBehind : []),
    ...(open && open !== 'fill' ? canvasOpen[open] : []),
  ];
  // One tilted group at any level above the object is enough.
  const isTilted = objects.ancestorChain(id).some((group) => isTiltedGroup(group as ObjectRecord));
  const held = heldLineReason(object, objects);
  const copying = isTilted ? [] : canvasObject.slice(1, 2);
  // Being held outranks the tilt in the sentence, but a tilted group still takes away the row at
  // index 1.
  if (held) return { title, info: held, rows: [...rows, ...copying, ...canvasObject.slice(4)] };
  if (isTilted) return { title, info: canvas.object.tilted, rows: [...rows, ...canvasObject.slice(4)] };
  const { audio } = text.placeholders;
  const info = object.type === 'audio' ? text.notices.sentences([audio.info, canvas.object.info]) : canvas.object.info;
  return { title, info, rows: [...rows, ...canvasObject] };
}

/** A line goes where the objects go that it is attached to. */
function heldLineReason(object: CanvasObject, objects: DrawnObjects): string | undefined {
  if (object.type !== 'line') return undefined;
  const { attachedLocked, attachedHidden } = text.infoView.reasons;
  // An end that is attached to no object drops out, so a free line has no targets and no reason.
  const targets = [object.startAnchor, object.endAnchor].flatMap((end) => end?.object ?? []);
  // Both ends are checked for a lock first: with one target locked and the other hidden, the lock
  // is told.
  if (targets.some((id) => objects.hasFlag(id, 'locked'))) return attachedLocked;
  return targets.some((id) => !objects.isVisible(id)) ? attachedHidden : undefined;
}
