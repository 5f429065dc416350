/** What the keys of objects are for, in the groups in which the reference tells them. */
import { type About, aboutText } from '../../values/formats.ts';

/**
 * One titled part of the key reference. The groups serve two readers: one that goes through them
 * in order, with heading and introduction, and one that looks a key up in the flat `OBJECT_KEYS`
 * without learning its group. What a reader must know about a key therefore belongs in the key's
 * own text, and `text` is for what the group shares, such as the units of places and lengths or
 * where the words of a table stand.
 */
export interface KeyGroup {
  /**
   * A full heading, not a bare topic: the groups below begin theirs with "Object keys:", so that a
   * heading still tells what it is about when it is listed apart from its text. Sections are
   * looked up by their exact heading, so a changed word here changes what a request for it has to
   * say.
   */
  readonly heading: string;
  /**
   * Left out where the keys need no introduction, as for shapes and for pictures. Whoever prints a
   * group has to expect undefined here, and not an empty string.
   */
  readonly text?: string;
  /**
   * From the key as it is spelled in the files, hyphens included, to its words. The record keeps
   * the order in which the keys were written, since JavaScript lists string keys in the order of
   * insertion. Keys that look like whole numbers would be the exception and move to the front, but
   * there are none here.
   */
  readonly keys: Readonly<Record<string, About>>;
}

/**
 * Joins two tables that share their keys: `texts` says what a key is for, and `required` says for
 * which objects, or beside which other keys, it has to be there. For `position` that is "Where it
 * stands in 3D. A floor has only y." together with "for a model, light, or shadow catcher". The
 * conditions are phrases without a capital or a period, unlike the texts, which are whole
 * sentences. Most groups need no conditions and leave the second table out.
 */
function told(
  texts: Readonly<Record<string, string>>,
  required: Readonly<Record<string, string>> = {},
): KeyGroup['keys'] {
  // Walks through `texts` alone, which has two effects. A key without a condition hands undefined
  // to `aboutText`, so that most keys need no second entry. And a condition whose key isn't in
  // `texts` is dropped without an error: if a key is renamed, both tables have to change together,
  // or `file` would lose its "for audio and a model" and nothing would tell.
  return Object.fromEntries(Object.entries(texts).map(([key, text]) => [key, aboutText(text, required[key])]));
}

/**
 * The order of the groups, and of the keys within them, is the order of reading. No key stands in
 * two groups, and a new one must keep to that, because the flat table below has room for one text
 * per key. A key that several kinds of object share is therefore told once, in words that fit them
 * all: `color` speaks of words, icons, lights and images in one entry, and `parent` adds what
 * differs for 3D objects and the camera. The texts call the object "it", so they read the same for
 * any kind.
 */
