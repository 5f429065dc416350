/**
 * Changes of the settings of a presentation and of a slide, as operations carry them. Each value is judged by the
 * reader of the file's member of that name, so no edit stores what the next opening would refuse.
 */
import { isRecord } from '../base/data/plain-data.ts';
import { kebabCaseKey } from '../base/text/keys.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { authored } from '../messages/author-message.ts';
import { locationText } from '../messages/format-message.ts';
import { readBackgroundRecord } from '../objects/records/backgrounds.ts';
import { SLIDE_FIELDS } from '../presentation/file/file-format.ts';
import type { PresentationSettings, SlideRecord } from '../presentation/file/records.ts';
import {
  canonicalPresentationSelfPlaying,
  canonicalPresentationTransition,
  PRESENTATION_GENERATION_STYLE_VALUE,
  readCountdown,
  readSwatches,
  soundtrackFromChange,
} from '../presentation/file/settings.ts';
import { readFormatValue } from '../values/read-value.ts';
import { assertExactKeys } from '../values/record-keys.ts';
import { canonicalPresentationFieldProperty } from '../words/fields/field-properties.ts';

/** Null removes the setting. */
export type PresentationPropertyChange = {
  /**
   * Looking the mapped type up by its own keys gives a union with one member for each setting, so
   * a value is always typed by the property beside it. The -? keeps undefined out of that union.
   */
  [Property in keyof PresentationSettings]-?: {
    readonly property: Property;
    readonly value: PresentationSettings[Property] | null;
  };
}[keyof PresentationSettings];

/**
 * Adding a name here also requires a reader in SLIDE_SETTINGS, and raises the number of changes
 * allowed in one call.
 */
type SlideProperty = 'transition' | 'scheme' | 'skipped' | 'background';

/** Null gives the slide back to its layout, or to the presentation. */
export type SlidePropertyChange = {
  [Property in SlideProperty]: { readonly property: Property; readonly value: SlideRecord[Property] | null };
}[SlideProperty];

/**
 * Returns the value in the form to be stored, or throws.
 */
type ReadSetting = (value: unknown) => unknown;

/**
 * Serves both as the readers and as the list of known names. Because of -?, a new optional setting
 * without a reader is a type error.
 */
const SETTINGS: { readonly [Property in keyof PresentationSettings]-?: ReadSetting } = {
  transition: (value) => canonicalPresentationTransition(value),
  selfPlaying: (value) => canonicalPresentationSelfPlaying(value),
  countdown: (value) => readCountdown(value),
  soundtrack: (value) => soundtrackFromChange(value),
  imageStyle: (value) => readFormatValue(PRESENTATION_GENERATION_STYLE_VALUE, value, ['image-style']),
  backgroundImageStyle: (value) =>
    readFormatValue(PRESENTATION_GENERATION_STYLE_VALUE, value, ['background-image-style']),
  swatches: (value) => readSwatches(value),
  footer: (value) => canonicalPresentationFieldProperty('footer', value),
  date: (value) => canonicalPresentationFieldProperty('date', value),
  locale: (value) => canonicalPresentationFieldProperty('locale', value),
};

/**
 * Reads the list in order and throws at the first bad change, so a caller gets either all changes
 * or none.
 */
export function canonicalPresentationChanges(changes: unknown): readonly PresentationPropertyChange[] {
  if (!Array.isArray(changes) || changes.length === 0) {
    throw new TypeError('Presentation changes need at least one property.');
  }
  const seen = new Set<string>();
  return changes.map((change: unknown) => {
    // Exactly these two keys are allowed. Sorted and joined, a change with a further key extra
    // gives extra,property,value and is refused. A missing value is refused as well, so removing a
    // setting takes an explicit null.
    if (!isRecord(change) || Object.keys(change).sort().join() !== 'property,value') throw unknownSetting();
    const { property, value } = change;
    if (!isSetting(property)) throw unknownSetting();
    // With two changes of one property, the result would depend on their order.
    if (seen.has(property)) throw new TypeError(`Duplicate presentation property: ${kebabCaseKey(property)}.`);
    seen.add(property);
    // The locale is the one setting that can be changed but not removed. Its error carries a code
    // for the author's message instead of a text.
    if (value === null && property === 'locale') throw authored(new TypeError(), { code: 'field.locale-required' });
    // Null skips the reader, which therefore handles real values only.
    return { property, value: value === null ? null : SETTINGS[property](value) } as PresentationPropertyChange;
  });
}

/**
 * Object.hasOwn keeps inherited names such as toString from passing as settings.
 */
function isSetting(property: unknown): property is keyof PresentationSettings {
  return typeof property === 'string' && Object.hasOwn(SETTINGS, property);
}

function unknownSetting(): TypeError {
  return new TypeError('Unknown presentation property.');
}

// Slides

const SLIDE_SETTINGS: { readonly [Property in SlideProperty]: (value: unknown, at: KeyPath) => unknown } = {
  transition: (value, at) => canonicalPresentationTransition(value, at),
  scheme: (value, at) => readFormatValue(SLIDE_FIELDS.scheme.value, value, at),
  skipped(value, at) {
    if (typeof value !== 'boolean') throw new TypeError(`${locationText(at)} must be boolean or null`);
    // True is kept and false becomes null, so a slide that is not skipped is stored in one way
    // only.
    return value || null;
  },
  // Only the model of what the reader returns goes into the change.
  background: (value, at) => readBackgroundRecord(value, at).model,
};

/**
 * Currently 4. A longer list would have to repeat a property, so it can be refused before its
 * entries are read.
 */
const SLIDE_PROPERTY_COUNT = Object.keys(SLIDE_SETTINGS).length;

/**
 * Like canonicalPresentationChanges, but errors about a record's shape say where it stands,
 * beginning with path.
 */
export function canonicalSlidePropertyChanges(
  changes: unknown,
  path: KeyPath = ['updateSlideProperties'],
): readonly SlidePropertyChange[] {
  if (!Array.isArray(changes) || changes.length === 0 || changes.length > SLIDE_PROPERTY_COUNT) {
    throw new RangeError(`${locationText(path)}.changes must contain 1 to ${SLIDE_PROPERTY_COUNT} records`);
  }
  const seen = new Set<string>();
  return changes.map((change: unknown, index) => {
    const at = [...path, 'changes', index];
    if (!isRecord(change)) throw new TypeError(`${locationText(at)} must be an object`);
    const { property, value } = change;
    // The name is checked before the keys, so an unknown property is reported as such even when
    // the record has further keys too.
    if (!isSlideProperty(property)) throw new TypeError('Unknown slide property.');
    assertExactKeys(change, ['property', 'value'], at);
    if (seen.has(property)) {
      throw new TypeError(`${locationText([...path, 'changes'])} contains duplicate property "${property}"`);
    }
    seen.add(property);
    // Null goes through unread. A reader can return null as well: skipped with false ends up the
    // same as skipped with null.
    const read = value === null ? null : SLIDE_SETTINGS[property](value, [...at, 'value']);
    return { property, value: read } as SlidePropertyChange;
  });
}

function isSlideProperty(property: unknown): property is SlideProperty {
  return typeof property === 'string' && Object.hasOwn(SLIDE_SETTINGS, property);
}
