/** The canvas: tools, handles, marks on objects, and the numbers shown while something is dragged. */
import { readoutNumber } from '../../../base/locales/sentence-numbers.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';
import { list, more, counted } from './phrases.ts';

/**
 * Builds the canvas messages. Many entries follow one pattern: `title` and `info` for what a
 * handle or tool does, `rows` for keys and gestures that change it, and `label` as a function that
 * names the object concerned. Rows and other platform wording are made once, during this call;
 * none of the functions inside reads `words`. Modifier keys are passed to `inputRow` as 'shift',
 * 'option' and 'command' whatever the platform, whereas Return, Escape and Delete come from
 * `words`.
 */
export function canvasText(words: PlatformWords) {
  const { menuCase } = englishCasing(words.mac);

  return {
    canvas: {
      // Shows a total, then names, then a rest that isn’t named. For the parts to add up, `extra`
      // must equal the number of names plus `further`, and that is left to the caller: 5 extra
      // people with 3 names need `further` 2. When `further` is 0 the rest is left out, so no “0
      // more” appears.
      morePeople: (extra: number, names: readonly string[], further: number) =>
        `+${extra} ${list(further > 0 ? [...names, more(further)] : names)}`,
      slide: {
        title: 'Slide',
        info: 'Drag to select objects.',
        // A missing title and an empty one are treated alike, so no colon is left hanging: slide 3
        // without a title is “Slide 3”, and with the title Results it is “Slide 3: Results”. The
        // number is printed as given, so it must count from 1 if the user is to see it that way.
        label: (number: number, title?: string) => `Slide ${number}${title ? `: ${title}` : ''}`,
        // Leaves the title out, so a slide can be announced before its content is known.
        loading: (number: number) => `Slide ${number}, loading`,
      },
      object: {
        info: 'Drag to move.',
        editing: 'Drag to select text.',
        readOnly: 'Click to select.',
        tilted:
          'You can’t drag an object in a tilted group. Move it with the arrow keys, or set its position and size on the Arrange tab.',
      },
      placement: {
        text: {
          info: 'Click to type, or drag to set the width.',
          rows: [
            inputRow('Click a text box', 'Edit it'),
            inputRow(['option', 'drag'], 'Draw from the center'),
            inputRow(['command', 'drag'], 'Ignore guides'),
            inputRow(words.return, 'Add at the center'),
          ],
        },
        shape: {
          info: 'Click to place, or drag to draw.',
          rows: [
            inputRow(['shift', 'drag'], 'Equal width and height'),
            inputRow(['option', 'drag'], 'Draw from the center'),
            inputRow(['command', 'drag'], 'Ignore guides'),
            inputRow(words.return, 'Add at the center'),
          ],
        },
        icon: {
          info: 'Click to place, or drag to draw.',
          rows: [
            inputRow(['shift', 'drag'], 'Free the proportions'),
            inputRow(['option', 'drag'], 'Draw from the center'),
            inputRow(['command', 'drag'], 'Ignore guides'),
            inputRow(words.return, 'Add at the center'),
          ],
        },
        line: {
          info: 'Click to place, or drag to draw.',
          rows: [
            inputRow(['shift', 'drag'], 'Keep to 45°'),
            inputRow(['command', 'drag'], 'Ignore snapping'),
            inputRow(words.return, 'Add at the center'),
          ],
          connectRows: [
            inputRow(['shift', 'drag'], 'Keep to 45°'),
            inputRow(['command', 'drag'], 'Ignore snapping'),
            inputRow(words.return, 'Connect the selected objects'),
          ],
        },
      },
      drawing: {
        pen: {
          info: 'Click to place points and drag to curve.',
          rows: [
            inputRow('Click the first point', 'Close the path'),
            inputRow([words.return, words.or, words.keyCaps.escape], 'Finish without closing'),
            inputRow(words.delete, 'Remove the last point'),
          ],
        },
        pencil: { info: 'Drag to draw freehand.', rows: [inputRow(words.keyCaps.escape, 'Cancel drawing')] },
      },
      cameraTools: {
        label: 'Camera',
        move: { title: 'Move camera', info: 'Drag to move the slide’s camera up, down, or sideways.' },
        dolly: { title: 'Dolly camera', info: 'Drag to move the slide’s camera forward or back.' },
        orbit: { title: 'Orbit camera', info: 'Drag to turn the slide’s camera around the point it looks at.' },
      },
      objectTools: {
        label: 'Transform',
        reasons: {
          floor: 'The floor only moves up and down.',
          target: 'To rotate the light, drag its crosshair.',
          lightSize: 'Only an area light has a size.',
        },
        move: { title: 'Move tool', info: 'Show arrows on the selection to move it.' },
        rotate: { title: 'Rotate tool', info: 'Show rings on the selection to rotate it.' },
        scale: { title: 'Scale tool', info: 'Show handles on the selection to scale it.' },
      },
      historyTools: {
        label: 'Undo and redo',
        undo: {
          info: 'Take back your last change.',
          rows: [commandRow('undo', words.standard.undo)],
          nothing: 'There’s nothing to undo.',
        },
        redo: {
          info: 'Bring back the last change you took back.',
          rows: [commandRow('redo', words.standard.redo)],
          nothing: 'There’s nothing to redo.',
        },
      },
      space: {
        rows: [inputRow(['shift', 'drag'], 'Add to the selection'), inputRow([words.keyCaps.space, 'drag'], 'Pan')],
        toolRows: [
          commandRow('move-tool', 'Move tool'),
          commandRow('rotate-tool', 'Rotate tool'),
          commandRow('scale-tool', 'Scale tool'),
        ],
      },
      manipulator: {
        moveView: { title: 'Move on screen', info: 'Drag to move up, down, or sideways on the screen.' },
        aim: { title: 'Aim light', info: 'Drag to aim the light at a 3D object or the floor.' },
        aimRows: [inputRow(['command', 'drag'], 'Move the light without turning it')],
        offView: 'This light is out of view. Zoom out to reach its handles.',
        behindCamera: 'This light is behind the camera. Edit it in the inspector.',
        moveRows: [inputRow(['shift', 'drag'], 'Move in 10 px steps')],
        rotateRows: [inputRow(['shift', 'drag'], 'Turn in 45° steps')],
        scaleRows: [inputRow(['shift', 'drag'], 'Scale in 10% steps')],
        moveAxis: { title: (axis: string) => `Move along ${axis}`, info: 'Drag to move.' },
        moveAxisEndOn: {
          // Keeps the title of `moveAxis` and changes the explanation alone. An axis that points
          // almost along the line of sight has hardly any length on screen, so the drag goes up or
          // down instead of along the arrow.
          title: (axis: string) => `Move along ${axis}`,
          info: 'Drag down to move it toward you, or up to move it away.',
        },
        moveAxisEndOnAbove: {
          // The same handle with the directions reversed: dragging up brings the object closer
          // here, and down does so above. The caller has to pick the entry that matches the way
          // its drag works, or the hint would tell the user the opposite.
          title: (axis: string) => `Move along ${axis}`,
          info: 'Drag up to move it toward you, or down to move it away.',
        },
        movePlane: { title: (plane: string) => `Move in ${plane}`, info: 'Drag to move.' },
        rotateAxis: { title: (axis: string) => `Rotate around ${axis}`, info: 'Drag to rotate.' },
        rotateView: { title: 'Rotate on screen', info: 'Drag to rotate around the line of sight.' },
        rotateFree: { title: 'Rotate freely', info: 'Drag to rotate in any direction.' },
        scaleAxis: { title: (axis: string) => `Scale along ${axis}`, info: 'Drag to scale.' },
        scaleAxisEndOn: {
          // Scaling has one end-on text, since up means larger and down means smaller, with no
          // toward or away to tell apart.
          title: (axis: string) => `Scale along ${axis}`,
          info: 'Drag up to scale up, or down to scale down.',
        },
        scalePlane: { title: (plane: string) => `Scale in ${plane}`, info: 'Drag to scale.' },
        scaleCenter: { title: 'Scale evenly', info: 'Drag right to scale up, or left to scale down.' },
      },
      // The object name is inserted without quotation marks, here and in the labels below, so it
      // must read well after a verb, as in “Edit Title”.
      editText: (object: string) => `Edit ${object}`,
      imageStatus: {
        label: 'Image not generated',
        info: 'Select the image. Its prompt and “Generate” are on its Media tab.',
      },
      textModelStatus: {
        label: '3D model out of sync',
        info: 'Select the text. Only Agent can build a new 3D model from its words and font.',
      },
      overflow: {
        title: 'This text runs past its frame.',
        fitInfo: 'Fit the box to the text.',
        path: 'The ends of the path hide some of this text. Make the text shorter or the path longer.',
        onPath: {
          title: 'The ends of the path hide some of this text.',
          // The colon sets the object name apart from the action, so a long name or one with
          // several words can’t be mistaken for part of the instruction.
          label: (object: string) => `Show text path settings: ${object}`,
        },
        counter: {
          marked: 'This number runs past its frame.',
          title: 'The font size stays the same.',
          // Fits the box to a number, while `fit` below fits it to text. The two are worded apart
          // because the number keeps its font size, as the title next to this says.
          label: (object: string) => `Fit box to number: ${object}`,
        },
        fit: (object: string) => `Fit box to text: ${object}`,
        // States the problem, whereas `fit` above names the action that solves it. Use this one
        // where clicking doesn’t resize the box.
        label: (object: string) => `Text doesn’t fit: ${object}`,
        letters: {
          // Pairs with `info`, which reports the missing letters without offering anything to do.
          title: (object: string) => `Letters missing: ${object}`,
          // Pairs with `chooseInfo` and names an action, so it belongs where the user can actually
          // choose a font. Mixing the two pairs would promise a choice that isn’t there or hide
          // one that is.
          choose: (object: string) => `Choose a font for the letters of: ${object}`,
          info: 'No font in this presentation has some of these letters.',
          chooseInfo:
            'No font in this presentation has some of these letters. Choose a font that has them in the theme’s fonts.',
        },
        hidden: {
          slide: 'The slide’s edge hides some of this text. Move it onto the slide.',
          tooLarge:
            'The slide’s edge hides some of this text. Choose a smaller font size, or a layout with smaller text.',
          cell: 'A cell in this table hides some of its text.',
          column:
            'A column of this table is too narrow for a word or number, which breaks in two. Make the column wider.',
          // One label serves the slide edge, the table cell and the table column; the sentences
          // above it give the particular cause.
          label: (object: string) => `Text partly hidden: ${object}`,
        },
      },
      playVideo: {
        play: 'Play video',
        pause: 'Pause video',
        info: 'Play or pause the video on the slide. It stops when you select something else.',
      },
      editLink: {
        // Takes the link’s own text rather than its destination, which lets several links in one
        // text box be told apart by the words the user sees.
        label: (linkText: string) => `Edit link: ${linkText}`,
        title: 'Edit link…',
        info: 'Show the link’s settings to change, remove, or open it.',
      },
      tableTrack: {
        // Anything other than 'column' reads as a row, here and in `title`. `kind` is a plain
        // string, so a misspelled 'column' isn’t caught by the compiler and would come out as a
        // row.
        label: (kind: string, number: number) => `Resize ${kind === 'column' ? 'column' : 'row'} ${number}`,
        // A column has a width and a row a height, so both the noun and the measure change: 2
        // gives “Column 2 width” or “Row 2 height”.
        title: (kind: string, number: number) =>
          kind === 'column' ? `Column ${number} width` : `Row ${number} height`,
        // The kind makes no difference to this sentence; accepting it lets a caller treat `label`,
        // `title` and `info` partly alike.
        info: (_kind: string) => 'Drag to resize.',
        columnRows: [inputRow(['shift', 'drag'], 'Keep the table’s width')],
        rowRows: [inputRow(['shift', 'drag'], 'Keep the table’s height')],
      },
      spacing: {
        // The paragraph must come as a phrase that fits after “before”. The label names one gap,
        // although the drag changes all of them, as `info` explains.
        label: (paragraph: string) => `Adjust spacing before ${paragraph}`,
        title: 'Spacing',
        info: 'Drag to change every gap at once.',
      },
      motionPath: {
        label: 'Bend motion path',
        title: 'Motion path',
        info: 'The path the object moves along.',
        rows: [inputRow('Drag the dot', 'Bend it')],
      },
      handles: {
        nw: 'top-left corner',
        n: 'top edge',
        ne: 'top-right corner',
        e: 'right edge',
        se: 'bottom-right corner',
        s: 'bottom edge',
        sw: 'bottom-left corner',
        w: 'left edge',
      },
      resize: {
        // `handle` is a ready phrase, not a code such as 'nw'. The `handles` texts above are
        // lowercase and have no article so that they fit after “by its”: “Resize Logo by its
        // top-left corner”.
        label: (object: string, handle: string) => `Resize ${object} by its ${handle}`,
        // Only the title depends on `isGroup` here. The matching explanation and rows for a group
        // are separate entries, `groupInfo` and `groupRows`, and the caller has to choose them by
        // the same condition.
        title: (isGroup: boolean) => (isGroup ? 'Resize group' : 'Resize object'),
        info: 'Drag to resize.',
        rows: [
          inputRow(['shift', 'drag'], 'Lock or free the proportions'),
          inputRow(['option', 'drag'], 'Resize from the center'),
          inputRow(['command', 'drag'], 'Ignore guides'),
        ],
        textRows: [
          inputRow('Double-click bottom', 'Fit the height to the text'),
          inputRow('Double-click side', 'Fit the width to the text'),
        ],
        generatingInfo: 'Proportions stay fixed while an image generates.',
        generatingRows: [inputRow(['command', 'drag'], 'Ignore guides')],
        groupInfo: 'Drag to resize. Font sizes and stroke weights stay the same.',
        groupRows: [
          inputRow(['shift', 'drag'], 'Keep the proportions'),
          inputRow(['option', 'drag'], 'Resize from the center'),
          inputRow(['command', 'drag'], 'Ignore guides'),
        ],
        groupScale: {
          title: 'Scale group',
          info: 'Drag to scale. Font sizes and stroke weights scale too.',
          rows: [
            inputRow(['shift', 'drag'], 'Resize without scaling'),
            inputRow(['option', 'drag'], 'Scale from the center'),
            inputRow(['command', 'drag'], 'Ignore guides'),
          ],
        },
        selection: {
          // Has no object name, as several objects are resized at once. It takes the same `handle`
          // phrases as the label for a single object.
          label: (handle: string) => `Resize the selection by its ${handle}`,
          title: 'Resize selection',
          info: 'Drag to resize the objects together. Font sizes and stroke weights stay the same.',
        },
        objectScale: {
          title: 'Scale object',
          info: 'Drag to scale it and its text.',
          rows: [inputRow(['option', 'drag'], 'Scale from the center'), inputRow(['command', 'drag'], 'Ignore guides')],
        },
      },
      rotate: {
        label: (object: string) => `Rotate ${object}`,
        title: (isGroup: boolean) => (isGroup ? 'Rotate group' : 'Rotate object'),
        // A group’s text adds that it turns around its own center, because its members don’t each
        // turn in place.
        info: (isGroup: boolean) => (isGroup ? 'Drag to rotate around the group’s center.' : 'Drag to rotate.'),
        rows: [inputRow(['shift', 'drag'], 'Turn in 45° steps'), inputRow(['command', 'drag'], 'Turn freely')],
      },
      anchor: {
        // Moving the anchor changes the point that rotating and scaling work from, so this label
        // mustn’t suggest that the object itself moves.
        label: (object: string) => `Move the anchor point of ${object}`,
        title: 'Anchor point',
        info: 'Where the object rotates and scales from.',
        rows: [inputRow(['command', 'drag'], 'Place freely')],
      },
      starPoints: {
        label: 'Adjust star points',
        title: 'Star points',
        info: 'The star’s points, from 3 to 20.',
        rows: [inputRow('Drag clockwise', 'Add points'), inputRow('Drag counterclockwise', 'Remove points')],
      },
      speechBubbleTail: {
        label: 'Move speech bubble tail',
        title: 'Speech bubble tail',
        info: 'Drag to point the speech bubble.',
      },
      bend: {
        label: 'Adjust bend',
        title: 'Bend',
        info: 'How far the line bends from straight.',
        rows: [inputRow(['command', 'drag'], 'Ignore snapping')],
      },
      path: {
        midpoint: {
          // Named after the point before the segment, so the midpoint between points 2 and 3 is
          // “Add a point after point 2”. On a closed path the segment that leads back to the start
          // is named after the last point in the same way.
          label: (point: number) => `Add a point after point ${point}`,
          title: 'Segment midpoint',
          info: 'Drag to add a smooth point.',
          rows: [inputRow(['command', 'drag'], 'Add a corner point')],
        },
        handle: {
          // Each point can have two handles, and the side tells them apart: 'in' becomes
          // “incoming” and 'out' becomes “outgoing”. The type allows no third value, so the second
          // branch stands for 'out' alone.
          label: (side: 'in' | 'out', point: number) =>
            `Move the ${side === 'in' ? 'incoming' : 'outgoing'} handle of point ${point}`,
          title: 'Curve handle',
          info: 'Drag to bend the curve.',
          rows: [inputRow(['option', 'drag'], 'Bend this side only')],
        },
        point: {
          // The contour is added when the caller passes one, as a path with a single contour
          // doesn’t need it. The test is for `undefined`, so contour 0 would be printed as well:
          // points 4 and contour 2 give “Point 4 of contour 2”.
          label: (point: number, contour?: number) =>
            `Point ${point}${contour === undefined ? '' : ` of contour ${contour}`}`,
          title: 'Path point',
          info: 'Drag to move.',
          rows: [inputRow('Double-click', 'Make it a corner')],
          cornerRows: [
            inputRow('Double-click', 'Make it smooth'),
            inputRow(['option', 'drag'], 'Pull out its curve handles'),
          ],
        },
      },
      endpoint: {
        // `end` is printed as it is, so its two values serve both as codes and as English words.
        // Changing them in the type would change the sentence too.
        label: (line: string, end: 'start' | 'end') => `Move the ${end} of ${line}`,
        title: 'Connection endpoint',
        info: 'Drag onto an object to attach, or away to detach.',
        rows: [inputRow(['shift', 'drag'], 'Keep to 45°'), inputRow(['command', 'drag'], 'Ignore snapping')],
      },
      // Any kind but 'video' reads as an image. The arrow keys move the picture inside its crop,
      // not the object, so the sentence names the content and not `object` again.
      crop: (object: string, kind: string) =>
        `Crop of ${object}. Use the arrow keys to move the ${kind === 'video' ? 'video' : 'image'}.`,
      cropTrim: {
        // Shares the `handle` phrases with `resize`, so that an edge or corner has the same name
        // whether the user is cropping or resizing.
        label: (object: string, handle: string) => `Crop ${object} by its ${handle}`,
        title: 'Crop',
        info: 'Drag to crop.',
        rows: [
          inputRow(['shift', 'drag'], 'Keep the proportions'),
          inputRow(['option', 'drag'], 'Crop from the center'),
        ],
      },
      readout: {
        // The readouts appear during a drag, so they are short and have no sentence around them.
        // The numbers are formatted for 'en' explicitly, which keeps the decimal mark in line with
        // the English text. Two spaces separate the coordinates, so that Y isn’t read as part of
        // the X value.
        position: (x: number, y: number) => `X ${readoutNumber(x, 'en')}  Y ${readoutNumber(y, 'en')}`,
        // A guide fixes one coordinate, so one letter is enough. The axis codes are lowercase, and
        // the readout shows them as capitals to match `position`.
        guide: (axis: 'x' | 'y', position: number) => `${axis === 'x' ? 'X' : 'Y'} ${readoutNumber(position, 'en')}`,
        // Uses the multiplication sign rather than the letter x, and gives the width first. For
        // 320 and 180 it shows “320 × 180”.
        size: (width: number, height: number) => `${readoutNumber(width, 'en')} × ${readoutNumber(height, 'en')}`,
        // Expects degrees and converts nothing, so an angle held in radians has to be converted by
        // the caller.
        angle: (degrees: number) => `${readoutNumber(degrees, 'en')}°`,
        // Shows the bare number, whereas `pixels` below adds “px”. Choose by whether the
        // surroundings already make clear that a distance is meant.
        gap: (distance: number) => readoutNumber(distance, 'en'),
        pixels: (distance: number) => `${readoutNumber(distance, 'en')} px`,
        // Goes through `counted` because the noun has to agree with the number; it is passed in
        // the singular.
        points: (count: number) => counted(count, 'point'),
      },
      objectMenu: { pasteHere: menuCase('Paste Here') },
      gradient: {
        start: { label: 'Move the start of the gradient', title: 'Gradient start' },
        line: { label: 'Move the gradient', title: 'Gradient line' },
        end: { label: 'Move the end of the gradient', title: 'Gradient end' },
        center: { label: 'Move the center of the gradient', title: 'Gradient center' },
        lineInfo: 'Drag to move the gradient.',
        endInfo: 'Drag to move this end.',
        centerInfo: 'Drag to move the center.',
        endRows: [inputRow(['shift', 'drag'], 'Turn in 45° steps')],
      },
    },
  };
}
