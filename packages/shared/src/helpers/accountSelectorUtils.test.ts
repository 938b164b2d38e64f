/*
 * Checks how a second choice is merged into a present one, field by field.
 */
import { expect, it } from 'vitest'
import { accountSelectorUtils } from './accountSelectorUtils'

it('takes over wallet and account, and nothing from an empty choice', () => {
  const home = { walletId: 'hd-1', indexedAccountId: 'hd-1--0', networkId: 'btc--0', deriveType: 'BIP86' }
  const swap = {
    walletId: 'imported',
    othersWalletAccountId: 'imported--60--0x1',
    networkId: 'evm--1',
    deriveType: 'default',
  }
  const { buildMergedSelectedAccount } = accountSelectorUtils

  // The wallet and account come from `swap`, while the network and address type stay those of
  // `home`, whose `indexedAccountId` is dropped.
  expect(buildMergedSelectedAccount({ data: home, mergedByData: swap })).toEqual({
    ...swap,
    networkId: 'btc--0',
    deriveType: 'BIP86',
  })
  expect(buildMergedSelectedAccount({ data: undefined, mergedByData: swap })).toEqual(swap)
  // Without a `walletId` there is nothing to take over.
  expect(buildMergedSelectedAccount({ data: home, mergedByData: { networkId: 'evm--1' } })).toBeUndefined()
})
