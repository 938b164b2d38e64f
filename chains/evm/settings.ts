/*
 * Plain data that tells the rest of the app what EVM networks support: kinds of accounts, fee
 * editing, replacing of transactions, staking and the derivation of addresses. Nothing is computed
 * here but the path template, and the staking offers come from stakingConfig.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { COINTYPE_ETH } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { stakingConfig } from './stakingConfig'

/**
 * There is one way to derive accounts. The index placeholder is the last part of the path and
 * isn't hardened, so accounts of one wallet differ only there.
 */
export const settings: VaultSettings = {
  impl: IMPL_EVM,
  coinTypeDefault: COINTYPE_ETH,
  accountType: EDBAccountType.SIMPLE,
  importedAccountEnabled: true,
  externalAccountEnabled: true,
  watchingAccountEnabled: true,
  qrAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  NFTEnabled: true,
  customRpcEnabled: true,
  enabledInternalSignAndVerify: true,
  transferZeroNativeTokenEnabled: true,
  editApproveAmountEnabled: true,
  nonceRequired: true,
  editFeeEnabled: true,
  replaceTxEnabled: true,
  defaultFeePresetIndex: 1,
  estimatedFeePollingInterval: 6,
  highFee: '0.01',
  stakingConfig,
  stakingResultPollingInterval: 6,

  accountDeriveInfo: {
    default: {
      namePrefix: 'EVM',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_ETH}'/0'/0/${INDEX_PLACEHOLDER}`,
      coinType: COINTYPE_ETH,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
