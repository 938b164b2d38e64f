/*
 * Writes Polkadot addresses and signs payloads on the networks that have presets. A payload is
 * read as a payment of the coin or of an asset, followed by the era, nonce, tip and the hashes
 * near its end. If it can't be read so, the raw data is shown and marked as unreadable. The
 * signature is made over hashPayload of the same bytes in both cases.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { compactBn, compactNumber, SizedBytes, Tuple, u8 } from '@polkadot-api/substrate-bindings'
import { writeAddress } from '@chains/dot/addresses/dotAddress'
import { hashPayload } from '@chains/dot/core/extrinsic'
import { genesisHashes } from '@chains/dot/core/genesisHashes'
import { getDeviceNetwork } from '@chains/dot/keyrings/getDeviceNetwork'
import { partsByNetwork } from '@chains/dot/transactions/writeCall'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { polkadotPresetNetworks } from '@shared/networks/polkadotPresetNetworks'
import { DeviceFailure, type DeviceHandlers, type Question } from '../firmware/DeviceSide'
import { confirmAddress } from './createAddressHandler'
import { showCoins, showTransaction } from './showTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const curve = 'ed25519'

/**
 * The app names networks in the device's way, so each preset's chain id is translated before it is
 * compared. An unknown name is a failure.
 */
function findNetwork(name = '') {
  const found = Object.values(polkadotPresetNetworks).find(
    ({ chainId }) => getDeviceNetwork(chainId) === name,
  )
  if (found) return found
  throw new DeviceFailure('Failure_DataError', `Unknown network: ${name}`)
}
type Network = ReturnType<typeof findNetwork>

/** A part of the network with a call of it, and the recipient, who is named by a key. */
const recipient = [u8, SizedBytes(32)] as const
/**
 * The layouts follow the order of the bytes: part, call, kind of recipient, key of 32 bytes and a
 * compact amount. The asset's number stands before the recipient.
 */
const coinCall = Tuple(u8, u8, ...recipient, compactBn)
const assetCall = Tuple(u8, u8, compactNumber, ...recipient, compactBn)
const tipAfterNonce = Tuple(compactNumber, compactBn)

/**
 * The payment is encoded again to learn how many bytes it took, since compact numbers vary in
 * length. A coin payment of 1 unit takes 2 + 1 + 32 + 1 = 36 bytes, so the era starts at index 36.
 */
function readPayment(bytes: Uint8Array, { id, ...network }: Network) {
  const parts = partsByNetwork[id]
  // With fewer than two bytes the call is -1, which is in neither list, so nothing is decoded.
  const [part, call = -1] = bytes
  if (parts?.coin === part && [0, 3].includes(call)) {
    const payment = coinCall.dec(bytes)
    const [, , kind, to, units] = payment
    const amount = { label: 'Amount', value: showCoins(units, network) }
    return { length: coinCall.enc(payment).length, kind, to, rows: [amount] }
  }
  if (parts?.assets === part && [8, 9].includes(call)) {
    const payment = assetCall.dec(bytes)
    const [, , asset, kind, to, units] = payment
    const rows = [
      { label: 'Units of the asset', value: String(units) },
      { label: 'Asset', value: String(asset) },
    ]
    return { length: assetCall.enc(payment).length, kind, to, rows }
  }
  return undefined
}

/** Nothing for what isn't a payment, or not one on the network that the app names. */
function describe(bytes: Uint8Array, prefix: number, network: Network): Question['rows'] | undefined {
  const payment = readPayment(bytes, network)
  // Compared as hex, with 64 or 66 digits cut from the end: 32 bytes for the block's hash, or 33
  // if one more byte follows it.
  const genesis = hexHelpers.stripHexPrefix(genesisHashes[network.id] ?? '')
  // It stands near the end, before the hash of a block.
  const isOfNetwork = [64, 66].some((fromEnd) => bytesToHex(bytes).slice(0, -fromEnd).endsWith(genesis))
  // Kind 0 is a recipient named by a plain key. Other kinds can't be written as an address from
  // these 32 bytes alone.
  if (!payment || payment.kind !== 0 || !isOfNetwork) return undefined
  const era = bytes.subarray(payment.length)
  // The era takes one byte if that byte is 0, and two otherwise. In 00 14 00 the era is skipped,
  // 14 is nonce 5 and the last byte is a tip of 0, which gets no row.
  const [, tip] = tipAfterNonce.dec(era.slice(era[0] === 0 ? 1 : 2))
  const to = writeAddress({ publicKey: hexHelpers.stripHexPrefix(payment.to), prefix })
  return [
    { label: 'To', value: to },
    ...payment.rows,
    ...(tip > 0n ? [{ label: 'Tip', value: showCoins(tip, network) }] : []),
  ]
}

export const polkadotHandlers: DeviceHandlers = {
  PolkadotGetAddress: async ({ address_n, show_display, prefix, network }, device) => {
    const { publicKey } = await device.getKey({ address_n, curve })
    const key = bytesToHex(publicKey)
    const address = writeAddress({ publicKey: key, prefix: Number(prefix) })
    // An unknown network fails here, before the address is shown or returned.
    await confirmAddress({ title: findNetwork(network).name, address, show_display }, device)
    return { type: 'PolkadotAddress', message: { address, public_key: key } }
  },
  PolkadotSignTx: async ({ address_n, raw_tx = '', prefix = '0', network: name }, device) => {
    const network = findNetwork(name)
    const bytes = hexToBytes(raw_tx)
    const rows = describe(bytes, Number(prefix), network)
    const { privateKey } = await device.getKey({ address_n, curve })
    const data = [{ label: 'Data', value: raw_tx }]
    // Rows exist only for a payment that was fully read, so their absence both brings in the raw
    // data and marks it as unreadable.
    await device.confirm(showTransaction(network.name, rows ?? data, { isReadable: rows !== undefined }))
    const signature = bytesToHex(ed25519.sign(hashPayload(bytes), privateKey))
    return { type: 'PolkadotSignedTx', message: { signature } }
  },
}
