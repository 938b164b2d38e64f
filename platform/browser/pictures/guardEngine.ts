import { joinBytes } from '../../common/joinBytes'

type Bytes = Uint8Array | number[]

/** The parts of WebAssembly code that are changed, by their numbers. */
const part = { imports: 2, memory: 5, globals: 6, functions: 10 }
/** 256 MB, in pages of 64 KB. */
const mostPages = [0x80, 0x20]
/** 2^23 rounds of loops take 10 milliseconds or more. */
const roundsToPause = [0x80, 0x80, 0x80, 0x04]
/** Scripts that come with the engine: one has the browser make an empty list, the other drops it. */
const pauseNames = ['__wbg_new_63b92bc8671ed464', '__wbindgen_object_drop_ref']

/** How many numbers follow an instruction. */
const operands = new Uint8Array(256)
  .fill(1, 0x02, 0x05)
  .fill(1, 0x0c, 0x0e)
  .fill(1, 0x10, 0x11)
  .fill(2, 0x11, 0x12)
  .fill(1, 0x20, 0x27)
  .fill(2, 0x28, 0x3f)
  .fill(1, 0x3f, 0x43)
const loop = 0x03

const writeNumber = (value: number): number[] =>
  value < 128 ? [value] : [(value & 127) | 128, ...writeNumber(value >>> 7)]
const lengthOf = (pieces: Bytes[]) => pieces.reduce((sum, { length }) => sum + length, 0)

/**
 * A few kilobytes can hold a photo or a packed text of gigabytes, so the engine gets a greatest size: what asks for more
 * ends with an error. Safari never ends a worker while it is in such code, which would go on for ever. With `hasPauses`, each
 * loop has the browser do something now and then, where it does.
 */
export const guardEngine = (
  code: Uint8Array,
  { hasPauses }: { hasPauses: boolean },
): Uint8Array<ArrayBuffer> => {
  // Behind the eight bytes that all code begins with.
  let at = 8
  const readNumber = () => {
    let value = 0
    let scale = 1
    for (; code[at] > 127; at += 1, scale *= 128) value += (code[at] - 128) * scale
    value += code[at] * scale
    at += 1
    return value
  }
  const skipNumbers = (count: number) => {
    for (let left = count; left > 0; at += 1) if (code[at] < 128) left -= 1
  }
  const skipInstruction = () => {
    const kind = code[at]
    at += 1
    if (kind === 0x0e) skipNumbers(readNumber() + 1)
    else if (kind === 0x1c) skipNumbers(readNumber())
    else if (kind === 0x43) at += 4
    else if (kind === 0x44) at += 8
    else if (kind === 0xfc) skipNumbers([0, 0, 0, 0, 0, 0, 0, 0, 2, 1, 2, 1][readNumber()])
    else skipNumbers(operands[kind])
    return kind
  }
  const readText = () => {
    const length = readNumber()
    at += length
    return new TextDecoder().decode(code.subarray(at - length, at))
  }
  const readImports = (): string[] =>
    Array.from({ length: readNumber() }, () => {
      readText()
      const name = readText()
      // Its kind and type.
      skipNumbers(2)
      return name
    })
  /** Each loop begins with a countdown. */
  const addPauses = (countdown: number[]): Bytes[] => {
    const count = readNumber()
    return [
      writeNumber(count),
      ...Array.from({ length: count }, () => {
        const length = readNumber()
        const end = at + length
        const pieces: Bytes[] = []
        let start = at
        // Kinds of local values, each by how many there are.
        skipNumbers(readNumber() * 2)
        while (at < end) {
          if (skipInstruction() !== loop) continue
          pieces.push(code.subarray(start, at), countdown)
          start = at
        }
        pieces.push(code.subarray(start, end))
        return [writeNumber(lengthOf(pieces)), ...pieces]
      }).flat(),
    ]
  }

  const guarded: Bytes[] = [code.subarray(0, at)]
  let imports: string[] = []
  let counter: number[] = []
  while (at < code.length) {
    const start = at
    const kind = readNumber()
    const length = readNumber()
    const end = at + length
    let changed: Bytes[] | undefined
    if (kind === part.memory) changed = [[1, 1], code.subarray(at + 2, end), mostPages]
    if (kind === part.imports) imports = readImports()
    if (hasPauses && kind === part.globals) {
      const count = readNumber()
      counter = writeNumber(count)
      changed = [writeNumber(count + 1), code.subarray(at, end), [0x7f, 1, 0x41, ...roundsToPause, 0x0b]]
    }
    if (hasPauses && kind === part.functions) {
      const countDown = [0x23, ...counter, 0x41, 1, 0x6b, 0x24, ...counter]
      const ifNothingIsLeft = [0x23, ...counter, 0x45, 0x04, 0x40]
      const beginAnew = [0x41, ...roundsToPause, 0x24, ...counter]
      const calls = pauseNames.flatMap((name) => [0x10, ...writeNumber(imports.indexOf(name))])
      const makePause = [0x41, 0, ...calls, 0x0b]
      changed = addPauses([...countDown, ...ifNothingIsLeft, ...beginAnew, ...makePause])
    }
    guarded.push(
      ...(changed ? [[kind, ...writeNumber(lengthOf(changed))], ...changed] : [code.subarray(start, end)]),
    )
    at = end
  }
  return joinBytes(guarded.map((piece) => (piece instanceof Uint8Array ? piece : Uint8Array.from(piece))))
}
