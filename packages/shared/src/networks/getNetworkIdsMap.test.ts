/*
 * Checks that the shortcode map, its list of keys and the map of listed networks agree, using an
 * id found by shortcode to look up a listed network.
 */
import { expect, it } from 'vitest'
import { getListedNetworkMap } from './getListedNetworkMap'
import { getNetworkIds } from './getNetworkIds'
import { getNetworkIdsMap } from './getNetworkIdsMap'

it('finds preset networks by shortcode and listed ones by id', () => {
  const { zodoradaz, trx } = getNetworkIdsMap()
  expect([zodoradaz, trx]).toEqual(['zodoradaz--0', 'tron--0x2b6653dc'])
  expect(getNetworkIds()).toContain('neon3')
  expect(getListedNetworkMap()[trx]?.symbol).toBe('TRX')
})
