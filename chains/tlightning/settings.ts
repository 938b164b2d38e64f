/*
 * Describes the Lightning test network to the rest of the wallet as plain constants: one account
 * type, one derivation path and one curve.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { IMPL_LIGHTNING_TESTNET } from '@shared/networks/chainImpls'
import { COINTYPE_LIGHTNING_TESTNET } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * Accounts differ only in the hardened third level of the path, where the index goes. Changing the
 * template would derive other keys from the same seed.
 */
export const settings: VaultSettings = {
  impl: IMPL_LIGHTNING_TESTNET,
  coinTypeDefault: COINTYPE_LIGHTNING_TESTNET,
  accountType: EDBAccountType.SIMPLE,

  isSingleToken: true,
  hideAmountInputOnFirstEntry: true,
  addressBookDisabled: true,
  hideBlockExplorer: true,
  estimatedFeePollingInterval: 600,

  accountDeriveInfo: {
    default: {
      namePrefix: 'TLightning',
      template: `m/44'/${COINTYPE_LIGHTNING_TESTNET}'/${INDEX_PLACEHOLDER}'/0/0`,
      coinType: COINTYPE_LIGHTNING_TESTNET,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
