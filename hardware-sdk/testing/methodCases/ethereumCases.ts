/*
 * Lists calls for Ethereum and Conflux with their params, the expected answers and the texts to be
 * shown. Both chains draw on the same payment, hashes and message, so a change to one of these
 * constants reaches the cases of both. Signatures are matched by form, since only evmVerifyMessage
 * carries a fixed one.
 */
import { expect } from 'vitest'
import { addressCase, hex, type MethodCases } from './MethodCase'

const ethereum = { path: "m/44'/60'/0'/0/0", address: '0x9858EfFD232B4033E47d90003D41EC34EcaEda94' }
const conflux = {
  path: "m/44'/503'/0'/0/0",
  address: 'cfx:aapec3p391t1pexs98yr0wea2sve92uzfp2gkw4aw4',
}
const friend = `0x${'2'.repeat(40)}`
/**
 * 0x5208 is 21000 and 0x3b9aca00 is 10^9, so the fee is 2.1 * 10^13 of the smallest unit, shown as
 * 0.000021 with 18 decimals.
 */
const fee = { gasLimit: '0x5208', gasPrice: '0x3b9aca00' }
/**
 * The value is 10^18, shown as 1.0. Conflux spreads this object first and then sets its own to and
 * chainId, which win because they come later.
 */
const payment = { to: friend, value: '0xde0b6b3a7640000', nonce: '0x1', chainId: 1, ...fee }
/**
 * Takes 1 to 64 lowercase digits, so an r or s that lost its leading zeros still matches, but a
 * bare 0x doesn't.
 */
const number = expect.stringMatching(/^0x[\da-f]{1,64}$/)

const hashes = { domainHash: '01'.repeat(32), messageHash: '02'.repeat(32) }
/**
 * The hashes go in without 0x and are expected on the screen with it.
 */
const shownHashes = [`0x${hashes.domainHash}`, `0x${hashes.messageHash}`]
const messageHex = '4772c3bc657a69'
const signature = hex(65)

/**
 * With chainId 1, v is 1 * 2 + 35 or one more: 0x25 or 0x26. The fixed signature in
 * evmVerifyMessage belongs to this address and messageHex, so a change to either needs a new
 * signature.
 */
export const ethereumCases = {
  evmGetAddress: addressCase(ethereum),
  evmSignTransaction: {
    params: { path: ethereum.path, transaction: payment },
    answer: { v: expect.stringMatching(/^0x2[56]$/), r: number, s: number },
    shown: [friend, '1.0 ETH', '0.000021 ETH'],
  },
  evmSignMessage: {
    params: { path: ethereum.path, messageHex },
    answer: { address: ethereum.address, signature },
    shown: ['Grüezi'],
  },
  evmSignMessageEIP712: {
    params: { path: ethereum.path, ...hashes },
    answer: { address: ethereum.address, signature },
    shown: shownHashes,
  },
  evmSignTypedData: {
    params: {
      path: ethereum.path,
      data: {
        types: { EIP712Domain: [], Mail: [{ name: 'text', type: 'string' }] },
        primaryType: 'Mail',
        domain: {},
        message: { text: 'Grüezi' },
      },
    },
    answer: { address: ethereum.address, signature },
    shown: ['Mail', 'Grüezi'],
  },
  evmVerifyMessage: {
    params: {
      address: ethereum.address,
      messageHex,
      signature:
        '0x7061571dee94a9e6a06ab2080a170c21cdf1322c167457162e20da003509667c5c093d29d42dea67f606bb4b263a0de63cdbddfbf4ee8ebffe0e06ec2a53f8651c',
    },
    answer: { message: 'Message verified' },
    shown: [ethereum.address, 'Grüezi'],
  },

  confluxGetAddress: addressCase(conflux),
  confluxSignTransaction: {
    params: {
      path: conflux.path,
      transaction: {
        ...payment,
        // Accounts begin with a 1 there.
        to: `0x1${'2'.repeat(39)}`,
        chainId: 1029,
        data: '0x',
        storageLimit: '0x0',
        epochHeight: '0x10',
      },
    },
    answer: { v: expect.any(Number), r: number, s: number },
    shown: [expect.stringMatching(/^cfx:/), '1.0 CFX', '0.000021 CFX', '0'],
  },
  confluxSignMessage: {
    params: { path: conflux.path, messageHex },
    answer: { address: conflux.address, signature },
    shown: ['Grüezi'],
  },
  confluxSignMessageCIP23: {
    params: { path: conflux.path, ...hashes },
    answer: { address: conflux.address, signature },
    shown: shownHashes,
  },
} satisfies MethodCases
