import { computeAddress, isAddress } from 'ethers'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { createCashText } from '../../base/addresses/createCashText'

// Conflux's addresses: its CIP-37.

const { bytesToHex, hexToBytes } = bytesHelpers
const { addHexPrefix } = hexHelpers
const cashText = createCashText('abcdefghjkmnprstuvwxyz0123456789')

/** The first digit is that of keys, of contracts or of what is built in. Nobody else can have anything. */
const HEX_ADDRESS = /^0x[018][0-9a-f]{39}$/

/** The main network and the test network are called by name, the others by number. */
const names = new Map([
  ['1029', 'cfx'],
  ['1', 'cfxtest'],
])
const prefixOf = (chainId: string): string => names.get(chainId) ?? `net${chainId}`

/** Between its prefix and its body, an address may say what kind it is. */
export const shortenAddress = (text: string): string => text.toLowerCase().replace(/:type\.[a-z]+:/, ':')

/** As people see it, from the hex with "0x" that transactions have. */
export const writeCfxAddress = ({ hex, chainId }: { hex: string; chainId: string }): string =>
  cashText.write({ prefix: prefixOf(chainId), bytes: Uint8Array.of(0, ...hexToBytes(hex)) })

/** The hex of an address, if it is one of the network. */
export function readCfxAddress({
  text,
  chainId,
}: {
  text: string
  chainId: string
}): { hex: string } | { problem: 'address' | 'network' } {
  const [prefix = '', body = ''] = shortenAddress(text).split(':')
  const [version, ...bytes] = cashText.read({ prefix, body }) ?? []
  const hex = addHexPrefix(bytesToHex(Uint8Array.from(bytes)))
  if (version === 0 && HEX_ADDRESS.test(hex)) {
    return prefix === prefixOf(chainId) ? { hex } : { problem: 'network' }
  }
  // Conflux has a second space, with the addresses of EVM networks: nothing that is sent here arrives there.
  return { problem: isAddress(text) ? 'network' : 'address' }
}

/** For an address that has been checked before. */
export function toHexAddress({ address, chainId }: { address: string; chainId: string }): string {
  const found = readCfxAddress({ text: address, chainId })
  if ('hex' in found) return found.hex
  throw new KelvraLocalError(`Not an address of this Conflux network: ${address}`)
}

/** The account id of EVM networks, with the first digit that keys have here. */
export const writeKeyAddress = ({ publicKey, chainId }: { publicKey: string; chainId: string }): string =>
  writeCfxAddress({ hex: `0x1${computeAddress(addHexPrefix(publicKey)).toLowerCase().slice(3)}`, chainId })
