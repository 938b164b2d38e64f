/*
 * Answers the Cardano requests of the simulated device: addresses, public keys, signed messages
 * and signed transactions. A handler opens the keys for the request's derivation, works out what
 * to show, and answers after the device has dealt with the question. Both signing handlers wait
 * for the confirmation before they use a private key to sign. Requests that name a network are
 * checked before any key is opened.
 */
import { blake2b } from '@noble/hashes/blake2.js'
import { CardanoAddressType } from '@hardware-sdk/protocol/numbers'
import { writeXpub } from '@chains/ada/core/describeAccount'
import { MAINNET, writeAddress } from '@chains/ada/addresses/writeAddress'
import { signAdaMessage } from '@chains/ada/messages/signAdaMessage'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure, type DeviceHandlers } from '../../firmware/DeviceSide'
import { confirmAddress } from '../createAddressHandler'
import { showMessage } from '../showMessage'
import { buildAddress } from './buildAddress'
import { describeTransaction } from './describeTransaction'
import { openKeys } from './openKeys'
import { writeBody } from './writeBody'
import { writeVoteRegistration } from './writeVoteRegistration'

const { bytesToHex, hexToBytes } = bytesHelpers
const title = 'Cardano'
const MAINNET_MAGIC = 764_824_073

/**
 * Serves both as the transaction's id and as the hash that ties auxiliary data to the body.
 */
const hash = (bytes: Uint8Array): Uint8Array => blake2b(bytes, { dkLen: 32 })

/**
 * An absent network id fails, while an absent magic counts as the main network's, so requests that
 * have no such field can pass.
 */
function checkNetwork(network_id: number | undefined, protocol_magic = MAINNET_MAGIC): void {
  if (network_id === MAINNET && protocol_magic === MAINNET_MAGIC) return
  throw new DeviceFailure('Failure_DataError', 'This device knows the main network only')
}

export const cardanoHandlers: DeviceHandlers = {
  CardanoGetAddress: async (
    { address_parameters = {}, network_id, derivation_type, show_display },
    device,
  ) => {
    checkNetwork(network_id)
    const keys = await openKeys(device, derivation_type)
    const address = writeAddress(buildAddress(address_parameters, keys))
    await confirmAddress({ title, address, show_display }, device)
    return { type: 'CardanoAddress', message: { address } }
  },

  CardanoGetPublicKey: async ({ address_n = [], derivation_type, show_display }, device) => {
    const keys = await openKeys(device, derivation_type)
    const node = keys.getNode(address_n)
    const xpub = writeXpub(node)
    if (show_display) {
      await device.confirm({ kind: 'publicKey', title, rows: [{ label: 'Public key', value: xpub }] })
    }
    const [public_key, chain_code] = [node.point.toBytes(), node.chainCode].map(bytesToHex)
    // child_num is the last level as it stands in the path, hardened bit included. An empty path
    // has already failed in getNode.
    const place = { depth: address_n.length, child_num: address_n.at(-1) }
    return { type: 'CardanoPublicKey', message: { xpub, node: { ...place, chain_code, public_key } } }
  },

  CardanoSignMessage: async (fields, device) => {
    const { address_n = [], message = '', address_type = CardanoAddressType.BASE } = fields
    checkNetwork(fields.network_id)
    const keys = await openKeys(device, fields.derivation_type)
    const isReward = address_type === CardanoAddressType.REWARD
    // A reward address is made from the signing path itself. Otherwise the staking key of the same
    // account is used: 1852'/1815'/0'/0/5 keeps three levels and becomes 1852'/1815'/0'/2/0.
    const address_n_staking = isReward ? address_n : [...address_n.slice(0, 3), 2, 0]
    const address = buildAddress({ address_type, address_n, address_n_staking }, keys)
    // Awaited ahead of signAdaMessage, so a confirmation that rejects leaves nothing signed.
    await device.confirm(showMessage(title, message))
    const unsignedMsg = { type: EMessageTypesCommon.HEX_MESSAGE, message }
    const signed = signAdaMessage({ unsignedMsg, address, sign: (bytes) => keys.sign(address_n, bytes) })
    return { type: 'CardanoMessageSignature', message: signed }
  },

  CardanoSignTx: async (tx, device) => {
    checkNetwork(tx.network_id, tx.protocol_magic)
    const keys = await openKeys(device, tx.derivation_type)
    // Describing comes first and may itself fail, for example on an unknown kind of address; then
    // neither a question nor a signature follows.
    await device.confirm(describeTransaction(tx, keys))
    const { hash: given, cvote_registration_parameters: registration } = tx.auxiliary_data ?? {}
    const written = registration && writeVoteRegistration(registration, keys)
    // A registration written here wins over a given hash, so the body commits to the very bytes
    // that are returned. With neither, the body has no such field.
    const auxiliaryDataHash = written ? hash(written) : given ? hexToBytes(given) : undefined
    const id = hash(writeBody(tx, { keys, auxiliaryDataHash }))
    // Witnesses sign the 32-byte id, not the body, one for each path asked for and in the same
    // order.
    const witnesses = (tx.witness_paths ?? []).map(({ address_n }) => {
      const { publicKey, signature } = keys.sign(address_n, id)
      return { pub_key: bytesToHex(publicKey), signature: bytesToHex(signature) }
    })
    // Undefined when the app gave only a hash, as there are no bytes to hand back.
    const auxiliary_data = written && bytesToHex(written)
    return { type: 'CardanoSignedTx', message: { hash: bytesToHex(id), witnesses, auxiliary_data } }
  },
}
