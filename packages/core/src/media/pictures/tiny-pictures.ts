/**
 * Pictures for tests: real files of every format that can't be written by hand, each 40 pixels wide and 20 high.
 * Their upper half is green and blue, their lower half red, so that a turned one can be told.
 */
import { joinedBytes, latin1, latin1Bytes, viewOf } from '../bytes.ts';

/**
 * Decoded once when the module loads, so tests share these arrays: writing into one changes it for
 * whatever reads it later.
 */
export const TINY_PICTURES = {
  jpeg: fromBase64(
    '/9j/4AAQSkZJRgABAgAAAQABAAD/2wBDAAg+Pkk+SVVVVVVVVWRdZGhoaGRkZGRoaGhwcHCDg4NwcHBoaHBwfHyDg4+Tj4eHg4eT' +
      'k5ubm7q6srLZ2eD/////xABvAAEBAQEBAAAAAAAAAAAAAAAABgQFAwEBAQEBAQAAAAAAAAAAAAAAAAcIBgUQAQABAwUBAAAAAAAA' +
      'AAAAAAASUQIBQiKBA8ExEQEAAAQEBQUBAAAAAAAAAAAA0QOhAQJSExJRFAQRQcGCMfCBQv/AABEIABQAKAMBEgACEgADEgD/2gAM' +
      'AwEAAhEDEQA/AOqiJ3VSt7+2yKtX8tJy1xRW6IndV4D39tmUGr+Wk5a4ovLv08+Mt276pfR/37fVx2DHil99t+3f75Z7lefxo63T' +
      'yrfGGt4o1Rxw00gGvMzUtBG1v0ZfCt4pxRxwv6Aa8zNS0EQW/Rl8K3i2DlB0oAAAAAAAA//Z',
  ),
  png: fromBase64(
    'iVBORw0KGgoAAAANSUhEUgAAACgAAAAUCAIAAABwJOjsAAAACXBIWXMAAAABAAAAAQBPJcTWAAAAK0lEQVR4nO3OsQ0AMAzDMP//' +
      'c4v8YK8EtFPJS1/+EBgMBrct7vQMBoPBbQcMfBeWMvE8HgAAAABJRU5ErkJggg==',
  ),
  lossyWebp: fromBase64(
    'UklGRooAAABXRUJQVlA4IH4AAAAQBQCdASooABQAPzmKulOvKaWisAgB4CcJYgDK47F5A1AD9Zvf/ANCq4UG6iW5cyLwAPcEGse2' +
      '7yr/8a/AOfyFU/+APWV98ZVmUV87hUiDcEmc21PWmfTU6G/+QGJ0NzKO8Py+7w6DtkrCShn7Vk/8vyPJztlow3nkjS3gAAA=',
  ),
  losslessWebp: fromBase64('UklGRjgAAABXRUJQVlA4TCwAAAAvJ8AEABdAkG2z7f7I95h+AUki/d8c8x/4ZQGRAAknPelNqvaI/k9AjJf1Ig=='),
  extendedWebp: fromBase64(
    'UklGRq4AAABXRUJQVlA4WAoAAAAQAAAAJwAAEwAAQUxQSAoAAAABB1DAiAhERP8DVlA4IH4AAAAQBQCdASooABQAPzmKulOvKaWi' +
      'sAgB4CcJYgDK47F5A1AD9Zvf/ANCq4UG6iW5cyLwAPcEGse27yr/8a/AOfyFU/+APWV98ZVmUV87hUiDcEmc21PWmfTU6G/+QGJ0' +
      'NzKO8Py+7w6DtkrCShn7Vk/8vyPJztlow3nkjS3gAAA=',
  ),
  avif: fromBase64(
    'AAAAIGZ0eXBhdmlmAAAAAGF2aWZtaWYxbWlhZk1BMUIAAAD5bWV0YQAAAAAAAAAvaGRscgAAAAAAAAAAcGljdAAAAAAAAAAAAAAA' +
      'AFBpY3R1cmVIYW5kbGVyAAAAAA5waXRtAAAAAAABAAAAHmlsb2MAAAAARAAAAQABAAAAAQAAASEAAAAoAAAAKGlpbmYAAAAAAAEA' +
      'AAAaaW5mZQIAAAAAAQAAYXYwMUNvbG9yAAAAAGppcHJwAAAAS2lwY28AAAAUaXNwZQAAAAAAAAAoAAAAFAAAABBwaXhpAAAAAAMI' +
      'CAgAAAAMYXYxQ4EADAAAAAATY29scm5jbHgAAgACAAIAAAAAF2lwbWEAAAAAAAAAAQABBAECgwQAAAAwbWRhdAoGGBUnm2AQMh5G' +
      'gAAAFAAAEN8CsACXAB3yWFomMj4Ns7T4lM4V2PA=',
  ),
  avifWithAlpha: fromBase64(
    'AAAAHGZ0eXBhdmlmAAAAAG1pZjFhdmlmbWlhZgAAAXBtZXRhAAAAAAAAACFoZGxyAAAAAAAAAABwaWN0AAAAAAAAAAAAAAAAAAAAADRp' +
      'bG9jAAAAAERAAAIAAQAAAAABlAABAAAAAAAAADIAAgAAAAABxgABAAAAAAAAABIAAAA4aWluZgAAAAAAAgAAABVpbmZlAgAAAAABAABh' +
      'djAxAAAAABVpbmZlAgAAAAACAABhdjAxAAAAAA5waXRtAAAAAAABAAAAr2lwcnAAAACKaXBjbwAAAAxhdjFDgSACAAAAABRpc3BlAAAA' +
      'AAAAACgAAAAUAAAAEHBpeGkAAAAAAwgICAAAAAxhdjFDgQAcAAAAAA5waXhpAAAAAAEIAAAAOGF1eEMAAAAAdXJuOm1wZWc6bXBlZ0I6' +
      'Y2ljcDpzeXN0ZW1zOmF1eGlsaWFyeTphbHBoYQAAAAAdaXBtYQAAAAAAAAACAAEDgQIDAAIEhAIFhgAAABppcmVmAAAAAAAAAA5hdXhs' +
      'AAIAAQABAAAATG1kYXQSAAoJOBUnm0gIaDSAMiNGUJjBMAANAAEA47ye7ycAkuobdN8D7FtqqCCwgcqWEdpjaBIACgYYFSebCoAyBhgA' +
      'AAFAFA==',
  ),
};

