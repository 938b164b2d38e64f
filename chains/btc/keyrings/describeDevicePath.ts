import { KelvraLocalError } from '@shared/errors'

const HARDENED = 0x80000000

/** What stands at the end of the names of a device's script types, by the path's purpose. */
const scriptsByPurpose: Partial<Record<number, string>> = {
  48: 'MULTISIG',
  49: 'P2SHWITNESS',
  84: 'WITNESS',
  86: 'TAPROOT',
  10025: 'TAPROOT',
}

/** An address's path as devices read it, with the kinds of an input there and of change that goes there. */
export function describeDevicePath(path: string): {
  address_n: number[]
  inputType: string
  changeType: string
} {
  const [root, ...segments] = path.split('/')
  if (root !== 'm' || !segments.every((segment) => /^\d+'?$/.test(segment))) {
    throw new KelvraLocalError(`Invalid path: "${path}"`)
  }
  const address_n = segments.map(
    (segment) => Number.parseInt(segment, 10) + (segment.endsWith("'") ? HARDENED : 0),
  )
  const script = scriptsByPurpose[(address_n[0] ?? 0) - HARDENED] ?? 'ADDRESS'
  return { address_n, inputType: `SPEND${script}`, changeType: `PAYTO${script}` }
}
