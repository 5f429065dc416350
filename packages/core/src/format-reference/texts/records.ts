/**
 * What the records in files are for, and each of their keys. A record is found by where it stands: `slide.background` is
 * what a slide holds under "background", `object` is any object. Records that stand in several places are told once.
 */
import type { About } from '../../values/formats.ts';

/**
 * A record that stands inside another isn't nested here: it is an entry of its own, tied to the
 * outer one only by its path. Slide tells `background`, Background stands at `slide.background`
 * and tells `image`, Background image stands at `slide.background.image` and tells `crop`, and
 * Crop in turn tells `focal-point`. Renaming a key in the format therefore means changing it in
 * its record and in every path that runs through it. Both are plain strings, so the compiler
 * doesn't notice when they part ways.
 */
export interface RecordTexts {
  /** Also the heading under which the reference tells it. */
  readonly id: string;
  /**
   * Paths of keys joined by dots. Where a key holds many records, by id or in a row, the path
   * mostly stops at that key and means one of them: a keyframe "a" of the curve "card.opacity"
   * stands at `slide.steps.curves.keyframes`, with neither name in the path. Where the holder is
   * told as a record too, or its entries have free names, `*` stands for the name, as in
   * `master.schemes.*` beside `master.schemes`. No path stands in two records of the groups below,
   * so a place leads to one text; keep it so when adding one.
   */
  readonly places: readonly string[];
  /**
   * Has to be true at every one of the places, since they share it. Where they differ, the text
   * itself says so: that of Drop shadow gives its lengths in font sizes on text and tables and in
   * canvas units otherwise, because the same record serves objects and the background images of
   * slides, masters and layouts. Before adding a place to a record, read this text and those of
   * its keys with the new place in mind.
   */
  readonly text: string;
  /**
   * By the key as it is written in the file, hence the quotes around names with a hyphen, such as
   * 'save-id'. The list is the sum of what the places can hold, so a key may make sense at only
   * some of them: Frame tells `object` and `side`, which are for the end of a line. The groups
   * below use plain strings throughout, though an `About` is accepted as well. Any string passes
   * as a key, so a misspelled one still compiles.
   */
  readonly keys: Readonly<Record<string, string | About>>;
}

/**
 * A chapter of the reference: an introduction and the records told under it. The grouping is by
 * subject and doesn't limit where the records stand. Frame is among the values of objects but also
 * tells the position of a comment, and Interpolation is among the animation records but also tells
 * how words enter and exit. To find the text for a place, look through the `places` of all groups
 * instead of choosing a group by the first word of the path.
 */
export interface RecordGroup {
  /**
   * Either the name of the file that the records come from, as with the first group, or the
   * subject they share. It is a different string from the `id` of any record, which is a heading
   * too: the group is "Slides" and its record "Slide", the group "Comments" and its record
   * "Comment". Keep them distinct, as two equal headings couldn't be told apart by a reader.
   */
  readonly heading: string;
  /**
   * The place for what is true of the whole group, so that the records needn't say it again. That
   * times count from the beginning of their step stands only here for the animation records, and
   * `time` and `delay` there can't be understood without it. These introductions also name tools
   * and their arguments, such as files_read, files_edit with themeFile, and reference with doc
   * "motion". They are words inside a string, so renaming a tool or an argument doesn't change
   * them: search for them by hand.
   */
  readonly text: string;
  /**
   * Kept in the order written. The groups start with the outermost record and go on to what it
   * holds, mostly with a parent just before its parts: Drop shadow comes before Shadow offset, and
   * Curve before Keyframe and Interrupted keyframe. Put a new record behind the one whose key
   * leads to it, so that a reader meets the key before its details. `readonly` guards the array
   * and its fields while compiling; nothing is frozen when the program runs.
   */
  readonly records: readonly RecordTexts[];
}

/**
 * Shared by Presentation, Master and Layout, the three records that are the top of a file and
 * carry a version. The advice to copy it from a neighbor has to suit all three, so a remark about
 * only one of them doesn't belong here. No number is named, which means this text needn't change
 * along with the format.
 */
const VERSION = 'The version of the file format. A new file takes that of its neighbors.';
/**
 * The `x` of points and distances, in nine records. It names no unit and no origin because these
 * differ: for Focal point it is a part of the picture, where 0 is the left edge and 1 the right
 * one, while for Offset of a piece it is a length in font sizes. The unit has to come from the
 * text of the record. An `x` that is an angle, a factor or a size, as in Tilt, Scale or Size of a
 * light, has words of its own.
 */
