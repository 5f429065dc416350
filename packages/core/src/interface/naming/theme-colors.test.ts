/*
 * Covers both sources of a name, the interface's table and the key itself, with keys that every
 * plain object inherits among the cases.
 */
import { expect, test } from 'vitest';
import { colorRoleName, isUnnamedColorRole, schemeName } from './theme-colors.ts';

test('roles and schemes have the interface’s words, and a theme’s own ones those of their keys', () => {
  expect([colorRoleName('accent'), schemeName('dark')]).toEqual(['Accent', 'Dark']);
  // Neither key is an own entry: a bare index would find the inherited `constructor` function
  // instead of falling back to the key.
  expect([colorRoleName('brand-tint'), colorRoleName('constructor')]).toEqual(['Brand tint', 'Constructor']);
  expect([isUnnamedColorRole('link'), isUnnamedColorRole('toString')]).toEqual([false, true]);
});
