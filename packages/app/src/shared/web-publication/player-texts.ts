/**
 * The words of the player, in the language in which the author of the presentation works. One player plays all
 * publications, so each brings them along. Parts that it has in common with shows read them where they always do.
 */
import { installInterfaceText, text } from '@velmora/core/interface/text/current-text';

const [TIME, LENGTH] = ['{time}', '{length}'];

export type PlayerTexts = ReturnType<typeof playerTexts>;

export function playerTexts() {
  const { language, webPlayer, show, showMedia, videoImport } = text;
  const { goToSlide: _slides, webVideo: _video, ...own } = webPlayer; // the slides have these already
  const { label, previous, next } = show.controls;
  const { positionOf, ...video } = showMedia;
  return {
    language,
    own,
    controls: { label, previous, next },
    endOfPresentation: show.endOfPresentation,
    video,
    webVideo: videoImport.frameTitle,
    /** A sentence can't travel: its places are filled in there. */
    positionOf: positionOf(TIME, LENGTH),
  };
}

export function installPlayerTexts(texts: PlayerTexts): void {
  const { language, own, controls, endOfPresentation, video, webVideo } = texts;
  const positionOf = (time: string, length: string): string =>
    texts.positionOf.replace(TIME, time).replace(LENGTH, length);
  installInterfaceText({
    ...text,
    language,
    webPlayer: { ...text.webPlayer, ...own },
    show: { ...text.show, controls: { ...text.show.controls, ...controls }, endOfPresentation },
    showMedia: { ...text.showMedia, ...video, positionOf },
    videoImport: { ...text.videoImport, frameTitle: webVideo },
  });
}
