/*
 * Holds the wallet's fixed settings for this chain: limits, fee options and how account paths are
 * derived.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_CKB } from '@shared/networks/chainImpls'
import { COINTYPE_CKB } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * The native minimum of 61 CKB is what a cell with a 20-byte lock argument occupies: 8 bytes of
 * capacity, 32 of code hash, 1 of hash type and 20 of arguments, at 1 CKB a byte.
 */
export const settings: VaultSettings = {
  impl: IMPL_CKB,
  coinTypeDefault: COINTYPE_CKB,
  accountType: EDBAccountType.SIMPLE,
  watchingAccountEnabled: true,

  customRpcEnabled: true,
  minTransferAmount: '0.00000546',
  nativeMinTransferAmount: '61',
  hasFrozenBalance: true,
  editFeeEnabled: true,
  estimatedFeePollingInterval: 6,
  highFee: '10',

  accountDeriveInfo: {
    default: {
      namePrefix: 'CKB',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_CKB}'/0'/0/${INDEX_PLACEHOLDER}`,
      coinType: COINTYPE_CKB,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
