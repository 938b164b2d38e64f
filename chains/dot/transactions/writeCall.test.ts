import polkadotMetadata from '@polkadot/types-support/metadata/v14/polkadot-hex'
import kusamaMetadata from '@polkadot/types-support/metadata/v14/kusama-hex'
import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { writeAddress } from '../addresses/dotAddress'
import { readRuntime } from '../runtime/readRuntime'
import { writeCall } from './writeCall'

it('pays by a network’s own calls only, whatever its node says of them', () => {
  const publicKey = '07'.repeat(32)
  const transfer = { to: writeAddress({ publicKey, prefix: 0 }), units: 5n }
  const write = (metadata: string) =>
    writeCall({ networkId: presetNetworksMap.dot.id, runtime: readRuntime(metadata), transfer })
  expect(write(polkadotMetadata)).toBe(`0x050000${publicKey}14`)
  expect(() => write(kusamaMetadata)).toThrow('another network')
})
