/** The lights of the frame that is drawn. They stay from frame to frame, by the id of the light. */
import { AmbientLight, Group } from 'three';
import { opaqueHexColor } from '@velmora/core/base/colors/colors';
import type { PageFrame } from '../frame/page-frame.ts';
import { LIT_LAYERS } from '../layers.ts';
import { tellDiscs } from '../shaders/round-areas.ts';
import type { RestBox } from './directional-box.ts';
import { applyLight, makeLightPair, type LightPair } from './light-pairs.ts';

/**
 * Keeps one pair per light id. `place` brings the pairs in line with the frame, then refills
 * `group` from scratch and leaves the number of casting lights in `shadows`. `dispose` frees the
 * pairs.
 */
export class SceneLights {
  readonly group = new Group();
  readonly #pairs = new Map<string, LightPair>();
  readonly #world = new AmbientLight();
  readonly #restBox: RestBox;
  readonly #mostShadows: (frame: PageFrame) => number;
  /** How many lights cast one. */
  shadows = 0;

  /** @param mostShadows what the GPU has room for */
  constructor(restBox: RestBox, mostShadows: (frame: PageFrame) => number) {
    this.#restBox = restBox;
    this.#mostShadows = mostShadows;
    for (const layer of LIT_LAYERS) this.#world.layers.enable(layer);
  }

  place(frame: PageFrame): void {
    const shining = frame.lights.map((light) => {
      const known = this.#pairs.get(light.id);
      const pair = known?.lightType === light.lightType ? known : makeLightPair(light.lightType);
      // Does nothing for a new id. When a known id changes its type, this disposes the old pair
      // and deletes its entry, so it must run before the new pair is set.
      if (known !== pair) this.#let(light.id);
      this.#pairs.set(light.id, pair);
      applyLight(pair, light, frame, this.#restBox);
      return pair;
    });
    const ids = new Set(frame.lights.map(({ id }) => id));
    for (const id of this.#pairs.keys()) if (!ids.has(id)) this.#let(id);

    // Shaders find the shadow of an area light by its number.
    const casting = shining.filter(({ caster }) => caster.castShadow);
    const most = this.#mostShadows(frame);
    // Lights earlier in the frame keep their shadows: with five casting and room for three, the
    // last two are switched off and `shadows` becomes 3.
    for (const { caster } of casting.slice(most)) caster.castShadow = false;
    this.shadows = Math.min(casting.length, most);
    // The sort is stable, so lights keep the frame's order within each half. The disc flags and
    // the group are both filled from this list, which keeps their numbering the same.
    const shadowsFirst = shining.toSorted((a, b) => Number(b.caster.castShadow) - Number(a.caster.castShadow));
    const areas = shadowsFirst.filter(({ lightType }) => lightType === 'area');
    tellDiscs(areas.map(({ light }) => light.userData.isDisc === true));
    this.group.clear();
    for (const { light, caster } of shadowsFirst) this.group.add(...(caster.castShadow ? [light, caster] : [light]));
    if (this.#placeWorldLight(frame)) this.group.add(this.#world);
  }

  dispose(): void {
    for (const id of this.#pairs.keys()) this.#let(id);
  }

  /** A World of one colour lights everything evenly. */
  #placeWorldLight({ world }: PageFrame): boolean {
    if (world.intensity === 0 || world.color === undefined || world.shares) return false;
    this.#world.color.set(opaqueHexColor(world.color));
    // three divides diffuse light by π; the factor makes up for it, so that a white matte surface
    // shows the colour in full at intensity 1.
    this.#world.intensity = Math.PI * world.intensity;
    return true;
  }

  #let(id: string): void {
    const pair = this.#pairs.get(id);
    this.#pairs.delete(id);
    for (const light of pair ? [pair.light, pair.caster] : []) light.dispose();
  }
}
