/** The script that starts the tool, and the application for it, beside the build of a checkout. */
import { join } from 'node:path';

export function checkoutLauncher(resourcesFolder: string): string {
  return join(resourcesFolder, '../native/velc/launcher');
}
