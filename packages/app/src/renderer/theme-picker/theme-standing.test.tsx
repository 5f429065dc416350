/*
 * Shows three themes in a browser, the middle one refused, and tries to use that one with the
 * mouse and to reach it with the keys.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import type { NewPresentationTheme } from '../../shared/contracts/new-presentations.ts';
import { show, type Shown } from '../kit/testing/show.ts';
import { ThemeTileGroup } from './theme-tile-group.tsx';

/**
 * Kept outside the test so that afterEach can remove the tiles even when an expectation fails.
 */
let shown: Shown;
afterEach(() => shown.hide());

const themes = ['one', 'refused', 'two'].map((id): NewPresentationTheme => ({
  id,
  themeKey: id,
  themeId: id,
  name: id,
  fromHub: false,
  exampleSlides: 0,
  preview: 'data:,',
  canvas: { width: 16, height: 9 },
  layouts: [],
}));

test('a theme that can’t be used says why, and the keys pass over it', async () => {
  const [onSelect, onActivate] = [vi.fn(), vi.fn()];
  shown = show(
    <ThemeTileGroup
      prefix="theme-chooser"
      label="Themes"
      themes={themes}
      selectedId="one"
      busy={false}
      returnCreates
      info={() => ''}
      standing={({ id }) => ({ current: id === 'one', refusal: id === 'refused' ? 'It is broken.' : undefined })}
      onSelect={onSelect}
      onActivate={onActivate}
    />,
  );
  // Finds the tile's label, which carries the refusal and also listens for double clicks.
  const refused = shown.find('[data-info-reason="It is broken."]');
  refused.dispatchEvent(new MouseEvent('dblclick', { bubbles: true }));
  expect(onActivate).not.toHaveBeenCalled();
  shown.find<HTMLInputElement>('input').focus();
  // Without the refused theme the list is "one", "two", so one step from "one" leads to "two".
  await userEvent.keyboard('{ArrowRight}');
  expect(onSelect).toHaveBeenCalledWith('two');
});
