import { expect, test } from 'vitest';
import { caselessKey, caselessNamePattern } from './caseless-names.ts';

test.each([
  ['Ärger.PNG', 'a\u0308rger.png'],
  ['\u212aelvin', 'KELVIN'],
  ['ΣΊΣΥΦΟΣ', 'σίσυφος'],
  ['ΤΑΪ\u0301ΖΩ', 'ταΐζω'],
  ['\u{10400}', '\u{10428}'],
])('%j and %j are one name', (a, b) => {
  expect(caselessKey(a)).toBe(caselessKey(b));
});

test('letters that fold to more than one, or only in some languages, stay apart', () => {
  expect(caselessKey('Straße İ')).toBe('straße İ');
});

test('the pattern of a name matches the texts whose caseless form it is, and no others', () => {
  const characters = Array.from({ length: 0x3000 }, (_, code) => String.fromCharCode(code));
  for (const name of 'aks1;`^]\\-.') {
    const pattern = new RegExp(`^(?:${caselessNamePattern(name)})$`, 'u');
    const sameNames = characters.filter((character) => caselessKey(character) === name);
    expect(characters.filter((character) => pattern.test(character))).toEqual(sameNames);
  }
  expect('\u212aelvin.MD').toMatch(new RegExp(`^${caselessNamePattern('kelvin.md')}$`, 'u'));
  expect(() => caselessNamePattern('Slides.md')).toThrow('Not an ASCII name in its caseless form: Slides.md');
});
