/** The words of the player. Viewers of all countries see it, so far in English. */
export const WEB_PLAYER_TEXTS = {
  controls: 'Presentation controls',
  previous: {
    label: 'Previous slide',
    info: 'Go back to the start of this slide or the previous one. The presentation waits for the next click.',
  },
  next: { label: 'Next', info: 'Play the next step. After the slide’s last step, go to the next slide.' },
  play: { label: 'Play presentation', info: 'Play the presentation without clicks.' },
  stop: { label: 'Stop presentation', info: 'Stop on this slide.' },
  fullScreen: {
    enter: 'Full screen',
    exit: 'Exit full screen',
    info: 'Enter or exit full screen.',
    refused: 'Couldn’t enter full screen in this browser.',
  },
  credit: { madeWith: 'Made with', maker: 'VelMora' },
  opening: 'Opening presentation…',
  failed: 'This presentation couldn’t open. Reload the page to try again.',
  noScript: 'Turn on JavaScript in your browser to play this presentation.',
  ended: { title: 'This view link no longer works', info: 'Ask the person who published it for a new link.' },
  goToSlide: (number: number) => `Go to slide ${number}`,
  webVideo: 'Web video',
} as const;

/** What stands below the slides of a publication that tells its maker. */
export const madeWithLine = (): string => `${WEB_PLAYER_TEXTS.credit.madeWith} ${WEB_PLAYER_TEXTS.credit.maker}`;
