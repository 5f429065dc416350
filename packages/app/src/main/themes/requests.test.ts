/*
 * Checks how raw requests about themes are read: good ones come back equal to what was sent, apart
 * from a tidied name, and bad ones throw a message that names the fault. Both readers are called
 * directly, without a session or files.
 */
import { expect, test } from 'vitest';
import { themeOperationRequest, themeRescaleRequest } from './requests.ts';

/**
 * The same height at 16:9 and at 4:3, so that the two sizes differ in shape.
 */
const [from, to] = [
  { width: 1920, height: 1080 },
  { width: 1440, height: 1080 },
];

test('a name becomes one line, and everything else is taken as it is', () => {
  const create = { sessionId: 's', operation: 'create' };
  // The line break and the spaces around it shrink to one space, and the ends are trimmed.
  expect(themeOperationRequest({ ...create, name: ' Deep\n blue ' })).toEqual({ ...create, name: 'Deep blue' });
  const size = { sessionId: 's', operation: 'slideSize', themeKey: 'basic', from, to, policy: 'fill' };
  expect(themeOperationRequest(size)).toEqual(size);
  for (const catalogKey of ['stage', 'hub:K3y_9']) {
    const change = { sessionId: 's', operation: 'change', theme: { catalogKey } };
    expect(themeOperationRequest(change)).toEqual(change);
  }
  const asked = { subject: { kind: 'size' }, from, to };
  expect(themeRescaleRequest(asked)).toEqual(asked);
});

// Each row lacks only the session id, which the test adds, so that the refusal comes from the
// fault shown.
test.each([
  [{ operation: 'create', name: ' \n' }, 'Theme name must not be empty'],
  [{ operation: 'delete', themeKey: '../media' }, 'Theme key is invalid'],
  [{ operation: 'move', layoutId: 'basic/../x', targetThemeKey: 'stage' }, 'Layout id is invalid'],
  [{ operation: 'change', theme: { catalogKey: 'stage', themeKey: 'basic' } }, /"themeKey"/],
  [{ operation: 'change', theme: { catalogKey: 'hub:../x' } }, 'Changing to a catalog theme needs a catalog key'],
  [{ operation: 'change', theme: { themeKey: 'basic' }, rescale: 'stretch' }, 'Slide size policy must be fit or fill'],
  [{ operation: 'slideSize', themeKey: 'basic', from, to: { width: 0, height: 1 }, policy: 'fit' }, /Slide size to/],
  [{ operation: 'paint' }, 'Unknown theme-switch operation'],
])('%o is refused', (request, message) => {
  expect(() => themeOperationRequest({ sessionId: 's', ...request })).toThrow(message);
});
