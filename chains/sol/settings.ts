/*
 * Declares what the wallet offers for Solana accounts and how it derives their keys.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_SOL } from '@shared/networks/chainImpls'
import { COINTYPE_SOL } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * Payments run out here because a transaction is valid only as long as its blockhash. Every step
 * of the derivation template is hardened, as ed25519 keys derived by SLIP-10 allow no other kind;
 * the account index fills the third step, so changing the template would lead to other addresses.
 */
export const settings: VaultSettings = {
  impl: IMPL_SOL,
  paymentsRunOut: true,
  coinTypeDefault: COINTYPE_SOL,
  accountType: EDBAccountType.SIMPLE,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  qrAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  NFTEnabled: true,
  customRpcEnabled: true,
  enabledInternalSignAndVerify: true,
  defaultFeePresetIndex: 1,
  estimatedFeePollingInterval: 6,
  highFee: '0.1',

  accountDeriveInfo: {
    default: {
      namePrefix: 'SOL',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_SOL}'/${INDEX_PLACEHOLDER}'/0'`,
      coinType: COINTYPE_SOL,
    },
  },
  networkInfo: { default: { curve: 'ed25519', addressPrefix: '' } },
}
