/*
 * Checks `buildActions` from the viewpoint of one account, with `owner` as that account. Coins
 * between two others, or sent to the account's address on another chain, must appear as a call
 * that names the addresses, not as a receipt.
 */
import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { buildAssetTransferAction } from '../../base/actions/buildAssetTransferAction'
import { buildActions } from './buildActions'

const [owner, thief, accomplice] = ['cosmos1me', 'cosmos1thief', 'cosmos1accomplice']
const network = { ...presetNetworksMap.cosmoshub, symbol: 'ATOM', decimals: 6 }

it.each([
  ['MsgSend', thief, accomplice, { functionCall: { args: [expect.stringContaining(accomplice)] } }],
  ['MsgSend', thief, owner, { assetTransfer: { receives: [{ amount: '1000' }], sends: [] } }],
  ['MsgSend', owner, thief, { assetTransfer: { receives: [], sends: [{ amount: '1000' }] } }],
  // The address stands for nobody where the coins go.
  ['MsgTransfer', thief, owner, { functionCall: { args: [expect.stringContaining(thief)] } }],
])('shows as received only what the account gets: %s from %s to %s', async (name, from, to, shown) => {
  // With 6 decimals, 1000000000 units are the 1000 that the rows expect.
  const coins = [{ denom: 'uatom', amount: '1000000000' }]
  const actions = await buildActions({
    message: { name, isTransfer: name === 'MsgSend', isExplained: true, moved: { from, to, coins } },
    owner,
    network,
    nativeDenom: 'uatom',
    getToken: async () => null,
    buildTransfer: async (item) =>
      buildAssetTransferAction({ from, to, transfers: [item], accountAddress: owner, network }),
  })
  // `toMatchObject` ignores extra fields, and the count makes sure that no payment is listed
  // beside the call.
  expect(actions).toHaveLength(1)
  expect(actions).toMatchObject([shown])
})
