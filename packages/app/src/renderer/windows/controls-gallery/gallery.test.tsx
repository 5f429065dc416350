/*
 * Walks the rendered gallery in a real browser with the Tab key, then checks names and help. One
 * gallery is shown for the whole file and taken down at the end.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { FOCUSABLE } from '../../kit/focus/elements.ts';
import { noHost } from '../../kit/page/page-host.ts';
import { setUpPage } from '../../kit/page/page-setup.ts';
import { show, type Shown } from '../../kit/testing/show.ts';
import { ControlsGallery } from './gallery.tsx';

let gallery: Shown;
let remove: () => void;
beforeAll(async () => {
  remove = await setUpPage(noHost, () => (gallery = show(<ControlsGallery />)));
});
afterAll(() => {
  gallery.hide();
  remove();
});

test('every control is reached by Tab, has a name and tells its help at the foot', async () => {
  const panel = gallery.find('.controls-gallery-panel');
  // Controls with a negative tabIndex, disabled ones and unseen ones are left out, since Tab isn't
  // meant to stop there.
  const expected = [...panel.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
    (control) => control.tabIndex >= 0 && !control.matches(':disabled') && control.checkVisibility(),
  );
  expected[0]!.focus();
  const reached = new Set<Element | null>();
  // Ends when Tab moves the focus out of the panel, so focus must be inside before the loop
  // starts.
  while (panel.contains(document.activeElement)) {
    reached.add(document.activeElement);
    await userEvent.keyboard('{Tab}');
  }
  expect(expected.filter((control) => !reached.has(control))).toEqual([]);
  for (const control of expected) await expect.element(control).toHaveAccessibleName();
  expect(gallery.element.querySelector('[title]')).toBe(null);

  // The expected sentence is the info of the Size field in the inspector panel.
  panel.querySelector<HTMLElement>('[aria-label="Size"]')!.focus();
  const help = () => gallery.find('.scene-info-view').textContent;
  await expect.poll(help).toContain('How large the letters are.');
});
