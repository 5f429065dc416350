/** Pictures that are made from code, and keys that say how a picture was made and don't fit it. */
import { PROMPT_PICTURE_KEYS } from '../../objects/catalogue/key-families.ts';
import {
  pictureLook,
  pictureRenderNeed,
  pictureSourceOf,
  readsPictureSource,
} from '../../objects/paint/picture-freshness.ts';
import { objectModelKey } from '../../objects/records/object-key-names.ts';
import { unescapedBackslashes } from '../../objects/records/picture-code.ts';
import { propertyPlace } from '../inherit/provenance.ts';
import type { ResolvedSlide, SlideObject } from '../resolution-types.ts';
import { pushPlacedWarning, type CheckContext } from './placed-warnings.ts';

/** A key that an image can't have, as files spell it. */
export interface IgnoredPictureKey {
  /**
   * The id of the image that held the key, which is enough to find its place and its warning
   * target again once the key is gone.
   */
  readonly id: string;
  readonly key: string;
}

/** The objects with images that hold only what fits them. */
export function pictureKeysApart(objects: readonly SlideObject[]): {
  readonly objects: readonly SlideObject[];
  readonly ignored: readonly IgnoredPictureKey[];
} {
  const ignored: IgnoredPictureKey[] = [];
  // While this stays false, the caller gets its own array back instead of an equal copy.
  let isChanged = false;
  const kept = objects.map((object) => {
    if (object.type !== 'image') return object;
    const { id, source } = object;
    // With a source the whole family of prompt keys is unfit, without one only the fingerprint key
    // is. The test uses the name in memory, while `keys` keeps the spelling of files for the
    // warnings.
    const keys = (source ? PROMPT_PICTURE_KEYS : ['built-from']).filter(
      (key) => objectModelKey('image', key) in object,
    );
    if (keys.length === 0) return object;
    isChanged = true;
    // The keys are dropped from the image in either case, but reported only if it has no source or
    // one that `readsPictureSource` accepts.
    if (!source || readsPictureSource(source)) ignored.push(...keys.map((key) => ({ id, key })));
    const left = new Set(keys.map((key) => objectModelKey('image', key)));
    // The names to drop are known only at run time, so the object is rebuilt from its entries,
    // which needs the cast. The object passed in stays as it was.
    return Object.fromEntries(Object.entries(object).filter(([name]) => !left.has(name))) as unknown as SlideObject;
  });
  return { objects: isChanged ? kept : objects, ignored };
}

export function checkSlidePictures(
  context: CheckContext,
  slide: ResolvedSlide,
  ignored: readonly IgnoredPictureKey[],
): void {
  for (const { id, key } of ignored) {
    // The ignored record has no object, so an id and a type stand in for it in the lookup of the
    // place.
    const image = { id, type: 'image' } as const;
    const about = { objectId: id, property: objectModelKey('image', key) };
    const place = propertyPlace(slide, image, key)?.place;
    if (key === 'built-from') {
      const message = { code: 'scene.picture-fingerprint-alone', values: { id } } as const;
      pushPlacedWarning(context, 'built-from-without-source', message, place, about);
    } else {
      const message = { code: 'scene.picture-code-prompt-key', values: { id, key } } as const;
      pushPlacedWarning(context, 'generation-with-source', message, place, about);
    }
  }

  const look = pictureLook((role) => context.theme.master.fonts[role].family);
  for (const object of slide.objects) {
    const source = object.type === 'image' ? pictureSourceOf(object) : undefined;
    // The type is tested again so that TypeScript narrows `object` to an image for the calls
    // below.
    if (object.type !== 'image' || !source) continue;
    const { id } = object;
    const place = propertyPlace(slide, object, 'source')?.place;
    const about = { objectId: id, property: 'source' };
    const need = pictureRenderNeed(object, look);
    if (need !== 'none') {
      // Both needs share one warning code and differ only in the message: any need but
      // `no-picture` counts as out of date.
      const code = need === 'no-picture' ? 'scene.picture-not-rendered' : 'scene.picture-out-of-date';
      pushPlacedWarning(context, 'picture-out-of-date', { code, values: { id } }, place, about);
    }
    const commands = unescapedBackslashes(source);
    // All commands of one source go into a single warning.
    if (commands.length > 0) {
      const message = { code: 'scene.picture-code-backslash', values: { id, commands } } as const;
      pushPlacedWarning(context, 'unescaped-backslash', message, place, about);
    }
  }
}
