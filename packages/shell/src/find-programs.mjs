// Where the browser and the media programs stand on this computer. Plain Node.js: set-up reads it too.

import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const BROWSER_NAMES = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'microsoft-edge',
  'chrome',
  'msedge',
];

const BROWSER_PLACES = {
  linux: ['/usr/bin/chromium', '/snap/bin/chromium', '/opt/google/chrome/chrome', '/opt/microsoft/msedge/msedge'],
  darwin: [
    '/Applications/Chromium.app/Contents/MacOS/Chromium',
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
  ],
  win32: ['ProgramFiles', 'ProgramFiles(x86)', 'LOCALAPPDATA'].flatMap((name) => {
    const folder = process.env[name];
    if (!folder) return [];
    return [
      join(folder, 'Chromium', 'Application', 'chrome.exe'),
      join(folder, 'Google', 'Chrome', 'Application', 'chrome.exe'),
      join(folder, 'Microsoft', 'Edge', 'Application', 'msedge.exe'),
    ];
  }),
};

/** The browser: the setting `VELMORA_BROWSER`, then the PATH, then the usual places. */
export function findBrowser() {
  const places = /** @type {Record<string, string[]>} */ (BROWSER_PLACES)[process.platform] ?? [];
  const setting = process.env.VELMORA_BROWSER;
  if (setting) return setting;
  return (
    firstFound(BROWSER_NAMES.map(onPath)) ?? firstFound(places.map((place) => (canRun(place) ? place : undefined)))
  );
}

/** @param {string} name @returns {string | undefined} */
export function onPath(name) {
  const ending = process.platform === 'win32' ? '.exe' : '';
  const folders = (process.env.PATH ?? '').split(delimiter).filter(Boolean);
  return folders.map((folder) => join(folder, name + ending)).find(canRun);
}

/** @param {(string | undefined)[]} places */
function firstFound(places) {
  return places.find((place) => place !== undefined);
}

/** @param {string} path */
function canRun(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
