/**
 * What a theme is in memory: a master, the layouts that stand on it, and what slides inherit from both.
 *
 * A master has two forms. `MasterRecord` is its file: what editors change and writers write. `ThemeMaster` is what
 * the file means, with brand colours looked up and defaults filled in: what slides are built against. A theme may be
 * unreadable in part, so a resolved theme also tells which layouts couldn't be read, and why.
 */
import type { PlainRecord } from '../base/data/plain-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import type { Background } from '../objects/records/backgrounds.ts';
import type { ObjectEntry, TextObject } from '../objects/records/object-record.ts';
import type { ColorText } from '../objects/records/property-values.ts';
import type { UnreadContent } from '../presentation/unread-content/uses.ts';
import type { RENDER_FONT_ROLES } from '../values/colors.ts';
import { FORMAT_VERSION } from '../values/format-version.ts';

// The scene: what a master or a layout puts on its slides

export interface ThemeScene {
  /** By object id. An own entry with `placeholder: true` is filled by slides. */
  readonly objects: Readonly<Record<string, ObjectEntry>>;
  /** Ids from back to front, own and inherited ones together. */
  readonly order?: readonly string[];
  /** The words of own objects, by object id. */
  readonly text: Readonly<Record<string, string>>;
}

export const EMPTY_THEME_SCENE: ThemeScene = { objects: {}, text: {} };

// The master

export const SCHEME_ROLES = ['background', 'text', 'muted', 'accent', 'separator'] as const;
export type SchemeRole = (typeof SCHEME_ROLES)[number];
export type SchemeAppearance = 'light' | 'dark';

/** A colour scheme: canonical hex colours for the five roles that every scheme has, and for its own. */
export interface SchemeColors extends Readonly<Record<SchemeRole, string>> {
  readonly appearance: SchemeAppearance;
  readonly custom?: Readonly<Record<string, string>>;
}

export type FontRoleName = (typeof RENDER_FONT_ROLES)[number];

export interface FontRole {
  readonly family: string;
  /** The theme's own font files; none for a family that the application ships. */
  readonly files: readonly string[];
  /** How the master's list of font files spells the family, where it spells it differently. */
  readonly filesKey?: string;
}
export type ThemeFonts = Readonly<Record<FontRoleName, FontRole>>;

/** What a text style can set. An object's own values win. */
export interface TextStyleProperties extends Pick<
  TextObject,
  | 'fontFamily'
  | 'fontStyle'
  | 'fontSize'
  | 'fontWeight'
  | 'align'
  | 'paddingTop'
  | 'paddingBottom'
  | 'paragraphSpacing'
  | 'listIndent'
  | 'bulletStyles'
  | 'lineHeight'
  | 'tracking'
  | 'case'
> {
  readonly color?: ColorText;
}

/** The marks whose look a text style can change. */
export const MARK_NAMES = ['bold', 'italic', 'highlight', 'strikethrough', 'code', 'link'] as const;
export type MarkName = (typeof MARK_NAMES)[number];
export type MarkStyle = Pick<TextStyleProperties, 'fontFamily' | 'fontWeight' | 'color' | 'tracking' | 'case'>;

export interface ThemeTextStyle {
  readonly properties: TextStyleProperties;
  readonly marks?: Readonly<Partial<Record<MarkName, MarkStyle>>>;
}

export interface SlideSize {
  readonly width: number;
  readonly height: number;
}

export interface MasterGuide {
  readonly id: string;
  readonly axis: 'x' | 'y';
  readonly offset: number;
  readonly name?: string;
  readonly locked?: boolean;
}

export interface MasterGrid {
  readonly columns?: { readonly count: number; readonly gutter: number; readonly margin: number };
  readonly baseline?: { readonly start: number; readonly increment: number };
}

/** How a text that an author draws begins. */
export interface DefaultTextBox extends TextStyleProperties {
  readonly textStyle?: string;
}

