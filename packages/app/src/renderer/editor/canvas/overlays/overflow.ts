/** A plus on each text that doesn't fit. Where its author can set that right, a click does. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { drawnPoint } from '@velmora/core/objects/geometry/scaled-records';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { Plus } from 'lucide';
import type { OverflowingText } from '../../../slide-text/overflow.ts';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { rotationOf } from '../rotation-of.ts';
import type { Mark, MarkHelp } from './marks.ts';

export interface OverflowView {
  readonly objects: DrawnObjects;
  readonly overflowing: readonly OverflowingText[];
  readonly scale: number;
  readonly slideSize: SlideSize;
  readonly readOnly: boolean;
  /** Objects that take no edit, because words of an earlier layout stand in for them. */
  readonly keptWordsIds: ReadonlySet<string>;
  readonly onMend: (text: OverflowingText) => void;
}

/** From the corner of the frame, in pixels: a handle stands there. */
const BESIDE_CORNER = 26;

export function overflowMarks(view: OverflowView): readonly Mark[] {
  // Several texts of one chart may lack room.
  const byObject = new Map(view.overflowing.map((overflow) => [overflow.id, overflow]));
  return Array.from(byObject.values()).flatMap((overflow): readonly Mark[] => {
    const object = view.objects.get(overflow.id);
    const isLabel = object?.type === 'chart' && object.chartType !== 'counter';
    const place = object && !isLabel && view.objects.isVisible(object.id) && placeOf(object, view);
    if (!place) return [];
    const { canMend, ...help } = helpOf(object, overflow, view);
    const data = { vqMenuObject: object.id };
    const mark = { key: `words ${object.id}`, className: 'materialized-overflow-mark', place, icon: Plus, data, help };
    return [canMend ? { ...mark, onClick: () => view.onMend(overflow) } : mark];
  });
}

/** The same on charts without room for some of their values and tables without room for their rows, by what is told. */
export function crowdedObjectMarks(
  crowded: ReadonlyMap<string, string>,
  view: Pick<OverflowView, 'objects' | 'scale' | 'slideSize'>,
): readonly Mark[] {
  return Array.from(crowded).flatMap(([id, info]): readonly Mark[] => {
    const object = view.objects.get(id);
    const place = object && view.objects.isVisible(id) && placeOf(object, view);
    if (!place) return [];
    const label = text.canvas.overflow.label(objectDisplayName(object as SlideObject));
    const data = { vqMenuObject: id };
    return [
      {
        key: `values ${id}`,
        className: 'materialized-overflow-mark',
        place,
        icon: Plus,
        data,
        help: { label, title: label, info },
      },
    ];
  });
}

function placeOf(
  object: CanvasObject,
  { scale, slideSize }: Pick<OverflowView, 'scale' | 'slideSize'>,
): Point | undefined {
  if (!('frame' in object)) return undefined;
  const { frame } = object;
  const across = Math.max(0.5, 1 - BESIDE_CORNER / (frame.width * scale));
  const { x, y } = drawnPoint({ frame, rotation: rotationOf(object) }, { x: across, y: 1 });
  // A long table ends far below everything that its author sees.
  return { x, y: frame.y < slideSize.height ? Math.min(y, slideSize.height) : y };
}

function helpOf(
  object: CanvasObject,
  { hidden }: OverflowingText,
  { objects, slideSize, readOnly, keptWordsIds }: OverflowView,
): MarkHelp & { readonly canMend?: boolean } {
  const words = text.canvas.overflow;
  const name = objectDisplayName(object as SlideObject);
  const isLocked = objects.hasFlag(object.id, 'locked') || keptWordsIds.has(object.id);
  if (hidden === 'letters') {
    const { title, choose, info, chooseInfo } = words.letters;
    if (readOnly) return { label: title(name), title: title(name), info };
    return { label: choose(name), title: title(name), info: chooseInfo, canMend: true };
  }
  const canMend = !readOnly && !isLocked;
  if (hidden && hidden !== 'path') {
    const label = words.hidden.label(name);
    const isTooLarge = hidden === 'slide' && isOnSlide(object, slideSize);
    return { label, title: label, info: words.hidden[isTooLarge ? 'tooLarge' : hidden] };
  }
  if (hidden) {
    if (canMend)
      return { label: words.onPath.label(name), title: words.onPath.label(name), info: words.onPath.title, canMend };
    return { label: words.hidden.label(name), title: words.hidden.label(name), info: words.path };
  }
  const title = words.label(name);
  if (object.type === 'chart') {
    const { counter } = words;
    if (!canMend) return { label: title, title, info: counter.marked };
    return { label: counter.label(name), title: counter.label(name), info: counter.title, canMend };
  }
  if (object.type !== 'text') return { label: title, title, info: words.title };
  const { reasons } = text.infoView;
  const reason = keptWordsIds.has(object.id) ? reasons.besideKeptWords(name) : isLocked ? reasons.locked : undefined;
  return { label: words.fit(name), title, info: words.fitInfo, ...(reason && { reason }), canMend };
}

/** Whether the whole frame is on the slide: then moving it brings no more of its words there. */
function isOnSlide(object: CanvasObject, { width, height }: SlideSize): boolean {
  if (!('frame' in object)) return false;
  const { frame } = object;
  return frame.x >= 0 && frame.y >= 0 && frame.x + frame.width <= width && frame.y + frame.height <= height;
}
