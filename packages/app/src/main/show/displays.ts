/** On which display a show plays, and where its presenter sees the notes. */
import type { Bounds, Display, DisplayView, Size } from '@velmora/shell/desktop-shell';

export interface ShowPlaces {
  readonly audience: Display;
  /** Where the presenter's window goes; absent without one. */
  readonly presenter?: Display;
  /** The next show shall play there again. */
  readonly remember: boolean;
}

/**
 * The slides go to another display than the editor's: the one of the last show, or else the largest.
 *
 * @param last where that display was
 */
export function showPlaces(
  { displays, current }: DisplayView,
  last: Bounds | undefined,
  wants: { readonly rehearsal: boolean; readonly presenter: boolean },
): ShowPlaces {
  const own = displays.find(({ id }) => id === current) ?? displays[0]!;
  if (wants.rehearsal) return { audience: own, remember: false };
  const others = displays.filter((display) => display !== own);
  const audience = others.find(({ bounds }) => last && isSamePlace(bounds, last)) ?? largestOf(others) ?? own;
  const hasPresenter = wants.presenter && audience !== own;
  return { audience, ...(hasPresenter && { presenter: own }), remember: audience !== own };
}

export const isSamePlace = (one: Bounds, other: Bounds): boolean =>
  one.x === other.x && one.y === other.y && one.width === other.width && one.height === other.height;

/** Of two equal ones the first. */
function largestOf(displays: readonly Display[]): Display | undefined {
  const area = ({ bounds }: Display) => bounds.width * bounds.height;
  return displays.reduce<Display | undefined>(
    (largest, display) => (largest && area(largest) >= area(display) ? largest : display),
    undefined,
  );
}

// A presenter's window beside a show that plays in the editor's

const MARGIN = 16;
const TITLE_BAR = 28;
const AUDIENCE_SHARE = 0.58;
const LEAST_AUDIENCE: Size = { width: 480, height: 270 };
export const LEAST_PRESENTER: Size = { width: 480, height: 480 };

/** As if the slides had the left of the display: so their presenter sees both, wherever the editor's window stands. */
export function presenterBeside(area: Bounds, slide: Size): Bounds {
  const ratio = slide.width / slide.height;
  const room = area.height - 2 * MARGIN - TITLE_BAR;
  const wanted = Math.min(Math.round(AUDIENCE_SHARE * area.width), area.width - 3 * MARGIN - LEAST_PRESENTER.width);
  const height = Math.min(Math.round(wanted / ratio), room);
  const audienceWidth = Math.max(LEAST_AUDIENCE.width, Math.round(height * ratio));
  const x = area.x + MARGIN + audienceWidth + MARGIN;
  return {
    x,
    y: area.y + MARGIN + TITLE_BAR,
    width: Math.max(LEAST_PRESENTER.width, area.x + area.width - MARGIN - x),
    height: Math.min(room, Math.max(LEAST_AUDIENCE.height, height, LEAST_PRESENTER.height)),
  };
}
