/** What is wrong with the keys of an object, before any value is read: some don't belong here, others are missing. */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import type { CodedError } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { FormatReading } from '../../values/format-reading.ts';
import { refuseRecordKeys } from '../../values/record-keys.ts';
import { PRESENTATION_OBJECT_SOURCE_KEYS } from '../catalogue/object-keys.ts';
import { isFixedObjectType, PRESENTATION_OBJECT_TYPES, type ObjectType } from '../object-types.ts';
import { objectRecordFormat } from './record-formats.ts';

export interface ObjectKeyRefusal {
  readonly key: string;
  readonly issue: 'unknown-key' | 'missing-key';
  readonly message: AuthorMessage;
  /** The key that can't stand without the missing one. */
  readonly neededBy?: string;
}

/**
 * Hands each refusal of refuseRecordKeys to the callback, with a message that fits objects better
 * where there is one and the general message otherwise.
 */
export function objectKeyRefusals(
  source: PlainRecord,
  type: ObjectType,
  path: KeyPath,
  reading: FormatReading | undefined,
  report: (refusal: ObjectKeyRefusal) => void,
): void {
  const format = objectRecordFormat(type, { theme: isFixedObjectType(type) });
  refuseRecordKeys(format, source, path, reading, ({ authorMessage, at = path, unknownKey }: CodedError) => {
    // Has to come first and return, because everything below takes the refusal for a missing key.
    if (unknownKey !== undefined) {
      const message = knownElsewhere(unknownKey, source, type, path) ?? authorMessage;
      report({ key: unknownKey, issue: 'unknown-key', message });
      return;
    }
    // The place of a missing key ends with that key, so its last part is the name.
    const key = String(at.at(-1));
    if (authorMessage.code === 'format.requires-key') {
      const neededBy = authorMessage.values.key;
      // For a parent-node without a parent, key is 'parent' and neededBy is 'parent-node', which
      // finds the special message. Any other pair falls through to the general one.
      const message = (key === 'parent' && WITHOUT_PARENT[neededBy]) || authorMessage;
      report({ key, issue: 'missing-key', message, neededBy });
    } else {
      report({ key, issue: 'missing-key', message: missingKeyMessage(key, source, type, path) ?? authorMessage });
    }
  });
}

/** For a key that other objects have: the author took one kind for another. */
function knownElsewhere(key: string, source: PlainRecord, type: ObjectType, at: KeyPath): AuthorMessage | undefined {
  // Has to run before the general check, which also looks through the keys of lights and would
  // answer with the object type. Here the key belongs to some light but was refused for this one,
  // so the message gives the light-type instead.
  if (type === 'light' && PRESENTATION_OBJECT_SOURCE_KEYS.light.has(key)) {
    return { code: 'file.light-key', values: { key, type: String(source['light-type']), at } };
  }
  const isKnown = PRESENTATION_OBJECT_TYPES.some((other) => PRESENTATION_OBJECT_SOURCE_KEYS[other].has(key));
  // Without a match in any kind the result is undefined, and the caller keeps the general message.
  return isKnown ? { code: 'file.object-key', values: { key, type, at } } : undefined;
}

const WITHOUT_PARENT: Readonly<Record<string, AuthorMessage>> = {
  'parent-node': { code: 'file.parent-node-without-parent' },
};

/**
 * Covers only the keys that have a message of their own; undefined leaves the general one in
 * place. A missing file reads differently for a model than for other media.
 */
function missingKeyMessage(key: string, source: PlainRecord, type: ObjectType, at: KeyPath): AuthorMessage | undefined {
  switch (key) {
    case 'position':
      return { code: 'file.3d-position' };
    case 'file':
      return type === 'model'
        ? { code: 'file.model-file-required' }
        : { code: 'file.media-required', values: { type } };
    case 'intensity':
      return { code: 'file.light-intensity', values: { at, type: String(source['light-type']) } };
    default:
      return undefined;
  }
}
