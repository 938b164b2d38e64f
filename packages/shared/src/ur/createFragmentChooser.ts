import { createRandom } from './createRandom'

// Messages in several parts, by BCR-2020-005.

type Weighted = { weights: number[]; aliases: number[] }

/** Prepares drawing one of the numbers below `count`, where n comes up 1 / (n + 1) times as often as 0. */
function weighNumbers(count: number): Weighted {
  const chances = Array.from({ length: count }, (_, at) => 1 / (at + 1))
  const sum = chances.reduce((total, chance) => total + chance, 0)
  const shares = chances.map((chance) => (chance * count) / sum)
  const weights = shares.map(() => 1)
  const aliases = shares.map(() => 0)
  const small: number[] = []
  const large: number[] = []
  const sort = (at: number) => (shares[at] < 1 ? small : large).push(at)
  for (let at = count - 1; at >= 0; at--) sort(at)
  while (small.length > 0 && large.length > 0) {
    const [less = 0, more = 0] = [small.pop(), large.pop()]
    weights[less] = shares[less]
    aliases[less] = more
    shares[more] += shares[less] - 1
    sort(more)
  }
  return { weights, aliases }
}

function draw({ weights, aliases }: Weighted, random: () => number): number {
  const at = Math.floor(random() * weights.length)
  return random() < weights[at] ? at : aliases[at]
}

/**
 * Which fragments of a message its parts hold. The first parts hold one each, in order; all further ones a mix that
 * sender and receiver both know by the part's number.
 */
export function createFragmentChooser({ count, checksum }: { count: number; checksum: number }) {
  let numbers: Weighted | undefined
  return (part: number): number[] => {
    if (part <= count) return [part - 1]
    const seed = new DataView(new ArrayBuffer(8))
    seed.setUint32(0, part)
    seed.setUint32(4, checksum)
    const random = createRandom(new Uint8Array(seed.buffer))
    numbers ??= weighNumbers(count)
    const left = Array.from({ length: count }, (_, at) => at)
    return Array.from({ length: draw(numbers, random) + 1 }, () =>
      left.splice(Math.floor(random() * left.length), 1),
    ).flat()
  }
}
