/**
 * What a slide says about the content of an inherited object, and not about its look. It goes along when the content gets
 * another place, and stays when the look goes back to what the layout says.
 */
import type { InitialValue, PresentationStep } from '../../animation/records.ts';
import { kebabCaseKey } from '../../base/text/keys.ts';
import { neededAnimationSetting } from '../../objects/catalogue/animation-parameters.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';

export const CONTENT_KEYS: ReadonlySet<string> = new Set(
  [
    ['file', 'type', 'name', 'alt', 'decorative', 'link'],
    ['prompt', 'image-style', 'transparent-background', 'restyle', 'restyled-from', 'source', 'built-from'],
    ['exposure', 'contrast', 'saturation', 'temperature', 'grayscale', 'flip'],
    ['poster', 'poster-time', 'media-trim', 'loop', 'volume', 'start-on', 'audio-fade-in', 'audio-fade-out'],
    ['chart-type', 'series-colors', 'category-colors', 'value-labels', 'legend', 'digits', 'delivery', 'spread'],
    ['header-row', 'header-column', 'alternating-rows', 'gridlines'],
    ['enter', 'exit', 'wipe', 'progress', 'crop'],
  ].flat(),
);

interface AnimatedSlide {
  readonly initial?: readonly InitialValue[] | undefined;
  readonly steps?: readonly PresentationStep[] | undefined;
}

/**
 * Tells what a slide keeps when its objects go back to their layout: their content, and what its animation would have
 * nothing to move without, such as a repeater.
 */
export function staysOnReset(
  objects: readonly ObjectRecord[],
  { initial = [], steps = [] }: AnimatedSlide,
): (objectId: string, key: string) => boolean {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const animated = new Set<string>();
  for (const { target } of [...initial, ...steps.flatMap(({ curves }) => curves)]) {
    const { objectId, parameter } = target;
    const property = parameter.split('.', 1)[0]!;
    const { [property as keyof ObjectRecord]: _, ...others } = byId.get(objectId) ?? {};
    if (neededAnimationSetting(others as ObjectRecord, parameter))
      animated.add(`${objectId} ${kebabCaseKey(property)}`);
  }
  return (objectId, key) => CONTENT_KEYS.has(key) || animated.has(`${objectId} ${key}`);
}
