/**
 * What moves in the example presentations. The drawings tell it in words; here it is told in steps, by the theme and
 * the layout of the slide.
 */
type Source = Readonly<Record<string, unknown>>;

/** Everything comes in on one click: the first object with it, each other one after the one before. */
function entrances(...motions: readonly (readonly [object: string, effect: string, duration: number])[]): Source {
  const steps = motions.map(([object, effect, duration], index) => ({
    id: `show-${object}`,
    ...(index > 0 && { start: 'after-previous' }),
    effects: { [object]: { type: 'enter', effect, duration } },
  }));
  return { steps };
}

const CHART_GROWS = entrances(['chart', 'grow', 1.2], ['body', 'fade', 0.4]);

/** Three answers step back, and the right one stays. */
const WRONG_ANSWERS_FADE: Source = {
  steps: [
    {
      id: 'answer',
      curves: Object.fromEntries(
        ['option-1', 'option-3', 'option-4'].map((option) => [
          `${option}.opacity`,
          { keyframes: { [`${option}-faded`]: { time: 0.3, value: 0.3, interpolation: 'ease-out' } } },
        ]),
      ),
    },
  ],
};

export const EXAMPLE_MOTIONS: Readonly<Record<string, Readonly<Record<string, Source>>>> = {
  basic: { chart: CHART_GROWS },
  editorial: { chart: CHART_GROWS },
  stage: { chart: CHART_GROWS },
  briefing: { chart: CHART_GROWS },
  lesson: { question: entrances(['body', 'fade', 0.4]), chart: CHART_GROWS, quiz: WRONG_ANSWERS_FADE },
  gathering: { number: entrances(['number', 'scale', 0.6], ['body', 'fade', 0.4]) },
  album: { chart: CHART_GROWS },
};
