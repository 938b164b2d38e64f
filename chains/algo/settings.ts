/*
 * Tells the shared wallet code what Algorand accounts, tokens, notes and fees are like.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_ALGO } from '@shared/networks/chainImpls'
import { COINTYPE_ALGO } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * buildTransfer reads noteMaxBytes from here, and it is the stricter limit for some texts: 512
 * letters of two bytes fill the 1024 exactly, while 512 of "€" would take 1536. Each step of the
 * derivation path is hardened, since ed25519 keys can't be derived otherwise by the usual
 * standard; the first account is at m/44'/283'/0'/0'/0'.
 */
export const settings: VaultSettings = {
  impl: IMPL_ALGO,
  paymentsRunOut: true,
  paymentEndsAreTold: true,
  coinTypeDefault: COINTYPE_ALGO,
  accountType: EDBAccountType.SIMPLE,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  customRpcEnabled: true,
  onChainHistoryDisabled: true,
  activateTokenRequired: true,
  hasAssetIds: true,
  hasFrozenBalance: true,
  transferZeroNativeTokenEnabled: true,
  withNote: true,
  noteMaxLength: 512,
  noteMaxBytes: 1024,
  editFeeEnabled: true,
  estimatedFeePollingInterval: 6,
  highFee: '5',

  accountDeriveInfo: {
    default: {
      namePrefix: 'ALGO',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_ALGO}'/0'/0'/${INDEX_PLACEHOLDER}'`,
      coinType: COINTYPE_ALGO,
    },
  },
  networkInfo: { default: { curve: 'ed25519', addressPrefix: '' } },
}
