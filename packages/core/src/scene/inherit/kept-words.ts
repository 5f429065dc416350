/**
 * Words that an earlier layout of the slide showed and the present one has no place for. They stay on the slide, as they
 * looked there, in a colour that is seen; words that never had a place show in the master's default text box.
 */
import { groupedBy } from '../../base/data/lists.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import { presentationObjectHolds } from '../../objects/object-types.ts';
import { EMPTY_THEME_SCENE, type ThemeMaster } from '../../themes/records.ts';
import type { OverrideProperties, SlideInheritance, SlideInput, SlideObject } from '../resolution-types.ts';
import { isWordFillType } from '../word-objects.ts';
import { inheritedObjects } from './level-scene.ts';
import { applyObjectOverrides } from './object-overrides.ts';
import { changesBesideFill } from './placeholder-fill.ts';
import { withSeenWords } from './seen-words.ts';
import { pushChangeWarning, scenePage, slideText } from './slide-inheritance.ts';

/** Where an object with kept words comes from. */
export interface KeptWordsOrigin {
  /** The name of the text block. */
  readonly words: string;
  /** The earlier layout, when it still has the object. */
  readonly layout?: string;
  /** The object before the slide's changes. */
  readonly base: SlideObject;
  readonly changes: OverrideProperties;
  /** The properties that these changed. */
  readonly applied: ReadonlySet<string>;
}

export interface KeptWordsObjects {
  readonly objects: readonly SlideObject[];
  /** By the id of the object. */
  readonly origins: ReadonlyMap<string, KeptWordsOrigin>;
}

export function keptWordsObjects(context: SlideInheritance): KeptWordsObjects {
  const { slide, record, theme, layout, issues, path, keptWords, overrides } = context;
  const ground = { slide, layout, master: theme.master };
  const earlier = earlierObjects(context);
  const origins = new Map<string, KeptWordsOrigin>();
  let placeless = 0;
  const objects = [...keptWords].map(([id, words]): SlideObject => {
    const { changes: written = {} } = overrides.kept.get(words) ?? {};
    const text = slideText(slide, words) ?? '';
    const found = earlier.get(words);
    const box = { ...(found?.object ?? defaultTextBox(theme.master, placeless++)), id, text } as SlideObject;
    const base = withSeenWords(box, ground);
    const changes = changesBesideFill(written, found?.isTyped ?? false);
    const {
      objects: changed,
      overridden,
      warnings,
    } = applyObjectOverrides([base], Object.keys(changes).length > 0 ? { [id]: changes } : undefined, {
      format: record.format,
      page: scenePage(theme),
    });
    for (const warning of warnings) pushChangeWarning(issues, path, slide.id, warning, words);
    origins.set(id, {
      words,
      ...(found && { layout: found.layout }),
      base,
      changes: written,
      applied: overridden.get(id) ?? new Set(),
    });
    return changed[0]!;
  });
  return { objects, origins };
}

interface EarlierObject {
  readonly object: SlideObject;
  readonly layout: string;
  /** The slide had made a table or a chart of it. */
  readonly isTyped: boolean;
}

/** The objects that showed the words before, by the name of the text block. */
function earlierObjects({
  slide,
  record,
  theme,
  scheme,
  held,
  keptWords,
  overrides,
}: SlideInheritance): ReadonlyMap<string, EarlierObject> {
  const found = new Map<string, EarlierObject>();
  const layoutOf = (name: string) => overrides.kept.get(name)?.left ?? held.get(name)?.layout;
  for (const [key, names] of groupedBy(keptWords.values(), layoutOf)) {
    const layout = key === undefined ? undefined : theme.layouts.get(key);
    if (!layout) continue;
    const input: SlideInput = {
      text: new Map(names.map((name) => [name, slideText(slide, name) ?? ''])),
      files: new Map(),
      types: new Map(
        names.flatMap((name) => {
          const { type, frame } = overrides.kept.get(name)?.changes ?? {};
          return isWordFillType(type) ? [[name, { type, ...(frame ? { frame } : {}) }]] : [];
        }),
      ),
      format: record.format,
    };
    const { master } = theme;
    const { objects, slideTyped } = inheritedObjects(master, master.scene ?? EMPTY_THEME_SCENE, layout, {
      input,
      scheme,
    });
    const byId = new Map(objects.map((object) => [object.id, object]));
    for (const name of names) {
      const object = byId.get(name);
      if (!object || presentationObjectHolds(object.type) !== 'words') continue;
      found.set(name, { object, layout: layout.key, isTyped: slideTyped.has(name) });
    }
  }
  return found;
}

/** How many boxes stand one below the other before the next one starts at the top again. */
const BOXES_DOWN = 8;

/** A text as the master's author wants new ones. `count` says how many there are already. */
function defaultTextBox({ size, defaultTextBox: style }: ThemeMaster, count: number): Omit<SlideObject, 'id'> {
  const { width, height } = size;
  const frame = {
    x: millionths(width * 0.1),
    y: millionths(height * (0.1 + (0.8 * (count % BOXES_DOWN)) / BOXES_DOWN)),
    width: millionths(width * 0.8),
    height: 0,
  };
  return { type: 'text', frame, autoSize: 'height', ...style } as Omit<SlideObject, 'id'>;
}
