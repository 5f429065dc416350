/** Opens what others name: a launch, the system, or a link on a web page. */
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { themeDeepLink } from '../themes/hub/release-links.ts';
import { ThemePackageOpener } from '../themes/package-opener.ts';
import type { Intent, Launches } from './launches.ts';
import type { ApplicationParts } from './parts.ts';

interface Needed extends Pick<
  ApplicationParts,
  'editors' | 'secondary' | 'presentations' | 'questions' | 'scratch' | 'openPresentation'
> {
  readonly queue: Launches['queue'];
}

export function intentOpener(parts: Needed): (intent: Intent) => Promise<void> {
  const { queue, editors, secondary, presentations, questions, scratch, openPresentation } = parts;
  const packages = new ThemePackageOpener({
    ready: () => queue.drain(),
    editors,
    runtimes: presentations,
    questions,
    scratch,
  });
  return async (intent) => {
    if (intent.kind === 'presentation') return openPresentation(intent.path);
    // Its author is asked, and nothing else waits for the answer.
    if (intent.kind === 'theme') return void packages.open(intent.path).catch(reportUnexpectedError);
    const release = themeDeepLink(intent.url);
    if (release) return secondary.show('themes', release);
    process.stderr.write(`[launch] VelMora doesn't open ${intent.url}.\n`);
    await editors.reveal();
  };
}
