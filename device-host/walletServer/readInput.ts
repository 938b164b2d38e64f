import { isHexString } from 'ethers'
import type { CallContext } from './Call'
import { parseAddress } from './chain/parseAddress'
import type { ServedNetwork } from './createServedNetwork'
import { WalletServerError } from './WalletServerError'

const refuse = (message: string): never => {
  throw new WalletServerError({ code: 400, message })
}

export const readNetwork = ({ input, networks }: CallContext): ServedNetwork => {
  const network = networks.find(({ id }) => id === input.networkId)
  if (network) return network
  throw new WalletServerError({
    code: 404,
    message: `This server knows no network ${String(input.networkId)}`,
  })
}

/** In lower case. */
export const readAddress = (input: Record<string, unknown>, name: string): string =>
  parseAddress(input[name]) ?? refuse(`${name} must be an address`)

/** Addresses of a list in lower case, each once; other entries, such as the native coin's empty one, are left out. */
export const readAddresses = (input: Record<string, unknown>, name: string): string[] => {
  const list: unknown = input[name]
  if (!Array.isArray(list)) return []
  return [...new Set(list.map(parseAddress).filter((address) => address !== undefined))]
}

export const readHex = (input: Record<string, unknown>, name: string): string => {
  const value = input[name]
  return isHexString(value) ? value : refuse(`${name} must be hexadecimal`)
}

/** What an account goes by in keys: its extended public key, else its address. */
export const readOwner = (input: Record<string, unknown>, address: string): string =>
  typeof input.xpub === 'string' && input.xpub ? input.xpub : address
