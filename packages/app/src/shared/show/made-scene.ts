/** A slide as shows get it, for tests: written as in a presentation's file, and without files. */
import { type AnimationScene, animationSceneOf } from '@velmora/core/render/animation-scene';
import type { RenderResources } from '@velmora/core/render/prepared-resources';
import { deckContext } from '@velmora/core/scene/build/slide-context';
import { bindSlideScene, buildSlideScene } from '@velmora/core/scene/build/slide-scene';
import { resolved, theme } from '@velmora/core/scene/made-slides';

/**
 * Each lookup answers that there is nothing: no image, address, frame, poster, font or icon. A
 * slide that names a file still gets a scene, just without the picture.
 */
const NO_FILES: RenderResources = {
  state: () => 'missing',
  image: async () => undefined,
  url: async () => undefined,
  frame: () => undefined,
  webVideoPoster: () => undefined,
  pageFonts: async () => [],
  fontIssues: [],
  icon: () => [],
  urlStrategy: {},
};

export async function madeScene(written: object, words?: Record<string, string>): Promise<AnimationScene> {
  const { record, slide, told } = resolved(written, words);
  // Whatever was told about the slide stops the test here with its text, instead of surfacing
  // later as an odd scene.
  if (told.length > 0) throw new Error(`The slide isn't sound: ${JSON.stringify(told)}`);
  const { master } = theme;
  const deck = deckContext(record);
  const built = bindSlideScene(buildSlideScene(deck, slide, master), deck, slide);
  if (built.status !== 'ready') throw new Error('The slide is refused');
  // The assertion only quiets the type checker. Were there no scene, the caller would get the
  // empty result and fail there.
  return (await animationSceneOf({ deck, master }, slide, built.scene, NO_FILES, { forShow: true }))!;
}
