/**
 * The key of a slide's 3D layer: equal for as long as its rendered pieces can be shown again. What else the slide shows,
 * and the addresses that files are served at, don't count.
 */
import { preparedResourceKey } from '../base/names/resource-keys.ts';
import { domainHash } from '../base/digests.ts';
import { paintedScene, standsInScene3dLayer } from '../scene/built-scene.ts';
import type { SlideScene } from '../scene/types.ts';
import type { AnimationScene } from './animation-scene.ts';
import type { RenderDependencies, ResourceRecord } from './files.ts';

/**
 * Nothing for a slide without a 3D layer.
 *
 * @param objectIds of all objects that take part in it
 * @param flatFiles where its glass shows the flat objects: stays the same while the slide's files do
 */
export function scene3dPieceKey(
  { records }: Pick<RenderDependencies, 'records'>,
  scene: SlideScene,
  { objects, context }: Pick<AnimationScene, 'objects' | 'context'>,
  objectIds: ReadonlySet<string>,
  flatFiles?: string,
): string | undefined {
  if (objectIds.size === 0) return undefined;
  const { camera, lights, world, width, height, unitScale, background, schemeName, fonts } = paintedScene(scene);
  const seesFlat = flatFiles !== undefined;
  const nodes = paintedScene(scene).nodes.filter((node) => seesFlat || standsInScene3dLayer(node));
  const hasText = nodes.some(({ type }) => type === 'text');
  const {
    rigs: _rigs,
    motionParagraphs: _paragraphs,
    slideId: _slide,
    fields: _fields,
    textNeeds: _needs,
    textStyles,
    locale,
    ...shared
  } = context;
  const drawn = {
    nodes,
    objects: objects.filter(({ id }) => objectIds.has(id)),
    camera,
    lights,
    world,
    size: [width, height],
    unitScale,
    ...(seesFlat ? { background, flatFiles } : { fill: background.fill }),
    scheme: schemeName,
    context: shared,
    ...(hasText && { textStyles, locale, fonts }),
  };

  const byKey = new Map(records.map((record) => [record.key, record]));
  const files = nodes.flatMap((node) => {
    const file = node.type === 'model' ? node.file : node.type === 'text' ? node.model?.file : undefined;
    if (!file) return [];
    const key = preparedResourceKey(file.url, 'model');
    return [[key, contentOf(byKey.get(key))]];
  });
  const fontFiles = hasText ? records.filter(({ kind }) => kind === 'font') : [];
  return domainHash('velmora-scene-3d-v1', [
    JSON.stringify(drawn, withoutAddresses),
    JSON.stringify({ files, fonts: fontFiles.map((record) => [record.key, contentOf(record)]) }),
  ]);
}

function contentOf(record: ResourceRecord | undefined): string {
  return record?.sha256 ?? record?.status ?? 'missing';
}

function withoutAddresses(name: string, value: unknown): unknown {
  return name === 'url' ? undefined : value;
}
