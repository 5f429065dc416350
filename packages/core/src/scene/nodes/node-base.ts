/** What the nodes of all flat objects have in common: how they look as a whole, their outline and their place. */
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { objectBlurLimit, PASS_THROUGH } from '../../objects/catalogue/common.ts';
import { isWholeFlatScale } from '../../objects/catalogue/spatial-values.ts';
import type { ObjectType } from '../../objects/object-types.ts';
import { fittedBuiltInLength } from '../../objects/paint/built-in-lengths.ts';
import type { BlendMode } from '../../objects/records/object-record.ts';
import type { Frame, Paint, Point, Wipe } from '../../objects/records/property-values.ts';
import type { SlideSize } from '../../themes/records.ts';
import type { DerivedFrom, Outlined, Placed, Stroked, StrokeStyle } from '../node-types.ts';
import { shownColor } from './colors-and-fills.ts';
import type { NodeFrame } from './node-input.ts';

interface FlatLook extends DerivedFrom {
  readonly id: string;
  readonly type: ObjectType;
  readonly opacity?: number;
  readonly blur?: number;
  readonly wipe?: Wipe;
  readonly blendMode?: BlendMode | typeof PASS_THROUGH;
  readonly locked?: boolean;
  readonly visible?: boolean;
  readonly link?: string;
}

export type NodeBase = ReturnType<typeof nodeBase>;

export function nodeBase(object: FlatLook, size: SlideSize) {
  const { id, blur, wipe, blendMode, link } = object;
  return {
    id,
    ...derivedNames(object),
    opacity: nodeOpacity(object),
    ...(blur && { blur: Math.min(blur, objectBlurLimit(size)) }),
    ...(wipe && wipe.progress < 1 && { wipe: { ...wipe } }),
    ...(blendMode && blendMode !== 'normal' && blendMode !== PASS_THROUGH && { blendMode }),
    locked: object.locked ?? false,
    visible: object.visible ?? true,
    ...(link && { link }),
  };
}

export function nodeOpacity({ type, opacity }: Pick<FlatLook, 'type' | 'opacity'>): number {
  return opacity ?? (descriptorDefault(type, 'opacity') as number | undefined) ?? 1;
}

/** Where a derived object comes from; nothing for an author's own. */
export function derivedNames({ original, chartFrame, unnamedChart, readByChart }: DerivedFrom): DerivedFrom {
  return {
    ...(original !== undefined && { original }),
    ...(chartFrame && { chartFrame }),
    ...(unnamedChart !== undefined && { unnamedChart }),
    ...(readByChart && { readByChart }),
  };
}

interface Strokable extends DerivedFrom {
  readonly id: string;
  readonly type: ObjectType;
  readonly stroke?: Paint;
  readonly strokeWeight?: number;
  readonly strokeStyle?: StrokeStyle;
  readonly fitScale?: number;
  readonly frame: Frame;
}

/** Kinds that always have a stroke, if only one of no weight. */
const OUTLINED: readonly ObjectType[] = ['shape', 'table', 'path'];
/** Their stroke lies inside of the frame, where only so much has room. */
const STROKED_INSIDE: readonly ObjectType[] = ['shape', 'text', 'image', 'video', 'web-video'];

export function nodeStroke(object: Strokable, frame: NodeFrame): Stroked {
  const { type, stroke, strokeWeight, strokeStyle } = object;
  const isSet = stroke !== undefined || strokeWeight !== undefined || strokeStyle !== undefined;
  return type !== 'icon' && (isSet || OUTLINED.includes(type)) ? outline(object, frame) : {};
}

function outline(object: Strokable, frame: NodeFrame): Outlined {
  const { type, stroke } = object;
  const color = typeof stroke === 'string' ? stroke : (descriptorDefault(type, 'stroke') as string);
  const weight = fittedBuiltInLength(type, object, 'strokeWeight', frame.context.defaultScale);
  return {
    stroke: shownColor(color, frame, { object, property: 'stroke' }),
    strokeWeight: STROKED_INSIDE.includes(type) ? outlineWeight(weight, object.frame) : weight,
    strokeStyle: object.strokeStyle ?? (descriptorDefault(type, 'strokeStyle') as StrokeStyle),
  };
}

/** As much of a weight as fits into the frame from both sides. */
function outlineWeight(weight: number, { width, height }: Frame): number {
  return Math.min(weight, width / 2, height / 2);
}

interface FramedLook {
  readonly type: ObjectType;
  readonly frame: Frame;
  readonly rotation?: number;
  readonly scale?: Point;
  readonly alt?: string;
  readonly decorative?: boolean;
  readonly description?: string;
  readonly unread?: true;
}

/** Pictures and videos carry their description as an `alt` of their own. */
const SELF_DESCRIBED: readonly ObjectType[] = ['image', 'video', 'web-video'];

/** The base of a framed node. An object that only moved changes nothing but its last three fields. */
export function framedBase<Stroke extends Stroked>(object: FramedLook, base: NodeBase, stroke: Stroke) {
  return {
    ...base,
    ...spokenFields(object),
    ...stroke,
    ...placement(object),
  };
}

function spokenFields({ type, alt, decorative, description = alt, unread }: FramedLook) {
  if (SELF_DESCRIBED.includes(type)) return {};
  if (unread || decorative) return { unread: true } as const;
  return description?.trim() ? { description } : {};
}

export function placement({ frame, rotation = 0, scale }: Pick<FramedLook, 'frame' | 'rotation' | 'scale'>): Placed {
  const { x, y, width, height } = frame;
  return {
    frame: { x, y, width, height },
    rotation,
    ...(scale && !isWholeFlatScale(scale) && { scale: { x: scale.x, y: scale.y } }),
  };
}