const ACROSS = 'How far to the right.';
/**
 * The `y` that goes with ACROSS, in eight of its nine records. The odd one out is Place in 3D,
 * where `y` runs up from the slide's bottom edge, so this text would turn the axis around there.
 * The `y` of Clip offset also runs upward and has its own words. Before using this constant for a
 * new record, check which way its axis runs.
 */
const DOWN = 'How far down.';

/**
 * Two of the keys lead out of this group. What `slides` holds is told in SLIDE under paths that
 * begin with `slide`, not `presentation.slides`, while `comments` is told in COMMENTS under
 * `presentation.comments`. Transition has two places because a slide's own transition takes
 * precedence over that of the presentation, and both have the same shape. The texts also mark what
 * an author leaves alone, with the words that the program writes it, as for the ids of saves. A
 * new key of that kind needs the same words, or readers will take it for one to fill in.
 */
const PRESENTATION: RecordGroup = {
  heading: 'presentation.velc',
  text:
    'One JSON object. files_read gives it as the velc half of the deck’s own part, without slides, and each slide’s record ' +
    'as the velc half of that slide’s part.',
  records: [
    {
      id: 'Presentation',
      places: ['presentation'],
      text: 'What holds for the whole presentation.',
      keys: {
        velmora: VERSION,
        type: 'What the file is.',
        id: 'The id of the presentation, the same as in slides.md. VelMora writes it.',
        'save-id': 'Tells saves apart. VelMora writes it.',
        'md-save-id': 'Tells with which slides.md the file was saved. VelMora writes it.',
        theme: 'The theme: the name of its folder in themes.',
        transition: 'How every slide changes to the next one, unless it says otherwise.',
        soundtrack: 'The music that plays during the show.',
        'self-playing': 'Lets the show go on by itself, at this pace.',
        countdown: 'What the presenter’s timer counts down from.',
        'image-style': 'The style in which pictures are generated.',
        'background-image-style': 'The style in which pictures for backgrounds are generated.',
        swatches: 'Colors that its author keeps at hand.',
        date: 'What the field {{date}} shows. Left out, the field shows as it is written.',
        locale: 'The language of the slides.',
        slides: 'The slides, by id. Their order is that of the markers in slides.md.',
        comments: 'The comments, by id.',
      },
    },
    {
      id: 'Transition',
      places: ['presentation.transition', 'slide.transition'],
      text: 'How a slide changes to the next one.',
      keys: {
        type: 'What happens. "carry-over" moves what both slides have in common from its place on one to that on the other.',
        duration: 'How long it takes.',
        interpolation: 'How the speed changes on the way.',
        match: 'What is carried over in texts: the whole, each word, or each letter.',
        direction: 'Where the slides go.',
        color: 'The color in between.',
        start: 'Whether the next slide comes with a click or by itself.',
        delay: 'How long the slide waits before it changes by itself.',
      },
    },
    {
      id: 'Soundtrack',
      places: ['presentation.soundtrack'],
      text: 'Music for the whole show.',
      keys: {
        files: 'The sounds, in the order in which they play.',
        loop: 'Whether they begin anew after the last one.',
        volume: 'How loud they are.',
        'fade-in': 'How long the first one takes to come in.',
        'fade-out': 'How long the last one takes to go out.',
      },
    },
    {
      id: 'Self-playing',
      places: ['presentation.self-playing'],
      text: 'The pace of a show that goes on by itself.',
      keys: {
        'slide-delay': 'How long it waits before the next slide.',
        'click-delay': 'How long it waits before each click of a slide.',
        loop: 'Begins anew after the last slide.',
      },
    },
  ],
};

/**
 * What a slide leaves out comes from its layout, as `scheme` and `background` say. Objects come in
 * two ways: `overrides` changes inherited ones, `objects` adds new ones or gives an inherited id
 * another place in the stack. With {"logo": {"opacity": 0.5}} under `overrides`, the logo keeps
 * its other keys; with {"logo": null} it is gone. `initial` names its values like the curves of a
 * step, by id, dot and parameter. After {"card.opacity": 0.5} a curve for "card.opacity" in the
 * first step thus begins at 0.5, since a curve starts from the value it finds.
 */
