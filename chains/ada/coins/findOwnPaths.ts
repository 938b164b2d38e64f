import { createAddressReader, readXpub } from '../core/describeAccount'

/** Other wallets give out new addresses, and leave no more than this many unused in between. */
const GAP = 20

/** Which of the addresses are the account's, with their paths below its own. Others may earn for it, but aren't its. */
export function findOwnPaths({
  xpub,
  addresses,
}: {
  xpub: string
  addresses: readonly string[]
}): Map<string, string> {
  const wanted = new Set(addresses)
  const found = new Map<string, string>()
  const readAddress = createAddressReader(readXpub(xpub))
  for (const branch of [0, 1]) {
    for (let index = 0, unused = 0; unused < GAP && wanted.size > 0; index++) {
      const path = `${branch}/${index}`
      const address = readAddress(path)
      unused = wanted.delete(address) ? 0 : unused + 1
      if (unused === 0) found.set(address, path)
    }
  }
  return found
}
