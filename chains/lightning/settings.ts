/*
 * Fixed values by which the wallet handles Lightning accounts: a single token, one way to derive
 * addresses, and no address book, address copying or block explorer.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { IMPL_LIGHTNING } from '@shared/networks/chainImpls'
import { COINTYPE_LIGHTNING } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * One constant fills both the path and coinType, so the two can't drift apart. Only the account
 * index is left open in the path.
 */
export const settings: VaultSettings = {
  impl: IMPL_LIGHTNING,
  coinTypeDefault: COINTYPE_LIGHTNING,
  accountType: EDBAccountType.SIMPLE,

  isSingleToken: true,
  hideAmountInputOnFirstEntry: true,
  ignoreUpdateNativeAmount: true,
  addressBookDisabled: true,
  copyAddressDisabled: true,
  hideBlockExplorer: true,
  estimatedFeePollingInterval: 600,

  accountDeriveInfo: {
    default: {
      namePrefix: 'Lightning',
      template: `m/44'/${COINTYPE_LIGHTNING}'/${INDEX_PLACEHOLDER}'/0/0`,
      coinType: COINTYPE_LIGHTNING,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
