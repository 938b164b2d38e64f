/*
 * Declares what the wallet offers on Cosmos networks and how accounts are derived there. It is
 * plain data: one derivation template for all the networks, and per network the address prefix and
 * the denomination of its own coin.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_COSMOS } from '@shared/networks/chainImpls'
import { COINTYPE_COSMOS } from '@shared/networks/coinTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * The networks share one path template in which only the last part varies, so a given index has
 * the same key on each of them and the prefix alone tells its addresses apart. Entries of
 * networkInfo are keyed by network id, beside a "default" one. The memo has two limits because
 * characters and bytes differ: 200 letters of two bytes each keep within 256 characters, but take
 * 400 bytes.
 */
export const settings: VaultSettings = {
  impl: IMPL_COSMOS,
  coinTypeDefault: COINTYPE_COSMOS,
  accountType: EDBAccountType.VARIANT,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  customRpcEnabled: true,
  withMemo: true,
  memoMaxLength: 256,
  memoMaxBytes: 256,
  hasAssetIds: true,
  nonceRequired: true,
  editFeeEnabled: true,
  defaultFeePresetIndex: 1,
  estimatedFeePollingInterval: 30,
  highFee: '50',

  accountDeriveInfo: {
    default: {
      namePrefix: 'COSMOS',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_COSMOS}'/0'/0/${INDEX_PLACEHOLDER}`,
      coinType: COINTYPE_COSMOS,
    },
  },
  networkInfo: {
    default: { curve: 'secp256k1', addressPrefix: 'cosmos', nativeTokenAddress: 'uatom' },
    [presetNetworksMap.osmosis.id]: {
      curve: 'secp256k1',
      addressPrefix: 'osmo',
      nativeTokenAddress: 'uosmo',
    },
    [presetNetworksMap.juno.id]: { curve: 'secp256k1', addressPrefix: 'juno', nativeTokenAddress: 'ujuno' },
    [presetNetworksMap.akash.id]: { curve: 'secp256k1', addressPrefix: 'akash', nativeTokenAddress: 'uakt' },
    [presetNetworksMap.fetch.id]: { curve: 'secp256k1', addressPrefix: 'fetch', nativeTokenAddress: 'afet' },
    [presetNetworksMap.secretnetwork.id]: {
      curve: 'secp256k1',
      addressPrefix: 'secret',
      nativeTokenAddress: 'uscrt',
    },
  },
}
