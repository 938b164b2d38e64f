/*
 * Holds the fixed facts about XRP that shared code reads from a vault's settings: how accounts are
 * derived, what a transfer may contain and how long a payment can live. The memo field serves as
 * the destination tag, so it takes digits only and shares its upper bound, MAX_TAG, with the tag
 * reader. The shortest life of two minutes stays below LIFETIME, whose 50 ledgers of about four
 * seconds make some 200 seconds.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_XRP } from '@shared/networks/chainImpls'
import { COINTYPE_XRP } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { MAX_TAG } from './addresses/readTag'

/**
 * In the derivation template the account index fills the hardened third level and the last two
 * levels stay 0, so index 2 ends in /2'/0/0.
 */
export const settings: VaultSettings = {
  impl: IMPL_XRP,
  shortestPaymentLifeMs: getTimeDurationMs({ minute: 2 }),
  paymentEndsAreTold: true,
  coinTypeDefault: COINTYPE_XRP,
  accountType: EDBAccountType.SIMPLE,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  isSingleToken: true,
  customRpcEnabled: true,
  cannotSendToSelf: true,
  hasFrozenBalance: true,
  hasReserve: true,
  minTransferAmount: '0.001',
  withMemo: true,
  memoMaxLength: 10,
  numericOnlyMemo: true,
  memoMaxNumber: MAX_TAG,
  estimatedFeePollingInterval: 600,
  highFee: '5',

  accountDeriveInfo: {
    default: {
      namePrefix: 'RIPPLE',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_XRP}'/${INDEX_PLACEHOLDER}'/0/0`,
      coinType: COINTYPE_XRP,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
