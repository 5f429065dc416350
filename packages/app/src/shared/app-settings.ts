/**
 * The settings of the application, as pages and host read them. The file spells the same names with hyphens; the host
 * reads `interface-language` out of it before anything else runs.
 */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { SHIPPED_LANGUAGES, type ShippedLanguage } from '@velmora/core/base/locales/languages';
import { LOCALE_TAG } from '@velmora/core/base/locales/locale-tags';
import { kebabCaseKey } from '@velmora/core/base/text/keys';
import { isRoleChoices, type RoleChoices } from '@velmora/core/ai/model-choices/role-choices';

export interface AppSettings {
  /** The keys of layouts by the digit, 1 to 9, that chooses them. */
  readonly layoutShortcuts: Readonly<Record<string, string>>;
  /** The program that opens pictures for editing. */
  readonly imageEditor: ImageEditor | null;
  readonly showAiTools: boolean;
  /** The models that were chosen. */
  readonly ai: RoleChoices;
  /** The first paragraph of a text that comes by paragraphs arrives with its box, without a click. */
  readonly showFirstParagraphWithTextBox: boolean;
  /** From 0 to 1: what a new background picture starts with. */
  readonly backgroundImageOpacity: number;
  readonly presentIn: PresentIn;
  /** Whether a show of that kind has a presenter display. */
  readonly presenterDisplay: Readonly<Record<PresentIn, boolean>>;
  /** Null: the system's. */
  readonly interfaceLanguage: ShippedLanguage | null;
  /** A language tag. Null: the one of the interface. */
  readonly newPresentationLocale: string | null;
  readonly rendering3d: Rendering3d;
  /** The address of the hub from which themes come, such as `https://themes.example`. Empty: there is none. */
  readonly themeHub: string;
  /** The address under which pictures and videos of what's new are. Empty: there are none. */
  readonly releaseMedia: string;
  /** The address of the relay through which people edit together, such as `wss://rooms.example`. Empty: nobody does. See `relayAt`. */
  readonly roomRelay: string;
  /** Where programs with models answer. Empty: at their usual address. */
  readonly ollama: string;
  readonly lmstudio: string;
  /** The address of the account with the maker. Empty: nobody has one. */
  readonly makerAccount: string;
  /** The address that presentations are published to as web pages. Empty: there is none. */
  readonly publishing: string;
}

export interface ImageEditor {
  readonly name: string;
  readonly path: string;
}

export type PresentIn = (typeof PRESENT_IN)[number];
export const PRESENT_IN = ['fullScreen', 'window'] as const;

export interface Rendering3d {
  /** Lines of the pictures. */
  readonly resolution: (typeof RENDERING_LINES)[number];
  /** Seconds without input before 3D objects are rendered; 0 is at once. */
  readonly startAfter: (typeof RENDERING_DELAYS)[number];
}

export const RENDERING_LINES = [1080, 2160] as const;
export const RENDERING_DELAYS = [0, 1, 2, 5, 10, 30] as const;

export const DEFAULT_APP_SETTINGS: AppSettings = {
  layoutShortcuts: {},
  imageEditor: null,
  showAiTools: false,
  ai: {},
  showFirstParagraphWithTextBox: false,
  backgroundImageOpacity: 1,
  presentIn: 'fullScreen',
  presenterDisplay: { fullScreen: true, window: false },
  interfaceLanguage: null,
  newPresentationLocale: null,
  rendering3d: { resolution: 1080, startAfter: 2 },
  themeHub: '',
  releaseMedia: '',
  roomRelay: '',
  ollama: '',
  lmstudio: '',
  makerAccount: '',
  publishing: '',
};

const isFlag = (value: unknown): value is boolean => typeof value === 'boolean';
const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';
/** Or none: whoever uses one judges it. */
const isAddress = (value: unknown): value is string => typeof value === 'string';
const isOneOf = (words: readonly unknown[]) => (value: unknown) => words.includes(value);

/** Whether a value has exactly these members, each of the right kind. */
const isShaped = (shape: Readonly<Record<string, (value: unknown) => boolean>>) => (value: unknown) =>
  isRecord(value) &&
  Object.keys(value).length === Object.keys(shape).length &&
  Object.entries(shape).every(([key, fits]) => Object.hasOwn(value, key) && fits(value[key]));

const FITS: { readonly [Name in keyof AppSettings]: (value: unknown) => boolean } = {
  layoutShortcuts: (value) =>
    isRecord(value) && Object.entries(value).every(([digit, layout]) => /^[1-9]$/.test(digit) && isText(layout)),
  imageEditor: (value) => value === null || isShaped({ name: isText, path: isText })(value),
  showAiTools: isFlag,
  ai: isRoleChoices,
  showFirstParagraphWithTextBox: isFlag,
  backgroundImageOpacity: (value) => typeof value === 'number' && value >= 0 && value <= 1,
  presentIn: isOneOf(PRESENT_IN),
  presenterDisplay: isShaped({ fullScreen: isFlag, window: isFlag }),
  interfaceLanguage: isOneOf([...SHIPPED_LANGUAGES, null]),
  newPresentationLocale: (value) => value === null || (isText(value) && LOCALE_TAG.test(value)),
  rendering3d: isShaped({ resolution: isOneOf(RENDERING_LINES), startAfter: isOneOf(RENDERING_DELAYS) }),
  themeHub: isAddress,
  releaseMedia: isAddress,
  roomRelay: isAddress,
  ollama: isAddress,
  lmstudio: isAddress,
  makerAccount: isAddress,
  publishing: isAddress,
};

const NAMES = Object.keys(FITS) as readonly (keyof AppSettings)[];

export function isAppSettings(value: unknown): value is AppSettings {
  return isShaped(FITS)(value);
}

/** The settings of a file. What it doesn't name has its default; anything else in it makes it unreadable. */
export function readAppSettings(fields: PlainRecord): AppSettings | undefined {
  const names = new Map(NAMES.map((name) => [kebabCaseKey(name), name]));
  const entries = Object.entries(fields).map(([key, value]) => [names.get(key) ?? key, value] as const);
  const settings = { ...DEFAULT_APP_SETTINGS, ...Object.fromEntries(entries) };
  return isAppSettings(settings) ? settings : undefined;
}

export function appSettingsFields(settings: AppSettings): PlainRecord {
  return Object.fromEntries(NAMES.map((name) => [kebabCaseKey(name), settings[name]]));
}
