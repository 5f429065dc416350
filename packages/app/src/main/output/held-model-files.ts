/** The files of 3D models that slides use, with where they do and whether they can be read. */
import type { DrawnDeck } from '@velmora/core/render/slide-sections';

export interface HeldModelFile {
  /** Its path in the presentation. */
  readonly name: string;
  readonly uses: readonly ModelUse[];
  readonly held: 'available' | 'damaged' | 'missing';
}

export interface ModelUse {
  readonly slideId: string;
  readonly objectId: string;
  readonly hidden?: true;
}

/** In the order in which slides use them first. */
export function heldModelFiles({
  slides,
  resources,
}: {
  readonly slides: readonly Pick<DrawnDeck['slides'][number], 'slideId' | 'scene'>[];
  readonly resources: Pick<DrawnDeck['resources'], 'state'>;
}): readonly HeldModelFile[] {
  const files = new Map<string, HeldModelFile & { readonly uses: ModelUse[] }>();
  for (const { slideId, scene } of slides) {
    for (const node of scene.nodes) {
      if (node.type !== 'model') continue;
      const { path: name, url } = node.file;
      const use: ModelUse = { slideId, objectId: node.id, ...(!node.visible && { hidden: true }) };
      const known = files.get(name);
      if (known) known.uses.push(use);
      else files.set(name, { name, uses: [use], held: HELD[resources.state(url, 'model')] });
    }
  }
  return [...files.values()];
}

const HELD = { available: 'available', invalid: 'damaged', missing: 'missing', arriving: 'missing' } as const;
