import sharp from 'sharp';

type Area = { left: number; top: number; width: number; height: number };

const masks: ((x: number, y: number) => boolean)[] = [
  (x, y) => (x + y) % 2 === 0,
  (_, y) => y % 2 === 0,
  (x) => x % 3 === 0,
  (x, y) => (x + y) % 3 === 0,
  (x, y) => (Math.floor(x / 3) + Math.floor(y / 2)) % 2 === 0,
  (x, y) => ((x * y) % 2) + ((x * y) % 3) === 0,
  (x, y) => (((x * y) % 2) + ((x * y) % 3)) % 2 === 0,
  (x, y) => (((x + y) % 2) + ((x * y) % 3)) % 2 === 0,
];

/** Reads the text of a small QR code, up to version 3, that is drawn upright in a part of a picture. */
export async function readQr(picture: string, area: Area): Promise<string> {
  const dark = await modulesOf(picture, area);
  const size = dark.length;
  const format = [0, 1, 2, 3, 4].reduce((bits, x) => bits * 2 + Number(dark[8][x]), 0) ^ 0b10101;
  const mask = masks[format & 7];

  const near = (value: number, place: number) => Math.abs(value - place) <= 2;
  const isData = (x: number, y: number) =>
    x !== 6 &&
    y !== 6 &&
    !(y < 9 && (x < 9 || x >= size - 8)) &&
    !(x < 9 && y >= size - 8) &&
    !(size > 21 && near(x, size - 7) && near(y, size - 7));

  // The data runs through two columns at a time, from the right, alternately up and down.
  let bits = '';
  for (let right = size - 1, up = true; right > 0; right -= 2, up = !up) {
    if (right === 6) right = 5;
    for (let step = 0; step < size; step += 1) {
      const y = up ? size - 1 - step : step;
      for (const x of [right, right - 1]) {
        if (isData(x, y)) bits += Number(dark[y][x] !== mask(x, y));
      }
    }
  }
  const number = (from: number, length: number) => parseInt(bits.slice(from, from + length), 2);
  if (number(0, 4) !== 4) throw new Error('Not a code of bytes');
  const bytes = Array.from({ length: number(4, 8) }, (_, index) => number(12 + 8 * index, 8));
  return new TextDecoder().decode(Uint8Array.from(bytes));
}

/**
 * Returns the fields of the code, true for dark ones, without the light margin of four fields
 * around it.
 */
async function modulesOf(picture: string, area: Area): Promise<boolean[][]> {
  const grey = sharp(picture).extract(area).greyscale().raw();
  const data = await grey.toBuffer();
  const light = (x: number, y: number) => data[y * area.width + x] > 200;
  const rows = Array.from({ length: area.height }, (_, y) => y);
  const columns = Array.from({ length: area.width }, (_, x) => x);
  // Only the margin has rows that are light from end to end.
  const lit = (line: boolean[]) => line.filter(Boolean).length;
  const widest = Math.max(...rows.map((y) => lit(columns.map((x) => light(x, y)))));
  const full = rows.filter((y) => lit(columns.map((x) => light(x, y))) === widest);
  const top = full[0];
  const left = columns.find((x) => light(x, top))!;
  const side = full.at(-1)! - top + 1;

  const corner = columns.find((step) => !light(left + step, top + step))!;
  const sizes = [21, 25, 29];
  const off = (size: number) => Math.abs(side / (size + 8) - corner / 4);
  const count = sizes.reduce((best, size) => (off(size) < off(best) ? size : best));
  const pitch = side / (count + 8);
  const at = (start: number, index: number) => Math.floor(start + (index + 4.5) * pitch);
  return Array.from({ length: count }, (_, y) =>
    Array.from({ length: count }, (_, x) => !light(at(left, x), at(top, y))),
  );
}
