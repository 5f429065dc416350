/** The colours of the brand, for the windows that show it. They stand on the page as `--brand-…`. */
import { fillCss } from '@velmora/core/objects/paint/fills';
import type { LinearGradient } from '@velmora/core/objects/records/property-values';

const downwards = (stops: LinearGradient['stops']): LinearGradient => ({ type: 'linear', angle: 180, stops });

/**
 * The names become parts of custom properties. Colours and gradients share the prefix `--brand-`,
 * so a name used in both would be declared twice, and the later gradient would win.
 */
const BRAND_TOKENS = {
  color: {
    'mandarin-300': '#FF963B',
    'mandarin-500': '#FA7B26',
    'mandarin-600': '#F2641F',
    'ember-700': '#D9480F',
    'ember-800': '#B83A0B',
    'ember-900': '#802410',
    'ivory-50': '#FFFAF4',
    'ivory-100': '#FFF6EA',
    'ivory-200': '#FFF1DF',
    'ink-900': '#17120F',
    'ink-800': '#231B16',
    'ink-700': '#3A302A',
    stone: '#6B605A',
    smoke: '#BDB2A9',
    'muted-on-pop': '#524843',
    apricot: '#FECAA3',
    butter: '#FBE991',
    mint: '#AFF3D4',
    sky: '#B4E0FF',
    lilac: '#D1C4FE',
    guide: '#FF3B80',
    /** One for each person in a presentation. */
    presence: ['#FF3B80', '#12B3A8', '#7A5CFF'],
  },
  gradient: {
    tile: downwards([{ color: '#FF963B' }, { color: '#FA7B26', position: 0.52 }, { color: '#F2641F' }]),
    bird: downwards([{ color: '#FFFAF4' }, { color: '#FFF1DF' }]),
  },
  ease: {
    flight: [0.22, 1, 0.36, 1],
    settle: [0.16, 1, 0.3, 1],
    sweep: [0.65, 0, 0.35, 1],
    snap: { 'damping-ratio': 0.755 },
  },
} as const;

/**
 * Built once as the module loads, so it must stand below the tokens it reads; `declarations` may
 * follow, since function declarations are hoisted.
 */
const brandStyle = `:root {\n${declarations().join('\n')}\n}`;

/** Puts the brand's colours on the page. Gives what takes them away. */
export function installBrandStyle(): () => void {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(brandStyle);
  // Adopted sheets apply to the document without an element in its head, and pushing leaves those
  // of others in place.
  document.adoptedStyleSheets.push(sheet);
  return () => {
    // Takes out this very sheet by identity. Sheets adopted in the meantime stay, and a second
    // call changes nothing.
    document.adoptedStyleSheets = document.adoptedStyleSheets.filter((each) => each !== sheet);
  };
}

/**
 * Turns each token into one line, such as `--brand-mint: #AFF3D4;` or `--brand-ease-flight:
 * cubic-bezier(0.22, 1, 0.36, 1);`. An entry with a damping ratio gives
 * `--brand-snap-damping-ratio: 0.755;` instead of a curve. The list under `presence` is no text
 * and is left out, so no custom property exists for it.
 */
function declarations(): readonly string[] {
  const { color, gradient, ease } = BRAND_TOKENS;
  return [
    ...Object.entries(color).flatMap(([name, value]) =>
      typeof value === 'string' ? [`--brand-${name}: ${value};`] : [],
    ),
    ...Object.entries(gradient).map(([name, fill]) => `--brand-${name}: ${fillCss(fill).image};`),
    ...Object.entries(ease).map(([name, value]) =>
      'damping-ratio' in value
        ? `--brand-${name}-damping-ratio: ${value['damping-ratio']};`
        : `--brand-ease-${name}: cubic-bezier(${value.join(', ')});`,
    ),
  ];
}
