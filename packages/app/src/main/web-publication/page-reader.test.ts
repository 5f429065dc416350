import { expect, test } from 'vitest';
import { madeScene } from '../../shared/show/made-scene.ts';
import type { Scene3dMovieManifest } from '../../shared/scene3d-movies/manifest.ts';
import { scheduleSlides } from '../../shared/show/schedule-slides.ts';
import { PUBLICATION_FORMAT, type PublicationPage } from '../../shared/web-publication/page-record.ts';
import { playerTexts } from '../../shared/web-publication/player-texts.ts';
import { readPublicationPage } from './page-reader.ts';
import { publishedLayer } from './publish-layer.ts';
import { publishedSection, sectionStyle } from './publish-markup.ts';
import { publishScene } from './publish-scene.ts';
import { PublishedNames } from './published-names.ts';

const frame = { x: 0, y: 0, width: 100, height: 50 };
const SRC = 'vq-file/p/1.ogg';
const FILM = 'vq-file/p/2.mp4';
const SOUND = { kind: 'audio', objectId: 'o9', src: SRC, autoplay: true, loop: false, volume: 1 } as const;

async function page(): Promise<PublicationPage> {
  const fill = { type: 'radial', stops: [{ color: 'accent' }, { color: '#E85D3F' }] };
  const sun = { id: 'sun', type: 'path', geometry: 'M0 0 L1 0 L1 1 Z', frame, fill };
  const scene = await madeScene({ objects: [{ id: 'bar', type: 'shape', 'shape-type': 'rectangle', frame }, sun] });
  const animationScene = await publishScene(scene, 's1', new PublishedNames(['one']), async (address) => address);
  const slides = [{ motion: {}, media: [SOUND], animationScene }];
  const digest = 'a'.repeat(64);
  return {
    format: PUBLICATION_FORMAT,
    locale: 'en-US',
    title: 'Talk',
    texts: playerTexts(),
    width: 1600,
    height: 900,
    fonts: [],
    css: sectionStyle(1600, 900),
    sections: [publishedSection(animationScene)],
    slides,
    schedule: scheduleSlides(slides.map((slide) => ({ ...slide, slideId: 's1' }))),
    player: { script: digest, scene3d: digest, css: digest },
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
    [{ ...good, texts: { ...good.texts, endOfPresentation: 1 } }, 'texts.endOfPresentation'],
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

test('the films of a 3D layer belong to a slide that has one, and fit it', async () => {
  const model = { id: 'tree', type: 'model', file: 'media/tree.glb', position: { x: 0, y: 0, z: 0 } };
  const scene = await madeScene({ objects: [model], steps: [{ id: 'turn' }] });
  const key = 'b'.repeat(64);
  const rendition = { width: 320, height: 180, fps: 60, bitrate: 1e6 };
  const still = { kind: 'still', key, rendition, frames: 1, url: FILM, bytes: 9 } as const;
  const video = { ...still, kind: 'video', frames: 13 } as const;
  const motion = { seconds: 0.2, start: { stepId: null, time: 0 }, tail: { kind: 'still' }, from: 0, to: 0 } as const;
  const step = { id: 'turn', minDuration: 0, pass: 0, curves: [] };
  const manifest: Scene3dMovieManifest = {
    slide: 'one',
    animation: { steps: [step] },
    states: [{ still }],
    motions: [{ ...motion, step: 1, video }],
    stepMotions: [null, 0],
    transitions: [],
  };
  const animationScene = await publishScene(scene, 's1', new PublishedNames(['one']), async (address) => address);
  const scene3d = await publishedLayer(manifest, animationScene, {
    files: new Map([[key, '/films/b.mp4']]),
    publish: async () => ({ url: FILM, bytes: 9 }),
    slideName: () => 's1',
  });
  const slide = { motion: {}, media: [], animationScene };
  const good = {
    ...(await page()),
    sections: [publishedSection(animationScene)],
    schedule: scheduleSlides([{ ...slide, slideId: 's1' }]),
  };
  const read = (changes: object) => {
    const layer = { ...scene3d, ...changes };
    return readPublicationPage({ ...good, slides: [{ ...slide, scene3d: layer }] }, new Set([FILM]));
  };
  await read({});
  await expect(readPublicationPage({ ...good, slides: [slide] }, new Set())).rejects.toThrow('slide 1’s 3D');
  const transition = { slide: 's1', kind: 'carry-over', leaving: 0, arriving: 0, seconds: 1 };
  const both = { ...transition, videos: { leaving: video, arriving: video } };
  for (const kind of ['carry-over', 'scroll']) await read({ transitions: [{ ...both, kind }] });
  const bad: readonly (readonly [object, string])[] = [
    [{ transitions: [both, both] }, 'slide 1’s 3D transitions'],
    [{ transitions: [{ ...both, slide: 's2' }] }, 'slide 1’s 3D transition'],
    [{ stepMotions: [null] }, 'slide 1’s 3D steps'],
    [{ states: [{ still: { ...still, frames: 2 } }] }, 'slide 1’s 3D still.frames'],
    [{ states: [{ still: { ...still, url: 'https://spy.example/a.mp4' } }] }, 'slide 1’s 3D still.url'],
  ];
  for (const [changes, place] of bad) await expect(read(changes), place).rejects.toThrow(place);
});
