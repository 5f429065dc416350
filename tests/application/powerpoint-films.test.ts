/** What moves in 3D plays in PowerPoint as films, each with its click. */
import { execFileSync } from 'node:child_process';
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openSlideOutputs, scenePieces } from '../../packages/app/scripts/slide-outputs.ts';
import { savePowerPoint } from '../../packages/app/src/main/exports/powerpoint/save-powerpoint.ts';
import { PIECE_PAGE_FILE } from '../../packages/app/src/shared/contracts/piece-page.ts';
import { SLIDES_PAGE_FILE } from '../../packages/app/src/shared/contracts/slides-page.ts';
import { extractZipArchive } from '../../packages/storage/src/archives/read-zip.ts';
import { copySpace } from './copy-space.ts';

// Saves a presentation with a 3D model as a PowerPoint file, unpacks it and looks at the parts.
// The film is measured with ffprobe and one spot of its picture with ffmpeg, so both programs have
// to be installed. After that the XML of the slides is searched for the command that plays the
// film and the click that starts it.
test('a model that turns with a click is a film, with what lies below it', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-powerpoint-'));
  const outputs = await openSlideOutputs([SLIDES_PAGE_FILE, PIECE_PAGE_FILE]);
  // The outputs are closed first, and only then is the folder they write into removed.
  onTestFinished(async () => {
    await outputs.close();
    await rm(place, { recursive: true });
  });
  await copySpace(join(place, 'Space'));
  const file = join(place, 'space.pptx');
  const pieces = scenePieces(outputs, join(place, 'films'), 90);
  // Later entries win, so the pieces made here, which put their films into the temporary folder,
  // replace any of the same name.
  const services = { ...outputs, ...outputs.services, pieces };
  await savePowerPoint(services, await outputs.presentationOf(join(place, 'Space')), file);
  await extractZipArchive(file, join(place, 'parts'));

  const media = join(place, 'parts/ppt/media');
  const films = (await readdir(media)).filter((name) => name.endsWith('.mp4'));
  // With -count_frames the frames are decoded and counted instead of being taken from what the
  // file says about itself.
  const asked = ['-v', 'error', '-count_frames', '-show_entries', 'stream=width,height,nb_read_frames'];
  const told = films.map((film) => String(execFileSync('ffprobe', [...asked, '-of', 'csv=p=0', join(media, film)])));
  // One line for each film, so this demands a single film of 160 by 92 pixels with 13 frames.
  expect(told).toEqual(['160,92,13\n']);
  // Cuts 2 by 2 pixels out of the first frame, 80 from the left and 4 from the top, and turns them
  // to gray. The first byte is then a brightness from 0 to 255.
  const corner = ['-i', join(media, films[0]!), '-vf', 'crop=2:2:80:4', '-frames:v', '1', '-pix_fmt', 'gray'];
  const [pixel] = execFileSync('ffmpeg', ['-v', 'error', ...corner, '-f', 'rawvideo', 'pipe:1']);
  expect(pixel).toBeGreaterThan(240); // the white ground of the slide

  const slides = join(place, 'parts/ppt/slides');
  const parts = await Promise.all(
    (await readdir(slides)).filter((name) => name.endsWith('.xml')).map((name) => readFile(join(slides, name), 'utf8')),
  );
  // Slides marked show="0" are hidden in PowerPoint and don't count, even if they play a film.
  const filmed = parts.filter((part) => part.includes('cmd="playFrom(0.0)"') && !part.includes('show="0"'));
  // Exactly one visible slide plays a film, and it has exactly one click effect.
  expect(filmed.map((part) => part.match(/nodeType="clickEffect"/g)?.length)).toEqual([1]);
});
