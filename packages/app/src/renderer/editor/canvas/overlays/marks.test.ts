import { expect, test } from 'vitest';
import { showMarks } from './marks.ts';

test('who hears the page is told of what a click does, and not of handles that are dragged', () => {
  const parent = document.createElement('div');
  const help = (label: string) => ({ label, title: label });
  const handle = { key: 'handle', className: '', help: help('Resize'), onPress: () => undefined };
  const link = { key: 'link', className: '', help: help('Edit link'), onClick: () => undefined };
  showMarks(parent, [handle, link]);
  expect([...parent.children].map(({ ariaHidden }) => ariaHidden)).toEqual(['true', null]);
});
