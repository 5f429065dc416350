/** The theme hub: browsing its themes and publishing one. */
import { englishNumber } from '../../../messages/english/words.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';
import { quote, counted } from './phrases.ts';

/**
 * Returns the text of two windows, one for browsing themes and one for publishing. Menu paths are
 * put together during the call from the platform’s name for the File menu and its casing of
 * titles, so the hints match the menus the user sees. Names, counts and limits arrive later
 * through the functions.
 */
export function themeHubText(words: PlatformWords) {
  // Needed for the commands quoted in hints, “New Presentation…” and “Publish Theme…”. Button
  // labels are written in sentence case and don’t pass through it.
  const { menuCase } = englishCasing(words.mac);

  return {
    themesWindow: {
      title: 'Themes',
      search: {
        label: 'Search themes',
        placeholder: 'Search',
        info: 'Find themes in the chosen category by name, author, or a word that describes them.',
      },
      sort: {
        label: 'Sort',
        info: 'The order of the themes in the list.',
        names: { installs: 'Most installed', rating: 'Top rated', new: 'Newest' },
      },
      // The theme’s name comes from its author and may be several words, so it is quoted to show
      // where it ends.
      card: (name: string) => `Open the page for ${quote(name)}.`,
      loading: 'Loading themes…',
      pageLoading: 'Loading theme…',
      empty: 'No themes match.',
      // Only a missing author becomes “by Anonymous”. An empty string isn’t replaced by ??, and
      // would leave “by ” with nothing after it, so pass undefined when there is no name.
      byline: (author?: string) => `by ${author ?? 'Anonymous'}`,
      // One is spelled out for the singular. Other counts, zero included, go through englishNumber
      // because installs can grow large enough to need number formatting.
      installs: (count: number) => (count === 1 ? '1 install' : `${englishNumber(count)} installs`),
      // Keeps one decimal even for whole averages, so ratings line up in the list: 4 reads “4.0”
      // and 4.666 reads “4.7”. The count in parentheses is the number of ratings. The average must
      // be a real number; dividing by zero ratings beforehand would print “NaN”.
      rating: (average: number, count: number) => `★ ${average.toFixed(1)} (${englishNumber(count)})`,
      added: 'Added',
      back: { label: 'All themes', info: 'Go back to the list of themes.' },
      add: {
        label: 'Add theme',
        info: `Add the theme to “${words.standard.file} › ${menuCase('New Presentation…')}”.`,
      },
      adding: 'Adding…',
      update: { label: 'Update theme', info: 'Update to this release.' },
      newPresentation: {
        label: 'New presentation…',
        info: `Open “${words.standard.file} › ${menuCase('New Presentation…')}” with this theme selected.`,
      },
      slides: 'Example slides',
      tag: (tag: string) => `Show themes tagged ${quote(tag)}.`,
      retry: { label: 'Try again', info: 'Load the themes again.' },
      pageRetry: { label: 'Try again', info: 'Load the theme again.' },
      rate: {
        label: 'Your rating',
        // Passes only the singular, since “star” forms its plural with a plain “s”; words such as
        // “match” need both forms.
        star: (count: number) => counted(count, 'star'),
        info: 'Give the theme this many stars.',
        remove: { label: 'Remove rating', info: 'Remove your stars from this theme.' },
        pending: 'VelMora is updating your rating on the theme hub.',
        signIn: { label: 'Sign in to rate…', info: `Open ${words.standard.settings} to sign in to VelMora.` },
        signedOut: 'Sign in to rate themes.',
        own: 'You can’t rate your own theme.',
      },
    },
    publishTheme: {
      title: 'Publish theme',
      description: 'Anyone can add this presentation’s theme from the theme hub.',
      loading: 'Reading the theme…',
      // Shown before publishing, so the user learns that an existing theme will be updated and no
      // second one listed.
      updates: (name: string) => `Publishing updates your theme “${name}”.`,
      name: { label: 'Name', info: 'The name the theme is listed under.' },
      category: { label: 'Category', choose: 'Choose…', info: 'Where the theme is listed.' },
      descriptionField: {
        label: 'Description',
        // The limit is passed in so the number isn’t repeated in the text. Give this hint and
        // problems.description the same value, or the field will promise one length and refuse at
        // another.
        info: (limit: number) => `What the theme is for. Up to ${limit} characters.`,
      },
      tags: {
        label: 'Tags',
        placeholder: 'quarterly, minimal',
        // Must get the same limit as problems.tagCount. The commas mentioned here are what the
        // placeholder shows too.
        info: (limit: number) => `Up to ${limit} search words, separated by commas.`,
      },
      // Pass the total number of slides with the skipped ones included, because the text says “of
      // them”.
      example: (slides: number, skipped: number) => {
        // The comma after “skipped” closes the aside before the sentence goes on. With 12 slides
        // and 2 skipped, the result reads “12 slides, 2 of them skipped, and the images”; with
        // none skipped, “12 slides and the images”.
        const shown = `${counted(slides, 'slide')}${skipped > 0 ? `, ${skipped} of them skipped,` : ''}`;
        // Tells the user what becomes public and what stays private, so it has to change whenever
        // the content of the published example does.
        return `This presentation becomes the theme’s example: ${shown} and the images and 3D models on them. Notes and comments stay private.`;
      },
      // Has no wording for zero, which would read “leaves out 0 video or audio files”. Ask for it
      // only when something was left out.
      leftOut: (count: number) =>
        count === 1
          ? 'The theme’s example leaves out 1 video or audio file.'
          : `The theme’s example leaves out ${count} video or audio files.`,
      license:
        'Anyone can use, change, and share this theme, including for commercial use. Publishing confirms you may share every image and 3D model in it.',
      problems: {
        name: 'Give the theme a name.',
        category: 'Choose a category.',
        // Repeats the limit so the user can correct the text without going back to the field’s
        // hint.
        description: (limit: number) => `Shorten the description to ${limit} characters.`,
        tagCount: (limit: number) => `Use up to ${limit} tags.`,
        tag: 'Make each tag 2 to 24 characters long. Use only the letters a to z, digits, spaces, and hyphens.',
      },
      publish: { label: 'Publish', info: 'List the theme on the theme hub.' },
      update: { label: 'Publish update', info: 'Publish a new release.' },
      again: 'Publish again',
      checking: 'Checking theme… Publishing can take a few minutes.',
      rejected: 'The theme hub can’t list this theme.',
      publicName: {
        label: 'Public author name',
        why: 'Themes show who made them. This name appears on every theme you publish.',
        info: 'Your name on your themes.',
        save: { label: 'Publish', info: 'Save the name and publish on the theme hub.' },
      },
      // For a first publication, when the theme becomes available to others; a new release of a
      // listed theme uses updated, which leaves that news out.
      published: (name: string) => `Published “${name}”. Anyone can add it from the theme hub.`,
      updated: (name: string) => `Published an update of “${name}”.`,
      view: { label: 'View on the theme hub', info: 'Open the theme’s page.' },
      done: { info: 'Close.' },
      cancel: { info: 'Close without publishing.', unanswered: 'Close. The theme may already be published.' },
      needsPresentation: {
        message: 'Open the presentation whose theme you want to publish.',
        detail: `Then choose “${words.standard.file} › ${menuCase('Publish Theme…')}” in its window. The presentation becomes the theme’s example.`,
      },
      fromThemes: { label: 'Publish theme…', info: 'Publish an open presentation’s theme on the theme hub.' },
    },
  };
}
