/*
 * Answers the Nostr requests: public keys, signed events, signed hashes, and messages that are
 * encrypted or decrypted. They all take the private key from the same helper, which also writes
 * the public key as hex and as readable text. Signing asks for a confirmation each time, whereas
 * the two message requests ask only if the app wants the text shown.
 */
import { schnorr } from '@noble/curves/secp256k1.js'
import { decryptDirectMessage, encryptDirectMessage } from '@chains/nostr/core/directMessages'
import { writePublicKeyText } from '@chains/nostr/core/keyTexts'
import { buildEvent } from '@chains/nostr/requests/buildEvent'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceHandlers, DeviceSide } from '../firmware/DeviceSide'
import { confirmAddress } from './createAddressHandler'
import { requireText } from './showMessage'

const { bytesToHex, hexToBytes, textToHex } = bytesHelpers
const title = 'Nostr'

/**
 * Schnorr's public keys have 32 bytes, without the prefix byte of compressed keys, so this one is
 * computed from the private key and not taken from the device's answer.
 */
async function getKey(address_n: number[] | undefined, device: DeviceSide) {
  const { privateKey } = await device.getKey({ address_n, curve: 'secp256k1' })
  const publickey = bytesToHex(schnorr.getPublicKey(privateKey))
  return { privateKey, publickey, npub: writePublicKeyText(publickey) }
}

export const nostrHandlers: DeviceHandlers = {
  NostrGetPublicKey: async ({ address_n, show_display }, device) => {
    const { publickey, npub } = await getKey(address_n, device)
    await confirmAddress({ title, address: npub, show_display }, device)
    return { type: 'NostrPublicKey', message: { publickey, npub } }
  },

  NostrSignEvent: async ({ address_n, event: given }, device) => {
    const { privateKey, publickey: pubkey } = await getKey(address_n, device)
    // The event is completed with the public key of this device, so that its author and the
    // signing key belong together. Text that isn't JSON throws here, before any question.
    const event = buildEvent({ event: JSON.parse(requireText(given)), pubkey })
    await device.confirm({
      kind: 'message',
      title,
      rows: [
        { label: 'Kind', value: String(event.kind) },
        { label: 'Text', value: event.content },
        ...event.tags.map((tag) => ({ label: 'Tag', value: tag.join(', ') })),
      ],
    })
    // The signature covers the event's id, not its JSON.
    const sig = bytesToHex(schnorr.sign(hexToBytes(event.id), privateKey))
    // The answer holds the whole event with its signature, as JSON text turned into hex, not as an
    // object.
    return { type: 'NostrSignedEvent', message: { event: textToHex(JSON.stringify({ ...event, sig })) } }
  },

  // A bare hash can't be decoded into rows, so the user sees it as it came, together with a
  // warning.
  NostrSignSchnorr: async ({ address_n, hash = '' }, device) => {
    const { privateKey } = await getKey(address_n, device)
    const warning = 'This device can’t read what the hash stands for.'
    await device.confirm({ kind: 'message', title, rows: [{ label: 'Hash', value: hash }], warning })
    const signature = bytesToHex(schnorr.sign(hexToBytes(hash), privateKey))
    return { type: 'NostrSignedSchnorr', message: { signature } }
  },

  NostrEncryptMessage: async ({ address_n, pubkey = '', msg: plaintext = '', show_display }, device) => {
    const { privateKey } = await getKey(address_n, device)
    if (show_display) {
      const rows = [
        { label: 'Encrypt for', value: writePublicKeyText(pubkey) },
        { label: 'Message', value: plaintext },
      ]
      await device.confirm({ kind: 'message', title, rows })
    }
    // The plaintext goes in as it was shown, and nothing is encrypted until a question, if there
    // is one, has been answered.
    const msg = await encryptDirectMessage({ privateKey, pubkey, plaintext })
    return { type: 'NostrEncryptedMessage', message: { msg } }
  },

  NostrDecryptMessage: async ({ address_n, pubkey = '', msg: ciphertext = '', show_display }, device) => {
    const { privateKey } = await getKey(address_n, device)
    // Decryption comes before the question, unlike encryption, because the question shows the
    // decrypted text. The app gets it after the confirmation.
    const msg = await decryptDirectMessage({ privateKey, pubkey, ciphertext })
    if (show_display) {
      const rows = [
        { label: 'Decrypt from', value: writePublicKeyText(pubkey) },
        { label: 'Message', value: msg },
      ]
      await device.confirm({ kind: 'message', title, rows })
    }
    return { type: 'NostrDecryptedMessage', message: { msg } }
  },
}
