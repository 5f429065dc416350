/**
 * A master as its editor shows it: lists in the order that their author gave them, and every setting in the spelling of
 * the file, so that what is shown is what an edit changes.
 */
import { isRecord, ownEntry, type PlainRecord } from '../base/data/plain-data.ts';
import { DEFAULT_UNIT_SCALE } from '../objects/geometry/space-matrices.ts';
import type { Background } from '../objects/records/backgrounds.ts';
import { RENDER_FONT_ROLES } from '../values/colors.ts';
import { themeDocumentFilePaths } from './file-uses.ts';
import type { ThemeMasterReading } from './master-file.ts';
import { masterSchemeNames, masterTextStyleNames, orderedThemeNames } from './names.ts';
import type { DefaultTextBox, FontRoleName, MasterGrid, MasterGuide, SlideSize } from './records.ts';
import { masterDefaultScale } from './slide-sizes.ts';

/**
 * Settings that the master lacks show as `null` or an empty list, except `layoutOrder`, which is
 * left out altogether.
 */
export interface MasterView {
  readonly key: string;
  readonly id: string;
  readonly name: string;
  readonly size: SlideSize;
  /**
   * Filled with the default when the master sets none, so a reader can't tell from it whether the
   * file names a scale.
   */
  readonly unitScale: number;
  readonly defaultScale: number;
  readonly layoutOrder?: readonly string[];
  readonly fonts: Readonly<Record<FontRoleName, { readonly family: string; readonly files: readonly string[] }>>;
  /** By name, in their order. Schemes and styles may refer to them. */
  readonly brand: { readonly colors: Readonly<Record<string, string>> };
  /**
   * A list and not a map, because the order matters. The colors are as the file writes them, so
   * one may be a reference such as `{brand.colors.coral}`.
   */
  readonly schemes: readonly {
    readonly name: string;
    readonly appearance: string;
    readonly colors: Readonly<Record<string, string>>;
  }[];
  readonly textStyles: readonly {
    readonly name: string;
    readonly properties: PlainRecord;
    readonly marks: Readonly<Record<string, PlainRecord>>;
  }[];
  /** Ids of what the master puts on slides. */
  readonly objects: readonly string[];
  readonly files: readonly string[];
  readonly guides: readonly MasterGuide[];
  readonly grid: MasterGrid | null;
  readonly defaultStepDuration: number | null;
  readonly defaultTextStyle: DefaultTextBox | null;
  readonly background: Background | null;
}

/**
 * Draws on both halves of a reading. The master gives finished values and the order of names; the
 * record's settings give the spelling of the file. An accent written as `{brand.colors.coral}`
 * therefore shows as that text, though the master holds `#E85D3F` for it.
 */
export function masterView({ record, master }: Pick<ThemeMasterReading, 'record' | 'master'>): MasterView {
  const { settings, scene } = record;
  const { themeKey, id, name, size, unitScale, layoutOrder, fonts } = master;
  // Picks two members, so whatever else the master keeps on a font, such as its `filesKey`, stays
  // out of the view.
  const font = (role: FontRoleName) => [role, { family: fonts[role].family, files: fonts[role].files }] as const;
  return {
    key: themeKey,
    id,
    name,
    size,
    unitScale: unitScale ?? DEFAULT_UNIT_SCALE,
    defaultScale: masterDefaultScale(master),
    ...(layoutOrder && { layoutOrder }),
    fonts: Object.fromEntries(RENDER_FONT_ROLES.map(font)) as MasterView['fonts'],
    brand: { colors: brandColors(settings.brand) },
    schemes: named(settings.schemes, masterSchemeNames(master)).map(([scheme, { appearance, colors }]) => ({
      name: scheme,
      appearance: String(appearance),
      colors: colors as Readonly<Record<string, string>>,
    })),
    textStyles: named(settings['text-styles'], masterTextStyleNames(master)).map(
      ([style, { marks = {}, ...properties }]) => ({
        name: style,
        properties,
        marks: marks as Readonly<Record<string, PlainRecord>>,
      }),
    ),
    objects: Object.keys(scene.objects),
    files: themeDocumentFilePaths(record),
    guides: master.guides ?? [],
    grid: master.grid ?? null,
    defaultStepDuration: master.defaultAnimationDuration ?? null,
    defaultTextStyle: master.defaultTextBox ?? null,
    background: record.background ?? null,
  };
}

/**
 * Brand colors are read from the settings, where `brand` is still unchecked by type, so a missing
 * one gives an empty record. The order comes from `color-order` beside the colors and may be
 * absent.
 */
function brandColors(brand: unknown): Readonly<Record<string, string>> {
  if (!isRecord(brand) || !isRecord(brand.colors)) return {};
  const { colors } = brand;
  const order = brand['color-order'] as readonly string[] | undefined;
  return Object.fromEntries(orderedThemeNames(Object.keys(colors), order).map((name) => [name, String(colors[name])]));
}

/**
 * The names decide the order and the source gives the values. A name without a record of its own
 * in the source is skipped, so the result can be shorter than `names`. With the names `light`,
 * `dark`, `dusk` and a source that lacks `dusk`, two pairs come back.
 */
function named(source: unknown, names: readonly string[]): (readonly [string, PlainRecord])[] {
  return names.flatMap((name) => {
    const value = isRecord(source) ? ownEntry(source, name) : undefined;
    return isRecord(value) ? [[name, value] as const] : [];
  });
}
