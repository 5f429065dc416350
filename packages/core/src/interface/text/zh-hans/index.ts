/** The catalogue in Simplified Chinese: every text of the interface, built once for each platform. */
import type { Platform } from '../../../messages/interface-platform.ts';
import { builtOnce } from '../built-once.ts';
import type { InterfaceText } from '../english.ts';
import { agentText } from './agent.ts';
import { aiServicesText } from './ai-services.ts';
import { animationText } from './animation.ts';
import { appWindowText } from './app-window.ts';
import { canvasText } from './canvas.ts';
import { commandsText } from './commands.ts';
import { controlsText } from './controls.ts';
import { exportsText } from './exports.ts';
import { fileDialogText } from './file-dialog.ts';
import { generalText } from './general.ts';
import { historyStepsText } from './history-steps.ts';
import { iconNamesText } from './icon-names.ts';
import { imagesText } from './images.ts';
import { inspectorAnimationText } from './inspector/animation.ts';
import { inspectorFrameText } from './inspector/frame.ts';
import { inspectorMediaText } from './inspector/media.ts';
import { mergeText } from './inspector/merge.ts';
import { inspectorSpaceText } from './inspector/space.ts';
import { inspectorStyleText } from './inspector/style.ts';
import { interfaceMessagesText } from './interface-messages.ts';
import { librariesAndMediaText } from './libraries-and-media.ts';
import { masterText } from './master.ts';
import { mediaFilesText } from './media-files.ts';
import { menusText } from './menus.ts';
import { noticesText } from './notices.ts';
import { panelsText } from './panels.ts';
import { listingWords } from './phrases.ts';
import { placeholdersText } from './placeholders.ts';
import { keyCaps, platformWords } from './platform-words.ts';
import { presentationRuntimeText } from './presentation-runtime.ts';
import { publishingText } from './publishing.ts';
import { reviewText } from './review.ts';
import { settingsText } from './settings.ts';
import { sharingText } from './sharing.ts';
import { showText } from './show.ts';
import { slideListText } from './slide-list.ts';
import { stepsText } from './steps.ts';
import { themeHubText } from './theme-hub.ts';
import { themeMessagesText } from './theme-messages.ts';
import { themesText } from './themes.ts';
import { timelineText } from './timeline.ts';
import { webPlayerText } from './web-player.ts';
import { welcomeText } from './welcome.ts';
import { writingText } from './writing.ts';

/**
 * Assembles one flat catalogue object for a platform by calling a builder per section and
 * spreading the results together. The platform is turned into a set of words first, and that same
 * set goes to each builder, so wording that depends on the platform is settled while the catalogue
 * is built. Most sections land at the top level; the five inspector builders at the end are
 * gathered under `inspector`. builtOnce wraps the whole function, so callers share the result and
 * should treat it as read-only.
 */
export const translation: (platform: Platform) => InterfaceText = builtOnce((platform) => {
  // One words object serves the entire build. It is also exposed as `keys`, and the inspector
  // builders read its `mac` field to pick their verbs.
  const words = platformWords(platform);
  // Built ahead of the object literal because interfaceMessagesText needs
  // general.failure.unexpected as its second argument. Holding it in a constant lets the spread
  // reuse the same result instead of building the section twice.
  const general = generalText(words);
  // Spreads are shallow and later ones win: if two builders returned the same top-level key, the
  // later value would replace the earlier one whole, with no merging of nested entries. For that
  // reason each section needs keys of its own. mergeText comes from the inspector folder but is
  // spread at the top level, so its texts are not found under `inspector`.
  return {
    keys: words,
    keyCaps,
    ...listingWords,
    ...general,
    ...interfaceMessagesText(words, general.failure.unexpected),
    ...agentText(words),
    ...aiServicesText(words),
    ...animationText(words),
    ...appWindowText(words),
    ...canvasText(words),
    ...commandsText(words),
    ...controlsText(words),
    ...exportsText(words),
    ...fileDialogText(words),
    ...historyStepsText(words),
    ...imagesText(words),
    ...mergeText(words),
    ...iconNamesText(words),
    ...librariesAndMediaText(words),
    ...masterText(words),
    ...mediaFilesText(words),
    ...menusText(words),
    ...noticesText(words),
    ...panelsText(words),
    ...placeholdersText(words),
    ...presentationRuntimeText(words),
    ...publishingText(words),
    ...reviewText(words),
    ...settingsText(words),
    ...sharingText(words),
    ...showText(words),
    ...slideListText(words),
    ...stepsText(words),
    ...themeHubText(words),
    ...themeMessagesText(words),
    ...themesText(words),
    ...timelineText(words),
    ...webPlayerText(words),
    ...welcomeText(words),
    ...writingText(words),
    inspector: {
      ...inspectorAnimationText(words),
      ...inspectorFrameText(words),
      ...inspectorMediaText(words),
      ...inspectorSpaceText(words),
      ...inspectorStyleText(words),
    },
  };
});