const SLIDE: RecordGroup = {
  heading: 'Slides',
  text: 'The velc half of a slide’s part: one JSON object. A slide that only fills its layout needs no more than {"layout": "title"}.',
  records: [
    {
      id: 'Slide',
      places: ['slide'],
      text: 'What a slide says beside its words.',
      keys: {
        layout: 'The layout whose placeholders it fills: the name of its file in the theme, without ".json".',
        scheme: 'The color scheme, such as "dark". Left out, it is that of the layout.',
        background: 'Its own background. Left out, it is that of the layout.',
        skipped: 'Whether the show and exports leave it out.',
        transition: 'How it changes to the next one.',
        overrides:
          'What it changes in objects that it inherits from its layout or the master, by their ids. An entry holds only the keys that change; null takes the object away.',
        objects:
          'Its own objects, from back to front. The id of an inherited object among them puts that object in this place.',
        initial: 'Values that objects have before the first step, by parameter: {"card.opacity": 0.5}.',
        steps: 'What happens on it, click by click.',
      },
    },
    {
      id: 'Background',
      places: ['slide.background', 'master.background', 'layout.background'],
      text: 'What lies behind everything.',
      keys: { fill: 'Its color or gradient.', image: 'The picture over it.' },
    },
    {
      id: 'Background image',
      places: ['slide.background.image', 'master.background.image', 'layout.background.image'],
      text: 'A picture that fills the slide.',
      keys: {
        file: 'The picture. In a theme it can be a record with one for each color scheme.',
        crop: 'Which part of it shows.',
        opacity: 'How opaque it is over the fill.',
        exposure: 'How much darker or brighter it is.',
        contrast: 'How much less or more contrast it has.',
        saturation: 'How much paler or more colorful it is.',
        temperature: 'How much colder or warmer it is.',
        grayscale: 'How gray it is.',
        'drop-shadow': 'The shadow behind it, where its crop leaves the fill free.',
        prompt: 'What it is to show when it is generated.',
        'image-style': 'The style in which it is generated, or "none" for no style.',
        'transparent-background': 'Whether it is generated without a background.',
        restyle: 'The style in which it is drawn anew.',
        'restyled-from': 'The picture that was drawn anew.',
      },
    },
  ],
};

/**
 * Directions differ between similar records, so don't copy their texts. A positive `x` turns the
 * top toward the viewer in Rotation in 3D but away in Tilt. An angle of 90 runs to the right for
 * both Gradient and Wipe. A gradient line of length 1 is the box's diagonal: in a box of 300 × 400
 * that is 500, so 0.5 gives 250. Gradient, its line, its stops and its center repeat the same six
 * places, and a new key that takes a gradient has to be added to all four lists. Drop shadow and
 * Crop are tied to their inner records likewise.
 */
