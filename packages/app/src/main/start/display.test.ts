/*
 * Checks which variables a launch record keeps and how its words become full places; the platform
 * is passed in, so the answers for Linux and macOS can both be tested on one computer.
 */
import { expect, test } from 'vitest';
import { hasDisplay, launchRecord, namedPlaces } from './display.ts';

test('a launch brings its display along, and nothing else of its environment', () => {
  const { display } = launchRecord(['Talk'], { DISPLAY: ':1', XAUTHORITY: '/key', API_KEY: 'secret' });
  expect(display).toEqual({ DISPLAY: ':1', XAUTHORITY: '/key' });
  expect([hasDisplay(display!, 'linux'), hasDisplay({}, 'linux'), hasDisplay({}, 'darwin')]).toEqual([
    true,
    false,
    true,
  ]);
});

test('what a launch names is found from any folder', () => {
  const launch = { arguments: ['--flag', 'Talk', '/a/b', 'velmora://theme/1'], folder: '/home' };
  expect(namedPlaces(launch)).toEqual(['/home/Talk', '/a/b', 'velmora://theme/1']);
});