export const OBJECT_KEY_GROUPS: readonly KeyGroup[] = [
  {
    heading: 'Object keys: identity and place',
    text:
      'Places and lengths are in canvas units: on a slide of 1920 × 1080, x runs from 0 at the left to 1920, and y from 0 ' +
      'at the top to 1080. In 3D, y runs upward from the slide’s bottom edge, and z toward the viewer.',
    keys: told(
      {
        id: 'The object’s id, unique on its slide and among what the slide inherits. Its words stand in slides.md under it.',
        type: 'What kind of object it is.',
        'placeholder-layout':
          'The layout for whose placeholder this object was made. VelMora writes it, so that the object finds its place again when the layout comes back.',
        name: 'What lists call it.',
        parent: 'The group it stands in. For 3D objects and the camera: the model or light that it moves with.',
        'parent-node': 'The node of the parent model that it moves with.',
        'parent-inverse':
          'Undoes the pose that the parent had when the object joined it. VelMora writes it. Leave it out in a new object.',
        file: 'What it shows: a path such as "media/photo.jpg". An image or a video without one is an empty frame.',
        url: 'The address of the video, as the browser shows it.',
        frame:
          'The box, before it is turned. Text with auto-size leaves out the sides that grow; a table and a sound have only x and y.',
        start: 'Where the line begins: a point, or an object and the side where it holds on.',
        end: 'Where the line ends: a point, or an object and the side where it holds on.',
        position: 'Where it stands in 3D. A floor has only y.',
        'rotation-mode': 'With "quaternion", rotation is a quaternion. Leave it out for angles.',
        rotation: 'How it is turned. Flat objects turn clockwise by one angle, 3D objects by an angle for each axis.',
        scale: 'How it is scaled about its anchor point. Words don’t reflow.',
        locked: 'Whether its author keeps it from being changed. Only the author unlocks it.',
        visible: 'Whether it shows. An animation can change it.',
      },
      {
        parent: 'with parent-node or parent-inverse',
        file: 'for audio and a model',
        position: 'for a model, light, or shadow catcher',
      },
    ),
  },
  {
    heading: 'Object keys: look',
    text: 'A color is a role of the theme, such as "accent", or a hex color, such as "#E85D3F". Prefer roles: they follow the scheme.',
    keys: told({
      opacity: 'How opaque it is.',
      blur: 'How much it blurs.',
      'blend-mode': 'How its colors mix with what lies below.',
      wipe: 'Shows only part of it, with a straight edge.',
      link: 'Where a click in the show leads: an address, or "slide:" and a slide’s id.',
      'anchor-point': 'What it turns and scales about, as a part of its box: 0 is left or top, 1 right or bottom.',
      'constrain-proportions': 'Whether it keeps its proportions when its author resizes it.',
      alt: 'What it shows, for people who can’t see it. Give every picture, chart and table one.',
      decorative: 'Whether screen readers skip it. Use it in place of alt where there is nothing to tell.',
      fill: 'What fills it.',
      color: 'The color of its words, of an icon, or of a light. On an image it recolors a drawing of one color.',
      stroke: 'The color of its outline.',
      'stroke-weight': 'How thick the outline is.',
      'stroke-style': 'How the outline is drawn.',
      'corner-radius': 'How round the corners are.',
      'drop-shadow': 'The shadow behind it.',
      flip: 'Mirrors it. Words stay readable.',
      'use-as-mask': 'Whether it cuts the objects above it in its group to its own shape.',
      repeater: 'Draws it several times, each copy moved, turned and scaled further than the one before.',
    }),
  },
  {
    heading: 'Object keys: words',
    text:
      'Name a text style, and set other keys only where the text differs from it: the theme then keeps the slides alike. ' +
      'The words themselves stand in slides.md.',
    keys: told({
      'text-style': 'The text style of the theme that its words have, such as "title" or "body".',
      'font-family': 'A font role of the theme ("display", "body", "mono"), or the name of a family.',
      'font-style': 'Whether its words are italic.',
      'number-spacing': 'Gives all digits the same width, so that they line up.',
      kerning: 'Turns off the font’s own spacing between letter pairs.',
      'font-size': 'How large its words are. Only those of full tables shrink to fit.',
      'font-weight': 'How bold its words are.',
      align: 'To which side its lines go.',
      'text-direction': 'On which side its lines begin, and the columns of a table.',
      'vertical-align': 'Where its words stand in the height of the box.',
      'padding-top': 'More room above the first line.',
      'padding-bottom': 'More room below the last line.',
      'paragraph-spacing': 'The room between paragraphs.',
      'list-indent': 'How far each level of a list is moved in.',
      'bullet-styles': 'The bullet of each level of a list. Deeper levels take the last one.',
      'line-height': 'How tall a line is.',
      tracking: 'How much room there is between letters.',
      case: 'In which case its words are shown.',
      'text-stroke': 'The color of a line around the letters.',
      'text-stroke-weight': 'How thick the line around the letters is.',
      inset: 'The room between the words and the edges of the box.',
      'auto-size':
        'Which sides of the box grow with its words: "height" keeps long text from being cut off. The frame then leaves out these sides.',
      'min-height': 'How high a box that grows is at least.',
      'column-count': 'How many columns the words run through.',
      'column-gutter': 'The room between columns.',
      'text-path': 'The path that the words run along, drawn in the box from 0,0 to 1,1.',
      'path-offset': 'How far the words are moved along their path.',
      model: 'Makes the words 3D: letters with a depth, or a model of them.',
      z: 'How far the words stand before the slide.',
      tilt: 'Turns it out of the slide’s plane: x about the horizontal axis, y sideways.',
      'cast-shadow': 'Whether it throws shadows in 3D, and a light lets others throw them.',
      enter: 'How the words arrive, piece by piece. An animation moves its progress from 0 to 1.',
      exit: 'How the words leave, piece by piece. An animation moves its progress from 0 to 1.',
    }),
  },
  {
    heading: 'Object keys: tables',
    text: 'The cells stand in slides.md as a Markdown table. A table is as high as its words need.',
    keys: told({
      'column-widths':
        'The width of each column. Leave it out in the place that a layout has for a table: the table then fills it, and each column has room for its words. Where there are too many, they are drawn smaller, unless the table has a font size of its own.',
      'min-row-heights': 'How high each row is at least.',
      'header-row': 'Whether the first row looks like headers.',
      'header-column': 'Whether the first column looks like headers.',
      'alternating-rows': 'Whether every other row is shaded.',
      gridlines: 'Which lines stand between the cells.',
    }),
  },
  {
    heading: 'Object keys: charts',
    text:
      'The figures stand in slides.md as a Markdown table: the first column names the categories, the first row the series, ' +
      'and its first cell is empty. A counter shows its one number.',
    keys: told({
      'chart-type': 'How the table is drawn.',
      progress: 'How far the chart has grown. Animate it from 0 to 1.',
      delivery: 'Whether its columns, bars, lines or slices grow together or one after the other.',
      spread: 'How many of them grow at once.',
      digits: 'How the digits of a counter change.',
      'leading-zero-opacity': 'How opaque the leading digits are that a counter doesn’t need yet.',
      'value-labels': 'Whether the values stand at the columns, bars, lines or slices.',
      legend: 'Where the names of the series stand.',
      'series-colors': 'The color of each series. Null leaves one to the theme.',
      'category-colors':
        'The color of each slice of a pie or a donut, and of each bar where the chart has one series. Null leaves one to the theme. While VelMora has the presentation open, colors follow their names when only the table changes.',
    }),
  },
  {
    heading: 'Object keys: shapes, paths, lines, and icons',
    keys: told({
      'shape-type': 'Which shape it is.',
      direction: 'Where an arrow, a chevron or a triangle points.',
      'point-count': 'How many points a star has.',
      tail: 'Where the tail of a speech bubble ends, as a part of the frame.',
      geometry: 'The path, drawn in the frame from 0,0 to 1,1.',
      'fill-rule': 'What counts as inside where the path crosses itself.',
      trim: 'Shows only part of the stroke. Animate its end to draw the line.',
      icon: 'Which icon it is, such as "rocket".',
      'cap-start': 'What stands at the line’s start.',
      'cap-end': 'What stands at the line’s end.',
      connection: 'How the line runs between its ends.',
      bend: 'How far a curved line swings out, to one side or the other.',
    }),
  },
  {
    heading: 'Object keys: pictures, videos, and sounds',
    keys: told({
      'scale-mode': 'Whether the picture fills the frame, which may cut it off, or fits into it whole.',
      crop: 'Which part of the picture the frame shows.',
      grayscale: 'How gray it is.',
      exposure: 'How much darker or brighter it is.',
      contrast: 'How much less or more contrast it has.',
      saturation: 'How much paler or more colorful it is.',
      temperature: 'How much colder or warmer it is.',
      mask: 'The outline that it is cut to, drawn in the frame from 0,0 to 1,1.',
      'transparent-background': 'Whether a generated picture has no background.',
      prompt: 'What the picture is to show when it is generated.',
      'image-style': 'The style in which it is generated, or "none" for no style.',
      restyle: 'The style in which its picture is drawn anew.',
      'restyled-from': 'The picture that was drawn anew.',
      source: 'The code of a formula or a diagram. VelMora draws the picture and writes its file.',
      'built-from': 'The code from which the file was drawn. VelMora writes it.',
      poster: 'The picture that stands there until the video plays.',
      'poster-time': 'The moment of the video that stands there until it plays.',
      'media-trim': 'The part that plays.',
      'start-on': 'Plays it when the slide shows. Left out, it waits for a click or a cue.',
      loop: 'Plays it again each time it ends.',
      volume: 'How loud it is.',
      'audio-fade-in': 'How long the video’s sound takes to come in.',
      'audio-fade-out': 'How long the video’s sound takes to go out.',
      'fade-in': 'How long the sound takes to come in.',
      'fade-out': 'How long the sound takes to go out.',
    }),
  },
  {
    heading: 'Object keys: 3D',
    text: 'The 3D guide tells how a scene is built: reference with doc "3d".',
    keys: told(
      {
        'focal-length': 'How long the camera’s lens is.',
        'lens-shift': 'How far the lens is shifted up.',
        'motion-blur': 'Blurs what moves in 3D, in exported movies only.',
        'render-effects': 'How surfaces change each other’s light.',
        'point-of-interest': 'The point that the camera looks at, or the light shines on.',
        constraints: 'What holds it to other objects: it follows one, turns toward one, or keeps its volume.',
        'light-type': 'How the light shines.',
        intensity: 'How much light it gives.',
        'cone-angle': 'How wide the cone of a spot is.',
        'falloff-angle': 'How wide the soft edge of the cone is. Left out, a quarter of the cone.',
        'light-radius': 'How large the light is. A larger one throws softer shadows.',
        'light-angle': 'How large the light looks. A larger one throws softer shadows.',
        shape: 'The shape of an area light.',
        size: 'How wide and high an area light is.',
        environment: 'What lights the scene from all around.',
        'environment-rotation': 'How far the environment is turned.',
        'shadow-color': 'The color of the shadows that fall on it.',
        reflection: 'How strongly the floor reflects.',
        roughness: 'How blurred the reflection is.',
        reach: 'How high above the floor objects still show in the reflection.',
        width: 'How wide the shadow catcher is.',
        height: 'How high the shadow catcher is. Lying flat, its height runs toward the viewer.',
        orientation: 'Which way it faces before it is turned: "y" lies flat, "z" stands upright.',
      },
      { intensity: 'for a spot, point, or area light' },
    ),
  },
];

/**
 * The groups merged into one table, for looking up a key when its group doesn't matter. It is
 * built once, when the module loads, into a fresh object, so the groups themselves stay unchanged;
 * the values are the same ones that the groups hold, not copies. If two groups held the same key,
 * the later one would win without a warning. Spreading a list into `Object.assign` also gives up
 * type checking, so the compiler wouldn't notice if `keys` changed its type; the annotation only
 * states what comes out.
 */
export const OBJECT_KEYS: KeyGroup['keys'] = Object.assign({}, ...OBJECT_KEY_GROUPS.map(({ keys }) => keys));
