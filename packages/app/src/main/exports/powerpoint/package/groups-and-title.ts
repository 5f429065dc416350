/** Groups as PowerPoint's own, and the title that its outline and screen readers know a slide by. */
import { frameCenter, frameCorners, turnedPoint } from '@velmora/core/geometry/plane';
import { polygonBounds } from '@velmora/core/geometry/polygons';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { authoredId } from '@velmora/core/objects/derived-ids';
import { slideTitle } from '@velmora/core/scene/words/plain-text';
import type { RenderableJoin } from '@velmora/core/render/join';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { presentationFieldValues } from '@velmora/core/words/fields/field-table';
import { objectShapeName, titleCopyName } from '../element-names.ts';
import type { BuiltShape, BuiltSlide } from '../slide-records.ts';
import { changeChild, childOf, element, withAttributes, withChild, type XmlElement } from './elements.ts';
import { changeProperties } from './patch-objects.ts';
import { groupPlace, place, type PlacedBox } from './shape-tree.ts';

// The title

/** A title in a group stays what it is: its copy above the slide is what PowerPoint takes for the title. */
export function withTitle(shapes: readonly BuiltShape[], { joined }: BuiltSlide, join: RenderableJoin) {
  const { slide } = joined;
  const title = titleOf(joined, join);
  const shape = title && shapes.find(({ name }) => name === objectShapeName(title.id));
  if (!shape || shape.element.name !== 'p:sp' || !childOf(shape.element, 'p:txBody')) return shapes;
  if (new ObjectHierarchy(slide.objects).ancestorChain(title.id).length === 0) {
    return shapes.map((each) => (each === shape ? { ...each, element: titled(each.element) } : each));
  }
  return shapes.flatMap((each) => (each === shape ? [titleCopy(shape, title.id), each] : [each]));
}

export function titleOf({ slide }: Pick<JoinedSlide, 'slide'>, { pair }: Pick<RenderableJoin, 'pair'>) {
  return slideTitle(slide, presentationFieldValues(pair.record!, slide));
}

function titled(shape: XmlElement): XmlElement {
  return changeChild(shape, 'p:nvSpPr', (names) => {
    const plain = changeChild(names, 'p:cNvSpPr', (given) => withAttributes(given, { txBox: undefined }));
    return changeChild(plain, 'p:nvPr', (given) => withChild(given, element('p:ph', { type: 'title' })));
  });
}

export function titleCopy({ element: given }: BuiltShape, objectId: string): BuiltShape {
  const name = titleCopyName(objectId);
  const shape = Symbol(name);
  const own = changeProperties(titled(given), (properties) => withAttributes(properties, { id: shape }));
  const anchored = changeChild(own, 'p:txBody', (words) =>
    changeChild(words, 'a:bodyPr', (body) => withAttributes(body, { anchor: 'b' })),
  );
  const { x, width, height } = boxOf(given);
  const element = changeChild(anchored, 'p:spPr', (look) =>
    changeChild(look, 'a:xfrm', () => place({ x, y: -height, width, height })),
  );
  return { name, shape, element };
}

// Groups

/** Shapes and groups as they lie on the slide, and the shapes that the groups became. */
export interface GroupedShapes {
  readonly elements: readonly XmlElement[];
  /** By the ids of the groups. */
  readonly groups: ReadonlyMap<string, symbol>;
}

/**
 * Each group lies where its lowest member is. PowerPoint has no tables in groups: they lie beside theirs. A chart is a
 * group, too, so that it can be moved as a whole.
 *
 * @param parted the ids of groups and charts whose parts play for themselves, which they can't in a group
 */
export function groupedShapes(
  shapes: readonly BuiltShape[],
  { joined, scene }: BuiltSlide,
  parted: ReadonlySet<string>,
): GroupedShapes {
  const hierarchy = new ObjectHierarchy(joined.slide.objects);
  const authored = new Map(scene.nodes.map((node) => [objectShapeName(node.id), authoredId(node)]));
  const hasParts = (id: string) => {
    const object = hierarchy.get(id);
    return object?.type === 'chart' && object.chartType !== 'counter' && !parted.has(id);
  };
  const groups = new Map<string, symbol>();
  const members = shapes.map(({ name, element: shape }): Member => {
    const id = authored.get(name);
    if (id === undefined || shape.name === 'p:graphicFrame') return { shape, around: [] };
    const above = hierarchy.ancestorChain(id).flatMap((group) => (parted.has(group.id) ? [] : [group.id]));
    return { shape, around: [...above.reverse(), ...(hasParts(id) ? [id] : [])] };
  });
  const groupShape = (id: string, content: readonly XmlElement[]): XmlElement => {
    const group = hierarchy.get(id)!;
    const shape = Symbol(id);
    groups.set(id, shape);
    const properties = {
      id: shape,
      name: group.name ?? id,
      hidden: 'visible' in group && group.visible === false ? true : undefined,
    };
    return element(
      'p:grpSp',
      {},
      element('p:nvGrpSpPr', {}, element('p:cNvPr', properties), element('p:cNvGrpSpPr'), element('p:nvPr')),
      element('p:grpSpPr', {}, groupPlace(boxAround(content))),
      content,
    );
  };
  return { elements: nested(members, 0, groupShape), groups };
}

interface Member {
  readonly shape: XmlElement;
  /** The ids of the groups around it, from the outermost. */
  readonly around: readonly string[];
}

function nested(
  members: readonly Member[],
  depth: number,
  groupShape: (id: string, content: readonly XmlElement[]) => XmlElement,
): readonly XmlElement[] {
  const lying = new Map<string | symbol, Member[]>();
  for (const member of members) {
    const key = member.around[depth] ?? Symbol('alone');
    const known = lying.get(key);
    if (known) known.push(member);
    else lying.set(key, [member]);
  }
  return Array.from(lying, ([key, inner]) =>
    typeof key === 'string' ? groupShape(key, nested(inner, depth + 1, groupShape)) : inner[0]!.shape,
  );
}

// Boxes, in the file's own units

function placeOf(shape: XmlElement): XmlElement {
  const holder = childOf(shape, 'p:spPr') ?? childOf(shape, 'p:grpSpPr');
  return (holder ? childOf(holder, 'a:xfrm') : childOf(shape, 'p:xfrm'))!;
}

function boxOf(shape: XmlElement): PlacedBox {
  const transform = placeOf(shape);
  const [{ x, y }, { cx, cy }] = [childOf(transform, 'a:off')!.attributes, childOf(transform, 'a:ext')!.attributes];
  return { x: x as number, y: y as number, width: cx as number, height: cy as number };
}

/** Around the shapes as they are turned, as PowerPoint itself draws the frame of a group. */
function boxAround(shapes: readonly XmlElement[]): PlacedBox {
  const corners = shapes.flatMap((shape) => {
    const box = boxOf(shape);
    const degrees = Number(placeOf(shape).attributes.rot ?? 0) / 60_000;
    return frameCorners(box).map((corner) => turnedPoint(corner, degrees, frameCenter(box)));
  });
  const { x, y, width, height } = polygonBounds(corners);
  const [left, top] = [Math.round(x), Math.round(y)];
  return { x: left, y: top, width: Math.round(x + width) - left, height: Math.round(y + height) - top };
}
