/*
 * Tells the shared wallet code what this chain can do and how its accounts are derived.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_ADA } from '@shared/networks/chainImpls'
import { COINTYPE_ADA } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * The template runs down to the account's first address: index 0 gives m/1852'/1815'/0'/0/0, while
 * the account itself ends at the third level. The least amount here is a flat one; buildTransfer
 * works out another from the size of the output and refuses what lies below it.
 */
export const settings: VaultSettings = {
  impl: IMPL_ADA,
  coinTypeDefault: COINTYPE_ADA,
  accountType: EDBAccountType.UTXO,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.xprvt],

  isUtxo: true,
  customRpcEnabled: true,
  hasFrozenBalance: true,
  maxSendCanNotSentFullAmount: true,
  // Of the coin only: whole tokens may be worth a fortune.
  nativeMinTransferAmount: '1',
  estimatedFeePollingInterval: 600,
  highFee: '10',

  accountDeriveInfo: {
    default: {
      namePrefix: 'CARDANO',
      labelKey: ETranslations.bip44__standard,
      template: `m/1852'/${COINTYPE_ADA}'/${INDEX_PLACEHOLDER}'/0/0`,
      coinType: COINTYPE_ADA,
    },
  },
  networkInfo: { default: { curve: 'ed25519', addressPrefix: '' } },
}
