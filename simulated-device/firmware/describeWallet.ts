import { createBase58check } from '@scure/base'
import { sha256 } from '@noble/hashes/sha2.js'
import { hash160Sync } from '@secret/index'
import { deriveDeviceKey } from './deriveDeviceKey'

const hardened = 2 ** 31
const firstTestAddress = [hardened + 44, hardened + 1, hardened, 0, 0]
const testNetwork = 0x6f

/** An address names the wallet of a passphrase, also for devices that can tell addresses only. */
export function describeWallet({ seed }: { seed: Uint8Array }): string {
  const { publicKey } = deriveDeviceKey({ seed, address_n: firstTestAddress, curve: 'secp256k1' })
  return createBase58check(sha256).encode(Uint8Array.of(testNetwork, ...hash160Sync(publicKey)))
}
