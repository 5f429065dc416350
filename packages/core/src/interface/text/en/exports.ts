/** Exports: what stops them, and what PowerPoint shows differently. */
import { counted, slideNumberWords } from './phrases.ts';

/**
 * Builds a new object on each call and takes no platform words, so the sentences read the same on
 * each system. Plain strings are ready to show. Entries that depend on a slide, a name or a number
 * are functions that set the value into the sentence.
 */
export function exportsText() {
  return {
    export: {
      // The name goes between the quotes as it comes, so a path or an extension in it would be
      // shown too.
      done: (name: string) => `Exported “${name}”.`,
      showInFolder: { label: 'Show in folder', info: 'Show the exported file in its folder.' },
      nothingToExport: 'There’s no slide to export. Add a slide, or unskip one.',
      // Both ends belong to the range, and equal ends choose the singular: 7 and 7 give “There’s
      // no slide 7.”, while 7 and 9 give “There are no slides 7 to 9.” The order isn’t checked, so
      // the lower number has to come first.
      noSlide: (first: number, last: number) =>
        first === last ? `There’s no slide ${first}.` : `There are no slides ${first} to ${last}.`,
      // Equal ends again mean a single slide. The range wording holds only if no slide between the
      // two ends is left unskipped. Its advice is to unskip one, not all, because a single
      // unskipped slide gives the export something to draw.
      allSkipped: (first: number, last: number) =>
        first === last
          ? `Slide ${first} is skipped. Unskip it, or export another slide.`
          : `Every slide from ${first} to ${last} is skipped. Unskip one, or export other slides.`,
      // Puts the slide in front of a sentence that is already complete with its capital and full
      // stop. The number is printed as given, with no offset added, so it must already be the
      // number people see.
      onSlide: (slide: number, sentence: string) => `Slide ${slide}: ${sentence}`,
      names: {
        pdf: 'The PDF export',
        png: 'The PNG export',
        powerPoint: 'The PowerPoint export',
        movie: 'The movie export',
      },
      // The name opens the sentence, which is why the entries under names start with a capital
      // “The”: “The PDF export” gives “The PDF export stopped while drawing a slide. Try again.”
      rendererStopped: (name: string) => `${name} stopped while drawing a slide. Try again.`,
      driveFull: 'Couldn’t export the slides because the drive is full. Free up some space.',
      tooLarge: 'The file would be 4 GB or larger. Use smaller videos, then export again.',
      notSymbolicLink: 'Choose an export location that isn’t a symbolic link.',
      newFolderName: 'Choose a new folder name for the exported slides.',
      windowClosed: 'The presentation window is closed. Open the presentation, then export again.',
      incomplete: {
        question: 'Export without some objects?',
        publishQuestion: 'Publish without some objects?',
        slidesQuestion: 'Export without some slides?',
        publishSlidesQuestion: 'Publish without some slides?',
        // The words for the slide numbers follow “On” in the middle of a sentence, so they have to
        // read as a phrase there. An empty list has no wording of its own; the sentence assumes at
        // least one slide.
        onSlides: (slides: readonly number[]) =>
          `On ${slideNumberWords(slides)}, objects can’t be read and will be missing. Select the slide to see why.`,
        // Speaks of slides that show nothing at all, as the questions about missing slides do. The
        // sentence before it is for slides that lose only some of their objects.
        undrawable: (slides: readonly number[]) =>
          `Nothing can be shown on ${slideNumberWords(slides)}. Select the slide to see why.`,
        misreadQuestion: 'Export with misread numbers?',
        publishMisreadQuestion: 'Publish with misread numbers?',
        // Covers numbers that come out wrong as well as numbers that don’t come out, so it must
        // not be used for values that are merely left out for lack of room. Those have the next
        // sentence.
        misread: (slides: readonly number[]) =>
          `On ${slideNumberWords(slides)}, charts show some numbers wrong or not at all. Select the slide to see why.`,
        valuesQuestion: 'Export without some values?',
        publishValuesQuestion: 'Publish without some values?',
        // Here the numbers are read correctly but don’t fit in the chart. The sentence therefore
        // gives the cause itself and, unlike the one for misread numbers, doesn’t send the reader
        // to the slide.
        values: (slides: readonly number[]) =>
          `On ${slideNumberWords(slides)}, charts have no room for some of their values.`,
        coveredQuestion: 'Export with covered text?',
        publishCoveredQuestion: 'Publish with covered text?',
        // Nothing is missing in this case: the table is drawn in full and grows over its
        // neighbors. That is why the question that goes with it says “with”, not “without”.
        covered: (slides: readonly number[]) =>
          `On ${slideNumberWords(slides)}, tables have too many rows and cover other text.`,
        confirm: 'Export',
      },
      clipped: {
        question: 'Export with text partly hidden?',
        uncheckedQuestion: 'Export without checking the text?',
        unchecked: 'VelMora couldn’t check whether any text is partly hidden.',
        // Hands the text back unchanged, so it must arrive as finished sentences. The entry of the
        // same name under accessibility takes a list and joins it; the two can’t be swapped.
        detail: (text: string) => text,
        // One sentence serves three cases: text cut by the slide’s edge, text cut by a table cell,
        // and a word or number broken in two. A single list covers them all, so the reader isn’t
        // told which case applies to which slide.
        onSlides: (slides: readonly number[]) =>
          `On ${slideNumberWords(slides)}, the edge of the slide or of a table cell hides some of the text, or a word or number in a table breaks in two.`,
        confirm: 'Export',
      },
      accessibility: {
        question: 'Export with accessibility issues?',
        // The kinds are joined with “or”, so the sentence stays true when only one of them lacks
        // alt text on the slides listed.
        noDescription: (slides: readonly number[]) =>
          `Images, videos, icons, charts, or 3D models on ${slideNumberWords(slides)} have no alt text.`,
        // Ends with its own full stop, as the sentence before it does, so that detail can set the
        // two one after the other.
        hardToRead: (slides: readonly number[]) =>
          `On ${slideNumberWords(slides)}, text is hard to read against its background.`,
        // Joins with a single space and adds no punctuation, keeping the order of the list. Two
        // sentences become one paragraph, one sentence stays as it is, and an empty list gives an
        // empty string.
        detail: (sentences: readonly string[]) => sentences.join(' '),
        confirm: 'Export',
        review: 'Check accessibility',
      },
    },
    movie: {
      busy: 'VelMora is already exporting a movie in this window. Try again once that export finishes.',
      encoderMissing: 'VelMora’s movie encoder is missing. Reinstall VelMora.',
      encodingFailed: 'VelMora couldn’t finish the movie. Try again.',
      sizeUnsupported: 'A movie can’t be made at this slide size. Choose another slide size.',
      // The seconds are the longest length allowed, not the length of the movie at hand. For 5400
      // the steps below find 90 minutes, then 1 hour and 30 minutes.
      tooLong: (seconds: number) => {
        // Rounding down drops leftover seconds, so the sentence doesn’t promise more than the
        // limit: 5459 seconds still count as 90 minutes. A limit under a minute would come out as
        // 0.
        const minutes = Math.floor(seconds / 60);
        // Splits the minutes into whole hours and the rest: 90 gives 1 and 30. Both parts are kept
        // even when one is zero, so 7200 seconds still name 0 minutes after the 2 hours. The nouns
        // go to counted in the singular.
        const longest = `${counted(Math.floor(minutes / 60), 'hour')} and ${counted(minutes % 60, 'minute')}`;
        // States only the limit. How far the movie exceeds it isn’t passed in and so can’t be
        // told.
        return `A movie can’t run longer than ${longest}. Shorten the delays, or export fewer slides.`;
      },
      // Concerns the length alone, and ends in “try again” where the sentences about unreadable
      // sound and pictures say “export again”. Use it where the length is needed, even outside the
      // drawing of a movie.
      durationUnreadable: (name: string) =>
        `VelMora can’t read the length of “${name}”. Replace the file, then try again.`,
      // Names the file, not a slide, so the caller needs a name that people can recognize. When
      // there is none to give, recordingUndecodable says the same without one.
      soundUndecodable: (name: string) =>
        `VelMora can’t read the audio in “${name}” for the movie. Replace the file, then export again.`,
      // Points to the slide by number instead of naming the file. As elsewhere, the number is
      // shown unchanged.
      videoUndecodable: (slide: number) =>
        `VelMora can’t read a video on slide ${slide} for the movie. Replace the video, then export again.`,
      // Kept apart from the video sentence because the advice names what to replace, and someone
      // looking for a video on the slide would not find one.
      gifUndecodable: (slide: number) =>
        `VelMora can’t read an animated GIF on slide ${slide} for the movie. Replace the GIF, then export again.`,
      recordingUndecodable:
        'VelMora can’t read an audio file in this presentation for the movie. Replace the file, then export again.',
      soundFailed: 'VelMora couldn’t add the audio to the movie. Try again.',
    },
    pptx: {
      textPath: 'PowerPoint shows the text straight in its box, without its path.',
      pathTrim: 'PowerPoint shows the whole path, without its trim.',
      chartShapes: 'PowerPoint shows the chart as shapes. Its numbers can’t be changed there.',
      tableRotation: 'PowerPoint can’t rotate a table. The table is exported upright.',
      tableTextEffects: 'PowerPoint shows the table’s text without its shadow.',
      steps: 'PowerPoint can’t play this animation. The object shows as it is after the last step.',
      nearest: {
        blur: 'PowerPoint plays “Blur in” and “Blur out” as fades.',
        draw: 'PowerPoint plays “Draw” as a wipe.',
        grow: 'PowerPoint plays “Grow” as a wipe.',
        bounce: 'PowerPoint plays “Bounce” as a motion path up and back.',
        pulse: 'PowerPoint plays “Pulse” as its Grow/Shrink effect.',
        look: 'PowerPoint plays some entrances and exits by paragraph, word, or character without their rotation, blur, scale, or wipe.',
        wipe: 'PowerPoint plays “Wipe” as the nearest horizontal or vertical wipe, with a hard edge.',
        simpler: 'PowerPoint plays this animation in a simpler form.',
      },
      transitions: 'The PowerPoint file has no slide transitions.',
      repeatCut: 'PowerPoint plays some videos and audio fewer times than the slide does, or not at all.',
      backgroundGrayscale: 'PowerPoint shows the background image in full color.',
      backgroundShadowSpread: 'PowerPoint shows the background image with a softer shadow.',
      backgroundUnavailable: 'The unavailable background image isn’t in the file.',
      effectPicture: 'PowerPoint can’t show the object’s mask, wipe, or blur. The object is exported as an image.',
      groupMask: 'PowerPoint has no masks that clip other objects. The object is exported whole.',
      objectBlur: 'PowerPoint has no object blur. The object is exported sharp.',
      groupOpacity:
        'PowerPoint applies a group’s opacity to each of its objects separately. Where they overlap, they show through each other.',
      fadedWords:
        'PowerPoint applies opacity to the fill and to the words separately. The fill shows through the letters.',
      groupBlur: 'PowerPoint has no group blur. The group is exported sharp.',
      groupTilt: 'PowerPoint has no group tilt. The group is exported flat.',
      stretchedText: 'PowerPoint has no stretched text. The object is exported as an image.',
      largeType: 'PowerPoint has no font size this large. The object is exported as an image.',
      textInFlight:
        'An entrance or exit leaves the words partway in or out. The object is exported as an image, or not at all when none of it shows.',
      objects3d: 'PowerPoint shows the 3D objects as an image and plays their animation as videos.',
      movieBehind3d: 'PowerPoint shows the video as a still image once the 3D objects in front of it move.',
      wipe: 'PowerPoint has no wipe mask. The partly wiped object is exported whole.',
      blend: 'PowerPoint has no blend modes. The object is exported as an image with what lies behind it.',
      blendCovers: 'PowerPoint has no blend modes. The object covers what lies behind it.',
      svgPreview: 'The file has the SVG and a lower-resolution PNG preview.',
      // The format opens the sentence and is shown as passed, so give it as people write it:
      // “WebP”, not “webp” or a media type.
      bitmapConverted: (format: string) => `${format} is converted to PNG at full resolution.`,
      lineTrim: 'PowerPoint shows the whole line, without its trim.',
      audioUnavailable: 'The unavailable audio isn’t in the file.',
      modelUnavailable: 'The unavailable 3D model isn’t in the file.',
      audioFormat: 'PowerPoint can’t play this audio format on some computers. Use AAC audio in an M4A file.',
      webVideo: 'The web video is exported as a link to the video.',
      videoFormat: 'PowerPoint can’t play this video format on some computers. Use an H.264 MP4.',
      videoPoster: 'PowerPoint shows a play button until the video plays.',
      videoShadow: 'PowerPoint shows the video without its shadow.',
      shadowSpread: 'PowerPoint shows the object with a softer shadow.',
      videoFade: 'PowerPoint plays the video without its audio fades.',
      // Only the exact string “audio” selects the first sentence; each other value, a misspelled
      // one included, gets the video wording, and the string type lets it through. Both describe
      // one constant volume, the highest set: with 40 before the first step and 80 in a later one,
      // that is 80.
      volume: (kind: string) =>
        kind === 'audio'
          ? 'PowerPoint plays the audio without the volume changes in the steps. It uses the highest volume the audio is set to before the first step or in any step.'
          : 'PowerPoint plays the video without the volume changes in the steps. It uses the highest volume the video is set to before the first step or in any step.',
      // Tests for “image”, not for “audio” as volume does, and anything else is called a video.
      // Audio therefore must not be passed here; it has audioUnavailable, since it leaves no frame
      // to speak of.
      unavailableMedia: (kind: string) =>
        kind === 'image'
          ? 'The unavailable image is exported as an empty frame.'
          : 'The unavailable video is exported as an empty frame.',
      unavailableVideoPoster: 'The unavailable video is exported as its poster.',
      partialGrayscale: 'PowerPoint shows the object in full color.',
      imageAdjustments:
        'PowerPoint shows the image without its exposure, contrast, saturation, and temperature settings.',
      recoloredSvg: 'PowerPoint shows the SVG drawing as an image in its color. It’s no longer a vector.',
      inkedDiagram:
        'PowerPoint shows the diagram as an image in the theme’s colors and the colors its code sets. It’s no longer a vector.',
      horizontalRule: 'PowerPoint shows a horizontal rule in the text as a line of characters.',
      blockQuote: 'PowerPoint shows the block quote without its line and indent.',
      notes: 'PowerPoint shows the presenter notes as plain text.',
      notesIncluded: 'The file has the presenter notes. Anyone who opens it can read them.',
      unshownObjects: 'The file has objects that are hidden or lie beside the slide. Anyone who opens it can see them.',
      wholeImage: 'The file has the whole image, also what its crop hides. Anyone who opens it can see that.',
    },
  };
}
