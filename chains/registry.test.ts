/*
 * Checks that the chain folders, the lists of ids, coin types and networks, and the settings in
 * the registry agree with one another. The first test reads the folders from disk and compares
 * what they lack with a list of accepted gaps. The others look at the loaded registry: its keys,
 * that its records are frozen, and how the Bitcoin family shares settings.
 */
import { existsSync, readdirSync } from 'node:fs'
import { expect, it } from 'vitest'
import * as chainImpls from '@shared/networks/chainImpls'
import * as coinTypes from '@shared/networks/coinTypes'
import { isAddressCaseMinded } from '@shared/networks/foldAddressCase'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { getVaultSettings, vaultSettingsByImpl } from './registry'

it('has all that each folder’s chain needs', () => {
  const here = import.meta.dirname
  // Every folder beside this file counts as a chain, except the three named here. A new folder
  // that is no chain has to be added to them, or it is reported as lacking nearly everything.
  const impls = readdirSync(here, { withFileTypes: true })
    .filter((entry) => entry.isDirectory() && !['base', 'display', 'testing'].includes(entry.name))
    .map(({ name }) => name)
  const networks = getPresetNetworks()
  const lacking = impls.flatMap((impl) => {
    // A folder without settings gives undefined for both values, so its gaps are reported together
    // instead of the test stopping at the first.
    const { coinTypeDefault: coinType, highFee } = vaultSettingsByImpl.get(impl) ?? {}
    const needs = {
      'settings.ts': existsSync(`${here}/${impl}/settings.ts`),
      'Vault.ts': existsSync(`${here}/${impl}/Vault.ts`),
      'core/scope.ts': existsSync(`${here}/${impl}/core/scope.ts`),
      'its id in chainImpls': Object.values<string>(chainImpls).includes(impl),
      'its coin type in coinTypes': Object.values<unknown>(coinTypes).includes(coinType),
      'whether its addresses mind letter case, in isAddressCaseMinded':
        isAddressCaseMinded[impl] !== undefined,
      'its highFee in settings.ts': highFee !== undefined,
      'a network in presetNetworks': networks.some((network) => network.impl === impl),
    }
    // A need that is met adds nothing, and one that isn't adds a line such as "scdo:
    // core/scope.ts".
    return Object.entries(needs).flatMap(([need, isThere]) => (isThere ? [] : `${impl}: ${need}`))
  })
  // Sorting makes the order of the folders on disk irrelevant. The whole list is compared, so a
  // gap that has been filled also fails here until its line is removed.
  expect(lacking.toSorted()).toEqual([
    // Only sums of tokens belong to it.
    'aggregate: Vault.ts',
    'aggregate: a network in presetNetworks',
    'aggregate: core/scope.ts',
    'aggregate: its highFee in settings.ts',
    // Nothing is paid to a network there.
    'lightning: its highFee in settings.ts',
    'nostr: its highFee in settings.ts',
    // Its keys are on devices only.
    'scdo: core/scope.ts',
    // They have the key code of the chains that they test.
    'tbtc: core/scope.ts',
    'tlightning: core/scope.ts',
    'tlightning: its highFee in settings.ts',
    // It stands for all networks.
    'zodoradaz: its highFee in settings.ts',
  ])
})

it('has one record for every chain, which nobody can change', () => {
  // Fails both ways: for an id without settings and for settings without an id.
  expect([...vaultSettingsByImpl.keys()].toSorted()).toEqual(Object.values(chainImpls).toSorted())
  for (const [impl, { accountDeriveInfo }] of vaultSettingsByImpl) {
    expect(Object.keys(accountDeriveInfo), impl).toContain('default')
    // The member is checked, not the record around it, because Object.freeze alone would leave
    // nested objects open to change.
    expect(Object.isFrozen(accountDeriveInfo.default), impl).toBe(true)
    // Without the placeholder, every account index would lead to the same path.
    for (const { template } of Object.values(accountDeriveInfo)) expect(template).toContain(INDEX_PLACEHOLDER)
  }
})

it('lays the Bitcoin family over Bitcoin, whole map by whole map', async () => {
  const [btc, doge, ltc] = await Promise.all(
    ['btc--0', 'doge--0', 'ltc--0'].map((networkId) => getVaultSettings({ networkId })),
  )
  // Doge takes its account type from Bitcoin, but its own accountDeriveInfo replaces Bitcoin's as
  // a whole. Merged maps would show more keys than "default" here.
  expect(doge).toMatchObject({ isUtxo: true, accountType: btc?.accountType, qrAccountEnabled: false })
  expect(Object.keys(doge?.accountDeriveInfo ?? {})).toEqual(['default'])
  expect(Object.keys(ltc?.accountDeriveInfo ?? {})).toEqual(['default', 'BIP84', 'BIP44'])
  await expect(getVaultSettings({ networkId: 'none--1' })).rejects.toThrow('No vault settings')
})
