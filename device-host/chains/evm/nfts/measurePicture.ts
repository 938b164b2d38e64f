/** It fills the whole picture, also where the file's own size is smaller. */
const findFirstFrame = (file: Buffer): number => {
  const colours = file[10] ?? 0
  let at = 13 + (colours & 0x80 ? 3 * 2 ** ((colours & 7) + 1) : 0)
  while (file[at] === 0x21) {
    at += 2
    while (file[at]) at += (file[at] ?? 0) + 1
    at += 1
  }
  if (file[at] !== 0x2c) throw new Error('No frame')
  return at
}

const measureGif = (file: Buffer): number => {
  const frame = findFirstFrame(file)
  const width = Math.max(file.readUInt16LE(6), file.readUInt16LE(frame + 5))
  return width * Math.max(file.readUInt16LE(8), file.readUInt16LE(frame + 7))
}

const measureWebp = (file: Buffer): number => {
  const kind = file.toString('latin1', 12, 16)
  if (kind === 'VP8X') return (file.readUIntLE(24, 3) + 1) * (file.readUIntLE(27, 3) + 1)
  if (kind === 'VP8L') {
    const sides = file.readUInt32LE(21)
    return ((sides & 0x3fff) + 1) * (((sides >>> 14) & 0x3fff) + 1)
  }
  return kind === 'VP8 ' ? (file.readUInt16LE(26) & 0x3fff) * (file.readUInt16LE(28) & 0x3fff) : Infinity
}

const measureJpeg = (file: Buffer): number => {
  for (let at = 2; ; at += 2 + file.readUInt16BE(at + 2)) {
    const kind = file.readUInt16BE(at)
    // These have no length: what follows would be read in another way than by browsers.
    if (kind < 0xffc0 || kind === 0xffff || (kind >= 0xffd0 && kind <= 0xffd9)) return Infinity
    const isFrame = kind <= 0xffcf && ![0xffc4, 0xffc8, 0xffcc].includes(kind)
    if (isFrame) return file.readUInt16BE(at + 5) * file.readUInt16BE(at + 7)
  }
}

const kinds: [start: string, measure: (file: Buffer) => number][] = [
  ['\x89PNG', (file) => file.readUInt32BE(16) * file.readUInt32BE(20)],
  ['GIF8', measureGif],
  ['RIFF', measureWebp],
  ['\xff\xd8', measureJpeg],
]

/** How many pixels a file takes once it is drawn, whatever it calls itself. Endless for what can't be read. */
export const measurePicture = (file: Buffer): number => {
  const start = file.toString('latin1', 0, 4)
  const measure = kinds.find(([letters]) => start.startsWith(letters))?.[1]
  try {
    return measure?.(file) ?? Infinity
  } catch {
    return Infinity
  }
}
