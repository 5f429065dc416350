/** The place on a slide for which a picture is made. */
import { isPlainRecord } from '../../base/data/plain-data.ts';
import type { PictureTarget } from '../../edits/operations.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { requireStableId } from '../../values/ids.ts';
import { assertExactKeys } from '../../values/record-keys.ts';

/** @param at where the target stands in what was asked */
export function checkGeneratedPictureTarget(target: unknown, at: KeyPath = ['target']): PictureTarget {
  if (!isPlainRecord(target)) throw new TypeError("A generated picture's target must be an object");
  const isBackground = target.type === 'slide-background';
  if (!isBackground && target.type !== 'image-object') {
    throw new TypeError("A generated picture's target has an unknown type");
  }
  assertExactKeys(target, isBackground ? ['type', 'slide'] : ['type', 'slide', 'object'], at);
  requireStableId(target.slide, [...at, 'slide']);
  if (!isBackground) requireStableId(target.object, [...at, 'object']);
  return target as unknown as PictureTarget;
}
