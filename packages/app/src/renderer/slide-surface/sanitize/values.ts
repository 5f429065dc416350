/**
 * What the values of slide markup may be. Where the writers use one fixed form, such as for a transform, only that form
 * passes, with its numbers in their bounds. Nothing may load but files of the presentation and pictures that are part
 * of the markup.
 */
import { colorOfCss } from '@velmora/core/base/colors/color-css';
import { presentationMediaTypeForPath } from '@velmora/core/base/names/member-paths';
import { EMBEDDED_PICTURE, MARKUP_BOUNDS, renderedIdKind, renderedReference } from '@velmora/core/markup/vocabulary';
import { LINEAR_STOP_LIMIT } from '@velmora/core/objects/paint/fills';
import { parseSchemeUrl, type Scheme } from '@velmora/shell/addresses';
import { cssFunctions, splitOutside, type CssFunction } from './scan.ts';

const { coordinate, rotation, scale, perspective, blur, em } = MARKUP_BOUNDS;

export function allowedStyleValue(property: string, value: string): boolean {
  switch (property) {
    case 'transform':
      // The pivot form needs a check of its own: it has `translate` twice, which
      // `allowedTransform` refuses as a repeated name.
      return allowedTransform(value, true) || isPivotTransform(cssFunctions(value) ?? []);
    case 'filter':
      return allowedFilter(value);
    case 'background-image':
      return value === 'none' || allowedGradient(value);
    default:
      return allowedPlainValue(value);
  }
}

// Numbers

/** Whether the text is a number with this unit, between the limits. */
function measures(text: string, unit: string, least: number, most: number): boolean {
  if (!text.endsWith(unit)) return false;
  const digits = text.slice(0, text.length - unit.length);
  // Text that isn't a plain number becomes NaN, and comparisons with NaN are false, so it is
  // refused without a branch of its own. With an empty unit the whole text has to be the number:
  // `12px` fails there, while `-.5em` with the unit `em` is measured as -0.5.
  const number = /^-?(?:\d+(?:\.\d+)?|\.\d+)(?:e[+-]?\d+)?$/.test(digits) ? Number(digits) : NaN;
  return number >= least && number <= most;
}

const within = (text: string, unit: string, limit: number) => measures(text, unit, -limit, limit);

function amount(text: string, least: number, most: number): boolean {
  return text.endsWith('%') ? measures(text, '%', least * 100, most * 100) : measures(text, '', least, most);
}

// Transforms

export function allowedTransform(value: string, twoAxisScale = false): boolean {
  const functions = cssFunctions(value) ?? [];
  const names = functions.map(({ name }) => name);
  // `translateX` and `translateY` count as different names, so they may stand together. A value
  // that `cssFunctions` can't read ends here, too, as an empty list.
  if (functions.length < 1 || functions.length > 4 || new Set(names).size < names.length) return false;
  if (names[0] === 'perspective' && !names.slice(1).every((name) => /^rotate[xy]$/.test(name))) return false;
  return functions.every(({ name, args }, index) => {
    const given = splitOutside(args, ',');
    const [first = '', second] = given;
    switch (name) {
      case 'perspective':
        return index === 0 && (measures(first, 'px', 1, perspective) || measures(first, '', 1, perspective));
      case 'rotate':
        return given.length === 1 && within(first, 'deg', rotation);
      case 'rotatex':
      case 'rotatey':
        return given.length === 1 && within(first, 'deg', 180);
      case 'scale':
        if (second === undefined) return measures(first, '', 0, scale);
        if (given.length > 2) return false;
        // Of two factors, each may be 1 or -1, which keeps or mirrors its axis. Others need
        // `twoAxisScale` and can't be negative: `scale(-1, 1)` passes without it, `scale(-2, 1)`
        // not even with it.
        return given.every((factor) => /^-?1$/.test(factor) || (twoAxisScale && measures(factor, '', 0, scale)));
      case 'translate':
        return given.length <= 2 && (given.every(isEm) || given.every(isHalf));
      case 'translatex':
      case 'translatey':
        return given.length === 1 && (isEm(first) || isHalf(first));
      case 'translatez':
        return first === '0px';
      default:
        return false;
    }
  });
}

const isEm = (text: string) => within(text, 'em', em);
const isHalf = (text: string) => /^-?50%$/.test(text);

/** What moves a group with its members: to its place, turned and scaled about a point, and back from that point. */
function isPivotTransform(functions: readonly CssFunction[]): boolean {
  const moves = (args: string) => {
    const lengths = splitOutside(args, ',');
    return lengths.length === 2 && lengths.every((length) => within(length, 'px', coordinate));
  };
  const names = functions.map(({ name }) => name).join(' ');
  // Joining the names checks their order and count at once; only the scale may be left out. The
  // moves are in px, which `allowedTransform` doesn't take for a `translate`, so just rotation and
  // scale are handed on to it, one at a time.
  if (!/^translate rotate (?:scale )?translate$/.test(names)) return false;
  return functions.every(({ name, args }) =>
    name === 'translate' ? moves(args) : allowedTransform(`${name}(${args})`, true),
  );
}

// Gradients

export function allowedGradient(value: string): boolean {
  const [, kind = '', inner = ''] = /^(linear|radial)-gradient\((.*)\)$/is.exec(value) ?? [];
  const items = splitOutside(inner, ',');
  const isLinear = kind.toLowerCase() === 'linear';
  const hasPlace = isLinear ? /^-?(?:\d+(?:\.\d+)?|\.\d+)deg$/.test(items[0]!) : isRadialPlace(items[0]!);
  // A first item that is no angle or place counts as a stop: `linear-gradient(#fff 0%,#000 100%)`
  // has two stops, but `linear-gradient(90deg,#fff)` has one left and is refused.
  const stops = hasPlace ? items.slice(1) : items;
  return stops.length >= 2 && stops.every((stop) => allowedColorStop(stop, isLinear ? LINEAR_STOP_LIMIT : 0));
}

