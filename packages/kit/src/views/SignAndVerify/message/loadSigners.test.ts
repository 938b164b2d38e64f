/*
 * Checks which signer is offered first for a given network and derive type, including what happens
 * when nothing fits exactly.
 */
import { expect, test } from 'vitest'
import type { SignAccount } from '@background/services/signAndVerify/SignAccount'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { findFirstChoice } from './loadSigners'

const { btc, eth, polygon, sol } = presetNetworksMap

/**
 * The derive type also serves as id and address, so a signer can be told by that one word.
 */
const createSigner = (network: ServerNetwork, deriveType: string): SignAccount => ({
  network,
  deriveType,
  account: {
    id: deriveType,
    name: '',
    path: '',
    coinType: '',
    impl: network.impl,
    pub: '',
    address: deriveType,
    addresses: {},
    addressDetail: {
      networkId: network.id,
      address: deriveType,
      displayAddress: deriveType,
      normalizedAddress: deriveType,
      baseAddress: deriveType,
      isValid: true,
      allowEmptyAddress: false,
    },
  },
})
/**
 * The order matters: BIP86 comes first, both among the btc signers and overall, and so is what the
 * fallbacks should find.
 */
const signers = [createSigner(btc, 'BIP86'), createSigner(btc, 'BIP84'), createSigner(eth, 'default')]

// Polygon has no signer here and gets the one of eth. BIP44 isn't among the btc signers, so the
// first of these is expected. For sol nothing is related, which leaves the first signer of all.
test.each([
  { network: polygon, deriveType: undefined, expected: 'default' },
  { network: btc, deriveType: 'BIP84', expected: 'BIP84' },
  { network: btc, deriveType: 'BIP44', expected: 'BIP86' },
  { network: sol, deriveType: undefined, expected: 'BIP86' },
])('on $network.name with $deriveType, $expected signs first', ({ network, deriveType, expected }) => {
  expect(findFirstChoice({ signers, networkId: network.id, deriveType })?.deriveType).toBe(expected)
})
