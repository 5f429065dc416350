/** Another theme for the whole presentation. */
import { isThemeKey } from '@velmora/core/base/names/member-paths';
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { type Applier, idEffects } from '../operation-run.ts';
import { relaySlide } from '../relayout/relayout-slides.ts';
import { refuseUnreadObjects } from './slide-layouts.ts';
import { rescalingOf } from './slide-size.ts';

/**
 * Without the theme itself at hand only its name is written. Its slides follow once the theme has been read, by
 * `relayoutSlides`.
 */
export const setTheme: Applier<'setTheme'> = ({ theme: key, rescale }, run) => {
  if (!isThemeKey(key)) throw new TypeError('setTheme.theme must be a theme key');
  const { staged, handles, context } = run;
  const { settings } = handles;
  if (staged.get(settings, 'theme') === key) {
    // Checked before the report of no change, so that a rescale is not silently dropped.
    if (rescale !== undefined) throw new TypeError('setTheme.rescale requires a change of theme');
    throw new PresentationNoChangeError();
  }
  staged.stage([[settings, 'theme', key]]);
  const before = context.theme;
  const after = context.landing?.theme;
  // If the new theme is not at hand, or either theme is refused, the change ends with the staged
  // name.
  if (!after || after.refusal || before.refusal) return {};

  const rescaling =
    rescale === undefined ? undefined : rescalingOf(rescale, ['setTheme', 'rescale'], before.master, after.master);
  const effects = idEffects({});
  // A layout may have another key in the new theme; one that is not in the map keeps its key.
  const keyAfter = (key: string) => context.landing?.layoutKeys?.get(key) ?? key;
  for (const { id } of staged.navigation.slides) {
    const { record } = staged.readSlide(id);
    // May be undefined. The change then names no layout, and relaySlide has to do without one.
    const layout = after.layouts.get(keyAfter(record.layout));
    refuseUnreadObjects(run, record, layout, after, 'theme');
    // One rescaling serves all slides, and relaySlide receives the same effects object for each,
    // so the ids of the whole run end up together.
    const change = { before, after, keepsSpaces: true, ...(layout && { layout }), ...(rescaling && { rescaling }) };
    relaySlide(staged, id, change, effects);
  }
  return { ids: effects };
};
