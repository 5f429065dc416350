/** The text that a provider of pictures gets. */
import { normalizedWords } from './inputs.ts';

export interface PictureInstructions {
  readonly prompt: string;
  /** Or `none`. */
  readonly style: string;
  readonly aspectRatio: string;
  readonly transparent: boolean;
}

export function instructedImagePrompt({ prompt, style, aspectRatio, transparent }: PictureInstructions): string {
  const [subject, look] = [normalizedWords(prompt), normalizedWords(style)];
  if (subject === '') throw new TypeError('Image generation requires prompt intent');
  // A blank style is refused rather than left out: a picture without one has to say `none`. So the
  // text has its four sections in the same order each time, with blank lines between them.
  if (look === '') throw new TypeError('Image-generation style is invalid');
  return [
    `[image-style]\n${look}`,
    `[prompt]\n${subject}`,
    `[aspect-ratio]\n${aspectRatio}`,
    `[transparent-background]\n${transparent}`,
  ].join('\n\n');
}
