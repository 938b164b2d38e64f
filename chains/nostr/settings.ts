/*
 * Holds the fixed settings of Nostr as plain data: one way to derive accounts, a single token, and
 * no sending, address book or block explorer.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_NOSTR } from '@shared/networks/chainImpls'
import { COINTYPE_NOSTR } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * The registry finds this by the export name "settings", throws while loading if impl differs from
 * the folder's name, and freezes it. That it has no highFee is listed in registry.test.ts.
 */
export const settings: VaultSettings = {
  impl: IMPL_NOSTR,
  coinTypeDefault: COINTYPE_NOSTR,
  accountType: EDBAccountType.SIMPLE,

  isSingleToken: true,
  disabledSendAction: true,
  addressBookDisabled: true,
  hideBlockExplorer: true,
  estimatedFeePollingInterval: 600,

  accountDeriveInfo: {
    default: {
      namePrefix: 'NOSTR',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_NOSTR}'/${INDEX_PLACEHOLDER}'/0/0`,
      coinType: COINTYPE_NOSTR,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
