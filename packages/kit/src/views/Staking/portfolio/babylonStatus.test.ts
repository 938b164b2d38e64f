/*
 * Checks tags and status of a position, with isOverflow given as boolean and as text.
 */
import { expect, it } from 'vitest'
import { getBabylonPortfolioStatus, getBabylonPortfolioTags } from './babylonStatus'

// An unknown status such as later gets no tags, but getBabylonPortfolioStatus still returns it
// unless the overflow mark is set.
it.each([
  ['active', ['active'], ['overflow']],
  ['withdraw_requested', ['active', 'withdraw_requested'], ['withdraw_requested']],
  ['claimable', ['claimable'], ['claimable']],
  ['later', [], []],
])('marks a position that is %s', (status, tags, tagsOverLimit) => {
  expect(getBabylonPortfolioTags({ status, isOverflow: '' })).toEqual(tags)
  expect(getBabylonPortfolioTags({ status, isOverflow: true })).toEqual(tagsOverLimit)
  expect(getBabylonPortfolioStatus({ status, isOverflow: false })).toBe(status)
  expect(getBabylonPortfolioStatus({ status, isOverflow: 'true' })).toBe('overflow')
})
