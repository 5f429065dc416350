/**
 * The English catalogue: every text of the interface, built once for each platform. It is also the measure of all
 * translations: their keys, and the values that their texts take, are those of the English one.
 */
import type { Platform } from '../../messages/interface-platform.ts';
import { builtOnce } from './built-once.ts';
import { agentText } from './en/agent.ts';
import { aiServicesText } from './en/ai-services.ts';
import { animationText } from './en/animation.ts';
import { appWindowText } from './en/app-window.ts';
import { canvasText } from './en/canvas.ts';
import { commandsText } from './en/commands.ts';
import { controlsText } from './en/controls.ts';
import { exportsText } from './en/exports.ts';
import { fileDialogText } from './en/file-dialog.ts';
import { generalText } from './en/general.ts';
import { historyStepsText } from './en/history-steps.ts';
import { imagesText } from './en/images.ts';
import { inspectorAnimationText } from './en/inspector/animation.ts';
import { inspectorFrameText } from './en/inspector/frame.ts';
import { inspectorMediaText } from './en/inspector/media.ts';
import { mergeText } from './en/inspector/merge.ts';
import { iconNamesText } from './en/icon-names.ts';
import { interfaceMessagesText } from './en/interface-messages.ts';
import { inspectorSpaceText } from './en/inspector/space.ts';
import { inspectorStyleText } from './en/inspector/style.ts';
import { librariesAndMediaText } from './en/libraries-and-media.ts';
import { masterText } from './en/master.ts';
import { mediaFilesText } from './en/media-files.ts';
import { menusText } from './en/menus.ts';
import { noticesText } from './en/notices.ts';
import { panelsText } from './en/panels.ts';
import { listingWords } from './en/phrases.ts';
import { placeholdersText } from './en/placeholders.ts';
import { englishKeyCaps, englishPlatformWords } from './en/platform-words.ts';
import { presentationRuntimeText } from './en/presentation-runtime.ts';
import { publishingText } from './en/publishing.ts';
import { reviewText } from './en/review.ts';
import { settingsText } from './en/settings.ts';
import { sharingText } from './en/sharing.ts';
import { showText } from './en/show.ts';
import { slideListText } from './en/slide-list.ts';
import { stepsText } from './en/steps.ts';
import { themeHubText } from './en/theme-hub.ts';
import { themeMessagesText } from './en/theme-messages.ts';
import { themesText } from './en/themes.ts';
import { timelineText } from './en/timeline.ts';
import { webPlayerText } from './en/web-player.ts';
import { welcomeText } from './en/welcome.ts';
import { writingText } from './en/writing.ts';
import type { Wording } from './entry-shapes.ts';
import type { PlatformWords } from './platform-words.ts';

/**
 * Inferred from what the builder returns, so no list of keys is kept by hand. A key added to an
 * English section becomes part of `InterfaceText` at once, and a translation that lacks it no
 * longer fits its `Section` type.
 */
type English = ReturnType<typeof buildEnglish>;

/** The sentences of problems have a type of their own, which is settled beside them. */
export type InterfaceText = Wording<Omit<English, 'authorMessages'>> & Pick<English, 'authorMessages'>;

/** A file of a translation: some sections of the catalogue, or of one part of it such as the inspector. */
export type Section<Key extends keyof Catalogue, Catalogue = InterfaceText> = (
  words: PlatformWords,
) => Pick<Catalogue, Key>;

/**
 * The annotation widens the English texts to `Wording`, so callers see plain strings and not the
 * literal English ones; `authorMessages` alone keeps its exact type. `buildEnglish` can be passed
 * before its text because function declarations are hoisted.
 */
export const englishText: (platform: Platform) => InterfaceText = builtOnce(buildEnglish);

/**
 * The return type has to stay inferred. `English` is read from it and `InterfaceText` from
 * `English`, so declaring `InterfaceText` here would make the types refer to themselves.
 */
function buildEnglish(platform: Platform) {
  // Comes first because the sections take these words as they are built and set them into their
  // sentences. The same object is also handed out as `keys`.
  const words = englishPlatformWords(platform);
  // Built ahead of the others because `interfaceMessagesText` takes its sentence for unexpected
  // failures. Reading it from here keeps that sentence the same in both places.
  const general = generalText(words);
  // The spreads are shallow and the last one wins: if two builders returned the same top-level
  // key, the later section would replace the earlier one whole, and the compiler would not
  // complain about it. A new section therefore needs a key of its own. The parts of the inspector
  // are spread inside a nested object, so their keys have to differ from one another but not from
  // those out here.
  return {
    keys: words,
    keyCaps: englishKeyCaps,
    ...listingWords,
    ...general,
    ...interfaceMessagesText({ settings: words.standard.settings, unexpected: general.failure.unexpected }),
    ...commandsText(words),
    ...menusText(words),
    ...noticesText(),
    ...placeholdersText(),
    ...iconNamesText(),
    ...historyStepsText(words),
    ...agentText(words),
    ...aiServicesText(words),
    ...animationText(),
    ...appWindowText(words),
    ...canvasText(words),
    ...controlsText(words),
    ...exportsText(),
    ...fileDialogText(),
    ...imagesText(words),
    ...mergeText(),
    ...librariesAndMediaText(words),
    ...masterText(words),
    ...mediaFilesText(words),
    ...panelsText(words),
    ...presentationRuntimeText(words),
    ...publishingText(words),
    ...reviewText(words),
    ...settingsText(words),
    ...sharingText(words),
    ...showText(words),
    ...slideListText(words),
    ...stepsText(),
    ...themeHubText(words),
    ...themeMessagesText(words),
    ...themesText(words),
    ...timelineText(words),
    ...webPlayerText(),
    ...welcomeText(words),
    ...writingText(words),
    inspector: {
      ...inspectorFrameText(),
      ...inspectorSpaceText(),
      ...inspectorStyleText(),
      ...inspectorMediaText(),
      ...inspectorAnimationText(),
    },
  };
}
