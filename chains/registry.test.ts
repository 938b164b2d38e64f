import { expect, it } from 'vitest'
import * as chainImpls from '@shared/networks/chainImpls'
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { getVaultSettings, vaultSettingsByImpl } from './registry'

it('has one record for every chain, which nobody can change', () => {
  expect([...vaultSettingsByImpl.keys()].toSorted()).toEqual(Object.values(chainImpls).toSorted())
  for (const [impl, { accountDeriveInfo }] of vaultSettingsByImpl) {
    expect(Object.keys(accountDeriveInfo), impl).toContain('default')
    expect(Object.isFrozen(accountDeriveInfo.default), impl).toBe(true)
    for (const { template } of Object.values(accountDeriveInfo)) expect(template).toContain(INDEX_PLACEHOLDER)
  }
})

it('lays the Bitcoin family over Bitcoin, whole map by whole map', async () => {
  const [btc, doge, ltc] = await Promise.all(
    ['btc--0', 'doge--0', 'ltc--0'].map((networkId) => getVaultSettings({ networkId })),
  )
  expect(doge).toMatchObject({ isUtxo: true, accountType: btc?.accountType, qrAccountEnabled: false })
  expect(Object.keys(doge?.accountDeriveInfo ?? {})).toEqual(['default'])
  expect(Object.keys(ltc?.accountDeriveInfo ?? {})).toEqual(['default', 'BIP84', 'BIP44'])
  await expect(getVaultSettings({ networkId: 'none--1' })).rejects.toThrow('No vault settings')
})
