/*
 * Makes a device account for an Alephium test chain, with a simulated device that answers three
 * calls from the chain's own key. The address call reports `derived_path`, and the transaction
 * call expects to be given the same path back.
 */
import { hashMessage, sign, type MessageHasher } from '@alephium/web3'
import { expect } from 'vitest'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { createAlephiumChain } from '../../tests/support/createAlephiumChain'
import { createDeviceTestSet } from './createDeviceTestSet'

const { bytesToText, hexToBytes } = bytesHelpers
/**
 * Message fields arrive as hex, so `6869` reads as `hi`; a missing field counts as empty hex.
 */
const readText = (hex = '') => bytesToText(hexToBytes(hex))

/** The device signs where it has found the address, and the transaction's id by the bytes. */
const derived_path = [44, 1234, 0].map((index) => index + 2 ** 31).concat(0, 3)

export const createAlephiumAccount = ({ networkId, own, readId }: ReturnType<typeof createAlephiumChain>) =>
  createDeviceTestSet({
    networkId,
    answers: createDeviceSdk({
      handlers: {
        AlephiumGetAddress: async () => ({
          type: 'AlephiumAddress',
          message: { address: own.address, public_key: own.publicKey, derived_path },
        }),
        AlephiumSignTx: async ({ address_n, raw_tx = '' }) => {
          // Hardened steps have 2 ** 31 added, so 44 must arrive as 2147483692, while the last
          // two, 0 and 3, stay plain.
          expect(address_n).toEqual(derived_path)
          // The signature covers the id that `readId` finds for the bytes, not the bytes
          // themselves.
          return { type: 'AlephiumSignedTx', message: { signature: sign(readId(raw_tx), own.key) } }
        },
        AlephiumSignMessage: async ({ message, message_type }) => {
          const digest = hashMessage(readText(message), readText(message_type) as MessageHasher)
          return { type: 'AlephiumMessageSignature', message: { signature: sign(digest, own.key) } }
        },
      },
    }),
  })