const OBJECT_VALUES: RecordGroup = {
  heading: 'Values of objects',
  text: 'The records that objects hold under their keys.',
  records: [
    {
      id: 'Frame',
      places: ['object.frame', 'object.start', 'object.end', 'presentation.comments.position'],
      text: 'A box or a point on the slide. A line’s end can hold on to an object instead.',
      keys: {
        x: 'Its left edge.',
        y: 'Its upper edge.',
        width: 'How wide it is. Left out where the words make it so wide.',
        height: 'How high it is. Left out where the words make it so high.',
        object: 'The object that the line holds on to.',
        side: 'The side of that object. "auto" takes the one that faces the other end.',
      },
    },
    {
      id: 'Place in 3D',
      places: ['object.position', 'object.point-of-interest'],
      text: 'A point in 3D.',
      keys: {
        x: ACROSS,
        y: 'How far up from the slide’s bottom edge.',
        z: 'How far toward the viewer. The slide is at 0.',
      },
    },
    {
      id: 'Rotation in 3D',
      places: ['object.rotation'],
      text: 'An angle about each axis, or a quaternion with w.',
      keys: {
        w: 'Of a quaternion.',
        x: 'About the horizontal axis. Positive turns the top toward the viewer.',
        y: 'Sideways.',
        z: 'In the slide’s plane. Positive turns counterclockwise.',
      },
    },
    {
      id: 'Scale',
      places: ['object.scale'],
      text: 'By how much each side grows. 1 changes nothing.',
      keys: { x: 'In width.', y: 'In height.', z: 'In depth.' },
    },
    {
      id: 'Parent inverse',
      places: ['object.parent-inverse'],
      text: 'The inverse of a group’s pose. VelMora writes it.',
      keys: { x: ACROSS, y: DOWN, rotation: 'The turn.', scale: 'The scale.' },
    },
    {
      id: 'Anchor point',
      places: ['object.anchor-point', 'object.repeater.anchor-point'],
      text: 'A point of the box: 0,0 is its upper left corner, 1,1 its lower right one.',
      keys: { x: ACROSS, y: DOWN },
    },
    {
      id: 'Gradient',
      places: [
        'object.fill',
        'object.color',
        'object.stroke',
        'slide.background.fill',
        'master.background.fill',
        'layout.background.fill',
      ],
      text: 'Colors that run into each other.',
      keys: {
        type: 'Along a line, or from a point outward.',
        angle: 'Where the line runs: 0 upward, 90 to the right.',
        line: 'The line’s middle and length, where it doesn’t cross the whole box.',
        center: 'Where the first color is, as a part of the box.',
        shape: 'Whether the colors form ellipses, like the box, or circles.',
        stops: 'The colors, at least two.',
      },
    },
    {
      id: 'Gradient line',
      places: [
        'object.fill.line',
        'object.color.line',
        'object.stroke.line',
        'slide.background.fill.line',
        'master.background.fill.line',
        'layout.background.fill.line',
      ],
      text: 'The line of a linear gradient.',
      keys: {
        x: 'Its middle, from left to right.',
        y: 'Its middle, from top to bottom.',
        length: 'Its length. 1 is the box’s diagonal.',
      },
    },
    {
      id: 'Gradient stop',
      places: [
        'object.fill.stops',
        'object.color.stops',
        'object.stroke.stops',
        'slide.background.fill.stops',
        'master.background.fill.stops',
        'layout.background.fill.stops',
      ],
      text: 'One color of a gradient.',
      keys: { color: 'The color.', position: 'Where it is. Left out, the stops are evenly spaced.' },
    },
    {
      id: 'Gradient center',
      places: [
        'object.fill.center',
        'object.color.center',
        'object.stroke.center',
        'slide.background.fill.center',
        'master.background.fill.center',
        'layout.background.fill.center',
      ],
      text: 'The middle of a radial gradient.',
      keys: { x: ACROSS, y: DOWN },
    },
    {
      id: 'Drop shadow',
      places: [
        'object.drop-shadow',
        'slide.background.image.drop-shadow',
        'master.background.image.drop-shadow',
        'layout.background.image.drop-shadow',
      ],
      text: 'A shadow. On text and tables its lengths are in font sizes, otherwise in canvas units. {} is a soft one.',
      keys: {
        color: 'Its color.',
        opacity: 'How opaque it is.',
        size: 'How far it blurs.',
        spread: 'How much of it is solid before it fades.',
        offset: 'How far it is moved.',
      },
    },
    {
      id: 'Shadow offset',
      places: [
        'object.drop-shadow.offset',
        'slide.background.image.drop-shadow.offset',
        'master.background.image.drop-shadow.offset',
        'layout.background.image.drop-shadow.offset',
      ],
      text: 'Where a shadow falls.',
      keys: { x: ACROSS, y: DOWN },
    },
    {
      id: 'Wipe',
      places: ['object.wipe'],
      text: 'A straight edge that uncovers an object.',
      keys: {
        progress: 'How much shows.',
        angle: 'Where the edge goes. 90 is from left to right.',
        feather: 'How soft the edge is.',
      },
    },
    {
      id: 'Repeater',
      places: ['object.repeater'],
      text: 'Copies of an object. Each differs from the one before by these values.',
      keys: {
        copies: 'How many there are, with the object itself.',
        position: 'How far each is moved.',
        rotation: 'How far each is turned.',
        scale: 'How much each is scaled.',
        'anchor-point': 'What they turn and scale about.',
        stagger: 'How much later each one is animated.',
        'stagger-randomness': 'How much later at random.',
        'end-opacity': 'How opaque the last one is.',
        'position-randomness': 'How far each is moved at random.',
        'rotation-randomness': 'How far each is turned at random.',
        'scale-randomness': 'How much each is scaled at random.',
        seed: 'Another number gives another pattern.',
      },
    },
    {
      id: 'Repeater step',
      places: ['object.repeater.position'],
      text: 'How far each copy is moved.',
      keys: { x: ACROSS, y: DOWN },
    },
    {
      id: '3D text',
      places: ['object.model'],
      text: 'The third dimension of words.',
      keys: {
        type: '"extrusion" gives the letters a depth, "file" shows a model of them.',
        depth: 'How deep the letters are, in font sizes.',
        bevel: 'How far their edges are beveled, in font sizes.',
        file: 'The model of the words.',
        'built-from': 'The words from which the model was built. VelMora writes it.',
      },
    },
    {
      id: 'Tilt',
      places: ['object.tilt'],
      text: 'A turn out of the slide’s plane.',
      keys: {
        x: 'About the horizontal axis. Positive turns the top away.',
        y: 'Sideways. Positive brings the left forward.',
      },
    },
    {
      id: 'Enter',
      places: ['object.enter'],
      text: 'How words arrive: rise, fade, grow, piece by piece.',
      keys: {
        'based-on': 'What arrives in turn.',
        delivery: 'Brings the paragraphs by clicks.',
        duration: 'How long each paragraph takes, when they come by clicks.',
        from: 'How each piece looks before it arrives.',
        interpolation: 'How each piece moves into place.',
        fade: 'How much of the way the fade takes.',
        order: 'Which piece comes first.',
        seed: 'Another number gives another random order.',
        spread: 'How many pieces move at once.',
        pause: 'How long it waits between paragraphs.',
        progress: 'How far it has come. 1 is arrived.',
      },
    },
    {
      id: 'Exit',
      places: ['object.exit'],
      text: 'How words leave.',
      keys: {
        'based-on': 'What leaves in turn.',
        to: 'How each piece looks when it has left.',
        interpolation: 'How each piece moves away.',
        fade: 'How much of the way the fade takes.',
        order: 'Which piece leaves first.',
        seed: 'Another number gives another random order.',
        spread: 'How many pieces move at once.',
        pause: 'How long it waits between paragraphs.',
        progress: 'How far it has gone. 1 is gone.',
      },
    },
    {
      id: 'Look of a piece',
      places: ['object.enter.from', 'object.exit.to'],
      text: 'How a piece of text looks where it comes from or goes to. Lengths are in font sizes.',
      keys: {
        offset: 'How far away it is.',
        scale: 'How large it is.',
        rotation: 'How far it is turned.',
        blur: 'How blurred it is.',
        opacity: 'How opaque it is.',
        wipe: 'How much of it shows.',
      },
    },
    {
      id: 'Offset of a piece',
      places: ['object.enter.from.offset', 'object.exit.to.offset'],
      text: 'How far away a piece of text is, in font sizes.',
      keys: { x: ACROSS, y: DOWN },
    },
    {
      id: 'Speech bubble tail',
      places: ['object.tail'],
      text: 'The tip of the tail, as a part of the frame.',
      keys: { x: ACROSS, y: DOWN },
    },
    {
      id: 'Trim',
      places: ['object.trim'],
      text: 'The part of a stroke that shows.',
      keys: { start: 'Where it begins.', end: 'Where it ends.' },
    },
    {
      id: 'Media trim',
      places: ['object.media-trim', 'slide.steps.cues.clip-trim'],
      text: 'The part of a video, a sound or an Action that plays.',
      keys: { start: 'Where it begins.', end: 'Where it ends. Left out, it plays to the end.' },
    },
    {
      id: 'Crop',
      places: [
        'object.crop',
        'slide.background.image.crop',
        'master.background.image.crop',
        'layout.background.image.crop',
      ],
      text: 'The part of a picture that its frame shows.',
      keys: { scale: 'How far it is magnified.', 'focal-point': 'The point of the picture that stays in view.' },
    },
    {
      id: 'Focal point',
      places: [
        'object.crop.focal-point',
        'slide.background.image.crop.focal-point',
        'master.background.image.crop.focal-point',
        'layout.background.image.crop.focal-point',
      ],
      text: 'A point of a picture: 0,0 is its upper left corner, 1,1 its lower right one.',
      keys: { x: ACROSS, y: DOWN },
    },
    {
      id: 'Restyle',
      places: ['object.restyle', 'slide.background.image.restyle'],
      text: 'A style in which a picture is drawn anew.',
      keys: {
        name: 'The name of the style.',
        prompt: 'How the picture is drawn.',
        'transparent-background': 'Whether it has no background.',
      },
    },
    {
      id: 'Picture code',
      places: ['object.source'],
      text: 'The code of a picture: a formula or a diagram.',
      keys: { type: 'The language of the code.', code: 'The code.' },
    },
    {
      id: 'Motion blur',
      places: ['object.motion-blur'],
      text: 'How exported movies blur what moves in 3D.',
      keys: {
        shutter: 'How long the shutter stays open.',
        'shutter-position': 'Where the frame falls while it is open.',
        samples: 'How often the scene is drawn for each frame.',
      },
    },
    {
      id: 'Render effects',
      places: ['object.render-effects'],
      text: 'How surfaces in 3D change each other’s light.',
      keys: {
        'global-illumination': 'Whether light bounces from one to the other.',
        'ambient-occlusion': 'Whether it is darker where they come close.',
        distance: 'How far apart they can be.',
      },
    },
    {
      id: 'Constraint',
      places: ['object.constraints'],
      text: 'Holds a model or the camera to another object.',
      keys: {
        id: 'Its id. An animation changes its strength under it.',
        type: 'What it does: turn toward the target, follow it, or keep the model’s volume.',
        node: 'The node that turns. Left out, the whole model turns.',
        target: 'The model, light or camera that it is held to.',
        'target-node': 'The node of the target. Left out, it is the whole target.',
        axis: 'The axis that points at the target.',
        axes: 'The axes on which it follows.',
        'relative-to-target': 'Whether it keeps its distance from the target.',
        spring: 'Lets it trail the target’s moves.',
        mode: 'When the model keeps its volume.',
        'free-axis': 'The axis that is scaled. The others give way.',
        volume: 'The volume to keep.',
        strength: 'How strongly it holds.',
      },
    },
    {
      id: 'Spring',
      places: ['object.constraints.spring'],
      text: 'How something trails what it follows.',
      keys: { 'damping-ratio': 'At 1 it settles without swinging.', response: 'A shorter time springs faster.' },
    },
    {
      id: 'Size of a light',
      places: ['object.size'],
      text: 'The sides of an area light.',
      keys: { x: 'How wide it is.', y: 'How high it is.' },
    },
  ],
};

