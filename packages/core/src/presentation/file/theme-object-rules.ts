/** What objects of a theme can't have: pictures in the making, 3D words, and placeholders where none can be filled. */
import { isRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { isThemeFilePath } from '../../base/names/member-paths.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { IMAGE_MAKING_KEYS } from '../../objects/catalogue/key-families.ts';
import { isObjectType, isPlaceholderType } from '../../objects/object-types.ts';
import { keepsUnknownKey } from '../../values/format-reading.ts';
import { reportObject, type SceneReading } from './scene-reading.ts';

/** Whether an own object or an override, in file spelling, can stand in a theme. */
export function themeObjectAllowed(id: string, record: PlainRecord, at: KeyPath, scene: SceneReading): boolean {
  // Checks run in order and the first that fails reports and ends the reading, so an object gets
  // one report at most, even with several faults.
  const webVideo = record['web-video'];
  // The object's own poster goes first. Null there counts as none and falls back to the web
  // video's.
  const poster = record.poster ?? (isRecord(webVideo) ? webVideo.poster : undefined);
  if (poster !== undefined && poster !== null && !(typeof poster === 'string' && isThemeFilePath(poster))) {
    const place = [...at, 'poster'];
    reportObject(scene, 'invalid-file-path', { code: 'file.theme-path', values: { at: place } }, place);
    return false;
  }
  // Any value but undefined counts, even null, and only the first key found is named. A null
  // poster, by contrast, passes above.
  const making = IMAGE_MAKING_KEYS.find((key) => record[key] !== undefined);
  if (making !== undefined) {
    const message = { code: 'file.generation-in-theme', values: { id } } as const;
    reportObject(scene, 'generation-in-theme', message, [...at, making]);
    return false;
  }
  if (record.model !== undefined) {
    reportObject(scene, 'text-model-in-theme', { code: 'file.text-model-in-theme', values: { id } }, [...at, 'model']);
    return false;
  }
  return true;
}

/** Whether the object's mark as a placeholder can be read; `mark` is true for a placeholder. */
export function readPlaceholderMark(
  id: string,
  { placeholder, type, file }: PlainRecord,
  at: KeyPath,
  scene: SceneReading,
): { readonly mark?: true } | undefined {
  // An empty result means readable but no placeholder; undefined means that the mark was refused
  // and reported. Neither has a `mark`, so callers must compare with undefined.
  if (placeholder === undefined) return {};
  const place = [...at, 'placeholder'];
  // Both the theme's part and the object's type decide: on a master nothing can be a placeholder,
  // whatever its type.
  const canBeOne = scene.theme !== 'master' && isObjectType(type) && isPlaceholderType(type);
  // False asks for nothing, so the object is kept in any case. Where it could never be a
  // placeholder, the key itself counts as unknown and is reported, unless this reading keeps
  // unknown keys.
  if (placeholder === false) {
    if (!canBeOne && !keepsUnknownKey('placeholder', scene.formatReading)) {
      const message = { code: 'format.unknown-key', values: { key: 'placeholder', at } } as const;
      reportObject(scene, 'unknown-key', message, place, 'placeholder');
    }
    return {};
  }
  // Only the boolean will do: `'true'`, 1 and null are all refused.
  if (placeholder !== true) {
    reportObject(scene, 'invalid-placeholder', { code: 'file.placeholder-boolean', values: { at } }, place);
    return undefined;
  }
  if (!canBeOne) {
    const code = scene.theme === 'master' ? 'file.master-placeholder' : 'file.placeholder-type';
    reportObject(scene, 'invalid-placeholder', { code, values: { id } }, place);
    return undefined;
  }
  // A placeholder may have no file or a single one; a list of files is refused.
  if (file !== undefined && typeof file !== 'string') {
    const message = { code: 'file.placeholder-single-file', values: { at } } as const;
    reportObject(scene, 'invalid-file-path', message, [...at, 'file']);
    return undefined;
  }
  return { mark: true };
}
