/**
 * The words of the player, in the language in which the author of the presentation works. One player plays all
 * publications, so each brings them along. Parts that it has in common with shows read them where they always do.
 */
import { installInterfaceText, text } from '@velmora/core/interface/text/current-text';

const [TIME, LENGTH] = ['{time}', '{length}'];
const [SLIDE, COUNT] = ['{slide}', '{count}'];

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
    /** Sentences can't travel: their places are filled in there. Those for numbers take nothing else here. */
    positionOf: positionOf(TIME, LENGTH),
    slideOf: show.slideOf(101, 102).replace('101', SLIDE).replace('102', COUNT),
  };
}

export function installPlayerTexts(texts: PlayerTexts): void {
  const { language, own, controls, endOfPresentation, video, webVideo } = texts;
  const positionOf = (time: string, length: string): string =>
    texts.positionOf.replace(TIME, time).replace(LENGTH, length);
  const slideOf = (slide: number, count: number): string =>
    texts.slideOf.replace(SLIDE, String(slide)).replace(COUNT, String(count));
  installInterfaceText({
    ...text,
    language,
    webPlayer: { ...text.webPlayer, ...own },
    show: { ...text.show, controls: { ...text.show.controls, ...controls }, endOfPresentation, slideOf },
    showMedia: { ...text.showMedia, ...video, positionOf },
    videoImport: { ...text.videoImport, frameTitle: webVideo },
  });
}