/**
 * A step holds curves, a curve holds keyframes, and each keyframe's `time` is when its value is
 * reached, not when the change begins. With keyframes at 1 and 3 and no `begin`, the value moves
 * from 1 to 3; with `begin` 2 on the second, it rests from 1 to 2 and then moves. The `loop` of a
 * curve ends with the step, that of a step runs until the next click, so the two texts mustn't be
 * swapped. For `clip-scale`, a part of an Action that lasts 3 takes 6 at 2.
 */
const ANIMATION: RecordGroup = {
  heading: 'Animation records',
  text:
    'What steps hold. The motion guide tells with examples how to use them: reference with doc "motion". Times count from ' +
    'the beginning of their step.',
  records: [
    {
      id: 'Step',
      places: ['slide.steps'],
      text: 'What happens with one click, or by itself after the step before.',
      keys: {
        id: 'Its id.',
        name: 'What lists call it.',
        start: 'Left out, it waits for a click. Otherwise it begins together with the step before, or after it.',
        'min-duration': 'How long it takes at least.',
        'repeat-count': 'How often it plays.',
        loop: 'Plays it until the next click.',
        'loop-start': 'Where it goes on when it begins anew.',
        curves: 'Keyframes, by what they animate: an object’s id, a dot and a parameter, such as "card.opacity".',
        cues: 'Moments at which something starts, by ids of your own.',
        effects: 'Ready-made effects, by the id of the object: {"card": {"type": "enter", "effect": "fade"}}.',
      },
    },
    {
      id: 'Curve',
      places: ['slide.steps.curves'],
      text: 'How one value changes in a step. It begins at the value that the steps before left.',
      keys: {
        keyframes: 'The values that it reaches, by ids of your own.',
        loop: 'Fills the rest of the step, over and over or back and forth. Only the step’s own loop goes on until the next click.',
        'loop-keyframe': 'The keyframe at which each loop begins, or its move when that has a "begin".',
      },
    },
    {
      id: 'Keyframe',
      places: ['slide.steps.curves.keyframes'],
      text: 'A value at a moment.',
      keys: {
        time: 'When the value is reached.',
        begin: 'When it begins to change. Left out, it is the keyframe before.',
        value: 'The value, written as the object would hold it.',
        interpolation: 'How the speed changes on the way there.',
        interrupted: 'What it would have reached, had the next one not begun. VelMora writes it.',
        'motion-path': 'The way that a position takes, where it isn’t straight.',
        'exponential-scale': 'Whether a scale changes at an even rate of zoom.',
      },
    },
    {
      id: 'Interrupted keyframe',
      places: ['slide.steps.curves.keyframes.interrupted'],
      text: 'A value that isn’t reached any more.',
      keys: { value: 'The value.', time: 'When it would have been reached.' },
    },
    {
      id: 'Motion path',
      places: ['slide.steps.curves.keyframes.motion-path'],
      text: 'The way from one position to the next.',
      keys: {
        geometry: 'SVG path data that begins at 0 0 and ends at 1 0: along the straight way, and across it.',
        orient: 'Whether the object turns with the way.',
      },
    },
    {
      id: 'Interpolation',
      places: ['object.enter.interpolation', 'object.exit.interpolation', 'slide.steps.curves.keyframes.interpolation'],
      text: 'How the speed of a change changes. A word such as "ease-in-out" nearly always does.',
      keys: {
        type: 'The kind of curve.',
        x1: 'The first control point, in time.',
        y1: 'The first control point, in progress.',
        x2: 'The second control point, in time.',
        y2: 'The second control point, in progress.',
        back: 'How far it pulls back or overshoots.',
        amplitude: 'How far it swings.',
        period: 'How long one swing takes.',
        bounciness: 'How high it bounces.',
        'damping-ratio': 'At 1 it doesn’t overshoot.',
        response: 'How fast it springs.',
      },
    },
    {
      id: 'Cue',
      places: ['slide.steps.cues'],
      text: 'A moment at which a paragraph comes, a video or a sound starts, or a model plays one of its Actions.',
      keys: {
        time: 'When it happens.',
        type: 'What happens.',
        object: 'The object that it happens to.',
        paragraph: 'The paragraph that comes, by the id behind it in slides.md: <!-- id: first -->.',
        action: 'The Action of the model.',
        loop: 'Plays the Action again each time it ends.',
        'clip-trim': 'The part of the Action that plays.',
        stride: 'How far one cycle of the Action carries the model, in model sizes, so that its feet don’t slide.',
        'blend-in': 'How long the Action takes to blend in.',
        'clip-scale': 'How slowly the Action plays: at 2 it takes twice as long.',
        'clip-offset': 'Lifts the model while the Action plays.',
      },
    },
    {
      id: 'Clip offset',
      places: ['slide.steps.cues.clip-offset'],
      text: 'How far a model is lifted.',
      keys: { y: 'How far up.' },
    },
    {
      id: 'Effect',
      places: ['slide.steps.effects'],
      text: 'A ready-made effect of one object. What enters is hidden until then.',
      keys: {
        type: 'Whether the object comes, stays or goes.',
        effect: 'What it looks like.',
        duration: 'How long it takes.',
        delay: 'How long it waits in its step.',
      },
    },
  ],
};

