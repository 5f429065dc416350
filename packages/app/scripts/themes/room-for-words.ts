/**
 * What the drawings leave too small. They were made with a few short words; people write titles of three lines, “€12.4 m”
 * and “Verantwortlichkeiten”. Nothing shrinks on a slide, so each size here holds such words in its place. Only “Stage” is
 * for few words, very large: it marks a sentence that runs out of its place.
 */
import type { DrawnFrame, DrawnLayout, DrawnPlaceholder, DrawnType, ThemeDesign } from './design.ts';

/**
 * What a theme may change on one placeholder. It is spread over the drawn placeholder, so a key
 * that is present replaces the drawn value and a key that is left out keeps it.
 */
type Change = DrawnType & { readonly frame?: DrawnFrame; readonly align?: string; readonly verticalAlign?: string };

/**
 * All but the size of the long number is optional. What is missing leaves the drawing as it is:
 * “album” has no height for titles, so its titles keep the height they were drawn with.
 */
interface RoomForWords {
  /** By the name of the text style. */
  readonly styles?: Readonly<Record<string, DrawnType>>;
  /** How high titles are that have the size of their style, and begin where most of them do. */
  readonly titleHeight?: number;
  /** By layout, then by placeholder. */
  readonly layouts?: Readonly<Record<string, Readonly<Record<string, Change>>>>;
  /** The size of “$2.5 million”, which has a layout of its own. */
  readonly longNumber: number;
  /** With a head and six rows it reaches neither source nor footer. */
  readonly table?: { readonly size?: number; readonly padding?: number };
}

/**
 * Frames are left, top, width and height. Placeholders go by the names they have after the roles
 * are given out, so the words of a statement are `title` here and a second column is `body-2`. A
 * name that no placeholder of the layout has changes nothing and raises no error, so check the
 * spelling when adding one.
 */
const ROOMS: Readonly<Record<string, RoomForWords>> = {
  basic: {
    longNumber: 232,
    styles: { title: { size: 68 }, number: { size: 360, tracking: -0.02 } },
    titleHeight: 222,
    layouts: {
      'image-text': { title: { frame: [112, 96, 832, 264], size: 58 }, body: { frame: [112, 396, 688, 552] } },
      section: { body: { frame: [112, 804, 832, 180] } },
      closing: { title: { size: 120 } },
      number: {
        number: { frame: [112, 312, 1696, 480], verticalAlign: 'bottom' },
        body: { frame: [112, 828, 1264, 120] },
      },
      steps: Object.fromEntries([1, 2, 3, 4].map((step) => [`step-${step}`, { size: 40 }])),
    },
    table: { size: 34, padding: 18 },
  },
  editorial: {
    longNumber: 240,
    styles: { title: { size: 76 }, number: { size: 408 } },
    titleHeight: 242,
    layouts: { 'image-text': { title: { size: 56 } }, number: { number: { frame: [66, 324, 1758, 492] } } },
  },
  stage: {
    longNumber: 344,
    styles: { title: { size: 64 }, body: { size: 52 }, number: { size: 560, tracking: -0.02 }, quote: { size: 120 } },
    titleHeight: 204,
    layouts: {
      title: {
        eyebrow: { frame: [96, 84, 560, 180] },
        title: { size: 240, lineHeight: 0.9, tracking: -0.03 },
      },
      section: { title: { size: 240, lineHeight: 0.9, tracking: -0.03 } },
      closing: { title: { size: 240, lineHeight: 0.9, tracking: -0.03 } },
      statement: { title: { size: 144, tracking: -0.01 } },
      'two-columns': {
        body: { frame: [96, 396, 852, 588], size: 44, verticalAlign: 'top' },
        'body-2': { frame: [972, 396, 852, 588], size: 44, verticalAlign: 'top' },
      },
      comparison: {
        'label-a': { frame: [96, 324, 852, 168], size: 72, tracking: -0.01 },
        body: { frame: [96, 516, 852, 468], size: 40 },
        'label-b': { frame: [972, 324, 852, 168], size: 72, tracking: -0.01 },
        'body-2': { frame: [972, 516, 852, 468], size: 40 },
      },
      number: {
        number: { frame: [96, 288, 1728, 588] },
        source: { frame: [972, 936, 852, 96] },
      },
      chart: { source: { frame: [972, 936, 852, 96] } },
      table: { source: { frame: [972, 936, 852, 96] } },
      steps: Object.fromEntries(
        [1, 2, 3, 4].flatMap((step) => [
          [`step-${step}`, { size: 64, tracking: -0.01 }],
          [`detail-${step}`, { size: 40 }],
        ]),
      ),
      'image-text': { title: { size: 56 } },
    },
    table: { size: 40, padding: 16 },
  },
  briefing: {
    longNumber: 216,
    styles: { number: { size: 368 } },
    titleHeight: 204,
    layouts: {
      'image-text': { title: { frame: [384, 84, 708, 216], size: 48 } },
      number: { number: { frame: [384, 288, 1448, 444] } },
      status: { overall: { size: 84 } },
      decision: {
        decision: { size: 66 },
        'costs-label': { frame: [384, 576, 412, 84] },
        'consequences-label': { frame: [384, 696, 412, 84] },
        'owner-label': { frame: [384, 816, 412, 84] },
        'due-label': { frame: [384, 936, 412, 84] },
      },
      timeline: Object.fromEntries([1, 2, 3, 4, 5].map((step) => [`milestone-${step}`, { size: 26 }])),
    },
  },
  lesson: {
    longNumber: 208,
    styles: { title: { size: 66 }, number: { size: 288 } },
    titleHeight: 210,
    layouts: {
      chart: { chart: { frame: [396, 324, 1428, 456] }, body: { size: 40 } },
      task: { body: { size: 46 } },
      definition: { title: { size: 104, frame: [396, 96, 1428, 216] } },
    },
    table: { size: 38, padding: 14 },
  },
  gathering: {
    longNumber: 132,
    styles: { title: { size: 68, tracking: -0.01 }, number: { size: 164, tracking: -0.02 } },
    titleHeight: 204,
    layouts: {
      title: {
        title: { tracking: -0.015 },
        body: { frame: [90, 534, 1140, 96], size: 36 },
        byline: { frame: [1290, 534, 540, 96], size: 36 },
      },
      section: { title: { size: 104, tracking: -0.015 } },
      statement: { title: { tracking: -0.015 } },
      closing: { title: { size: 94, tracking: -0.015 } },
      quote: { title: { size: 84 } },
      comparison: { 'label-a': { size: 39 }, 'label-b': { size: 39 } },
      chart: { body: { size: 39 } },
      programme: Object.fromEntries([1, 2, 3, 4, 5].map((part) => [`event-${part}`, { size: 39 }])),
      speakers: Object.fromEntries([1, 2, 3, 4].map((place) => [`role-${place}`, { size: 32 }])),
      places: { title: { size: 54, frame: [90, 90, 990, 216] } },
      number: { number: { frame: [115, 450, 640, 390] } },
      invitation: { title: { size: 84 }, day: { size: 400 } },
    },
  },
  album: {
    longNumber: 200,
    styles: { number: { size: 312 }, quote: { size: 118 } },
    layouts: { cover: { title: { size: 88 } } },
  },
};

