/**
 * A layout on its way into another theme. It was drawn for a master of its own, and says only how it differs from that:
 * what has to stay for its words to fit is written out, and what the other master would draw over them is taken off.
 */
import { namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import { polygonBounds } from '../../geometry/polygons.ts';
import { type CanvasObject, resolveCanvasObjects } from '../../objects/geometry/canvas-objects.ts';
import { drawnPoint } from '../../objects/geometry/scaled-records.ts';
import { linePathExtent, linePoints } from '../../objects/geometry/line-route.ts';
import type { ObjectEntry, ObjectRecord } from '../../objects/records/object-record.ts';
import type { Frame } from '../../objects/records/property-values.ts';
import { inheritedObjects } from '../../scene/inherit/level-scene.ts';
import { masterSchemeNames } from '../../themes/names.ts';
import { EMPTY_THEME_SCENE, type LayoutRecord, resolvedTheme, type ThemeMaster } from '../../themes/records.ts';
import { withOwnStyle } from './landed-slides.ts';

export interface LayoutHome {
  readonly master: ThemeMaster;
  readonly layouts: Iterable<LayoutRecord>;
}

export interface LayoutCarriage {
  readonly from: LayoutHome;
  readonly to: LayoutHome;
  /** How much the layout has grown on the way, where slides have another size there. */
  readonly factor?: number;
}

export function carriedLayout(layout: LayoutRecord, { from, to, factor = 1 }: LayoutCarriage): LayoutRecord {
  const fitting = fittingLayout(withUsualScheme(layout, from, to), to.master);
  const objects = Object.entries(fitting.scene.objects).map(([id, entry]): [string, ObjectEntry] => {
    if (entry.type !== 'own') return [id, entry];
    return [id, { ...entry, object: withRoomForWords(entry.object, from.master, to.master, factor) }];
  });
  return withoutCrossing({ ...fitting, scene: { ...fitting.scene, objects: namedRecord(objects) } }, to.master);
}

/** Without what only the other master has: its colour schemes, and changes of its objects. */
function fittingLayout(given: LayoutRecord, master: ThemeMaster): LayoutRecord {
  const layout = withKnownScheme(given, master);
  const inherited = master.scene?.objects ?? {};
  const objects = Object.entries(layout.scene.objects).filter(
    ([id, { type }]) => type === 'own' || Object.hasOwn(inherited, id),
  );
  const ids = new Set([...objects.map(([id]) => id), ...Object.keys(inherited)]);
  const order = layout.scene.order?.filter((id) => ids.has(id));
  return { ...layout, scene: { ...layout.scene, objects: namedRecord(objects), ...(order && { order }) } };
}

export function withKnownScheme({ scheme, ...layout }: LayoutRecord, master: ThemeMaster): LayoutRecord {
  const isKnown = scheme !== undefined && masterSchemeNames(master).includes(scheme);
  return isKnown ? { ...layout, scheme } : layout;
}

/** Dark slides among light ones are meant to stand out. A layout that looked like the others goes on doing so. */
function withUsualScheme(layout: LayoutRecord, from: LayoutHome, to: LayoutHome): LayoutRecord {
  const { scheme = 'light', ...rest } = layout;
  const usual = usualScheme(to);
  if (usual === undefined || scheme !== usualScheme(from) || scheme === usual) return layout;
  return usual === 'light' ? rest : { ...rest, scheme: usual };
}

/** Nothing for a theme without layouts: its first ones say how it looks. */
function usualScheme({ layouts }: LayoutHome): string | undefined {
  const uses = new Map([['light', 0]]);
  for (const { scheme = 'light' } of layouts) uses.set(scheme, (uses.get(scheme) ?? 0) + 1);
  const [scheme, count] = [...uses].toSorted(([, a], [, b]) => b - a)[0]!;
  return count === 0 ? undefined : scheme;
}

// Words

/** Type that is larger there wouldn't fit where the layout has its words. Smaller type does, and looks like the rest. */
function withRoomForWords(object: ObjectRecord, from: ThemeMaster, to: ThemeMaster, factor: number): ObjectRecord {
  const source = resolvedTheme(from, new Map());
  const styled = withOwnStyle(object, { source, destination: resolvedTheme(to, new Map()) });
  const name = 'textStyle' in styled ? styled.textStyle : undefined;
  if (name === undefined) return styled;
  const [was, is] = [from, to].map(({ textStyles }) => ownEntry(textStyles, name)?.properties);
  const room: Partial<Record<'fontSize' | 'lineHeight' | 'paragraphSpacing', number>> = {};
  for (const key of ['fontSize', 'lineHeight', 'paragraphSpacing'] as const) {
    if (Object.hasOwn(styled, key) || was?.[key] === undefined) continue;
    const drawn = millionths(was[key] * (key === 'lineHeight' ? 1 : factor));
    if ((is?.[key] ?? drawn) > drawn) room[key] = drawn;
  }
  return { ...styled, ...room } as ObjectRecord;
}

// What lies in the way

/** A ground on which everything stands. */
const GROUND_SHARE = 0.8;

/** Takes off what the master would draw across the layout's own objects. */
function withoutCrossing(layout: LayoutRecord, master: ThemeMaster): LayoutRecord {
  const { objects } = inheritedObjects(master, master.scene ?? EMPTY_THEME_SCENE, layout);
  const slide = master.size.width * master.size.height;
  const boxes = resolveCanvasObjects(objects).flatMap((object) => {
    const box = object.type === 'group' ? undefined : boxOf(object);
    return box && box.width * box.height < slide * GROUND_SHARE ? [{ id: object.id, box }] : [];
  });
  const own = boxes.filter(({ id }) => ownEntry(layout.scene.objects, id)?.type === 'own');
  const crossing = boxes.filter(
    ({ id, box }) => ownEntry(layout.scene.objects, id)?.type !== 'own' && own.some((each) => cross(each.box, box)),
  );
  if (crossing.length === 0) return layout;
  const gone = new Set(crossing.map(({ id }) => id));
  const removals = Array.from(gone, (id): [string, ObjectEntry] => [id, { type: 'removal' }]);
  const { order, ...scene } = layout.scene;
  const left = order?.filter((id) => !gone.has(id));
  const entries = [...Object.entries(scene.objects).filter(([id]) => !gone.has(id)), ...removals];
  return { ...layout, scene: { ...scene, objects: namedRecord(entries), ...(left && { order: left }) } };
}

function boxOf(object: Exclude<CanvasObject, { readonly type: 'group' }>): Frame | undefined {
  if (object.type === 'audio') return undefined;
  if (object.type === 'line') return polygonBounds(linePathExtent(linePoints(object)));
  return polygonBounds(CORNERS.map((corner) => drawnPoint(object, corner)));
}

const CORNERS = [
  { x: 0, y: 0 },
  { x: 1, y: 0 },
  { x: 1, y: 1 },
  { x: 0, y: 1 },
];

/** A corner of a title's frame that reaches into a logo covers no word. */
const TOUCHING_SHARE = 1 / 3;

function cross(a: Frame, b: Frame): boolean {
  return isAcross([a.x, a.x + a.width], [b.x, b.x + b.width]) && isAcross([a.y, a.y + a.height], [b.y, b.y + b.height]);
}

type Stretch = readonly [start: number, end: number];

function isAcross([a, aEnd]: Stretch, [b, bEnd]: Stretch): boolean {
  const shared = Math.min(aEnd, bEnd) - Math.max(a, b);
  return a < bEnd && b < aEnd && shared >= Math.min(aEnd - a, bEnd - b) * TOUCHING_SHARE;
}
