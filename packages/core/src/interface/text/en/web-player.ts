/** What a published presentation says to its viewers beside the words of a show. A publication carries these texts. */
export function webPlayerText() {
  return {
    webPlayer: {
      play: { label: 'Play presentation', info: 'Play the presentation without clicks.' },
      stop: { label: 'Stop presentation', info: 'Stop on this slide.' },
      fullScreen: {
        enter: 'Full screen',
        exit: 'Exit full screen',
        info: 'Enter or exit full screen.',
        refused: 'Couldn’t enter full screen in this browser.',
      },
      /** With the name of the application in it. */
      madeWith: 'Made with VelMora',
      opening: 'Opening presentation…',
      failed: 'This presentation couldn’t open. Reload the page to try again.',
      noScript: 'Turn on JavaScript in your browser to play this presentation.',
      ended: { title: 'This view link no longer works', info: 'Ask the person who published it for a new link.' },
      goToSlide: (number: number) => `Go to slide ${number}`,
      webVideo: 'Web video',
    },
  };
}