/**
 * The paths go through `presentation`, since comments are kept there by id and name their slide in
 * `slide`, instead of standing in the slide's own record. Where a comment is pinned is told by
 * Frame, which lists `presentation.comments.position`. Comment author serves comments and replies,
 * so its texts have to fit both. A reply has only an author, a time and words: it isn't pinned or
 * settled by itself, and it has no `replies`, so the thread is one level deep.
 */
const COMMENTS: RecordGroup = {
  heading: 'Comments',
  text: 'What people pin to slides. A new comment or reply needs no author and no time: VelMora fills them in.',
  records: [
    {
      id: 'Comment',
      places: ['presentation.comments'],
      text: 'A comment at a place of a slide.',
      keys: {
        slide: 'The slide.',
        author: 'Who wrote it.',
        created: 'When it was written.',
        text: 'What it says.',
        position: 'Where it is pinned.',
        resolved: 'Whether it is settled.',
        replies: 'The replies, by id.',
      },
    },
    {
      id: 'Comment author',
      places: ['presentation.comments.author', 'presentation.comments.replies.author'],
      text: 'Who wrote a comment.',
      keys: { name: 'The name.', id: 'Tells people of the same name apart.' },
    },
    {
      id: 'Reply',
      places: ['presentation.comments.replies'],
      text: 'An answer to a comment.',
      keys: { author: 'Who wrote it.', created: 'When it was written.', text: 'What it says.' },
    },
  ],
};

