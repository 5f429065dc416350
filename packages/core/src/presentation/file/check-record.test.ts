/*
 * Checks a presentation held in memory, whole and slide by slide, against a sample read once from
 * the fixture folder and shared by the tests. Each test spreads that sample into a changed copy,
 * so the shared record stays as it was read. Issues are compared in a short form of code, joined
 * path and line, and the check of one slide has to agree with the check of the whole.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { checkPresentationRecord, checkSlideRecord } from './check-record.ts';
import { readCompositePresentation } from './read-pair.ts';
import type { PresentationRecord } from './records.ts';

const folder = new URL('../../../fixtures/first-presentation/', import.meta.url);
const [jsonText, markdownText] = ['presentation.velc', 'slides.md'].map((name) =>
  readFileSync(new URL(name, folder), 'utf8'),
) as [string, string];
const sample = readCompositePresentation({ root: '/talk', jsonText, markdownText }).record!;
const [welcome, agenda] = sample.slides as [PresentationRecord['slides'][0], PresentationRecord['slides'][0]];
/**
 * The line is part of the short form to show that it is gone: the checks strip it, so each
 * expected row ends in undefined.
 */
const problems = ({ issues }: ReturnType<typeof checkPresentationRecord>) =>
  issues.map(({ authorMessage, at, location }) => [authorMessage?.code, at?.join('.'), location?.line]);

test('a record without problems is read back as it is', () => {
  expect(checkPresentationRecord(sample)).toEqual({ record: sample, issues: [] });
  expect(checkSlideRecord(sample, agenda)).toEqual({ slide: agenda, issues: [] });
});

test('what could not be opened again is told', () => {
  const steps = [{ id: 'Show it', minDuration: 0, curves: [] }];
  // Both paragraphs of the title carry the id x, so the second one repeats it. Together with the
  // step id, which has a space, that makes two independent problems on one slide.
  const broken = { ...welcome, steps, text: { title: 'a <!-- id: x -->\n\nb <!-- id: x -->' } };
  const check = checkPresentationRecord({ ...sample, slides: [broken, agenda] });
  expect(problems(check)).toEqual([
    ['format.must-be', 'slides.welcome.steps.0.id', undefined],
    ['file.paragraph-id-repeated', 'slides.welcome.text.title', undefined],
  ]);
  expect(checkSlideRecord(sample, broken).issues).toEqual(check.issues);
  // Only the slide asked about is written and read back, so its broken neighbour adds nothing.
  expect(checkSlideRecord({ ...sample, slides: [broken, agenda] }, agenda).issues).toEqual([]);
});

test('values that the shared document could not read are told alone', () => {
  const card = welcome.objects.card!;
  const slide = {
    ...welcome,
    unreadable: { scheme: 5 },
    objects: { ...welcome.objects, card: { ...card, unreadable: { opacity: 'half' } } },
  } as typeof welcome;
  // Keys are spelled as in memory here, while the issues name them as the files do: selfPlaying
  // comes back as self-playing, and the footer is placed under frontmatter.
  const unreadable = { countdown: 'ten', selfPlaying: 5, footer: 'two\nlines' };
  expect(problems(checkPresentationRecord({ ...sample, slides: [slide, agenda], unreadable }))).toEqual([
    ['format.must-be', 'countdown', undefined],
    ['format.must-be', 'self-playing', undefined],
    ['field.footer-one-line', 'frontmatter.footer', undefined],
    ['file.scheme-name', 'slides.welcome.scheme', undefined],
    ['format.must-be', 'slides.welcome.objects.card.opacity', undefined],
  ]);
});

test('what a newer format holds stays with the record', () => {
  const newer = jsonText.replace('"1.0"', '"1.1"').replace('"theme"', '"mood": 1, "theme"');
  const { record } = readCompositePresentation({ root: '/talk', jsonText: newer, markdownText });
  // The changed countdown shows that the record really is read back, with the unread content
  // carried over from the record given.
  const check = checkPresentationRecord({ ...record!, countdown: 60 });
  expect(check.record).toEqual({ ...record, countdown: 60 });
  expect(problems(check)).toEqual([['file.newer-minor-content', undefined, undefined]]);
});
