/*
 * Turns a request's coin name and key path into what signing for Bitcoin-like chains needs: a
 * network, a key pair and the payment that belongs to the key. findCoin settles the network;
 * getSigner asks the device for the key and passes both on to createSigner. getSharedAddress works
 * from public keys alone, and gives the address of a multisig script.
 */
import { p2ms, p2sh, p2wsh } from '@scure/btc-signer'
import type { BtcSigner } from '@chains/btc/core/findSigners'
import { toLibraryNetwork } from '@chains/btc/sdk/addresses'
import { getBtcForkNetwork, type BtcForkNetwork } from '@chains/btc/sdk/btcForkNetworks'
import { pubkeyToPayment } from '@chains/btc/sdk/payments'
import { coins } from '@hardware-sdk/protocol/coins'
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { addressEncodings, getScriptType } from '@shared/accounts/scriptTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure, type DeviceKey, type DeviceSide } from '../../firmware/DeviceSide'

export type KnownCoin = { title: string; network: BtcForkNetwork }

export function findCoin(coin_name: string | undefined): KnownCoin {
  const coin = coins.find(({ name }) => name === coin_name)
  if (!coin) throw new DeviceFailure('Failure_DataError', `Unknown coin: ${coin_name}`)
  return { title: coin.name, network: getBtcForkNetwork(coin.impl) }
}

type Place = Pick<MessageOf<'GetAddress'>, 'address_n' | 'script_type'>

/**
 * A script type left undefined is read from the path; one that is given wins over it.
 */
export function createSigner({
  key: { privateKey, publicKey },
  network,
  address_n,
  script_type = getScriptType(address_n),
}: Place & { key: DeviceKey; network: BtcForkNetwork }): BtcSigner {
  const encoding = addressEncodings[script_type]
  return { privateKey, publicKey, payment: pubkeyToPayment({ pubkey: publicKey, encoding, network }) }
}

export async function getSigner(
  { address_n, script_type }: Place,
  { network, device }: { network: BtcForkNetwork; device: DeviceSide },
): Promise<BtcSigner> {
  const key = await device.getKey({ address_n, curve: 'secp256k1' })
  return createSigner({ key, network, address_n, script_type })
}

/** The address of several keys, one of them this device's. */
export function getSharedAddress({
  multisig: { m = 0, pubkeys = [] },
  script_type,
  publicKey,
  network,
}: {
  multisig: MessageOf<'Multisig'>
  script_type: Place['script_type']
  publicKey: Uint8Array
  network: BtcForkNetwork
}): string {
  // The list holds hex text and the match is exact, letter case included. An absent or empty list
  // fails here too, before m's default of 0 can reach p2ms.
  if (!pubkeys.includes(bytesHelpers.bytesToHex(publicKey))) {
    throw new DeviceFailure('Failure_DataError', 'This wallet has none of the keys')
  }
  const parameters = toLibraryNetwork(network)
  // The script keeps the keys in the order given, and another order would be another address.
  const keys = p2ms(m, pubkeys.map(bytesHelpers.hexToBytes))
  if (script_type === 'SPENDWITNESS') return p2wsh(keys, parameters).address
  // SPENDP2SHWITNESS wraps twice, p2ms in p2wsh in p2sh. An undefined type ends up as plain p2sh.
  return p2sh(script_type === 'SPENDP2SHWITNESS' ? p2wsh(keys, parameters) : keys, parameters).address
}
