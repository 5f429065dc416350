/**
 * The words of the player, in the language in which the author of the presentation works. One player plays all
 * publications, so each brings them along. Parts that it has in common with shows read them where they always do.
 */
import { installInterfaceText, text } from '@velmora/core/interface/text/current-text';

export type PlayerTexts = ReturnType<typeof playerTexts>;

export function playerTexts() {
  const { language, webPlayer, show, showMedia } = text;
  const { goToSlide: _slides, webVideo: _video, ...own } = webPlayer; // the slides have these already
  const { label, previous, next } = show.controls;
  const { video, playVideo, pauseVideo, muteVideo, unmuteVideo, position, volume } = showMedia;
  return {
    language,
    own,
    controls: { label, previous, next },
    endOfPresentation: show.endOfPresentation,
    video: { video, playVideo, pauseVideo, muteVideo, unmuteVideo, position, volume },
  };
}

export function installPlayerTexts({ language, own, controls, endOfPresentation, video }: PlayerTexts): void {
  installInterfaceText({
    ...text,
    language,
    webPlayer: { ...text.webPlayer, ...own },
    show: { ...text.show, controls: { ...text.show.controls, ...controls }, endOfPresentation },
    showMedia: { ...text.showMedia, ...video },
  });
}
