/** Restyles: what the provider is told to change about a picture, and how that is called. */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { Restyle } from '@velmora/core/objects/records/property-values';
import type { StyleDefinition } from '../../../../shared/contracts/image-generation.ts';

/** What a style of the library does to a picture. */
export const restyleOf = ({ name, prompt, transparentBackground }: StyleDefinition): Restyle =>
  instructionRestyle(prompt, transparentBackground, name);

/** A change that the author describes, or one that has a button. */
export function instructionRestyle(prompt: string, transparentBackground: boolean, name?: string): Restyle {
  const line = name?.replaceAll(/\s+/g, ' ').trim();
  return { ...(line && { name: line }), prompt: prompt.trim(), transparentBackground };
}

export const restyleMatches = (restyle: Restyle | undefined, definition: StyleDefinition): boolean =>
  sameData(restyle, restyleOf(definition));

/** A change without a name goes by its own first words: "None" would say that there is none. */
export function restyleLabel({ name, prompt }: Restyle): string {
  return name === undefined ? prompt.trim().split('\n', 1)[0]! : styleLabel(name);
}

/** Styles that come with the application have names in the language of the interface. */
export const styleLabel = (name: string): string =>
  ownEntry(text.imageStyle.builtInNames as Readonly<Record<string, string>>, name) ??
  (name.trim() || text.imageStyle.untitled);

export const REMOVED_BACKGROUND =
  'Remove the background. Keep the main subject exactly as it is: its shape, colors, light, position and size. ' +
  'Cut it out cleanly along its edges and leave everything around it transparent.';
