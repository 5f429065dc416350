/** The folder of what ships with the application: fonts, themes and pages. Beside the host in a build. */
import { fileURLToPath } from 'node:url';

export function resourcesFolder(): string {
  return fileURLToPath(new URL('..', import.meta.url));
}
