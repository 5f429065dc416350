import { expect, onTestFinished, test, vi } from 'vitest';
import { show } from '../../../kit/testing/show.ts';
import { type EditorPage, installEditorPageServices } from '../../state/editor-page.ts';
import { useComputerFonts } from './computer-fonts.ts';

function Fonts() {
  return <p>{useComputerFonts().join(', ')}</p>;
}

test('a font that is installed while the theme is open is offered', async () => {
  const computerFontFamilies = vi.fn(async () => ['Harbour Sans']).mockResolvedValueOnce([]);
  onTestFinished(installEditorPageServices({ bridge: { computerFontFamilies } } as unknown as EditorPage));
  const { find, hide } = show(<Fonts />);
  onTestFinished(hide);
  await expect.poll(() => find('p').textContent, { timeout: 5000 }).toBe('Harbour Sans');
});
