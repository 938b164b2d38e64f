/** First bytes of the IPv4 addresses that lead nowhere on the internet, each with the number of bits that count. */
const localBlocks: [first: number, second: number, bits: number][] = [
  [0, 0, 8],
  [10, 0, 8],
  [100, 64, 10],
  [127, 0, 8],
  [169, 254, 16],
  [172, 16, 12],
  [192, 0, 16],
  [192, 168, 16],
  [198, 18, 15],
  [224, 0, 3],
]

export const isIPv4 = (ip: string): boolean => /^\d+(\.\d+){3}$/.test(ip)

/** Whether an IP address is one of the internet's, and not of this machine or the network around it. */
export function isPublicAddress(ip: string): boolean {
  // Those that hold an IPv4 address might hold a local one.
  if (!isIPv4(ip)) return /^[23][\da-f]{3}:/i.test(ip) && !ip.startsWith('2002:')
  const [one = 0, two = 0] = ip.split('.').map(Number)
  const read = (first: number, second: number) => first * 256 + second
  return !localBlocks.some(([first, second, bits]) => {
    const size = 2 ** (16 - bits)
    return Math.floor(read(one, two) / size) === Math.floor(read(first, second) / size)
  })
}
