/*
 * Drives the mounted welcome screen with key presses and clicks, against a host whose answers are
 * fixed and whose spies record what was asked of it. The keyboard gets its place only after the
 * lists have been read, so the tests poll for focus before they press anything. Part of the
 * screen's state lives in a store outside of the component, which is why it is reset before each
 * test.
 */
import { userEvent } from 'vitest/browser';
import { beforeEach, expect, test, vi } from 'vitest';
import type { NewPresentationTheme } from '../../../shared/contracts/new-presentations.ts';
import { show } from '../../kit/testing/show.ts';
import { welcomeStore } from '../../theme-picker/welcome-store.ts';
import { WelcomeScreen, type WelcomeHost } from './welcome-screen.tsx';

/**
 * One id serves as key and name, so assertions can use it directly. Only 'plain' comes without
 * example slides.
 */
const theme = (id: string, category: string): NewPresentationTheme => ({
  id,
  category,
  themeKey: id,
  themeId: id,
  name: id,
  fromHub: false,
  exampleSlides: id === 'plain' ? 0 : 3,
  preview: 'data:,',
  canvas: { width: 16, height: 9 },
  layouts: [],
});
/**
 * Exactly as many as the screen offers at once, so the button to all themes is absent until a test
 * adds a fourth.
 */
const THEMES = [theme('basic', 'essentials'), theme('stage', 'essentials'), theme('plain', 'business')];

/**
 * Each recent name also makes its root: 'First' is listed under '/First'.
 */
function open(themes: readonly NewPresentationTheme[], recents: readonly string[] = []) {
  const host = {
    newPresentationThemes: async () => themes,
    newPresentation: vi.fn<WelcomeHost['newPresentation']>(async () => null),
    listRecents: async () => recents.map((name) => ({ root: `/${name}`, name, location: '~', openedAt: Date.now() })),
    forgetRecent: vi.fn<WelcomeHost['forgetRecent']>(async () => undefined),
    openPresentation: async () => undefined,
    openPresentationWindow: async () => undefined,
    revealPresentation: async () => undefined,
  };
  return { host, shown: show(<WelcomeScreen host={host} opening={false} openError={null} />) };
}

// The second argument replaces the whole state instead of merging into it.
beforeEach(() => welcomeStore.setState(welcomeStore.getInitialState(), true));

test('arrow keys only select a theme; Return, a click and its number make a presentation', async () => {
  const { host, shown } = open(THEMES);
  // Without recents the keyboard goes to the checked theme, which is the first.
  await expect.poll(() => document.activeElement?.getAttribute('value')).toBe('basic');
  // The selection goes from basic to stage, on to plain with Shift held, and back to stage.
  await userEvent.keyboard('{ArrowRight}{Shift>}{ArrowDown}{/Shift}{ArrowLeft}');
  expect(document.activeElement?.getAttribute('value')).toBe('stage');
  expect(host.newPresentation).not.toHaveBeenCalled();

  const made = () => host.newPresentation.mock.calls.map(([{ catalogKey }]) => catalogKey);
  await userEvent.keyboard('{Enter}');
  // The radios are disabled while a presentation is being made, and a request in that time would
  // be dropped, so the next step waits for them.
  await expect.poll(() => shown.element.querySelector('input:disabled')).toBeNull();
  await userEvent.click(shown.find('input[value="basic"]').parentElement!);
  await expect.poll(() => shown.element.querySelector('input:disabled')).toBeNull();
  await userEvent.keyboard('3');
  await expect.poll(made).toEqual(['stage', 'basic', 'plain']);
  expect(shown.element.querySelector('.welcome-all-themes')).toBeNull();
  shown.hide();
});

test('Delete forgets a presentation and goes on to the next; with Shift it does nothing', async () => {
  const { host, shown } = open(THEMES, ['First', 'Second']);
  // The main button of a recent row carries its name in this attribute.
  const focused = () => document.activeElement?.getAttribute('data-info-title');
  await expect.poll(focused).toBe('First');
  await userEvent.keyboard('{Shift>}{Backspace}{/Shift}');
  expect(host.forgetRecent).not.toHaveBeenCalled();
  await userEvent.keyboard('{Delete}');
  await expect.poll(focused).toBe('Second');
  await userEvent.keyboard('{Delete}');
  expect(host.forgetRecent.mock.calls).toEqual([['/First'], ['/Second']]);
  // With no row left, the keyboard passes to the themes.
  await expect.poll(() => document.activeElement?.getAttribute('type')).toBe('radio');
  shown.hide();
});

test('all themes stand in their categories, and one without examples can’t have them', async () => {
  const { shown } = open([...THEMES, theme('album', 'personal')]);
  await expect.poll(() => shown.element.querySelector('.welcome-all-themes')).not.toBeNull();
  await userEvent.click(shown.find('.welcome-all-themes'));
  const categories = [...shown.element.querySelectorAll('.welcome-catalog-category')].map((each) => each.textContent);
  // Each entry's text is its name followed directly by its count.
  expect(categories).toEqual(['All4', 'Essentials2', 'Business1', 'Personal1']);
  // Index 2 is Business, where 'plain' is the only theme, so the checkbox is cleared and disabled.
  // Returning to Essentials shows it checked again: the setting itself was kept.
  await userEvent.click(shown.element.querySelectorAll('.welcome-catalog-category')[2]!);
  const examples = shown.find<HTMLInputElement>('input[type="checkbox"]');
  expect([examples.checked, examples.disabled]).toEqual([false, true]);
  await userEvent.click(shown.element.querySelectorAll('.welcome-catalog-category')[1]!);
  expect([examples.checked, examples.disabled]).toEqual([true, false]);
  shown.hide();
});
