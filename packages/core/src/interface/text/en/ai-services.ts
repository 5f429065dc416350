/** Images that can’t be used, and what goes wrong with AI services. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { englishNumber } from '../../../messages/english/words.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';

/**
 * Builds a new tree of messages on each call. Fixed sentences are plain strings; sentences that
 * need a name, a number or a status are functions the caller fills in. A template outside an arrow
 * function reads `words` once, during this call, while the arrow functions read it when they run,
 * so other platform words need a new call. The return type is inferred, so renaming a key here
 * changes the type that callers see.
 */
export function aiServicesText(words: PlatformWords) {
  return {
    images: {
      // Both limits come from the caller, so the sentence can’t drift from the check that uses
      // them as long as the same values are passed. `side` limits width and height separately,
      // `total` their product, and an image can pass one and fail the other.
      tooManyPixels: (side: number, total: number) =>
        `This image is too large. The limit is ${englishNumber(side)} pixels on a side and ${englishNumber(total)} pixels in total.`,
      // The number is printed as megabytes without any conversion here, so the caller must divide
      // a byte count first.
      tooLargeToDraw: (megabytes: number) =>
        `This image’s file is too large. The limit is ${englishNumber(megabytes)} MB.`,
      exceedsSize: 'This image is too large to draw.',
      undecodable: 'The image can’t be read. Try another file.',
      convertToRead: 'The image can’t be read. Convert it to PNG or JPEG, then try again.',
      notEncoded: 'This image is too large to save as a PNG.',
      import: {
        unsupported: (name: string) => `“${name}” is in a format VelMora can’t use.`,
        // Differs from `unsupported` by the added way out, saving as JPEG, so it suits a file that
        // another app can still open and convert.
        unsupportedPhoto: (name: string) => `“${name}” is in a format VelMora can’t use. Save it as JPEG first.`,
        empty: 'The file is empty',
        clipboardUndecodable: 'The image on the clipboard can’t be read. Copy it again.',
        missing: (name: string) => `VelMora can’t find “${name}” in the presentation’s media folder.`,
        // Looks the kind up in a small table and falls back when there is no entry: 'audio' gives
        // “Choose an audio file”, while a kind outside the three gives “Choose an image or video
        // file”. Because `kind` is a plain string, the compiler won’t point out a new kind that
        // lacks its own wording.
        chooseKind: (kind: string) =>
          ownEntry(
            { audio: 'Choose an audio file', image: 'Choose an image file', video: 'Choose a video file' },
            kind,
          ) ?? 'Choose an image or video file',
        // The fallback here is the audio sentence, unlike in `chooseKind`. 'audio' has no entry in
        // the table and gets its text through the fallback, so a new kind needs its own entry or
        // it will read as missing audio.
        locateKind: (kind: string) =>
          ownEntry(
            { image: 'Choose an image for the missing image', video: 'Choose a video for the missing video' },
            kind,
          ) ?? 'Choose an audio file for the missing audio',
        pastedName: 'Pasted image',
      },
      editor: {
        // The app name passes through `valueInSentence` because it opens the sentence and comes
        // from outside this text. The settings name comes from `words`, so that the path in the
        // quotation marks matches what the platform calls its settings.
        missing: (app: string) =>
          `${valueInSentence(app)} is missing. Choose the image editor again in “${words.standard.settings} › General”.`,
        notAnApplication: (app: string) =>
          `${valueInSentence(app)} isn’t an app that can open images. Choose another image editor in “${words.standard.settings} › General”.`,
        notStarted: `VelMora couldn’t start the image editor. Choose another image editor in “${words.standard.settings} › General”.`,
        noFile: 'This image has no file to edit.',
        themeArtwork: 'This image is part of the theme. Choose “Edit theme” to edit it.',
        masterArtwork: 'This image comes from the master. Choose “Master” to edit it.',
        noPresentation: 'No presentation is open in this window',
        onlyMediaFolder: 'Only an image in the media folder opens in an image editor.',
        chooseEditor: `Choose an image editor in “${words.standard.settings} › General” first.`,
        slideGone: 'The slide is no longer in the presentation',
        locked: 'The image is locked. Unlock it to edit it.',
        // Reports a half-finished result: the editor has opened the copy, but the slide still
        // shows the earlier image. The copy’s name must be the real file name, since the user has
        // to find that file after choosing “Replace…”.
        changedMeanwhile: (editor: string, copy: string) =>
          `${editor} opened the copy “${copy}”. The image doesn’t use the copy yet because the slide changed in the meantime. Choose “Replace…” and select the copy.`,
      },
      styles: {
        gone: 'This style is no longer in the library',
        libraryNewer: 'A newer version of VelMora saved your style library. Update VelMora to use and change it.',
        previewRunning: 'VelMora is already generating a preview of this style.',
        windowClosed: 'The presentation window is closed.',
        unreadablePreview: 'The image provider sent back a damaged preview. Try again.',
      },
      original: {
        tooLarge: (megabytes: number) =>
          `The original image is too large to send. The limit is ${englishNumber(megabytes)} MB.`,
        changed: 'The original image changed. Review it, then restyle it again.',
        unsupported: 'The original image’s format isn’t supported.',
      },
    },
    imageService: {
      detailsExpired: 'The generation details expired. Review them, then try again.',
      alreadyRunning: 'VelMora is already generating this image.',
      settingsChanged: 'The image settings changed. Review the details, then try again.',
      themeNotOpen: 'VelMora can’t generate the image until the theme loads.',
      masterUnreadable:
        'VelMora can’t generate the image because it can’t read the master. Fix the master file, then try again.',
      png: {
        invalid: 'The provider sent back a damaged image. Try again.',
      },
    },
    ai: {
      // The provider name stands in the middle of the sentence, before “API key”, so it must be
      // passed as a bare name without an article or a possessive.
      missingKey: (providerName: string) =>
        `No ${providerName} API key is set. Add one in “${words.standard.settings} › AI”.`,
      turnedOff: `Your organization turned off AI that runs outside ${words.thisComputer}.`,
      provider: {
        keyRejected: (provider: string) =>
          `${provider} rejected the API key. Check it in “${words.standard.settings} › AI”.`,
        // `detail` is optional and brings its own colon through `afterColon`; the full stop is
        // added here. With status 400 and no detail the sentence ends “refused the request
        // (400).”, and with a detail the text goes between the bracket and the full stop.
        refused: (provider: string, status: number, detail?: string) =>
          `${provider} refused the request (${status})${afterColon(detail)}.`,
        rateLimited: (provider: string) =>
          `${provider} is limiting requests from your API key. Wait a moment and try again.`,
        overloaded: (provider: string) => `${provider} is overloaded. Try again in a moment.`,
        // Same shape as `refused`, but it ends with “Try again.”, so it belongs to failures that
        // may pass. Choosing between the two is up to the caller, as the status is printed here
        // and not examined.
        failed: (provider: string, status: number, detail?: string) =>
          `${provider} couldn’t answer (${status})${afterColon(detail)}. Try again.`,
        unreachable: (provider: string) => `Couldn’t reach ${provider}. Check the connection and try again.`,
        // Kept apart from `unreachable` because the request had already got through: the provider
        // may charge for an image that never arrived. Merging the two would hide that a retry can
        // cost money a second time.
        brokenOff: (provider: string) =>
          `The connection to ${provider} broke before the image arrived. You may be charged for it all the same. Check the connection before you try again.`,
        // Uses the provider name twice, the second time with “’s” attached, so a name that already
        // carries a possessive ending would read wrongly.
        limitReached: (provider: string) =>
          `${provider} refused the request because of a billing problem or a usage limit. Check your billing and usage limits on ${provider}’s website.`,
      },
      anthropic: {
        declined: `Claude declined this request. Choose another writing model in “${words.standard.settings} › AI”.`,
        noPrompt: 'Anthropic sent back no prompt. Try again.',
        // The number forms a compound with “-token”, which keeps the noun singular for each count,
        // so no plural form is needed.
        outputLimit: (tokens: number) => `Anthropic stopped at the ${englishNumber(tokens)}-token output limit.`,
      },
      openAi: {
        noPrompt: 'OpenAI sent back no prompt. Try again.',
        emptyImage: 'OpenAI sent back an empty image. Try again.',
        noImageData: 'OpenAI sent back no image. Try again.',
      },
      local: {
        unreachable: {
          ollama: 'Couldn’t reach Ollama. Open Ollama, then try again.',
          lmstudio:
            'Couldn’t reach LM Studio. In LM Studio, click “Model Server” and turn on the “Status” switch, then try again.',
        },
        noModel: (server: string, model: string) =>
          `${server} doesn’t have “${model}”. Choose another model in “${words.standard.settings} › AI”.`,
        // Adds “or choose another model” to the advice, since a local server can fail for one
        // model and still answer with another.
        failed: (server: string, status: number, detail?: string) =>
          `${server} couldn’t answer (${status})${afterColon(detail)}. Try again, or choose another model.`,
      },
      meshy: {
        needsKey: `No Meshy API key is set. Add one in “${words.standard.settings} › AI”.`,
        keyRejected: `Meshy rejected the API key. Check it in “${words.standard.settings} › AI”.`,
        // The detail follows “for this” directly, and the next sentence supplies the remedy, so
        // the text reads correctly with or without a detail.
        tooFewCredits: (detail?: string) =>
          `Your Meshy account has too few credits for this${afterColon(detail)}. Add credits, then try again.`,
        // The status is optional here, unlike in the general provider messages. It is compared
        // with `undefined` rather than tested for truth, so a status of 0 would still be shown.
        // With neither argument the result is “Meshy refused the request.”; with 402 alone it is
        // “Meshy refused the request (402).”
        failed: (status?: number, detail?: string) =>
          `Meshy refused the request${status === undefined ? '' : ` (${status})`}${afterColon(detail)}.`,
        notAnswering: 'Meshy isn’t answering. Try again later.',
        tasksRunning: 'Meshy is still working on your earlier requests. Try again when one finishes.',
        // Covers each way a task can end without a result. The two known states have their own
        // opening, and any other state shares a general one, so a state that isn’t listed still
        // gives a full sentence.
        taskStopped: (state: string, detail?: string) => {
          // The entries carry no full stop, because the detail and the closing “Try again.” are
          // added after them. For 'expired' without a detail the result is “Meshy’s work expired.
          // Try again.”
          const stopped =
            ownEntry({ canceled: 'Meshy’s work was canceled', expired: 'Meshy’s work expired' }, state) ??
            'Meshy couldn’t finish';
          return `${stopped}${afterColon(detail)}. Try again.`;
        },
        unreachable: 'Couldn’t reach Meshy. Trying again costs no credits.',
        downloadFailed: 'Couldn’t download the model from Meshy. Trying again costs no credits.',
      },
      google: {
        unsupportedImage: (mediaType: string) => {
          // Strips a leading “image/” in any letter case and capitalizes the rest: “image/tiff”
          // becomes “TIFF”. A type without that prefix stays whole, so “application/pdf” becomes
          // “APPLICATION/PDF”, and a suffix stays too, so “image/svg+xml” becomes “SVG+XML”.
          const format = mediaType.replace(/^image\//i, '').toUpperCase();
          return `Google Gemini sent back an image in a format VelMora can’t use (${format}). Try again.`;
        },
        noImage: 'Google Gemini sent back no image. Try again.',
        noPrompt: 'Google Gemini sent back no prompt. Try again.',
      },
      suggestPrompt: {
        slideGone: 'The slide is no longer available.',
        noText: 'Add text to this slide to suggest a prompt.',
        invalidAnswer: 'The writing model sent back no usable prompt. Try again.',
      },
    },
  };
}

/** What a service said about it, if it said anything. */
function afterColon(detail: string | undefined): string {
  // An empty string counts as no detail, just like `undefined`, which avoids a colon with nothing
  // after it. The callers put this straight after a word or a bracket and add the full stop
  // themselves, so the result must bring its own colon and space.
  return detail ? `: ${detailInSentence(detail)}` : '';
}