/** The master file as it was read. */
export interface MasterRecord {
  readonly type: 'master';
  /** The file's format version. */
  readonly format: string;
  readonly themeKey: string;
  readonly id: string;
  readonly name?: string;
  readonly category?: string;
  /** Sizes, colours, fonts and the like, spelled as in the file. */
  readonly settings: PlainRecord;
  readonly background?: Background;
  readonly layoutOrder?: readonly string[];
  readonly scene: ThemeScene;
  readonly unread?: UnreadContent;
}

/** The master as slides are built against it. */
export interface ThemeMaster {
  readonly type: 'master';
  readonly format: string;
  readonly themeKey: string;
  readonly id: string;
  readonly name: string;
  readonly size: SlideSize;
  /** Meters per canvas unit, where they aren't the default. */
  readonly unitScale?: number;
  /** How large new objects are, where the slide size doesn't decide it. */
  readonly defaultScale?: number;
  readonly fonts: ThemeFonts;
  readonly light: SchemeColors;
  readonly dark: SchemeColors;
  /** All others, by name. */
  readonly schemes?: Readonly<Record<string, SchemeColors>>;
  readonly schemeOrder?: readonly string[];
  readonly textStyles?: Readonly<Record<string, ThemeTextStyle>>;
  readonly textStyleOrder?: readonly string[];
  readonly guides?: readonly MasterGuide[];
  readonly grid?: MasterGrid;
  /** In seconds. */
  readonly defaultAnimationDuration?: number;
  readonly defaultTextBox?: DefaultTextBox;
  readonly layoutOrder?: readonly string[];
  readonly background?: Background;
  readonly scene?: ThemeScene;
}

// Layouts

export interface LayoutRecord {
  readonly type: 'layout';
  readonly format: string;
  /** The file's name without `.json`. */
  readonly key: string;
  readonly name?: string;
  /** The scheme that its slides show unless they choose one. */
  readonly scheme?: string;
  readonly background?: Background;
  readonly scene: ThemeScene;
  readonly unread?: UnreadContent;
}

// The theme as a whole

export interface ThemeFilePlace {
  readonly at?: KeyPath;
  readonly position?: { readonly line: number; readonly column?: number };
}

/** Why a layout couldn't be read. */
export interface LayoutReadFailure extends ThemeFilePlace {
  readonly code?: string;
  readonly reason?: AuthorMessage;
}

export interface ResolvedTheme {
  readonly master: ThemeMaster;
  readonly layouts: ReadonlyMap<string, LayoutRecord>;
  /** The layouts that are there but couldn't be read. */
  readonly layoutErrors?: ReadonlyMap<string, LayoutReadFailure>;
  /** Why there is no theme. Its master then is only a stand-in. */
  readonly refusal?: AuthorMessage;
  /** Set while the master or a layout is itself shown as a page. */
  readonly themeDocument?: 'master' | 'layout';
}

export function resolvedTheme(
  master: ThemeMaster,
  layouts: ReadonlyMap<string, LayoutRecord>,
  layoutErrors: ReadonlyMap<string, LayoutReadFailure> = new Map(),
): ResolvedTheme {
  return { master, layouts, ...(layoutErrors.size > 0 && { layoutErrors }) };
}

/** Stands in when no theme can be read, so that the presentation opens at all. */
export function unresolvedTheme(refusal: AuthorMessage): ResolvedTheme {
  return { master: UNRESOLVED_MASTER, layouts: new Map(), refusal };
}

export const UNRESOLVED_MASTER: ThemeMaster = {
  format: FORMAT_VERSION,
  type: 'master',
  themeKey: '',
  id: '00000000-0000-4000-8000-000000000000',
  name: 'Unresolved',
  size: { width: 1920, height: 1080 },
  fonts: {
    display: { family: 'Inter', files: [] },
    body: { family: 'Inter', files: [] },
    mono: { family: 'Source Code Pro', files: [] },
  },
  light: {
    appearance: 'light',
    background: '#ffffff',
    text: '#000000',
    muted: '#666666',
    accent: '#000000',
    separator: '#cccccc',
  },
  dark: {
    appearance: 'dark',
    background: '#000000',
    text: '#ffffff',
    muted: '#999999',
    accent: '#ffffff',
    separator: '#333333',
  },
};