/** @param placeholders by the names that all themes have for them */
export function layoutWithRoom(key: string, layoutKey: string, layout: DrawnLayout): DrawnLayout {
  // A theme without an entry passes through unchanged: no least height for titles, and no changes
  // for any layout.
  const { titleHeight, layouts = {} } = ROOMS[key] ?? {};
  const changes = layouts[layoutKey] ?? {};
  const placeholders = layout.placeholders.map((each): DrawnPlaceholder => {
    // Only titles that take their size from the style are made higher. One with a size of its own
    // was drawn for a special place, as on a cover, and the common height would not suit it.
    const isUsualTitle =
      each.type === 'text' && each.id === 'title' && each.style === 'title' && each.size === undefined;
    // The alignment that counts here is the drawn one, not one that the table of changes sets.
    const frame = isUsualTitle ? heightened(each.frame, titleHeight, each.verticalAlign === 'bottom') : each.frame;
    // The changes come last, so a frame from the table wins over the heightened one. On “basic”,
    // the title of `image-text` gets exactly 264 in height, whatever the 222 for usual titles
    // would have made of it.
    return { ...each, frame, ...changes[each.id] };
  });
  return { ...layout, placeholders };
}

/** The same place for what is said in words: “$2.5 million”, “14,000 km”. */
export function longNumberLayout(key: string, layout: DrawnLayout): DrawnLayout {
  // Expects the number layout after it has been given room, so that the large frame from the table
  // is already in place and only size and sample text differ. On “basic” the words then stand at
  // 232 where the style for a plain number has 360. The theme needs an entry in `ROOMS`, because
  // there is no default for this size.
  const placeholders = layout.placeholders.map((each) =>
    each.id === 'number' ? { ...each, size: ROOMS[key]!.longNumber, text: '$2.5 million' } : each,
  ) as readonly DrawnPlaceholder[];
  return { ...layout, name: 'Long number', placeholders };
}

/**
 * Gives the text styles and the table look of a theme their roomier sizes. The result is meant to
 * be spread over the design, replacing both keys.
 */
export function stylesWithRoom(
  key: string,
  { textStyles, table }: ThemeDesign,
): Pick<ThemeDesign, 'textStyles' | 'table'> {
  const room = ROOMS[key];
  // Merged key by key: on “basic” the title style gets size 68 and keeps its font and weight. The
  // loop runs over the styles of the theme, so an entry for a style that the theme lacks adds
  // none.
  const styles = Object.entries(textStyles).map(([name, style]) => [name, { ...style, ...room?.styles?.[name] }]);
  return { textStyles: Object.fromEntries(styles), table: { ...table, ...room?.table } };
}

/**
 * Makes a frame at least so high. Without a least height the default is the frame's own height,
 * and nothing changes.
 */
function heightened([x, y, width, height]: DrawnFrame, least = height, isHeldBelow: boolean): DrawnFrame {
  // Never negative, so a frame is not made lower: with a least height of 204, one of 150 gains 54,
  // and one of 240 stays.
  const more = Math.max(0, least - height);
  // Words aligned to the bottom keep their lower edge, and the frame grows upwards. With 54 more,
  // a frame at 300 with height 150 moves to 246 with height 204, and both end at 450. Other titles
  // keep their upper edge and grow downwards.
  return [x, isHeldBelow ? y - more : y, width, height + more];
}
