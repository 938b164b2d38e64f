/*
 * Answers requests for a Filecoin address and for the signature of a message. To sign, it decodes
 * the raw bytes into rows, waits for the confirmation, and then signs the digest of those same
 * bytes, so that the rows and the signature come from one source.
 */
import { signRecoverable } from '@chains/base/core/signRecoverable'
import { writeKeyAddress } from '@chains/fil/addresses/filAddress'
import { getDigest, readMessage } from '@chains/fil/core/message'
import { ETransferMethod } from '@chains/fil/transactions/encodedTx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceHandlers } from '../firmware/DeviceSide'
import { createAddressHandler } from './createAddressHandler'
import { showCoins, showTransaction } from './showTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const title = 'Filecoin'
const curve = 'secp256k1'
const coin = { symbol: 'FIL', decimals: 18 }

export const filecoinHandlers: DeviceHandlers = {
  FilecoinGetAddress: createAddressHandler({
    type: 'FilecoinAddress',
    title,
    curve,
    writeAddress: (publicKey, { testnet: isTestnet = false }) =>
      writeKeyAddress({ publicKey: bytesToHex(publicKey), isTestnet }),
  }),
  FilecoinSignTx: async ({ address_n, raw_tx = '', testnet: isTestnet = false }, device) => {
    const bytes = hexToBytes(raw_tx)
    const { To, Value, Method, Params, GasLimit, GasFeeCap } = readMessage({ bytes, isTestnet })
    const { privateKey: key } = await device.getKey({ address_n, curve })
    // The fee is an upper limit, the price cap times the gas limit: 100000 times 1000000 is 10^11
    // of the smallest units, or 0.0000001 FIL.
    const rows = [
      { label: 'To', value: To },
      { label: 'Amount', value: showCoins(Value, coin) },
      ...(Params ? [{ label: 'Data', value: Params }] : []),
      { label: 'Highest fee', value: showCoins(BigInt(GasFeeCap) * BigInt(GasLimit), coin) },
    ]
    // A known method with parameters still counts as unreadable, because the parameters are shown
    // as they are and not explained.
    const isReadable = Method in ETransferMethod && !Params
    await device.confirm(showTransaction(isTestnet ? `${title} Testnet` : title, rows, { isReadable }))
    const signature = bytesToHex(signRecoverable({ digest: getDigest(bytes), key }))
    return { type: 'FilecoinSignedTx', message: { signature } }
  },
}
