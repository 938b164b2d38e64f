/*
 * Lists Cardano calls with their params, the expected answer and, under shown, the texts to look
 * for. The string paths are built from account, while address_n spells out the same path as
 * numbers, so the two must change together. The expected address goes with these paths and has to
 * be replaced along with them.
 */
import { expect } from 'vitest'
import { hex, type MethodCases } from './MethodCase'

const account = "m/1852'/1815'/0'"
const path = `${account}/0/0`
const stakingPath = `${account}/2/0`
const address =
  'addr1qy8ac7qqy0vtulyl7wntmsxc6wex80gvcyjy33qffrhm7sh927ysx5sftuw0dlft05dz3c7revpf7jx0xnlcjz3g69mq4afdhv'
const friend = 'addr1vx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzers66hrl8'
/**
 * Hardened steps have 2^31 added, so 1852' becomes 2147485500. Adding keeps the number positive,
 * where a bitwise or would turn it negative.
 */
const address_n = [1852, 1815, 0].map((index) => index + 0x80000000)
const policyId = 'ab'.repeat(28)

/**
 * Amounts count millionths: 1500000 reads as 1.5 ADA and the fee of 170000 as 0.17 ADA. The
 * 8330000 that goes back to the own paths isn't among the shown texts.
 */
export const cardanoCases = {
  cardanoGetAddress: {
    params: { path },
    answer: {
      path,
      address,
      addressParameters: { addressType: 0, path: [...address_n, 0, 0], stakingPath: [...address_n, 2, 0] },
    },
    shown: [address],
  },
  cardanoGetPublicKey: {
    params: { bundle: [{ path: account }] },
    answer: [{ path: address_n, serializedPath: account, xpub: hex(64), node: expect.any(Object) }],
  },
  cardanoSignMessage: {
    params: { path, message: '4772c3bc657a69', networkId: 1 },
    answer: { signature: expect.stringMatching(/4772c3bc657a695840/), key: hex(42) },
    shown: ['Grüezi'],
  },
  cardanoSignTransaction: {
    params: {
      signingMode: 0,
      protocolMagic: 764_824_073,
      networkId: 1,
      fee: '170000',
      inputs: [{ prev_hash: '11'.repeat(32), prev_index: 1, path }],
      outputs: [
        {
          address: friend,
          amount: '1500000',
          tokenBundle: [{ policyId, tokenAmounts: [{ assetNameBytes: '474f4c44', amount: '7' }] }],
        },
        { addressParameters: { addressType: 0, path, stakingPath }, amount: '8330000' },
      ],
    },
    answer: { hash: hex(32), witnesses: [{ pubKey: hex(32), signature: hex(64) }] },
    shown: [friend, '1.5 ADA', '7', `${policyId}474f4c44`, '0.17 ADA'],
  },
} satisfies MethodCases
