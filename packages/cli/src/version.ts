/** The application's version; host and tool are released together. */
import manifest from '../package.json' with { type: 'json' };

export const CLI_VERSION = manifest.version;
