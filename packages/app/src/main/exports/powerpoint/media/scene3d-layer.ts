/** The 3D objects of a slide, which PowerPoint gets as one picture, or as films where they move. */
import { preparedResourceKey } from '@velmora/core/base/names/resource-keys';
import { text } from '@velmora/core/interface/text/current-text';
import { drawsTextModel, scene3dNode } from '@velmora/core/markup/scene-3d';
import { paintedScene, standsInScene3dLayer } from '@velmora/core/scene/built-scene';
import type { SceneNode } from '@velmora/core/scene/node-types';
import { SCENE3D_POSTER_NAME, scene3dMovieName } from '../element-names.ts';
import { type SlideContext, warnAbout } from '../export-context.ts';
import type { LayerFilm } from './layer-films.ts';
import { addPicture } from './picture-element.ts';
import { pictureRecord } from './picture-records.ts';
import { packed } from './read-resource.ts';

/** The texts whose letters the layer shows. */
export function modeledTexts(nodes: readonly SceneNode[], { deck }: Pick<SlideContext, 'deck'>): ReadonlySet<string> {
  const there = new Map(deck.join.dependencies.records.map(({ key, status }) => [key, status === 'available']));
  const shown = nodes.filter(standsInScene3dLayer).flatMap((node) => {
    return scene3dNode(node, (file) => (there.get(preparedResourceKey(file, 'model')) ? file.path : undefined)) ?? [];
  });
  return new Set(shown.filter(drawsTextModel).map(({ id }) => id));
}

/** Where none can be painted, the slide goes without them. */
export async function addScene3dLayer(slide: SlideContext): Promise<void> {
  const { deck, joined } = slide;
  slide.warn(text.pptx.objects3d);
  const films = deck.layers?.get(joined.slideId);
  if (films) return addFilms(films, slide);
  const scene = paintedScene(joined.finalScene);
  const painted = await deck.paint?.(joined, scene, scene.nodes.filter(standsInScene3dLayer));
  if (!painted) return;
  addPicture(slide, SCENE3D_POSTER_NAME, { file: packed(painted.png, 'image/png') }, { frame: painted.frame });
  slide.pictures.set(SCENE3D_POSTER_NAME, pictureRecord(painted.frame, undefined, {}));
}

/**
 * The films lie one upon the other, and those after the first come as they play. Until then each shows how it begins, also
 * where no films are played.
 */
async function addFilms(films: readonly LayerFilm[], slide: SlideContext): Promise<void> {
  const { deck, joined, scene } = slide;
  const { nodes, background } = joined.finalScene;
  const behind = nodes.slice(0, nodes.findIndex(standsInScene3dLayer));
  const below = await deck.paintSlide!(joined, joined.finalScene, behind);
  const playing = behind.filter((node) => {
    return node.visible && ((node.type === 'video' && !node.empty) || node.type === 'web-video');
  });
  for (const node of playing) warnAbout(node, slide)(text.pptx.movieBehind3d);
  const frame = { x: 0, y: 0, width: scene.width, height: scene.height };
  for (const [index, film] of films.entries()) {
    const layer = film.start.nodes.filter(standsInScene3dLayer);
    // What plays behind the first film can be seen until that plays.
    const cover =
      index === 0 && playing.length > 0
        ? await deck.paintSlide!(joined, film.start, layer, { onNothing: true })
        : await deck.paintSlide!(joined, { ...film.start, background }, [...behind, ...layer]);
    const name = scene3dMovieName(film.step);
    const plays = { kind: 'video', file: await deck.filmLayer!(film, below) } as const;
    addPicture(slide, name, { file: packed(cover, 'image/png') }, { frame, plays });
    slide.pictures.set(name, pictureRecord(frame, undefined, {}));
    if (film.loops) slide.played.set(name, { loops: true });
  }
}
