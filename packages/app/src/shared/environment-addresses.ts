/** Where pages find the pictures of the places that a World can stand in. They ship with the application. */
import { ENVIRONMENT_PICTURES } from '@velmora/core/media/models/environment-pictures';
import { schemeAddress } from '@velmora/shell/addresses';

/** The key of their addresses, and their folder beside the fonts. */
export const ENVIRONMENTS = 'environments';

export type PicturedEnvironment = keyof typeof ENVIRONMENT_PICTURES;

export function environmentAddress(name: PicturedEnvironment): string {
  const { sha256, file } = ENVIRONMENT_PICTURES[name];
  return schemeAddress('vq-bundled', ENVIRONMENTS, `${sha256}/${file}`);
}