/**
 * One sentence for all six marks, since the key already says which words are meant. What such a
 * look consists of isn't told here: the places below `marks` are in PLACES_WITH_OBJECT_KEYS, where
 * the map turns "bold" into `master.text-styles.*.marks.bold`, and so they share the texts of the
 * objects' keys. The six names are written out both there and in the record for marks. A new mark
 * has to go into both, or it is named without its keys being told, or the other way round.
 */
const MARK = 'How such words look.';

/**
 * Changes pass down in layers: a layout overrides objects of the master, and a slide those of
 * either. In a master or layout, the words of objects stand apart from them, under `text` by the
 * same id. Colors resolve by name: an object names a role, the scheme gives the color for it, and
 * that may point on to a brand color, as "{brand.colors.coral}" does. `light` and `dark` are
 * spelled out beside `*` because they are keys of Color schemes, while `*` takes in schemes that a
 * theme adds. Color scheme and Color schemes differ by one letter: the first is one scheme, the
 * second holds them all.
 */
const THEMES: RecordGroup = {
  heading: 'Themes',
  text:
    'A theme is a folder in themes: master.json and a file for each layout. files_read with theme gives them, and files_edit ' +
    'with themeFile changes them for all slides at once.',
  records: [
    {
      id: 'Master',
      places: ['master'],
      text: 'master.json: what all layouts have in common.',
      keys: {
        velmora: VERSION,
        type: 'What the file is.',
        id: 'The id of the theme. VelMora writes it.',
        name: 'The name of the theme.',
        category: 'Where the theme stands in lists.',
        size: 'The size of the slides.',
        'unit-scale': 'How many meters a canvas unit is in 3D.',
        'default-scale': 'By how much default lengths are larger than on a slide of 1920 × 1080.',
        fonts: 'The family of each font role.',
        'font-files': 'The font files of families that VelMora doesn’t ship, by family.',
        brand: 'Colors that schemes refer to.',
        schemes: 'The color schemes, by name. Every theme has light and dark.',
        'scheme-order': 'The order in which lists show the schemes.',
        'text-styles': 'The text styles, by name.',
        'text-style-order': 'The order in which lists show the text styles.',
        'default-text-box': 'How a new text looks.',
        'default-animation-duration': 'How long a new animation takes.',
        grid: 'Lines that help authors to place objects.',
        guides: 'Lines that objects snap to, by id.',
        'layout-order': 'The order in which lists show the layouts.',
        background: 'The background of all slides.',
        overrides: 'Changes of the camera and the World.',
        objects: 'Objects on all slides.',
        text: 'The words of these objects, by id, in Markdown.',
      },
    },
    {
      id: 'Layout',
      places: ['layout'],
      text:
        'A layout. An object with "placeholder": true is one that slides fill: its words here are only an example, and a ' +
        'slide without words of its own shows nothing there.',
      keys: {
        velmora: VERSION,
        type: 'What the file is.',
        name: 'The name of the layout.',
        scheme: 'The color scheme of its slides.',
        background: 'The background of its slides.',
        overrides: 'What it changes in the objects of the master, by id. Null takes one away.',
        objects: 'Its own objects, placeholders among them.',
        text: 'The words of these objects, by id, in Markdown.',
      },
    },
    {
      id: 'Slide size',
      places: ['master.size'],
      text: 'The size of the slides.',
      keys: { width: 'How wide.', height: 'How high.' },
    },
    {
      id: 'Font roles',
      places: ['master.fonts'],
      text: 'A family for each role.',
      keys: { display: 'For large words.', body: 'For most words.', mono: 'For code.' },
    },
    {
      id: 'Brand',
      places: ['master.brand'],
      text: 'Colors with names of their own.',
      keys: {
        colors: 'The colors, by name. A scheme names one as "{brand.colors.coral}".',
        'color-order': 'Their order in lists.',
      },
    },
    {
      id: 'Color scheme',
      places: ['master.schemes.light', 'master.schemes.dark', 'master.schemes.*'],
      text: 'Colors for the roles that objects name.',
      keys: { appearance: 'Whether it is light or dark.', colors: 'The colors, by role.' },
    },
    {
      id: 'Color roles',
      places: ['master.schemes.light.colors', 'master.schemes.dark.colors', 'master.schemes.*.colors'],
      text: 'The roles that every scheme has. A theme may add others.',
      keys: {
        background: 'Behind everything.',
        text: 'Words.',
        muted: 'Words that step back.',
        accent: 'What stands out.',
        separator: 'Lines and quiet areas.',
      },
    },
    {
      id: 'Color schemes',
      places: ['master.schemes'],
      text: 'The schemes by name.',
      keys: { light: 'Dark words on a light background.', dark: 'Light words on a dark background.' },
    },
    {
      id: 'Marks of a text style',
      places: ['master.text-styles.*.marks'],
      text: 'How marked words look in a text style.',
      keys: { bold: MARK, italic: MARK, highlight: MARK, strikethrough: MARK, code: MARK, link: MARK },
    },
    {
      id: 'Grid',
      places: ['master.grid'],
      text: 'Lines that help authors.',
      keys: { columns: 'Columns.', baseline: 'Lines that text can stand on.' },
    },
    {
      id: 'Grid columns',
      places: ['master.grid.columns'],
      text: 'The columns of the grid.',
      keys: { count: 'How many.', gutter: 'The room between them.', margin: 'The room at both sides.' },
    },
    {
      id: 'Baseline grid',
      places: ['master.grid.baseline'],
      text: 'Lines that text can stand on.',
      keys: { start: 'Where the first one is.', increment: 'How far apart they are.' },
    },
    {
      id: 'Guide',
      places: ['master.guides'],
      text: 'A line that objects snap to.',
      keys: {
        axis: 'Whether it is upright ("x") or level ("y").',
        offset: 'Where it is.',
        name: 'What lists call it.',
        locked: 'Whether it can’t be moved.',
      },
    },
  ],
};

/**
 * The way out of this module for the six groups, which aren't exported themselves: a new group is
 * unknown to importers until it is listed here. The order is that of the list, from the
 * presentation through its slides and objects to animation, comments and themes. This line has to
 * stay below the groups, and they below the shared sentences they use, because a `const` can't be
 * read before its line has run; moving it up would throw as soon as the module loads.
 */
export const RECORD_GROUPS: readonly RecordGroup[] = [PRESENTATION, SLIDE, OBJECT_VALUES, ANIMATION, COMMENTS, THEMES];

/** These hold keys of objects, and say the same with them. */
export const PLACES_WITH_OBJECT_KEYS = [
  'master.text-styles.*',
  'master.default-text-box',
  ...['bold', 'italic', 'highlight', 'strikethrough', 'code', 'link'].map(
    (mark) => `master.text-styles.*.marks.${mark}`,
  ),
];
