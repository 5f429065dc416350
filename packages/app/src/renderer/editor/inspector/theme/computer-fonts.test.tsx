import { expect, onTestFinished, test, vi } from 'vitest';
import { show } from '../../../kit/testing/show.ts';
import { type EditorPage, installEditorPageServices } from '../../state/editor-page.ts';
import { useComputerFonts } from './computer-fonts.ts';

function Fonts() {
  return <p>{useComputerFonts().join(', ')}</p>;
}

test('a font that was installed in another program is offered when its author comes back', async () => {
  const computerFontFamilies = async () => []; // as they were known before
  // The first call finds nothing, and later ones find the font.
  const newestComputerFontFamilies = vi.fn(async () => ['Harbour Sans']).mockResolvedValueOnce([]);
  const bridge = { computerFontFamilies, newestComputerFontFamilies };
  onTestFinished(installEditorPageServices({ bridge } as unknown as EditorPage));
  const { find, hide } = show(<Fonts />);
  onTestFinished(hide);
  // The first look must have used up the empty answer before the focus event starts the second.
  await expect.poll(() => newestComputerFontFamilies.mock.calls.length).toBe(1);
  dispatchEvent(new Event('focus'));
  await expect.poll(() => find('p').textContent).toBe('Harbour Sans');
});
