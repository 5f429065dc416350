/*
 * Takes one motion through the whole list of names, so what an earlier look leaves behind would
 * spoil the match for the next name. The second test covers looks without a name and the way out
 * of a cut.
 */
import { expect, test } from 'vitest';
import { readTextMotion, type TextMotions, writtenTextMotion } from '../../objects/records/text-motion.ts';
import { namedLookOf, namedLooks, withNamedLook } from './named-looks.ts';

test('every named effect is known again after it went through a file', () => {
  for (const kind of ['enter', 'exit'] as const) {
    let motion: TextMotions[typeof kind] = readTextMotion(
      kind,
      { 'based-on': 'word', fade: 0.5, interpolation: 'bounce' },
      [],
    );
    for (const name of namedLooks(kind)) {
      motion = readTextMotion(kind, writtenTextMotion(kind, withNamedLook(kind, motion, name) as never), []);
      expect(namedLookOf(kind, motion)).toBe(name);
      expect(motion.fade).toBe(0.5);
    }
  }
});

test('a look that no name stands for is the author’s own, and a cut lets pieces move again', () => {
  const own = readTextMotion('enter', { 'based-on': 'word', from: { offset: { y: 1 }, blur: 0.2 } }, []);
  expect(namedLookOf('enter', own)).toBeUndefined();
  // The look still equals that of "rise", but "hold" is matched with "cut" alone, so neither name
  // fits.
  expect(namedLookOf('enter', { ...withNamedLook('enter', own, 'rise'), interpolation: 'hold' })).toBeUndefined();

  const cut = withNamedLook('enter', { ...own, interpolation: 'bounce' }, 'cut');
  expect(cut.interpolation).toBe('hold');
  // The cut replaced "bounce" with "hold", so the default comes back here, not the earlier choice.
  expect(withNamedLook('enter', cut, 'rise').interpolation).toBe('ease-out');
});