function fromBase64(text: string): Uint8Array {
  // The pieces are joined before this call, so a line may break anywhere in the Base64. atob gives
  // one character for each byte, which is why the text is taken as Latin-1: UTF-8 would make two
  // bytes of each one above 0x7f.
  return latin1Bytes(atob(text));
}

/** A TIFF stream of one fact, as EXIF holds it: which way up the picture is. */
export function orientationFacts(orientation: number, type = 3): Uint8Array {
  // One entry, high bytes first: the count of entries, tag 0x0112, the type, one value, the value
  // itself, and four zeros for no further directory. A value of type 3 takes the first two of its
  // four bytes, so 6 is written as 0, 6, 0, 0.
  const directory = [0, 1, 0x01, 0x12, 0, type, 0, 0, 0, 1, 0, orientation, 0, 0, 0, 0, 0, 0];
  // The header's last four bytes say that the directory starts at 8, right behind the header.
  return joinedBytes([latin1Bytes('MM\0*\0\0\0\b'), Uint8Array.from(directory)]);
}

/** The JPEG with further APP1 segments at its start. */
export function jpegWithSegments(jpeg: Uint8Array, ...contents: readonly Uint8Array[]): Uint8Array {
  // The length counts its own two bytes but not the marker: 300 bytes of content give 302, written
  // as 0x01, 0x2e. Content beyond 65,533 bytes would not fit.
  const segments = contents.map((content) =>
    joinedBytes([Uint8Array.of(0xff, 0xe1, (content.length + 2) >> 8, (content.length + 2) & 0xff), content]),
  );
  // The first two bytes mark the start of a JPEG and have to stay in front.
  return joinedBytes([jpeg.subarray(0, 2), ...segments, jpeg.subarray(2)]);
}

/** The AVIF with further properties of one byte, such as its quarter turns, that belong to its picture. */
export function avifWithProperties(avif: Uint8Array, properties: Readonly<Record<string, number>>): Uint8Array {
  // Each box is nine bytes: its size, a type of four characters, and the value. Their order
  // decides the numbers by which they are referred to below.
  const added = joinedBytes(
    Object.entries(properties).map(([type, value]) =>
      joinedBytes([Uint8Array.of(0, 0, 0, 9), latin1Bytes(type), Uint8Array.of(value)]),
    ),
  );
  const count = Object.keys(properties).length;
  // The sizes are changed in a copy, so the picture passed in stays as it was.
  const file = avif.slice();
  const view = viewOf(file);
  // A box's type stands four bytes after its start. The first match counts, so the same letters
  // must not occur earlier in the file.
  const boxAt = (type: string) => latin1(file).indexOf(type) - 4;
  const endOf = (type: string) => boxAt(type) + view.getUint32(boxAt(type));
  // Both ends are read before any size grows; afterwards they would lie too far back and the cuts
  // below would miss.
  const [afterProperties, afterBelongings] = [endOf('ipco'), endOf('ipma')];
  const grow = (at: number, by: number) => view.setUint32(at, view.getUint32(at) + by);
  grow(boxAt('ipco'), added.length);
  grow(boxAt('ipma'), count);
  // These boxes enclose both insertions, and the place noted in iloc moves along with the data
  // behind them. With two properties, ipco grows by 18, ipma by 2, and each of these by 20.
  for (const at of [boxAt('iprp'), boxAt('meta'), boxAt('iloc') + 22]) grow(at, added.length + count);
  file[boxAt('ipma') + 18]! += count;
  // The new references go at the end of ipma, so the picture's own list has to be the last one
  // there. The high bit marks a property as essential, the rest is its number counted from 1: two
  // new ones give 0x85 and 0x86.
  return joinedBytes([
    file.subarray(0, afterProperties),
    added,
    file.subarray(afterProperties, afterBelongings),
    Uint8Array.from({ length: count }, (_, index) => 0x80 + 5 + index), // the file has four properties of its own
    file.subarray(afterBelongings),
  ]);
}
