/** Which tabs a selection has, and which of them opens. */
import { hasProperty } from '@velmora/core/objects/catalogue/object-properties';
import { isPresentationSpaceObject, type ObjectType } from '@velmora/core/objects/object-types';

/**
 * Kept for its type alone: TabId is derived from these names, so a new tab has to be entered here
 * before the code can use it. The order in which tabs are offered comes from the lists further
 * down, not from this one.
 */
const TAB_IDS = [
  'style',
  'text',
  'media',
  'audio',
  'web-video',
  'arrange',
  'camera',
  'light',
  'slide',
  'animate',
] as const;

export type TabId = (typeof TAB_IDS)[number];

export interface TabChoice {
  /**
   * Opens when the preferred tab isn't available. It need not be among formatTabs: a lone world
   * has 'animate' here and an empty list there.
   */
  readonly defaultTab: TabId;
  readonly formatTabs: readonly TabId[];
  readonly availableTabs: readonly TabId[];
  readonly activeTab: TabId;
  /**
   * True for two or more objects if their types are all in TEXT_TYPES; a single text gives false.
   */
  readonly multipleText: boolean;
  /** A single picture or video. */
  readonly media: boolean;
}

export interface TabInputs {
  /** Everything that is selected, those in 3D space included. */
  readonly selection: readonly { readonly type: ObjectType }[];
  /** False for the pages of a theme. */
  readonly motion: boolean;
  /** The tab that the author chose last. */
  readonly preferredTab: string | null;
}

/** Kinds whose words the Text tab formats. */
const TEXT_TYPES: ReadonlySet<ObjectType> = new Set(['text', 'table', 'shape']);
const PLANES_AND_MODELS: ReadonlySet<ObjectType> = new Set(['model', 'shadow-catcher', 'floor']);

/**
 * Types without an entry, such as shape and table, open 'style'.
 */
const OWN_DEFAULTS: Readonly<Partial<Record<ObjectType, TabId>>> = {
  'web-video': 'web-video',
  audio: 'audio',
  image: 'media',
  video: 'media',
  line: 'arrange',
  group: 'arrange',
  text: 'text',
  camera: 'camera',
  light: 'light',
  model: 'arrange',
  'shadow-catcher': 'arrange',
  floor: 'arrange',
  world: 'animate',
};

/**
 * The preferred tab wins as long as the selection offers it. With 'text' preferred and one image
 * selected, the tabs are style, media and arrange, so 'media' opens. The preference itself isn't
 * touched, and 'text' opens again with the next object that has it.
 */
export function chooseInspectorTabs({ selection, motion, preferredTab }: TabInputs): TabChoice {
  const { defaultTab, formatTabs } = tabsOf(selection);
  const availableTabs: readonly TabId[] = motion ? [...formatTabs, 'animate'] : formatTabs;
  const [only, another] = selection;
  return {
    defaultTab,
    formatTabs,
    availableTabs,
    activeTab: availableTabs.find((tab) => tab === preferredTab) ?? defaultTab,
    multipleText: another !== undefined && selection.every(({ type }) => TEXT_TYPES.has(type)),
    media: !another && (only?.type === 'image' || only?.type === 'video'),
  };
}

function tabsOf(selection: TabInputs['selection']): Pick<TabChoice, 'defaultTab' | 'formatTabs'> {
  const [only, another] = selection;
  if (!only) return { defaultTab: 'slide', formatTabs: ['slide'] };
  if (!another) return { defaultTab: OWN_DEFAULTS[only.type] ?? 'style', formatTabs: tabsOfOne(only.type) };

  const isEvery = (test: (type: ObjectType) => boolean): boolean => selection.every(({ type }) => test(type));
  // From here on at least two objects are selected, so a tab is offered by what they have in
  // common.
  const spaces = selection.filter(isPresentationSpaceObject);
  if (spaces.length === 0) {
    if (isEvery((type) => type === 'audio')) return { defaultTab: 'arrange', formatTabs: ['arrange'] };
    const isText = isEvery((type) => TEXT_TYPES.has(type));
    // A text with a shape gets the text tab but opens 'style'; two texts open 'text'.
    return {
      defaultTab: isEvery((type) => type === 'text') ? 'text' : 'style',
      formatTabs: isText ? ['style', 'text', 'arrange'] : ['style', 'arrange'],
    };
  }
  const isVeiled = isEvery((type) => hasProperty(type, 'opacity'));
  // One object in 3D space together with flat ones: 'arrange' is left out. If one of them lacks
  // opacity, no format tab remains and 'animate' is the default.
  if (spaces.length === 1) {
    return isVeiled ? { defaultTab: 'style', formatTabs: ['style'] } : { defaultTab: 'animate', formatTabs: [] };
  }
  return { defaultTab: 'arrange', formatTabs: isVeiled ? ['style', 'arrange'] : ['arrange'] };
}

/**
 * A camera or a light returns its own type, which is also the name of its tab. A world has no
 * format tab, so 'animate' is what it can get, and that depends on motion.
 */
function tabsOfOne(type: ObjectType): readonly TabId[] {
  if (type === 'web-video') return ['style', 'web-video', 'arrange'];
  if (type === 'audio') return ['audio', 'arrange'];
  if (type === 'image' || type === 'video') return ['style', 'media', 'arrange'];
  if (type === 'camera' || type === 'light') return [type];
  if (type === 'world') return [];
  if (PLANES_AND_MODELS.has(type)) return ['style', 'arrange'];
  return TEXT_TYPES.has(type) ? ['style', 'text', 'arrange'] : ['style', 'arrange'];
}
