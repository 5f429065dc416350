/** Texts that ask for what their other settings rule out: letters in 3D along a path, motion of words that aren't there. */
import { holdsWords } from '../../objects/object-words.ts';
import { propertyPlace } from '../inherit/provenance.ts';
import type { ResolvedSlide, SlideObject } from '../resolution-types.ts';
import { pushPlacedWarning, type CheckContext } from './placed-warnings.ts';

/** The objects with texts on paths as they are drawn: letters are built for straight lines only. */
export function extrudedTextsApart(objects: readonly SlideObject[]): {
  readonly objects: readonly SlideObject[];
  /** The ids of texts that stay flat. */
  readonly flattened: readonly string[];
} {
  const flattened: string[] = [];
  const flat = objects.map((object) => {
    if (object.type !== 'text' || !object.textPath || object.model?.type !== 'extrusion') return object;
    flattened.push(object.id);
    const { model: _model, ...text } = object;
    return text;
  });
  return { objects: flattened.length > 0 ? flat : objects, flattened };
}

export function checkTextLooks(context: CheckContext, slide: ResolvedSlide, flattened: readonly string[]): void {
  for (const id of flattened) {
    const place = propertyPlace(slide, { id, type: 'text' }, 'model')?.place;
    const message = { code: 'scene.path-extrusion', values: { id } } as const;
    pushPlacedWarning(context, 'extrusion-with-text-path', message, place, { objectId: id, property: 'model' });
  }
  for (const object of slide.objects) {
    if (object.type !== 'shape' || holdsWords(object.text)) continue;
    const { id } = object;
    for (const property of ['enter', 'exit'] as const) {
      if (!object[property]) continue;
      const place = propertyPlace(slide, object, property)?.place;
      const message = { code: 'scene.text-motion', values: { id, property } } as const;
      pushPlacedWarning(context, 'text-motion', message, place, { objectId: id, property });
    }
  }
}
