/*
 * Opens the Cardano root key from the device's phrase and passphrase, and returns functions that
 * derive from it. The root stays inside the closure, and each call walks its path anew. Public
 * nodes, public keys and signatures come out, but no private key.
 */
import { CardanoDerivationType } from '@hardware-sdk/protocol/numbers'
import { derivePrivateNode, getPublicNode, type PublicNode } from '@chains/ada/core/keyNodes'
import { openRoot } from '@chains/ada/core/openAccount'
import { signBytes } from '@chains/ada/core/signBytes'
import { DeviceFailure, type DeviceSide } from '../../firmware/DeviceSide'

export type CardanoKeys = {
  getNode: (address_n: readonly number[] | undefined) => PublicNode
  getPublicKey: (address_n: readonly number[] | undefined) => Uint8Array
  sign: (address_n: readonly number[] | undefined, bytes: Uint8Array) => ReturnType<typeof signBytes>
}

/** Cardano has a way of its own from the phrase to its keys. */
export async function openKeys(
  device: DeviceSide,
  derivation_type: number = CardanoDerivationType.ICARUS,
): Promise<CardanoKeys> {
  // Another derivation would lead from the same phrase to other keys, so it is refused, not
  // answered with the wrong account.
  if (derivation_type !== CardanoDerivationType.ICARUS) {
    throw new DeviceFailure('Failure_DataError', 'Unknown derivation')
  }
  const { mnemonic, passphrase } = await device.getPhrase()
  const root = await openRoot(mnemonic, passphrase)
  const derive = (address_n: readonly number[] = []) => {
    // Three levels reach an account, such as 1852'/1815'/0'. Anything shorter, an absent path
    // included, would use the root or a level above the accounts.
    if (address_n.length < 3) throw new DeviceFailure('Failure_DataError', 'Forbidden key path')
    // Each node is the parent of the next level, starting from the root.
    return address_n.reduce(derivePrivateNode, root)
  }
  const getNode: CardanoKeys['getNode'] = (address_n) => getPublicNode(derive(address_n))
  return {
    getNode,
    getPublicKey: (address_n) => getNode(address_n).point.toBytes(),
    sign: (address_n, bytes) => signBytes({ node: derive(address_n), bytes }),
  }
}
