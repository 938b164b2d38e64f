/*
 * Checks that the kind of an extended public key decides which address types are offered on
 * Bitcoin: one for the zpub, two for the xpub.
 */
import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { loadKeyDeriveInfos } from './loadKeyDeriveInfos'

it.each([
  [
    'zpub6rFR7y4Q2AijBEqTUquhVz398htDFrtymD9xYYfG1m4wAcvPhXNfE3EfH1r1ADqtfSdVCToUG868RvUUkgDKf31mGDtKsAYz2oz2AGutZYs',
    ['Native SegWit'],
  ],
  [
    'xpub6BosfCnifzxcFwrSzQiqu2DBVTshkCXacvNsWGYJVVhhawA7d4R5WSWGFNbi8Aw6ZRc1brxMyWMzG3DSSSSoekkudhUd9yLb6qx39T9nMdj',
    ['Taproot', 'Legacy'],
  ],
])('%s opens accounts of its own kind', async (input, labels) => {
  const infos = await loadKeyDeriveInfos({
    params: { importType: 'publicKey', input, detectedNetworks: [] },
    networkId: presetNetworksMap.btc.id,
  })
  // The order of the labels counts as well, and an undefined result fails instead of passing as an
  // empty list.
  expect(infos?.map(({ label }) => label)).toEqual(labels)
})
