/**
 * Agent: its pane, what it refuses, what it did, and the reports of its tools. Those reports are read by a model,
 * so the names in them stand in straight quotes.
 */
import { quotedId } from '../../../messages/any-message.ts';
import { englishNumber } from '../../../messages/english/words.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';
import { list, counted, placePhrase } from './phrases.ts';

/**
 * Builds the English wording for Agent: its chat pane, the requests it turns down, the log of what
 * it did, and the reports its tools return. Key names, menu names and the phrase for the computer
 * come from the platform's words, so the result belongs to one platform. Many reports pair a
 * finding with the next action, often naming the tool to call. Two helpers, overlap and sandbox,
 * add an optional clause or sentence and give an empty string when their list is empty, so
 * templates can append them without a check.
 */
export function agentText(words: PlatformWords) {
  // The casing depends on the platform. It is applied to the entry that deletes a chat and to
  // command names in the change list, while the other strings here are written out in their final
  // case.
  const { menuCase } = englishCasing(words.mac);

  return {
    agent: {
      textOverflow: {
        page: 'Text check',
        // The template quotes the object's name itself, so it must be passed bare. overlap goes
        // before the full stop: with no others the sentence ends at „frame“, otherwise it goes on
        // to name the objects whose words are run into.
        overflowing: (slide: number, object: string, others: readonly string[]) =>
          `Slide ${slide}: the words of "${object}" run past its frame${overlap(others)}.`,
        // Says „some words“ and „their frame“ where the report above speaks of the object's words
        // as a whole; the overlap clause is attached in the same way.
        overflowingCopy: (slide: number, object: string, others: readonly string[]) =>
          `Slide ${slide}: some words of "${object}" run past their frame${overlap(others)}.`,
        hidden: {
          // The reports in this group share a form but not a remedy. Here the slide's edge is the
          // cause, so moving the object or its words is the advice, not shortening them.
          slide: (slide: number, object: string) =>
            `Slide ${slide}: the slide’s edge hides some words of "${object}". Move the object or its words onto the slide.`,
          // Text on a path is cut at the path's ends, so moving the object would not help; the
          // text has to become shorter or the path longer.
          path: (slide: number, object: string) =>
            `Slide ${slide}: the ends of the text path of "${object}" hide some of its words. Shorten the text or lengthen the path.`,
          // The report names the table but not the cell, so it sends the reader to slides_render
          // to find it.
          cell: (slide: number, object: string) =>
            `Slide ${slide}: a cell in "${object}" hides some of its words. Render the slide with slides_render to check the table.`,
          // Covers a word that is broken in two, not one that is hidden. Both remedies give the
          // word more room: a wider column or smaller type.
          column: (slide: number, object: string) =>
            `Slide ${slide}: a column of "${object}" is too narrow for a word or number, which breaks in two. Give the column more of the table’s width, or the table a smaller font size.`,
          // The cause is missing letters, not a lack of room, so the advice concerns the font or
          // the alphabet and no change of size.
          letters: (slide: number, object: string) =>
            `Slide ${slide}: no font in the presentation has some letters of "${object}", which are drawn as boxes. Give the theme a font that has them, or write the text in another alphabet.`,
        },
        unchecked:
          'VelMora couldn’t measure whether the words fit their frames. Render the slides with slides_render to check them.',
        // Reports several objects in one sentence, unlike the reports above, and can tie them to a
        // moment in the slide's animation.
        hiddenAt: (slide: number, step: string | null, objects: readonly string[]) => {
          // Only null means that there is no step; an empty string would still produce the clause.
          // Slide 2 with the step „b1“ begins: Slide 2, at the end of the click that starts with
          // step "b1".
          const place = step === null ? '' : `, at the end of the click that starts with step "${step}"`;
          // Each name passes through quotedId before the list is joined, so the quotes surround
          // single names and not the whole list.
          return `Slide ${slide}${place}: some words of ${list(objects.map(quotedId))} are hidden.`;
        },
      },
      imageDetailsExpired: 'The generation details expired. Prepare them again with images_prepare.',
      modelBuild: {
        // The sandbox sentence follows the full stop with no space in the template, because the
        // helper brings its own. That holds for all three build reports.
        notModel: (returned: string, refused: readonly string[]) =>
          `The build returned ${returned}, not a model. Have its default export return { model, actions } with an Object3D as model, or return a GLB’s bytes.${sandbox(refused)}`,
        // The kinds are joined into a list after „the“, so they should be nouns that read well
        // there. The remedy differs from the one above: a model may be fine while its actions are
        // not of a kind that is read.
        unread: (kinds: readonly string[], refused: readonly string[]) =>
          `VelMora doesn’t read the ${list(kinds)} that the build returned. Have its default export return { model, actions } with the model’s AnimationClips as actions.${sandbox(refused)}`,
        // The template puts its own full stop after the detail, so the message goes through
        // detailInSentence instead of being inserted raw.
        threw: (detail: string, refused: readonly string[]) =>
          `The build threw ${detailInSentence(detail)}. Fix the module, then build again.${sandbox(refused)}`,
      },
      meshy: {
        // The file is passed through valueInSentence because it sits in the middle of a sentence;
        // the accepted types are spelled out so that the next attempt can choose one.
        pictureType: (file: string) =>
          `Meshy can’t build a model from ${valueInSentence(file)}. Use a PNG, JPEG, or WebP image.`,
        // For a model that has no rig yet. The case where a rig existed and was deleted has its
        // own report below, although both lead to models_rig.
        notRigged: (file: string) => `Meshy hasn’t rigged ${valueInSentence(file)}. Rig it with models_rig first.`,
        // The date is a string and is inserted unchanged, so it must already be in readable form.
        rigDeleted: (date: string) => `Meshy deleted this model’s rig on ${date}. Rig it again with models_rig.`,
      },
      view: {
        label: 'Agent',
        region: 'Agent chat',
        toolbar: {
          title: 'Agent',
          info: 'Ask Agent to change this presentation.',
          rows: [commandRow('agent-view', 'Show or hide')],
        },
        newChat: { label: 'New chat', info: 'Open an empty chat.', emptyReason: 'This chat is already empty.' },
        chats: { label: 'Chats', info: 'Show this presentation’s chats, newest first.' },
        back: { label: 'Back to the chat', info: 'Close the list of chats.' },
        noChats: 'No chats yet.',
        deleteChat: menuCase('Delete Chat'),
        chat: { title: 'Chat', info: 'Open the chat.', rows: [inputRow(words.secondaryClickStart, 'Delete it')] },
        suggestion: { info: 'Send this reply.' },
        copy: 'Copy',
        placeholder: 'Ask for a change…',
        followUp: 'Ask a follow-up…',
        input: {
          label: 'Request',
          info: 'Say what to change.',
          rows: [inputRow(['shift', words.return], 'New line'), inputRow('Drop or paste an image', 'Attach it')],
        },
        send: { label: 'Send', info: 'Send the request to Agent.' },
        stop: { label: 'Stop', info: 'Stop Agent without undoing what it changed.' },
        attach: {
          label: 'Attach image',
          info: 'Show Agent an image with the request. Agent can match its look or add it to a slide.',
        },
        removePicture: (name: string) => `Remove ${name}`,
        pastedPicture: 'Pasted image.png',
        pictureInfo: 'The image is imported only if Agent uses it.',
        chips: {
          slide: 'The slide the request is about. Remove it to ask about the presentation as a whole.',
          selection: 'What “this” means in the request. Remove it to ask about the whole slide.',
          playhead: 'The playhead’s position. Agent makes the change at that moment.',
          // The chip is the wording shown on it, such as „Step 2“, which gives „Leave out Step 2“.
          remove: (chip: string) => `Leave out ${chip}`,
          objects: (count: number) => `${count} objects`,
          // The step is finished wording, but the seconds are a raw number: 1.5 gives „Step 2 at
          // 1.5 s“. No rounding happens here, so a long fraction would be shown in full.
          playheadAt: (step: string, seconds: number) => `${step} at ${seconds} s`,
          // Uses the plain number; its result has the form that playheadAt can take as its step.
          step: (number: number) => `Step ${number}`,
          start: 'Start',
        },
        model: { label: 'Agent model', info: `Open ${words.standard.settings} to change the model that runs Agent.` },
        steps: {
          // Only the singular noun is passed, so the plural is left to counted.
          actions: (count: number) => counted(count, 'action'),
          // As with the playhead, the number is written unrounded, so rounding belongs to the
          // caller.
          time: (seconds: number) => `${seconds} s`,
          expand: 'Show the actions',
          collapse: 'Hide the actions',
          title: 'Actions',
          info: 'What Agent read and changed.',
        },
        change: {
          // Returns the label unchanged, so what is passed must already be the finished wording.
          slides: (label: string) => label,
          created: (count: number) => counted(count, 'new slide'),
          command: (name: string) => menuCase(name, false),
          select: { label: 'Select', info: 'Select this object on its slide.' },
          selectObject: (name: string) => `Select ${name}`,
          play: { label: 'Play', info: 'Play the step on the canvas.' },
          timeline: { label: 'Timeline', info: 'Show the step in the timeline.' },
          hidden: 'The step’s objects are hidden. Show them in Layers.',
          show: { label: 'Show', info: 'Go to the slide.' },
          // Takes a phrase such as „slide 3“, not a number; a bare 3 would read „Go to 3“.
          showSlide: (slide: string) => `Go to ${slide}`,
        },
        undo: { label: 'Undo', info: 'Undo everything this request changed.' },
        undone: 'Undone',
        cost: {
          credits: {
            // The singular is written out for exactly 1; every other count, 0 included, takes the
            // plural. The amount is worded as an estimate, with „About“.
            amount: (count: number) => (count === 1 ? 'About 1 credit' : `About ${count} credits`),
            // States the limit that was granted, so „About“ is absent: 20 gives „Allowed 20
            // credits“.
            allowed: (count: number) => (count === 1 ? 'Allowed 1 credit' : `Allowed ${count} credits`),
            allowInfo: 'Let Agent spend up to this many Meshy credits.',
            declineInfo: 'Agent won’t use Meshy for this.',
          },
          images: {
            // An image count carries no „About“, unlike the credits, and says „paid“ while the
            // decision is still open.
            amount: (count: number) => counted(count, 'paid image'),
            // After approval „paid“ is dropped: 2 gives „Allowed 2 images“.
            allowed: (count: number) => (count === 1 ? 'Allowed 1 image' : `Allowed ${count} images`),
            allowInfo: 'Let Agent generate up to this many images with your key.',
            declineInfo: 'Agent won’t generate images for this.',
          },
          allow: 'Allow',
          decline: 'Don’t allow',
          declined: 'Not allowed',
        },
        retry: { label: 'Try again', info: 'Send the request again.' },
        continue: {
          label: 'Continue',
          info: 'Continue where Agent stopped.',
          message: 'Reread what you need from the presentation, then continue where you stopped.',
        },
        settings: {
          label: `Open ${words.standard.settings}…`,
          info: `Open ${words.standard.settings} to choose the model that runs Agent.`,
        },
        working: 'Working…',
        readOnly: 'This presentation is read-only. Agent can’t change it.',
      },
      provider: {
        declined: 'The model declined this request. Rephrase it, or choose another model.',
        tooLong: 'The answer ran past the model’s output limit. Ask for a smaller change.',
      },
      busy: 'Agent is still working on the last request. Stop it first, or wait.',
      emptyRequest: 'Write what you want changed.',
      // Curly quotes mark this as text for a person; the tool reports above use straight ones.
      attachmentType: (name: string) => `“${name}” isn’t a PNG, JPEG, GIF, or WebP image.`,
      attachmentSize: (name: string, service: string, limit: number) =>
        `“${name}” is too large for ${service}. Use an image under ${englishNumber(limit)} MB.`,
      anyService: 'any AI service',
      // The limit applies to all images of a request together, so it can be exceeded even when
      // each one passes the limit for a single image. It is given in megabytes, not bytes.
      attachmentsSize: (service: string, limit: number) =>
        `Together, these images are too large for ${service}. Keep them under ${englishNumber(limit)} MB in all.`,
      // The remedy is a new request, because the file that the old one refers to can no longer be
      // read from this computer.
      attachmentGone: (name: string) =>
        `“${name}” is no longer on ${words.thisComputer}. Attach it to a new request instead.`,
      chatGone: `That chat is no longer on ${words.thisComputer}.`,
      chatSwitched: 'The request wasn’t sent because another chat opened first.',
      undoUnavailable: `Those changes couldn’t be undone because other edits came after them. Choose “${words.standard.edit} › ${words.standard.undo}” to undo them step by step.`,
      undoPartial: `Only some of those changes could be undone because other edits came after them. Choose “${words.standard.edit} › ${words.standard.undo}” to undo the rest step by step.`,
      failed: 'Agent couldn’t finish this request. Try again.',
      unkept: 'This chat couldn’t be saved. VelMora tries again with the next request.',
      noModel: `In “${words.standard.settings} › AI”, add a key or choose a local model for Agent.`,
      noLocalModel: `In Ollama or LM Studio, run a model that can call tools and read images. Then choose that model for Agent in “${words.standard.settings} › AI”.`,
      stopped: 'Stopped.',
      interrupted: 'Agent stopped when VelMora closed.',
      tooManySteps:
        'Agent stopped after many actions without finishing. Try again, or ask for a smaller part of the change.',
      closed: 'The presentation closed while Agent was working.',
      canvas: {
        label: 'Ask Agent',
        placeholder: 'Ask Agent to change this…',
        info: 'Ask Agent about the selection.',
        rows: [
          inputRow(words.return, 'Send and open the chat'),
          inputRow(['shift', words.return], 'New line'),
          commandRow('ask-agent', 'Open this box for the selected objects'),
        ],
        sendInfo: 'Send and open the chat.',
        sendingReason: 'VelMora is sending the request to Agent.',
      },
      placed: { generated: (slide: string) => `Put a generated image ${placePhrase(slide)}` },
      steps: {
        readPresentation: 'Read the presentation',
        // Needs a phrase that can follow „at“, such as „slide 3“ or the fallback „a slide“ below.
        lookedAt: (what: string) => `Looked at ${what}`,
        // The slide goes through placePhrase, which supplies the wording of the place, while the
        // step is inserted as it is. So the step must already read well after „during“, as „a
        // step“ does.
        measuredStep: (slide: string, step: string) => `Measured the 3D models ${placePhrase(slide)} during ${step}`,
        // The variant without a named step: it covers every wait for a click on the slide.
        measuredWaits: (slide: string) => `Measured the 3D models ${placePhrase(slide)} at each wait for a click`,
        measuredContrast: (slide: string) => `Measured the text contrast ${placePhrase(slide)}`,
        lookedUp: 'Looked up how to make the change',
        readTheme: 'Read the theme',
        imported: (name: string) => `Imported ${name}`,
        preparedImage: 'Prepared an image',
        generatedImage: 'Generated an image',
        inspectedModel: (name: string) => `Read the 3D model “${name}”`,
        // Differs from the entry for a generated model below in leaving out Meshy; this one
        // belongs to a model that was built, not requested from that service.
        builtModel: (name: string) => `Built the 3D model “${name}”`,
        listedActions: 'Read Meshy’s Action library',
        generatedMeshyImage: 'Generated a preview with Meshy',
        generatedModel: (name: string) => `Generated the 3D model “${name}” with Meshy`,
        riggedModel: (name: string) => `Rigged “${name}” with Meshy`,
        animatedModel: (name: string) => `Animated “${name}” with Meshy`,
        // Passes the sentence through untouched, so it must arrive complete; „Changed the
        // presentation“ below is the general wording beside it.
        change: (said: string) => said,
        changed: 'Changed the presentation',
        unknownTool: 'Tried an action that Agent doesn’t have',
        aSlide: 'a slide',
        aStep: 'a step',
      },
    },
  };
}

/** What else the words of an object run into. */
function overlap(others: readonly string[]): string {
  // Starts with a space and has no full stop, because it is placed between the last word of a
  // sentence and the stop that the template adds. The names are quoted one by one: two others give
  // a list of two quoted names.
  return others.length > 0 ? ` and overlap the words of ${list(others.map(quotedId))}` : '';
}

/**
 * Unlike overlap, this is a whole sentence with its own full stop, since it follows one that has
 * already ended. The leading space separates the two and disappears with the rest when nothing was
 * refused. The refused items are listed without quotes.
 */
function sandbox(refused: readonly string[]): string {
  return refused.length > 0 ? ` The sandbox refused ${list(refused)}.` : '';
}
