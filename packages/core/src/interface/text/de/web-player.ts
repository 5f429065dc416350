/** What a published presentation says to its viewers beside the words of a show. */
import type { Section } from '../english.ts';

/**
 * Supplies the German text for viewers of a presentation on the web: playback and full-screen
 * controls, and the messages shown while it opens, fails or has ended. Of the platform's words it
 * uses just the ellipsis; everything else is fixed apart from the slide label.
 */
export const webPlayerText: Section<'webPlayer'> = (words) => ({
  webPlayer: {
    play: { label: 'Präsentation abspielen', info: 'Die Präsentation ohne Klicks abspielen.' },
    stop: { label: 'Präsentation anhalten', info: 'Auf dieser Folie anhalten.' },
    fullScreen: {
      enter: 'Vollbild',
      exit: 'Vollbildmodus beenden',
      info: 'Das Vollbild ein- oder ausschalten.',
      refused: 'In diesem Browser lässt sich das Vollbild nicht einschalten.',
    },
    madeWith: 'Erstellt mit VelMora',
    opening: `Präsentation wird geöffnet${words.ellipsis}`,
    failed: 'Diese Präsentation konnte nicht geöffnet werden. Lade die Seite neu, um es noch einmal zu versuchen.',
    noScript: 'Schalte in deinem Browser JavaScript ein, um diese Präsentation abzuspielen.',
    ended: {
      title: 'Dieser Ansichtslink funktioniert nicht mehr',
      info: 'Bitte die Person, die ihn veröffentlicht hat, um einen neuen Link.',
    },
    // The number is inserted without digit grouping, so 1200 gives „Gehe zu Folie 1200“.
    goToSlide: (number) => `Gehe zu Folie ${number}`,
    webVideo: 'Webvideo',
  },
});
