/*
 * Answers requests for Solana addresses and for signatures of transactions, bare messages and
 * off-chain messages. Each signing handler gets the key and waits for the user's answer before it
 * signs. Transactions and bare messages are signed as the bytes that came, while an off-chain
 * message is first wrapped together with its domain and the signer's key.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import type { AnyMessage } from '@hardware-sdk/protocol/messageTable'
import { OffchainMessage } from '@chains/sol/messages/OffchainMessage'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure, type DeviceHandlers, type DeviceKey } from '../../firmware/DeviceSide'
import { createAddressHandler } from '../createAddressHandler'
import { requireText, showMessage } from '../showMessage'
import { checkIsNoTransaction, describeTransaction } from './describeTransaction'

const { bytesToHex, bytesToText, hexToBytes } = bytesHelpers
const title = 'Solana'
const curve = 'ed25519'

const signMessage = ({ privateKey, publicKey }: DeviceKey, bytes: Uint8Array): AnyMessage => ({
  type: 'SolanaMessageSignature',
  message: { signature: bytesToHex(ed25519.sign(bytes, privateKey)), public_key: bytesToHex(publicKey) },
})

export const solanaHandlers: DeviceHandlers = {
  SolanaGetAddress: createAddressHandler({
    type: 'SolanaAddress',
    title,
    curve,
    writeAddress: (publicKey) => base58.encode(publicKey),
  }),

  SolanaSignTx: async ({ address_n, raw_tx = '' }, device) => {
    const bytes = hexToBytes(raw_tx)
    const { privateKey } = await device.getKey({ address_n, curve })
    // An error while describing ends the request before the question is shown. The result of
    // confirm isn't looked at, so a refusal has to come as a rejection.
    await device.confirm(describeTransaction(bytes))
    return {
      type: 'SolanaSignedTx',
      message: { signature: bytesToHex(ed25519.sign(bytes, privateKey)) },
    }
  },

  SolanaSignUnsafeMessage: async ({ address_n, message = '' }, device) => {
    const bytes = hexToBytes(message)
    // Has to come before the signature: it covers the bare bytes, just as in SolanaSignTx, so a
    // transaction signed here would be valid as one.
    checkIsNoTransaction(bytes)
    const key = await device.getKey({ address_n, curve })
    await device.confirm(showMessage(title, message))
    return signMessage(key, bytes)
  },

  /** Without a domain, in the older form. */
  SolanaSignOffChainMessage: async (fields, device) => {
    const { address_n, message: hex = '', message_version, message_format, application_domain } = fields
    // Version 0 and a missing version both pass.
    if (message_version) throw new DeviceFailure('Failure_DataError', 'Unknown version of messages')
    const key = await device.getKey({ address_n, curve })
    const domain = application_domain === undefined ? undefined : hexToBytes(application_domain)
    // The signature covers this wrapped form, not the text alone. A message that isn't UTF-8 fails
    // here, before the question. The format is guessed from the bytes when the request names none.
    const bytes = hexToBytes(
      OffchainMessage.createOffChainMessage({
        message: requireText(hex),
        format: message_format ?? OffchainMessage.guessMessageFormat(hexToBytes(hex)),
        isLegacy: domain === undefined,
        applicationDomain: domain,
        signerPublicKeys: [key.publicKey],
      }),
    )
    const question = showMessage(title, hex)
    // Zero bytes that fill up the domain are dropped for the screen only; the signed bytes keep
    // them. If nothing is left, or there is no domain, the row is left out.
    const application = domain && bytesToText(domain).replaceAll('\0', '')
    const rows = application ? [{ label: 'Application', value: application }] : []
    await device.confirm({ ...question, rows: [...rows, ...question.rows] })
    return signMessage(key, bytes)
  },
}
