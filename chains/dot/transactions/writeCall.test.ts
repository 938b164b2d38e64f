/*
 * Checks that writeCall passes on a node's encoding only when it equals the bytes the wallet
 * writes by its own numbers. The metadata of two real networks serves as a fitting and as a
 * foreign description, and a spy then falsifies an encoder.
 */
import polkadotMetadata from '@polkadot/types-support/metadata/v14/polkadot-hex'
import kusamaMetadata from '@polkadot/types-support/metadata/v14/kusama-hex'
import { expect, it, vi } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { writeAddress } from '../addresses/dotAddress'
import { readRuntime } from '../runtime/readRuntime'
import { writeCall } from './writeCall'

it('pays by a network’s own calls only, whatever its node says of them', () => {
  const publicKey = '07'.repeat(32)
  const transfer = { to: writeAddress({ publicKey, prefix: 0 }), units: 5n }
  const { dot, hydration } = presetNetworksMap
  const write = (metadata: string, { id: networkId } = dot) =>
    writeCall({ networkId, runtime: readRuntime(metadata), transfer })
  // Part 5, call 0 and address kind 0, then the key, then 5 as a compact number: 5 * 4 = 20, which
  // is 0x14.
  expect(write(polkadotMetadata)).toBe(`0x050000${publicKey}14`)
  expect(() => write(kusamaMetadata)).toThrow('another network')

  // The wallet doesn't know how this one numbers its parts, but how it numbers the calls of the coin's.
  expect(write(kusamaMetadata, hydration)).toBe(`0x040000${publicKey}14`)
  // The spy below reaches writeCall only because a second readRuntime of the same metadata works
  // with the same call object.
  const { call } = readRuntime(kusamaMetadata)
  const { enc } = call
  // Only the byte at index 1, the call's number, is replaced. The part's number before it stays,
  // and writeKnownCall borrows that one from the node.
  const giveAll = vi.spyOn(call, 'enc').mockImplementation((value) => enc(value).fill(4, 1, 2))
  expect(() => write(kusamaMetadata, hydration)).toThrow('another network')
  giveAll.mockRestore()
})
