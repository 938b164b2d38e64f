/*
 * Checks what is remembered of an account that was opened, once found by its name and once by its
 * address, and that typed text isn't remembered at all. Both account cases start from the same
 * data, so only `isSearchedByAccountName` makes the difference.
 */
import { expect, it } from 'vitest'
import { SEARCH_ITEM_ID } from '@shared/constants/search'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { FoundAddress } from '@shared/types/universalSearch'
import { describeRecentSearch } from './describeRecentSearch'

const { eth } = presetNetworksMap
const displayAddress = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8'

it('keeps an own account as it was found, and nothing that was only typed', () => {
  const account = {
    addressInfo: { isValid: true, displayAddress, normalizedAddress: displayAddress },
    network: eth,
    accountInfo: { accountId: 'hd-1--0', formattedName: 'Savings / My rent', accountName: 'My rent' },
  }
  const describe = (payload: FoundAddress) =>
    describeRecentSearch({ type: EUniversalSearchType.Address, payload })
  // `toMatchObject` ignores fields that aren't listed, such as the timestamp, which changes with
  // each run. The space in 'My rent' is encoded in the id but kept in the text.
  expect(describe({ ...account, isSearchedByAccountName: true })).toMatchObject({
    id: `My%20rent-hd-1--0-${eth.id}-accountName`,
    text: 'My rent',
    extra: { accountId: 'hd-1--0', accountName: 'Savings / My rent', networkId: eth.id, isAccountName: true },
  })
  // Without the flag the name is not used, though it is known: only `isAccount` still tells that
  // the address is an own one.
  expect(describe(account)).toMatchObject({
    id: `${displayAddress}-${eth.id}-account`,
    text: displayAddress,
    extra: { displayAddress, networkId: eth.id, isAccount: true },
  })
  // The name contains what was typed, so keeping this item would store it.
  const typed = { dappId: SEARCH_ITEM_ID, name: 'Search "a secret"', url: '' }
  const payload = { ...typed, logo: '', description: '', networkIds: [], tags: [] }
  expect(describeRecentSearch({ type: EUniversalSearchType.Dapp, payload })).toBeUndefined()
})
