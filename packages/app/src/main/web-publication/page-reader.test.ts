import { expect, test } from 'vitest';
import { madeScene } from '../../shared/show/made-scene.ts';
import { scheduleSlides } from '../../shared/show/schedule-slides.ts';
import { PUBLICATION_FORMAT, type PublicationPage } from '../../shared/web-publication/page-record.ts';
import { readPublicationPage } from './page-reader.ts';
import { publishedSection, sectionStyle } from './publish-markup.ts';
import { publishScene } from './publish-scene.ts';
import { PublishedNames } from './published-names.ts';

const frame = { x: 0, y: 0, width: 100, height: 50 };
const SRC = 'vq-file/p/1.ogg';
const SOUND = { kind: 'audio', objectId: 'o9', src: SRC, autoplay: true, loop: false, volume: 1 } as const;

async function page(): Promise<PublicationPage> {
  const scene = await madeScene({ objects: [{ id: 'bar', type: 'shape', 'shape-type': 'rectangle', frame }] });
  const animationScene = await publishScene(scene, 's1', new PublishedNames(['one']), async (address) => address);
  const slides = [{ motion: {}, media: [SOUND], animationScene }];
  const digest = 'a'.repeat(64);
  return {
    format: PUBLICATION_FORMAT,
    locale: 'en-US',
    title: 'Talk',
    width: 1600,
    height: 900,
    fonts: [],
    css: sectionStyle(1600, 900),
    sections: [publishedSection(animationScene)],
    slides,
    schedule: scheduleSlides(slides.map((slide) => ({ ...slide, slideId: 's1' }))),
    player: { script: digest, css: digest },
  };
}

const FILES = new Set([SRC]);
const withMedium = (given: PublicationPage, medium: object) => {
  return { ...given, slides: [{ ...given.slides[0], media: [medium] }] };
};
const withSection = (given: PublicationPage, from: string, to: string) => {
  return { ...given, sections: [given.sections[0]!.replace(from, to)] };
};

test('what the application writes is read, and anything else is refused by its place', async () => {
  const good = await page();
  expect(await readPublicationPage(good, FILES)).toBe(good);
  const gif = { kind: 'gif', src: SRC, target: { objectId: 'o1', background: 'image' } };
  const bad: readonly (readonly [object, string])[] = [
    [{ ...good, notes: '' }, 'page.notes'],
    [{ ...good, slides: [] }, 'slides'],
    [{ ...good, css: `${good.css}b{}` }, 'style sheet'],
    [withMedium(good, { ...SOUND, src: 'vq-file/p/2.ogg' }), 'slide 1.media 0.src'],
    [withMedium(good, { ...SOUND, volume: 2 }), 'slide 1.media 0.volume'],
    [withMedium(good, gif), 'slide 1.media 0.target'],
    [withSection(good, '</section>', '<script>alert()</script></section>'), 'script'],
    [withSection(good, '<section', '<section onclick="alert()"'), 'section[onclick]'],
    [withSection(good, 'style="', 'style="background:url(https://spy.example/a.png);'), 'https://spy.example/a.png'],
    [withSection(good, '</section>', '<a href="javascript:alert()">a</a></section>'), 'the link javascript:alert()'],
  ];
  for (const [record, place] of bad) await expect(readPublicationPage(record, FILES), place).rejects.toThrow(place);
});
