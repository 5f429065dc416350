/*
 * Renders the rail in a browser with two layouts and a menu service that opens nothing but settles
 * with the id in `chosen`. The one test clicks, walks, deletes, arranges, sends and renames, and
 * checks what the callbacks get. The props stay as first given, so `title` remains the shown page
 * whatever is clicked.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { MenuServiceContext } from '../../../kit/controls/menu-service.ts';
import { show, type Shown } from '../../../kit/testing/show.ts';
import { LayoutRail } from './layout-rail.tsx';

let shown: Shown;
afterEach(() => shown.hide());

const written = {
  open: '<section class="vq-scene-slide" style="width:1920px;height:1080px;background:#1f4bff">',
  parts: [],
};
const preview = (layout: string) => ({ layout, scheme: 'light', written });

test('layouts are chosen, named and arranged beside their master', async () => {
  const [onNavigate, onRename, onArrange, onSend] = [vi.fn(), vi.fn(() => true), vi.fn(), vi.fn()];
  let chosen: string | null = 'moveUp';
  const menus = {
    after: vi.fn(),
    // Reads `chosen` when it is called, so the answer has to be set before the right-click that
    // opens the menu.
    menu: async (_items: unknown, _place: unknown, settle: (id: string | null) => void) => settle(chosen),
  };
  shown = show(
    <MenuServiceContext value={menus}>
      <LayoutRail
        master={preview('master')}
        layouts={['title', 'quote'].map((key) => ({ key, name: key, preview: preview(key), unavailable: false }))}
        fonts={[]}
        size={{ width: 1920, height: 1080 }}
        shown={{ kind: 'layout', key: 'title' }}
        selected={['title']}
        locked={false}
        onNavigate={onNavigate}
        onAdd={vi.fn()}
        onRename={onRename}
        onArrange={onArrange}
        themeEntries={async () => ({ move: [], duplicate: [] })}
        onSend={onSend}
      />
    </MenuServiceContext>,
  );
  const quote = shown.find('[aria-label="Layout 2: quote"]');
  await userEvent.click(quote);
  expect(onNavigate).toHaveBeenLastCalledWith({ type: 'select', key: 'quote' });
  await userEvent.keyboard('{ArrowUp}');
  expect(onNavigate).toHaveBeenLastCalledWith({ type: 'walk', toward: 'up' });
  await userEvent.keyboard('{Delete}');
  // Delete goes to the shown page, which is still `title`, and not to the `quote` that was
  // clicked.
  expect(onArrange).toHaveBeenLastCalledWith('delete', 'title');
  await userEvent.click(quote, { button: 'right' });
  expect(onArrange).toHaveBeenCalledWith('moveUp', 'quote');
  chosen = 'move:calm';
  await userEvent.click(quote, { button: 'right' });
  // The id `move:calm` is split at the colon into the way of sending and the key of the theme.
  expect(onSend).toHaveBeenCalledWith('move', 'quote', 'calm');

  chosen = 'rename';
  await userEvent.click(quote, { button: 'right' });
  await userEvent.keyboard('  Said  well {Enter}');
  // The outer spaces are gone and the double one inside has become one.
  expect(onRename).toHaveBeenCalledWith('quote', 'Said well');
});