function isRadialPlace(item: string): boolean {
  const words = item.split(/\s+/);
  return words.every(
    (word) => /^(?:circle|ellipse|farthest-corner|at)$/.test(word) || within(word, 'px', coordinate) || isPercent(word),
  );
}

const isPercent = (text: string) => within(text, '%', LINEAR_STOP_LIMIT);

export function allowedColorStop(item: string, tolerance = 0): boolean {
  // Only a last word ending in `%` is split off, so blanks within a colour don't matter: `rgba(0,
  // 0, 0, 0.5) 20%` gives the colour `rgba(0, 0, 0, 0.5)` and the position `20%`.
  const [, color = item, position] = /^(.*\S)\s+(\S+%)$/s.exec(item) ?? [];
  return allowedColor(color) && (position === undefined || measures(position, '%', -tolerance, 100 + tolerance));
}

function allowedColor(color: string): boolean {
  if (/^#(?:[\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})$/i.test(color) || colorOfCss(color) !== undefined) return true;
  const [, name, args = ''] = /^(rgba?)\(([^()]*)\)$/.exec(color) ?? [];
  const parts = splitOutside(args, ',');
  return (
    parts.length === (name === 'rgba' ? 4 : 3) &&
    parts.every((part, index) => measures(part, '', 0, index === 3 ? 1 : 255))
  );
}

// Filters

const AMOUNTS: Readonly<Record<string, readonly [least: number, most: number]>> = {
  brightness: [0.5, 2],
  contrast: [0, 2],
  saturate: [0, 2],
  grayscale: [0, 1],
  opacity: [0, 1],
};

export function allowedFilter(value: string): boolean {
  if (value.toLowerCase() === 'none') return true;
  const functions = cssFunctions(value) ?? [];
  return functions.length >= 1 && functions.length <= 11 && functions.every(isFilter);
}

function isFilter({ name, args }: CssFunction): boolean {
  // Names come from the markup. Without `hasOwn`, `constructor(1)` would find what the object
  // inherits and take it for limits.
  const limits = Object.hasOwn(AMOUNTS, name) ? AMOUNTS[name] : undefined;
  if (limits) return amount(args, ...limits);
  if (name === 'url') return renderedReference(args, 'filter') !== undefined;
  return name === 'blur' && measures(args, 'px', 0, blur);
}

// Everything else

const FUNCTIONS = new Set(
  'calc clamp color-mix inset linear-gradient max min path polygon radial-gradient rgb rgba url var'.split(' '),
);
const STRING = /"(?:[^"\\]|\\.)*"|'(?:[^'\\]|\\.)*'/gs;
/**
 * Digits right behind a word character, `#` or `-` belong to a name or colour, as in `#123456` or
 * `--vq-2`, and aren't measured.
 */
const NUMBER = /(?<![\w#-])-?(?:\d+(?:\.\d*)?|\.\d+)(?:e[+-]?\d+)?/gi;

/** A value without a form of its own: known functions, numbers in their bounds, strings, and no address but ours. */
export function allowedPlainValue(value: string): boolean {
  if (!value) return false;
  // Addresses have to be read before strings are emptied below, because a quoted address is itself
  // a string.
  const addresses = [...value.matchAll(/url\(\s*("[^"]*"|'[^']*'|[^)]*)\s*\)/gi)];
  if (!addresses.every(([, address = '']) => allowedReference(address.replace(/^["']|["']$/g, '')))) return false;
  const bare = value.replace(STRING, '""');
  // With whole strings reduced to `""`, a lone quote means one that never closes. What a string
  // holds is free, so `"a;b"` passes. A backslash outside of strings is refused because CSS
  // escapes could spell a function name that the list below wouldn't recognise.
  if (/[\\;{}<>@!]|\/\*/.test(bare) || /(?<!")"(?!")|'/.test(bare)) return false;
  const functions = [...bare.matchAll(/([\w-]*)\(/g)];
  return (
    functions.every(([, name = '']) => name === '' || FUNCTIONS.has(name.toLowerCase())) &&
    [...bare.matchAll(NUMBER)].every(([number]) => Math.abs(Number(number)) <= coordinate)
  );
}

function allowedReference(address: string): boolean {
  return address.startsWith('#') ? renderedIdKind(address.slice(1)) !== undefined : allowedMediaSource(address, true);
}

export function allowedMediaSource(url: string, isImage: boolean, scheme: Scheme = 'vq-file'): boolean {
  if (isImage && EMBEDDED_PICTURE.test(url)) return true;
  const place = parseSchemeUrl(url, [scheme]);
  if (!place) return false;
  const query = /\?([^#]*)/.exec(url)?.[1];
  // This pattern has no `&`, so a second parameter is left to the last check. There a picture
  // address may add `still` with 64 hex digits, if the file is a GIF, PNG, SVG or video.
  if (query === undefined || /^v=[\w%.:-]+$/.test(query)) return true;
  const hasStill = /\.(?:gif|png|svg)$/i.test(place.path) || presentationMediaTypeForPath(place.path) === 'video';
  return isImage && hasStill && /^v=[\w%.:-]+&still=[\da-f]{64}$/.test(query);
}
