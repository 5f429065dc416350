/** A site whose videos play on slides, without the site: for tests that answer for its address. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

export const PLAYER_SITE = 'https://www.youtube.com/embed/';

/** Speaks with its page as YouTube's player does, and writes into its address what it does. */
export const PLAYER = `<!doctype html><body style="margin:0;background:#234;color:#fff"><script>
const say = (event, info) => parent.postMessage(JSON.stringify({ event, info }), '*');
addEventListener('message', ({ data }) => {
  const { event, func } = JSON.parse(data);
  if (event === 'listening') say('onReady', null);
  if (!['playVideo', 'pauseVideo'].includes(func)) return;
  const plays = func === 'playVideo';
  location.hash = plays ? 'Playing' : 'Paused';
  say('infoDelivery', { playerState: plays ? 1 : 2 });
});
</script>`;

/** In a copy of the gallery: its web video is one of that site, and begins with its slide. */
export async function playWebVideo(folder: string): Promise<void> {
  const file = join(folder, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8'));
  const web = deck.slides.pictures.objects.find(({ id }: { readonly id: string }) => id === 'web');
  const frame = { ...web.frame, height: 400 }; // smaller ones don't play on the displays of tests
  Object.assign(web, { url: 'https://www.youtube.com/watch?v=dQw4w9WgXcQ', 'start-on': 'slide', frame });
  await writeFile(file, JSON.stringify(deck));
}
