/**
 * A theme on slides of another size: its master's settings, and what its master and layouts put on slides.
 *
 * Models count in meters. So that they grow with the slide, a meter becomes longer on it.
 */
import { isRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { millionths } from '../base/numbers/rounding.ts';
import { authorMessageOf } from '../messages/author-message.ts';
import { TEXT_LENGTH_RANGES, TEXT_LENGTHS } from '../objects/catalogue/key-families.ts';
import { DEFAULT_UNIT_SCALE } from '../objects/geometry/space-matrices.ts';
import { CAMERA_ID, type ObjectType } from '../objects/object-types.ts';
import { spaceParentType, type TreeObject } from '../objects/parents.ts';
import type { ObjectEntry, ObjectRecord } from '../objects/records/object-record.ts';
import type { Frame } from '../objects/records/property-values.ts';
import { MASTER_GRID_DOMAINS, MASTER_GUIDE_POSITION_DOMAIN } from '../themes/file-grammar.ts';
import { readMasterSettings } from '../themes/master-settings.ts';
import type { LayoutRecord, MasterRecord, SlideSize, ThemeMaster, ThemeScene } from '../themes/records.ts';
import {
  keptUnitScale,
  MASTER_DEFAULT_SCALE_VALUE,
  masterDefaultScale,
  slideSizeRatio,
} from '../themes/slide-sizes.ts';
import { kebabCaseKey } from '../base/text/keys.ts';
import type { NumberDomain } from '../values/formats.ts';
import { overlap } from '../geometry/plane.ts';
import type { RescaleRequest } from './operations.ts';
import {
  checkedRescaledValue,
  fitTransform,
  keptLength,
  rescaledBackground,
  rescaledFocalLength,
  rescaledOverrideEntry,
  rescaledOwnEntry,
  type Rescaling,
  type SlideFit,
} from './slide-size.ts';

export interface ThemeRescaling extends Pick<Rescaling, 'rounding' | 'tooLong'> {
  readonly policy?: RescaleRequest['policy'];
}

export function rescaledMaster(
  master: MasterRecord,
  to: SlideSize,
  { rounding = 'whole', policy, tooLong = 'shortened' }: ThemeRescaling = {},
): MasterRecord {
  const { size, unitScale = DEFAULT_UNIT_SCALE, defaultScale } = readMasterSettings(master.settings);
  const fit = fitTransform(size, to, policy);
  const rescaling: Rescaling = { fit, rounding, tooLong };
  const { 'default-scale': _default, 'unit-scale': _unit, ...settings } = master.settings;
  const scale = (defaultScale ?? masterDefaultScale({ size })) * fit.factor;
  // A scale is written in millionths, and what those leave out grows with the slide.
  const isUsual = Math.abs(scale - slideSizeRatio(to)) <= 1e-6 * Math.max(1, fit.factor);
  const unit = keptUnitScale(unitScale / fit.factor);
  return {
    ...master,
    settings: {
      ...settings,
      size: { width: to.width, height: to.height },
      ...(unit !== DEFAULT_UNIT_SCALE && { 'unit-scale': unit }),
      ...(!isUsual && {
        'default-scale': keptLength(millionths(scale), MASTER_DEFAULT_SCALE_VALUE, { key: 'default-scale' }, rescaling),
      }),
      ...rescaledSettings(master.settings, to, rescaling),
    },
    ...(master.background && { background: rescaledBackground(master.background, rescaling) }),
    scene: withMasterCamera(rescaledScene(master.scene, rescaling), fit),
  };
}

/** `inherited` tells the kinds of the master's objects. */
export function rescaleLayout(
  layout: LayoutRecord,
  fitting: Rescaling,
  inherited: ReadonlyMap<string, ObjectRecord>,
): LayoutRecord {
  const rescaling: Rescaling = { tooLong: 'shortened', ...fitting };
  return {
    ...layout,
    ...(layout.background && { background: rescaledBackground(layout.background, rescaling) }),
    scene: rescaledScene(layout.scene, rescaling, inherited),
  };
}

/** Whether some length of the theme would grow beyond its range. It stops there, and is shorter when the slides shrink again. */
export function shortensTheme(
  master: MasterRecord,
  layouts: readonly LayoutRecord[],
  to: SlideSize,
  policy: RescaleRequest['policy'],
): boolean {
  const exactly = { rounding: 'fine', tooLong: 'refused' } as const;
  const fit = fitTransform(readMasterSettings(master.settings).size, to, policy);
  const inherited = masterObjects(master);
  try {
    rescaledMaster(master, to, { ...exactly, policy });
    for (const layout of layouts) rescaleLayout(layout, { ...exactly, fit }, inherited);
    return false;
  } catch (error) {
    if (authorMessageOf(error)?.code === 'edit.rescale-limit') return true;
    throw error;
  }
}

export type FitPolicy = NonNullable<RescaleRequest['policy']>;

export const oppositePolicy = (policy: FitPolicy): FitPolicy => (policy === 'fit' ? 'fill' : 'fit');

/**
 * How slides are to take another size so that the theme has its usual scale there: what was fitted into a slide of another
 * shape fills the next one again. Texts that this would cut off are worth more than the scale.
 *
 * @param texts where words stand on the slides
 * @param back what gives the slides back as they were in that size. Letters were smaller there; only what would be lost
 * altogether has come since
 */
export function likelyPolicy(
  master: Pick<ThemeMaster, 'size' | 'defaultScale'>,
  to: SlideSize,
  texts: readonly Frame[],
  back?: FitPolicy,
): FitPolicy {
  const { size } = master;
  const fill = fitTransform(size, to, 'fill');
  const distance = ({ factor }: SlideFit) =>
    Math.abs(Math.log((masterDefaultScale(master) * factor) / slideSizeRatio(to)));
  const isLikely = back ? back === 'fill' : distance(fill) < distance(fitTransform(size, to)) - 1e-5;
  const hides = back ? isLost : isCutOff;
  return isLikely && !texts.some((frame) => hides(frame, size, fill)) ? 'fill' : 'fit';
}

/** What would stand beyond the edge, and farther than words that hung over it before. */
function isLost({ x, y, width, height }: Frame, size: SlideSize, { factor, offsetX, offsetY }: SlideFit): boolean {
  const [across, down] = [-offsetX / factor, -offsetY / factor];
  const near = Math.min(width, height);
  const around = { x: x - near, y: y - near, width: width + 2 * near, height: height + 2 * near };
  const shown = { x: across, y: down, width: size.width - 2 * across, height: size.height - 2 * down };
  return overlap({ x, y, width, height }, { x: 0, y: 0, ...size }) && !overlap(around, shown);
}

/** What reaches over the edge of the slide already was cut off before. */
function isCutOff({ x, y, width, height }: Frame, size: SlideSize, { factor, offsetX, offsetY }: SlideFit): boolean {
  const isBeyond = (start: number, length: number, side: number, cut: number) =>
    start >= 0 && start + length <= side && (start < cut - 1 || start + length > side - cut + 1);
  return isBeyond(x, width, size.width, -offsetX / factor) || isBeyond(y, height, size.height, -offsetY / factor);
}

/** A layout's overrides speak of what the master has: its own objects, by id. */
export function masterObjects({ scene }: MasterRecord): ReadonlyMap<string, ObjectRecord> {
  const own = Object.entries(scene.objects).flatMap(([id, entry]) =>
    entry.type === 'own' ? [[id, entry.object] as const] : [],
  );
  return new Map(own);
}

// Scenes

function rescaledScene(
  scene: ThemeScene,
  rescaling: Rescaling,
  inherited: ReadonlyMap<string, ObjectRecord> = new Map(),
): ThemeScene {
  return { ...scene, objects: rescaledEntries(scene.objects, rescaling, inherited) };
}

/** The objects of a slide, a layout or a master. What they say about objects that nobody knows stays as it is. */
export function rescaledEntries(
  entries: Readonly<Record<string, ObjectEntry>>,
  rescaling: Rescaling,
  inherited: ReadonlyMap<string, ObjectRecord>,
): Readonly<Record<string, ObjectEntry>> {
  const objectOf = (id: string): ObjectRecord | undefined => {
    const entry = Object.hasOwn(entries, id) ? entries[id] : undefined;
    return entry?.type === 'own' ? entry.object : inherited.get(id);
  };
  const typeOf = (id: string): ObjectType | undefined => objectOf(id)?.type;
  const hangs = (object: TreeObject): boolean => spaceParentType(object, typeOf) !== undefined;
  const rescaled = Object.entries(entries).map(([id, entry]): readonly [string, ObjectEntry] => {
    if (entry.type === 'own') return [id, rescaledOwnEntry(entry, rescaling, hangs(entry.object))];
    const object = inherited.get(id);
    if (entry.type !== 'override' || !object) return [id, entry];
    const { type } = object;
    const { parent = 'parent' in object ? object.parent : undefined } = entry.properties;
    const lightType = object.type === 'light' ? object.lightType : undefined;
    const facts = { id, type, lightType, hangs: typeof parent === 'string' && hangs({ id, type, parent }) };
    return [id, rescaledOverrideEntry(entry, facts, rescaling)];
  });
  return Object.fromEntries(rescaled);
}

/** A camera without a lens of its own would change the perspective of a slide with other proportions. */
function withMasterCamera(scene: ThemeScene, fit: SlideFit): ThemeScene {
  const entry = Object.hasOwn(scene.objects, CAMERA_ID) ? scene.objects[CAMERA_ID] : undefined;
  if (entry?.type !== 'own' || entry.object.type !== 'camera' || entry.object.focalLength !== undefined) return scene;
  const focalLength = rescaledFocalLength(undefined, fit);
  if (focalLength === rescaledFocalLength(undefined, { ...fit, lens: 1 })) return scene;
  const camera = { ...entry, object: { ...entry.object, focalLength } };
  return { ...scene, objects: { ...scene.objects, [CAMERA_ID]: camera } };
}

// Settings

function rescaledSettings(settings: PlainRecord, to: SlideSize, rescaling: Rescaling): PlainRecord {
  const styles = settings['text-styles'];
  const { grid, guides } = settings;
  const textBox = settings['default-text-box'];
  return {
    ...(isRecord(styles) && {
      'text-styles': Object.fromEntries(
        Object.entries(styles).map(([name, style]) => [name, rescaledStyle(style, `text-styles.${name}`, rescaling)]),
      ),
    }),
    ...(isRecord(textBox) && { 'default-text-box': rescaledStyle(textBox, 'default-text-box', rescaling) }),
    ...(isRecord(grid) && { grid: rescaledGrid(grid, rescaling) }),
    ...(isRecord(guides) && { guides: rescaledGuides(guides, to, rescaling) }),
  };
}

function rescaledLength(value: number, domain: NumberDomain, key: string, rescaling: Rescaling): number {
  const scaled = value * rescaling.fit.factor;
  const rounded = rescaling.rounding === 'whole' && scaled >= 1 ? Math.round(scaled) : millionths(scaled);
  return keptLength(rounded, domain, { key }, rescaling);
}

function rescaledStyle(style: unknown, at: string, rescaling: Rescaling): unknown {
  if (!isRecord(style)) return style;
  const lengths = TEXT_LENGTHS.flatMap((property) => {
    const key = kebabCaseKey(property);
    const value = style[key];
    const [minimum, maximum] = TEXT_LENGTH_RANGES[property];
    if (typeof value !== 'number') return [];
    return [[key, rescaledLength(value, { minimum, maximum }, `${at}.${key}`, rescaling)] as const];
  });
  return { ...style, ...Object.fromEntries(lengths) };
}

function rescaledGrid(grid: PlainRecord, rescaling: Rescaling): PlainRecord {
  const part = (name: string, keys: readonly ('gutter' | 'margin' | 'start' | 'increment')[]): PlainRecord => {
    const record = grid[name];
    if (!isRecord(record)) return {};
    const lengths = keys.flatMap((key) => {
      const value = record[key];
      if (typeof value !== 'number') return [];
      return [[key, rescaledLength(value, MASTER_GRID_DOMAINS[key], `grid.${name}.${key}`, rescaling)] as const];
    });
    return { [name]: { ...record, ...Object.fromEntries(lengths) } };
  };
  return { ...grid, ...part('columns', ['gutter', 'margin']), ...part('baseline', ['start', 'increment']) };
}

/** Guides on the part of the slide that is cut off go with it. */
function rescaledGuides(guides: PlainRecord, to: SlideSize, { fit, rounding }: Rescaling): PlainRecord {
  const kept = Object.entries(guides).flatMap(([id, guide]) => {
    if (!isRecord(guide) || typeof guide.offset !== 'number') return [[id, guide] as const];
    const [cut, end] = guide.axis === 'x' ? [fit.offsetX, to.width] : [fit.offsetY, to.height];
    const moved = guide.offset * fit.factor + cut;
    const offset = rounding === 'whole' ? Math.round(moved) : millionths(moved);
    if (millionths(cut) < 0 && (offset < 0 || offset > end)) return [];
    const place = { key: `guides.${id}.offset` };
    return [[id, { ...guide, offset: checkedRescaledValue(offset, MASTER_GUIDE_POSITION_DOMAIN, place) }] as const];
  });
  return Object.fromEntries(kept);
}
